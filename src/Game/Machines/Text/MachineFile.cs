using System;
using System.Collections.Generic;
using System.Globalization;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// A file of facts or of a machine, which may have facts as well. Its name is the id of all that it holds. Whatever doesn't fit
/// is an error with file and line.
/// </summary>
internal class MachineFile
{
    private readonly string _fileName;

    public MachineFile(string name, string extension, string text)
    {
        Name = name;
        _fileName = name + extension;
        NameNotes.Current?.Begin(_fileName);
        Lines = Line.Read(text, WrongAt);
        Facts = new WorldMachineDatabase(name) { Name = name };
        foreach (Line section in Lines)
        {
            if (section.Text == "facts")
            {
                section.Inner.ForEach(line => At(line, () => Facts.Variables.Add(ReadName(line), MakeFact(ReadValue(line)))));
            }
        }
    }

    public string Name { get; }

    public WorldMachineDatabase Facts { get; }

    protected List<Line> Lines { get; }

    /// <summary>The line that is being read: errors name it.</summary>
    protected Line Current { get; private set; } = new(1, "");

    /// <summary>Reads what refers to others, which may refer to this one.</summary>
    public virtual void ReadSteps()
    {
        foreach (Line line in Lines)
        {
            if (line.Text != "facts")
            {
                Current = line;
                throw Wrong("here should be 'facts', with the facts indented below it");
            }
        }
    }

    public T At<T>(Line line, Func<T> read)
    {
        Line outer = Current;
        Current = line;
        try
        {
            T value = read();
            Current = outer;
            return value;
        }
        catch (Exception error) when (error is FormatException or ArgumentException)
        {
            throw WrongAt(line.Number, error.Message);
        }
    }

    public void At(Line line, System.Action read)
    {
        At(line, () =>
        {
            read();
            return true;
        });
    }

    /// <summary>For the build, which refuses names that lead nowhere. The values are those of the line's fields.</summary>
    public void NoteNames(FieldInfo field, string text, IReadOnlyDictionary<string, object?> values)
    {
        if (NameNotes.Current is { } notes && values[field.Name.TrimStart('_')] is not Variable)
        {
            notes.Add(_fileName, field, text, Current.Number, values.GetValueOrDefault);
            notes.Add(_fileName, field.FieldType, text, Current.Number, values.GetValueOrDefault);
        }
    }

    /// <summary>The same for a name that isn't the whole text of a field.</summary>
    public void NoteName(NameRole role, string kind, string name)
    {
        NameNotes.Current?.Add(_fileName, role, kind, name, Current.Number);
    }

    protected ContentException Wrong(string what) => WrongAt(Current.Number, what);

    /// <summary>The name in "name: value".</summary>
    protected static string ReadName(Line line) => SplitAtColon(line.Text).Name;

    protected static string ReadValue(Line line) => SplitAtColon(line.Text).Value;

    protected static (string Name, string Value) SplitAtColon(string text)
    {
        int colon = text.IndexOf(": ", StringComparison.Ordinal);
        return colon > 0 ? (text[..colon], text[(colon + 1)..].Trim())
            : throw new FormatException($"here should be 'name: value', not '{text}'");
    }

    private static WorldMachineDatabaseVariable MakeFact(string text) => text switch
    {
        "yes" or "no" => new BoolDatabaseVariable(text == "yes"),
        "now" => new TimeSpanDatabaseVariable(),
        "numbers" => new IntegerDatabaseSet(),
        "names" => new StringDatabaseSet(),
        _ when int.TryParse(text, CultureInfo.InvariantCulture, out int number) => new IntegerDatabaseVariable(number),
        _ => throw new FormatException(
            $"a fact begins as yes, no, a number, now (a time), numbers or names (a set of them), not as '{text}'"),
    };

    private ContentException WrongAt(int line, string what)
    {
        return new ContentException($"{_fileName}:{line}: {what.TrimEnd('.')}{(what.EndsWith('?') ? "" : ".")}");
    }
}
