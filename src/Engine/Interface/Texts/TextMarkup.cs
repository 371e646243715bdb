using System;
using System.Collections.Generic;
using System.Globalization;

namespace Emberwold.Engine;

/// <summary>
/// Reads the marks of a text: <c>&lt;color=#RRGGBB&gt;</c> or <c>&lt;color=ember&gt;</c> with a name of the palette,
/// <c>&lt;b&gt;</c>, <c>&lt;size=20&gt;</c>, each up to its end mark,
/// <c>&lt;link="identifier"&gt;</c>, and <c>&lt;pos=25%&gt;</c>, from which the line goes on at that place. Everything else in
/// angle brackets is plain text.
/// </summary>
internal sealed class TextMarkup
{
    /// <summary>Texts may come from a stranger's save, and the pictures of letters beyond any screen take all memory.</summary>
    private const float LargestSize = 200f;

    private readonly Stack<Color?> _colors = new();
    private readonly Stack<float> _sizes = new();
    private readonly List<string> _links = new();
    private int _boldDepth;
    private int _link = -1;

    public IReadOnlyList<string> Links => _links;

    public bool IsBold => _boldDepth > 0;

    public Color? Color => _colors.Count > 0 ? _colors.Peek() : null;

    public int Link => _link;

    /// <summary>Where the line jumps to; negative for a share of the width.</summary>
    public float? Jump { get; set; }

    public void Begin()
    {
        _colors.Clear();
        _sizes.Clear();
        _links.Clear();
        _boldDepth = 0;
        _link = -1;
        Jump = null;
    }

    public float GetSize(float usual) => _sizes.Count > 0 ? _sizes.Peek() : usual;

    /// <summary>Takes the mark that begins here and gives its length; 0 when this is plain text.</summary>
    public int Take(string text, int start)
    {
        int end = text.IndexOf('>', start);
        return end > start && TryTake(text.AsSpan(start + 1, end - start - 1)) ? end - start + 1 : 0;
    }

    private static bool TryReadNumber(ReadOnlySpan<char> text, out float number)
    {
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }

    private bool TryTake(ReadOnlySpan<char> mark)
    {
        switch (mark)
        {
            case "b":
                _boldDepth++;
                return true;
            case "/b":
                _boldDepth = Math.Max(0, _boldDepth - 1);
                return true;
            case "/color":
                _colors.TryPop(out _);
                return true;
            case "/size":
                _sizes.TryPop(out _);
                return true;
            case "/link":
                _link = -1;
                return true;
        }

        int sign = mark.IndexOf('=');
        if (sign < 0)
        {
            return false;
        }

        ReadOnlySpan<char> value = mark[(sign + 1)..].Trim('"');
        switch (mark[..sign])
        {
            case "color" when Engine.Color.TryParse(value.ToString(), out Color color) || Palette.TryFind(value, out color):
                _colors.Push(color);
                return true;
            case "size" when TryReadNumber(value, out float size) && size is > 0f and <= LargestSize:
                _sizes.Push(size);
                return true;
            case "link":
                _link = _links.Count;
                _links.Add(value.ToString());
                return true;
            case "pos" when TryReadNumber(value.TrimEnd('%'), out float place):
                Jump = value.EndsWith("%") ? -place / 100f : place;
                return true;
            default:
                return false;
        }
    }
}
