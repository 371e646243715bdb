using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.WorldMachine;

/// <summary>One way to say one class.</summary>
internal sealed class Phrase
{
    private readonly string[] _words;

    public Phrase(Type type, PhraseAttribute said, string pattern)
    {
        Class = type;
        Said = said;
        _words = pattern.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        FixedWords = _words.Count(static word => !IsField(word));
    }

    public Type Class { get; }

    public PhraseAttribute Said { get; }

    /// <summary>The more of them, the surer it is that a line means this.</summary>
    public int FixedWords { get; }

    public int Length => _words.Length;

    public IEnumerable<string> Fields => _words.Where(IsField).Select(GetName);

    /// <summary>
    /// What a line says for each field, or none where it says something else. A field takes one word, but before a fixed word or
    /// at the end all up to there.
    /// </summary>
    public List<(string Field, string Text)>? Match(string[] line)
    {
        var parts = new List<(string, string)>();
        int at = 0;
        for (int i = 0; i < _words.Length; i++)
        {
            if (!IsField(_words[i]))
            {
                if (at == line.Length || line[at] != _words[i])
                {
                    return null;
                }

                at++;
                continue;
            }

            int end = i + 1 == _words.Length ? line.Length
                : IsField(_words[i + 1]) ? at + 1
                : Array.IndexOf(line, _words[i + 1], Math.Min(at + 1, line.Length));
            if (end <= at || end > line.Length)
            {
                return null;
            }

            parts.Add((GetName(_words[i]), string.Join(' ', line[at..end])));
            at = end;
        }

        return at == line.Length ? parts : null;
    }

    private static bool IsField(string word) => word[0] == '{';

    private static string GetName(string word) => word.Trim('{', '}');
}
