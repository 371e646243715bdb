/*
 * Turns a marked-up string into styled letters and then into placed lines, in two passes. Read
 * walks the text once, lets TextMarkup take the marks, and stores a TextLetter with its advance
 * and kerning for each sign it keeps. Arrange writes X into those same letters and builds the
 * lines, so a new width needs no new Read. After a Read, Lines and Height still describe the
 * former text until Arrange has run.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// Breaks a text into lines and places its letters, in layout units, so that a text has the same lines in every window. Read
/// first, then lay out for a width.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>The height of a line whose text names none, for each unit of the font size.</summary>
    private const float UsualLineHeight = 1.375f;

    private readonly TextMarkup _markup = new();
    private readonly List<TextLetter> _letters = new();
    private readonly List<TextLine> _lines = new();
    private float _fontSize;
    private float _lineHeight;
    /// <summary>
    /// NaN equals no number, not even itself, so the first Arrange after a Read is not skipped.
    /// </summary>
    private float _width = float.NaN;

    public IReadOnlyList<TextLine> Lines => _lines;

    /// <summary>
    /// A view of the list's own storage, not a copy, so it must not be held across a Read.
    /// </summary>
    public ReadOnlySpan<TextLetter> Letters => CollectionsMarshal.AsSpan(_letters);

    public IReadOnlyList<string> Links => _markup.Links;

    /// <summary>The width without any line break but those of the text itself.</summary>
    public float NaturalWidth { get; private set; }

    public float Height { get; private set; }

    public void Read(string text, Font font, float fontSize, float lineHeight, bool hasMarks)
    {
        _letters.Clear();
        _markup.Begin();
        _width = float.NaN;
        _fontSize = fontSize;
        _lineHeight = lineHeight > 0f ? lineHeight : fontSize * UsualLineHeight;
        NaturalWidth = 0f;
        float x = 0f;
        Font? bold = null;
        int i = 0;
        while (i < text.Length)
        {
            // Take also changes the style of the letters that follow. Where it returns 0, the '<'
            // goes on below as a plain letter.
            if (hasMarks && text[i] == '<' && _markup.Take(text, i) is > 0 and int length)
            {
                i += length;
                continue;
            }

            char sign = text[i];
            // Without its '\r', a "\r\n" makes one line break.
            if (sign != '\r')
            {
                Font used = sign is >= GamepadSigns.First and <= GamepadSigns.RightStickMoved ? Font.Signs
                    : _markup.IsBold ? bold ??= font.Bold : font;
                TextLetter letter = Make(sign, i, used);
                if (_letters.Count > 0 && sign != '\n')
                {
                    // Kern changes the advance of the letter already stored; adding the same
                    // amount to x keeps NaturalWidth in step with it.
                    x += Kern(ref CollectionsMarshal.AsSpan(_letters)[^1], letter);
                }

                x = sign == '\n' ? 0f : x + letter.Advance;
                NaturalWidth = MathF.Max(NaturalWidth, x);
                _letters.Add(letter);
            }

            i++;
        }
    }

    /// <summary>Breaks lines at the width; without one, only where the text does.</summary>
    public void Arrange(float width, float jumpWidth)
    {
        if (_width == width)
        {
            return;
        }

        _width = width;
        _lines.Clear();
        Height = 0f;
        Span<TextLetter> letters = CollectionsMarshal.AsSpan(_letters);
        int first = 0;
        int lastBreak = -1;
        float x = 0f;
        for (int i = 0; i < letters.Length; i++)
        {
            ref TextLetter letter = ref letters[i];
            if (letter.Jump is { } jump)
            {
                // "pos=25%" arrives as -0.25, which at a jumpWidth of 400 gives 100.
                x = jump < 0f ? -jump * jumpWidth : jump;
            }

            letter.X = x;
            if (letter.Sign == '\n')
            {
                EndLine(letters, first, i);
                first = i + 1;
                lastBreak = -1;
                x = 0f;
                continue;
            }

            x += letter.Advance;
            bool isSpace = letter.Sign == ' ';
            // A space may hang over the edge without a break. The test i > first leaves every line
            // at least one letter; without it, a letter wider than the line would be tried again
            // forever.
            if (x > width + 0.01f && !isSpace && i > first)
            {
                // Goes on behind the last gap, or within the word where it is too long for a line.
                int next = lastBreak > first ? lastBreak : i;
                EndLine(letters, first, next);
                first = next;
                lastBreak = -1;
                x = 0f;
                // Letters behind the gap are placed again from 0. With "ab cd", 10 for each sign
                // and a width of 45, the 'd' reaches 50, so the line ends at 3 and the loop
                // resumes at the 'c'.
                i = next - 1;
                continue;
            }

            // The space or hyphen stays on its line and the next letter may start a new one. A
            // no-break space keeps its own Sign, so it gives no place to break.
            if (isSpace || letter.Sign == '-')
            {
                lastBreak = i + 1;
            }
        }

        // Runs for an empty text too, and after a final '\n', so there is always at least one
        // line.
        EndLine(letters, first, letters.Length);
    }

    private TextLetter Make(char sign, int source, Font font)
    {
        (int glyph, float advance) = font.Find(sign == '\u00A0' ? ' ' : sign);
        float size = _markup.GetSize(_fontSize);
        var letter = new TextLetter
        {
            Source = source,
            Sign = sign,
            Font = font,
            Glyph = glyph,
            Size = size,
            Color = _markup.Color,
            Link = _markup.Link,
            Jump = _markup.Jump,
            Advance = sign == '\n' ? 0f : advance * size,
        };
        // Only the first letter after the mark carries the jump; the others follow it by their
        // advances.
        _markup.Jump = null;
        return letter;
    }

    private static float Kern(ref TextLetter letter, in TextLetter next)
    {
        // Glyph numbers and kerning belong to one font, so a pair of mixed fonts or sizes gets
        // none.
        if (letter.Sign == '\n' || !ReferenceEquals(letter.Font, next.Font) || letter.Size != next.Size)
        {
            return 0f;
        }

        float kerning = letter.Font.GetKerning(letter.Glyph, next.Glyph) * letter.Size;
        letter.Advance += kerning;
        return kerning;
    }

    private void EndLine(Span<TextLetter> letters, int first, int end)
    {
        float size = 0f;
        float width = 0f;
        for (int i = first; i < end; i++)
        {
            size = MathF.Max(size, letters[i].Size);
            if (letters[i].Sign != ' ')
            {
                // Taken from the last letter that is no space, so spaces at the end don't count,
                // while gaps made by jumps do.
                width = letters[i].X + letters[i].Advance;
            }
        }

        size = size > 0f ? size : _fontSize;
        float height = _lineHeight * size / _fontSize;
        _lines.Add(new TextLine(first, end, width, Height, height, size));
        Height += height;
    }
}
