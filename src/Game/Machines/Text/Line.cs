using System;
using System.Collections.Generic;

namespace Emberwold.WorldMachine;

/// <summary>A line of a machine file, with those that are indented below it.</summary>
internal sealed class Line(int number, string text)
{
    private const int IndentWidth = 4;

    public int Number { get; } = number;

    public string Text { get; } = text;

    public List<Line> Inner { get; } = new();

    /// <summary>Where an arrow leads, or none.</summary>
    public string? Arrow => Text.StartsWith("-> ", StringComparison.Ordinal) ? Text[3..].Trim() : null;

    /// <summary>"Ida: Sit." and not "start quest".</summary>
    public bool IsSpeech => char.IsUpper(Text[0]);

    /// <summary>What follows a word at the beginning, or none.</summary>
    public string? After(string word)
    {
        return Text == word ? ""
            : Text.StartsWith(word, StringComparison.Ordinal) && Text[word.Length] == ' ' ? Text[word.Length..].Trim()
            : null;
    }

    /// <summary>
    /// The lines without indentation. An arrow at the end of a line is as good as one on a line of its own: below a branch or an
    /// answer, after anything else.
    /// </summary>
    public static List<Line> Read(string text, Func<int, string, Exception> wrong)
    {
        var roots = new List<Line>();
        var levels = new List<List<Line>> { roots };
        int number = 0;
        foreach (ReadOnlySpan<char> raw in text.AsSpan().EnumerateLines())
        {
            number++;
            string content = CutComment(raw).Trim().ToString();
            if (content.Length == 0)
            {
                continue;
            }

            int indent = raw.Length - raw.TrimStart(' ').Length;
            if (indent % IndentWidth != 0 || indent / IndentWidth > levels.Count || raw[indent] == '\t')
            {
                throw wrong(number, $"what belongs to the line above is indented by {IndentWidth} spaces more");
            }

            int depth = indent / IndentWidth;
            if (depth == levels.Count)
            {
                if (levels[^1].Count == 0)
                {
                    throw wrong(number, "this is indented below nothing");
                }

                levels.Add(levels[^1][^1].Inner);
            }

            levels.RemoveRange(depth + 1, levels.Count - depth - 1);
            AddWithArrow(levels[depth], number, content);
        }

        return roots;
    }

    private static void AddWithArrow(List<Line> into, int number, string content)
    {
        int arrow = content.LastIndexOf(" -> ", StringComparison.Ordinal);
        var line = new Line(number, arrow < 0 ? content : content[..arrow].TrimEnd());
        into.Add(line);
        if (arrow >= 0)
        {
            (line.HoldsArrow() ? line.Inner : into).Add(new Line(number, content[(arrow + 1)..]));
        }
    }

    private static ReadOnlySpan<char> CutComment(ReadOnlySpan<char> raw)
    {
        int comment = raw.IndexOf("//");
        return comment == 0 || (comment > 0 && raw[comment - 1] == ' ') ? raw[..comment] : raw;
    }

    private bool HoldsArrow()
    {
        return After("if") is not null || After("else") is not null || After("when") is not null
            || (IsSpeech && (Text.StartsWith("You", StringComparison.Ordinal) || Text.Contains(" (if ")));
    }
}
