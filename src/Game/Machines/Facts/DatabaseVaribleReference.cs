/*
 * Ties a database file to the id of a fact in it. Content is parsed by ReadContent and the Find
 * methods, which check against the file that the fact exists and is of the kind the field takes.
 * Names from elsewhere go through GetReference, which logs and returns null instead of throwing.
 * Variable then leads to the fact of the game in progress, not to that of the file.
 */
using System;
using System.Reflection;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Names a fact. In content: "Valley.flooded". It is looked up whenever it is asked, because a loaded game has facts of its own.
/// </summary>
public sealed class DatabaseVaribleReference : IContentValue
{
    private readonly WorldMachineDatabase? database;
    private readonly string? id;

    public DatabaseVaribleReference()
    {
    }

    public DatabaseVaribleReference(WorldMachineDatabase? database, string? id)
    {
        this.database = database;
        this.id = id;
    }

    public WorldMachineDatabase? Database => database;

    public string? Id => id;

    /// <summary>
    /// Tells only that a name was given; the fact itself may still be missing, in which case
    /// Variable is null.
    /// </summary>
    public bool IsSet => database != null && id is not null;

    /// <summary>The fact in the game in progress, or none where there is no game or no such fact.</summary>
    public WorldMachineDatabaseVariable? Variable
    {
        get
        {
            PlayerQuestsHolder? holder = PlayerQuestsHolder.Instance;
            // The stored database lends only its Id here. The facts come from the holder's
            // database of that Id, so changes made during play are seen and the file's starting
            // values aren't handed out.
            WorldMachineDatabase? facts = database == null || holder == null ? null : holder.GetDatabase(database.Id);
            return facts == null || string.IsNullOrEmpty(id) ? null : facts[id];
        }
    }

    /// <summary>For names that come from elsewhere than content. None where there is no such fact.</summary>
    public static DatabaseVaribleReference? GetReference(string databaseId, string? id)
    {
        // No database named means an unset reference, not a failure; null is kept for names that
        // lead nowhere.
        if (string.IsNullOrEmpty(databaseId))
        {
            return new DatabaseVaribleReference();
        }

        WorldMachineDatabase? database = WorldMachineDatabase.GetDatabase(databaseId);
        if (database == null)
        {
            Log.Error("Error while deserializing database with id: " + databaseId);
            return null;
        }

        // An id left out isn't checked, so the result may name a database alone, and its Variable
        // is null.
        if (!string.IsNullOrEmpty(id) && database[id] is null)
        {
            Log.Error($"No variable {id} in database {databaseId}");
            return null;
        }

        return new DatabaseVaribleReference(database, id);
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        try
        {
            // The field being read decides which kind is allowed. A FormatException from the
            // search is turned into the reader's own error.
            return Find(reader.Read<string>(), GetKind(reader.Field));
        }
        catch (FormatException error)
        {
            throw reader.Wrong(error.Message.TrimEnd('?'));
        }
    }

    public DatabaseVaribleReference Clone() => new(database, id);

    /// <summary>What a field takes; see <see cref="HoldsAttribute"/>.</summary>
    internal static Type GetKind(FieldInfo? field)
    {
        // Without the attribute, or without a field, the base class is the kind, which every fact
        // satisfies.
        return field?.GetCustomAttribute<HoldsAttribute>()?.Kind ?? typeof(WorldMachineDatabaseVariable);
    }

    internal static DatabaseVaribleReference Find(string text, Type kind)
    {
        // The first dot splits the text: in "Valley.flooded" it is at 6, giving file "Valley" and
        // fact "flooded". So a file's name can't contain a dot, but a fact's can. Without a dot
        // the whole text is reported as an unknown file.
        int dot = text.IndexOf('.');
        string file = dot < 0 ? text : text[..dot];
        WorldMachineDatabase? database = dot < 0 ? null : WorldMachineDatabase.GetDatabase(file);
        return database == null
            ? throw new FormatException(
                $"there is no file '{file}' with facts{Spelling.Suggest(file, MachineFiles.ListNames())}")
            : Find(database, text[(dot + 1)..], kind);
    }

    internal static DatabaseVaribleReference Find(WorldMachineDatabase facts, string name, Type kind)
    {
        WorldMachineDatabaseVariable found = facts[name] ?? throw new FormatException(
            $"{facts.Id} has no fact '{name}'{Spelling.Suggest(name, facts.Variables.Keys)}");
        // Checked while reading, so content naming the wrong kind of fact fails there and not when
        // the fact is first used in play.
        return kind.IsInstanceOfType(found) ? new DatabaseVaribleReference(facts, name)
            : throw new FormatException($"'{name}' is {Describe(found.GetType())}, and here should be {Describe(kind)}");
    }

    private static string Describe(Type kind)
    {
        // Words for error messages. Whatever isn't listed is called a set, so a new kind of fact
        // needs a line here.
        return kind == typeof(BoolDatabaseVariable) ? "a yes or no"
            : kind == typeof(IntegerDatabaseVariable) ? "a number"
            : kind == typeof(TimeSpanDatabaseVariable) ? "a time"
            : kind == typeof(QuestPartStateVariable) ? "a part of a to-do list"
            : "a set";
    }
}
