using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>All that machine files can say, gathered from the classes that mean it.</summary>
internal static class PhraseBook
{
    private static readonly Phrase[] s_phrases = Gather();

    public static IReadOnlyList<Phrase> All => s_phrases;

    /// <summary>
    /// Finds what a line means, as an action, condition or record. The phrase with the most fixed words wins; where several have
    /// the same, the first whose fields can be read. Nothing is made yet.
    /// </summary>
    public static SaidPart Read(Type wanted, string said, IReadOnlyList<Line> inner, MachineReader reader)
    {
        bool isNot = wanted == typeof(Condition) && said.StartsWith("not ", StringComparison.Ordinal);
        string[] words = (isNot ? said[4..] : said).Replace(": ", " : ").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string? mistake = null;
        int surest = 0;
        foreach (Phrase phrase in s_phrases)
        {
            if (!wanted.IsAssignableFrom(phrase.Class) || phrase.Match(words) is not { } parts)
            {
                continue;
            }

            try
            {
                return Fill(phrase, parts, isNot, inner, reader);
            }
            catch (FormatException error) when (mistake is null || phrase.FixedWords > surest)
            {
                mistake = error.Message;
                surest = phrase.FixedWords;
            }
            catch (FormatException)
            {
                // A surer phrase has said already what is wrong.
            }
        }

        // Almost anything fits a phrase of fields alone, so then the nearest phrases help more.
        throw new FormatException(mistake is not null && (surest > 0 || words.Length == 1)
            ? mistake : $"'{said}' says nothing known. Near: {ListNear(wanted, said)}");
    }

    private static SaidPart Fill(
        Phrase phrase, List<(string Field, string Text)> parts, bool isNot, IReadOnlyList<Line> inner, MachineReader reader)
    {
        if (isNot && phrase.Said.Not.Length == 0)
        {
            throw new FormatException($"'{phrase.Said.Pattern}' has no 'not'");
        }

        var part = new SaidPart(phrase.Class);
        ClassInfo info = ClassInfo.Of(phrase.Class);
        AuthoredField? list = phrase.Said.IsWhole ? null
            : info.Fields.FirstOrDefault(static field => FindRecord(field) is not null);
        if ((list is null) != (inner.Count == 0))
        {
            throw new FormatException(
                list is null ? "nothing can be indented below this" : "what it is about stands indented below it");
        }

        foreach (Line line in inner)
        {
            part.AddRecord(list!, reader.At(line, () => Read(FindRecord(list!)!, line.Text, line.Inner, reader)));
        }

        foreach (string set in (isNot ? phrase.Said.Not : phrase.Said.Sets).Split(',', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] pair = set.Split(':', StringSplitOptions.TrimEntries);
            AuthoredField field = info.FindField(pair[0])!;
            part.Add(field, pair[1] == "this" ? reader.Machine : PhraseValues.Read(field.Info, pair[1], reader));
        }

        var values = new Dictionary<string, object?>();
        foreach ((string name, string text) in parts)
        {
            AuthoredField field = info.FindField(name)!;
            values[name] = PhraseValues.Read(field.Info, text.Replace(" : ", ": "), reader);
            part.Add(field, values[name]);
        }

        // The line fits this phrase in all its parts, so errors in its values can be told.
        foreach ((string name, string text) in parts)
        {
            reader.NoteNames(info.FindField(name)!.Info, text, values);
        }

        return part;
    }

    /// <summary>What the lines of a list field are, if those can be said.</summary>
    private static Type? FindRecord(AuthoredField field)
    {
        Type type = field.Info.FieldType;
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            && type.GetGenericArguments()[0] is { } item && item.IsDefined(typeof(PhraseAttribute), false) ? item : null;
    }

    private static Phrase[] Gather()
    {
        var phrases = new List<Phrase>();
        foreach (Type type in typeof(PhraseBook).Assembly.GetTypes())
        {
            foreach (PhraseAttribute said in type.GetCustomAttributes<PhraseAttribute>(false))
            {
                int open = said.Pattern.IndexOf('[');
                phrases.Add(new Phrase(type, said, said.Pattern.Replace("[", "").Replace("]", "")));
                if (open >= 0)
                {
                    phrases.Add(new Phrase(type, said, said.Pattern[..open]));
                }
            }
        }

        return phrases.OrderByDescending(static phrase => phrase.FixedWords).ThenByDescending(static phrase => phrase.Length)
            .ThenBy(static phrase => phrase.Class.Name, StringComparer.Ordinal).ToArray();
    }

    private static string ListNear(Type wanted, string said)
    {
        return string.Join(", ", s_phrases.Where(phrase => wanted.IsAssignableFrom(phrase.Class))
            .Select(static phrase => phrase.Said.Pattern).Distinct()
            .OrderBy(pattern => Spelling.Measure(said, pattern)).Take(3).Select(static pattern => $"'{pattern}'"));
    }
}
