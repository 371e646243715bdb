/*
 * Turns the text of an item script into a Script of variables and commands by cutting it at
 * brackets and semicolons. Read serves the game and logs what it refuses, while NoteNames walks
 * the same text for the build and throws instead. Both go through ReadVariables, which says where
 * the commands begin, and then ReadCommand for each piece. Variables are not put into the commands
 * here, nor are operation names checked; ScriptExecutor does both when a command begins.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Reads what a medicine does: <c>{amount=40:heal;seconds=10:time;}Heal(amount):seconds;Wait():2;RemoveBleeding(30):5;</c>
/// White space counts for nothing, except that none may stand between a time and its semicolon.
/// </summary>
internal static partial class ItemScriptReader
{
    private const string IncludePrefix = "include:";

    /// <summary>None, with an error in the log, if the text can't be used.</summary>
    public static ScriptExecutor.Script? Read(string text, string name, IReadOnlyDictionary<string, string> texts)
    {
        if (text.StartsWith(IncludePrefix, StringComparison.Ordinal))
        {
            // The script takes the name of the included text, and that text is then parsed as it
            // stands, without looking for a further include.
            name = text[IncludePrefix.Length..].Trim();
            if (!texts.TryGetValue(name, out text!))
            {
                Log.Error($"Not found include called: {name}");
                return null;
            }
        }

        var script = new ScriptExecutor.Script { scriptName = name };
        int end = ReadVariables(text, script.variables);
        if (end < 0)
        {
            Log.Error("Variables part of the script is not correct. No closing bracket in variables block");
            return null;
        }

        // The piece after the last semicolon is blank and has to be dropped, or it would become a
        // command without a name.
        script.commands.AddRange(text[end..].Split(';').Where(piece => piece.Trim().Length > 0).Select(ReadCommand));
        return script;
    }

    /// <summary>For the build, which refuses operations that there aren't.</summary>
    public static void NoteNames(string text, string file, NameNotes notes)
    {
        notes.Begin(file);
        if (text.StartsWith(IncludePrefix, StringComparison.Ordinal))
        {
            notes.Add(file, NameRole.Used, "item script", text[IncludePrefix.Length..].Trim(), 1);
            return;
        }

        int place = ReadVariables(text, []);
        if (place < 0)
        {
            throw new ContentException($"{file}:1: the variables have to end with '}}'.");
        }

        foreach (string piece in text[place..].Split(';'))
        {
            string command = piece.Trim();
            if (command.Length > 0)
            {
                string name = ReadCommand(piece).commandName;
                // Counts the line breaks before the first visible character, since a piece often
                // starts with the break that ends the previous line.
                int line = text.AsSpan(0, place + piece.IndexOf(command[0])).Count('\n') + 1;
                notes.Add(file, NameRole.Used, "operation", name.Length > 0 ? name : command, line);
            }

            // The extra one is the semicolon that Split took away; without it the line numbers
            // would drift.
            place += piece.Length + 1;
        }
    }

    /// <summary>
    /// \G ties each match to the given place, so that the search can't skip ahead into the
    /// commands. A value may run across a closing bracket, so the last variable needs its semicolon
    /// too.
    /// </summary>
    [GeneratedRegex(@"\G(?<name>[^=}]*)=(?<value>[^;:]*)(:(?<type>[^;]*))?;")]
    private static partial Regex Variable { get; }

    [GeneratedRegex(@"^(?<name>[^(]*)\((?<arguments>[^)]*)\)([^:]*:(?<time>.*\S)$)?", RegexOptions.Singleline)]
    private static partial Regex Call { get; }

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blanks { get; }

    /// <summary>Returns where the commands begin.</summary>
    private static int ReadVariables(string text, List<ScriptExecutor.VariableData> variables)
    {
        // Without an opening bracket this is 0. A closing one is required in any case, so a script
        // without variables still starts with {}.
        int place = text.IndexOf('{') + 1;
        string type = ScriptExecutor.VariableData.NoType;
        for (Match entry = Variable.Match(text, place); entry.Success; entry = Variable.Match(text, place))
        {
            Group given = entry.Groups["type"];
            // No colon means no type, while a colon with nothing after it repeats the previous
            // type: in a=1:heal;b=2:;c=3; b is of type heal and c has none.
            type = !given.Success ? ScriptExecutor.VariableData.NoType : given.Length > 0 ? Squeeze(given) : type;
            variables.Add(new ScriptExecutor.VariableData
            {
                name = Squeeze(entry.Groups["name"]), value = Squeeze(entry.Groups["value"]), type = type,
            });
            place = entry.Index + entry.Length;
        }

        int bracket = text.IndexOf('}', place);
        return bracket < 0 ? -1 : bracket + 1;
    }

    /// <summary>What isn't a call becomes one without a name, which is reported when it is to run.</summary>
    private static ScriptExecutor.Command ReadCommand(string piece)
    {
        Match call = Call.Match(piece);
        if (!call.Success)
        {
            return new ScriptExecutor.Command();
        }

        string time = Squeeze(call.Groups["time"]);
        // The time is appended to the arguments, so Heal(amount):seconds gives the parameters
        // amount and seconds, and Wait():2 gives an empty one and 2. Operations count their
        // parameters accordingly.
        return new ScriptExecutor.Command
        {
            commandName = Squeeze(call.Groups["name"]),
            parameters = [.. Squeeze(call.Groups["arguments"]).Split(','), time],
            time = time,
        };
    }

    private static string Squeeze(Group group) => Blanks.Replace(group.Value, "");
}
