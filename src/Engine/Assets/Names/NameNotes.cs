using System;
using System.Collections.Generic;
using System.Reflection;

namespace Emberwold.Engine;

/// <summary>
/// The names that content files give and use. Only a step of the build takes such notes; meanwhile nobody looks into pictures,
/// models and sounds.
/// </summary>
public sealed class NameNotes
{
    /// <summary>None while a game runs.</summary>
    public static NameNotes? Current { get; set; }

    public Dictionary<string, List<NameNote>> Files { get; } = new();

    /// <summary>A file is read, or read again.</summary>
    public void Begin(string file) => Files[file] = new List<NameNote>();

    public void Add(string file, NameRole role, string kind, string name, int line)
    {
        Files[file].Add(new NameNote(role, kind, name, line));
    }

    /// <summary>Notes what the marks of a field or type say about a text. The last argument gives the fields beside it.</summary>
    public void Add(string file, MemberInfo marked, string text, int line, Func<string, object?> beside)
    {
        if (text.Length == 0)
        {
            return;
        }

        if (marked.GetCustomAttribute<GivesNameAttribute>() is { } given)
        {
            NameRole role = given.IsOfLevel ? NameRole.GivenInLevel : given.IsToBeUsed ? NameRole.GivenToBeUsed : NameRole.Given;
            Add(file, role, given.Kind, text, line);
        }

        if (marked.GetCustomAttribute<UsesNameAttribute>() is { } used)
        {
            string place = used.Within is null ? "" : $"{beside(used.Within)}/";
            string name = used.IsInCondition ? text.TrimStart('!').Split('!', '<', '>', '=')[0].Trim()
                : used.IsCounted ? text[(text.IndexOf(' ') + 1)..] : text;
            if (used.IsInFilter)
            {
                // Behind each odd quote stands a name.
                string[] parts = text.Split('\'');
                for (int i = 1; i < parts.Length; i += 2)
                {
                    Add(file, NameRole.Used, used.Kind, parts[i], line);
                }
            }
            else if (place != "/")
            {
                bool isUncounted = used.CountedBy is not null && beside(used.CountedBy) is null;
                Add(file, isUncounted ? NameRole.UsedUncounted : NameRole.Used, used.Kind, place + name, line);
            }
        }
    }
}
