/*
 * Renders a word with a font from the program's Fonts folder into a picture just as high as a
 * capital H. Write measures the word first, to size the picture, and then walks the same advances
 * again to set each letter's coverage on the baseline, which is the picture's lower edge.
 */
using System;
using System.IO;
using System.Numerics;
using static StbTrueTypeSharp.StbTrueType;

namespace Emberwold.ContentBuilder;

/// <summary>Draws words as pictures, for the few that are more than text.</summary>
public static unsafe class Lettering
{
    /// <summary>White letters, cut off at their tops and feet. The spacing is a share of the font size.</summary>
    public static Picture Write(string text, string font, float pixelSize, float spacing)
    {
        byte[] file = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "Fonts", font + ".ttf"));
        using stbtt_fontinfo info = CreateFont(file, 0) ?? throw new InvalidDataException($"{font} is no font.");
        float scale = stbtt_ScaleForMappingEmToPixels(info, pixelSize);
        int left, top, right, bottom;
        stbtt_GetCodepointBox(info, 'H', &left, &top, &right, &bottom);
        // The font's y goes up, so the box's last value, here in bottom, is the top of the H.
        int height = (int)MathF.Ceiling(bottom * scale);
        float width = 0f;
        foreach (char letter in text)
        {
            width += GetAdvance(info, letter, scale) + (spacing * pixelSize);
        }

        var picture = new Picture((int)MathF.Ceiling(width), height);
        float pen = 0f;
        foreach (char letter in text)
        {
            // Only the place is rounded, not the pen, so errors don't add up along the word.
            int place = (int)MathF.Round(pen);
            stbtt_GetCodepointBitmapBox(info, letter, scale, scale, &left, &top, &right, &bottom);
            // A space has an empty box: the loop below then doesn't run, and nothing is divided by
            // its width of 0.
            var coverage = new byte[(right - left) * (bottom - top)];
            fixed (byte* start = coverage)
            {
                stbtt_MakeCodepointBitmap(info, start, right - left, bottom - top, right - left, scale, scale, letter);
            }

            for (int i = 0; i < coverage.Length; i++)
            {
                var white = new Vector4(1f, 1f, 1f, coverage[i] / 255f);
                picture.Blend(place + left + (i % (right - left)), height + top + (i / (right - left)), white);
            }

            // Must match the sum above, or the word no longer fits the width.
            pen += GetAdvance(info, letter, scale) + (spacing * pixelSize);
        }

        return picture;
    }

    private static float GetAdvance(stbtt_fontinfo info, char letter, float scale)
    {
        int advance, bearing;
        // The bearing isn't needed, since the bitmap box's left side already contains it.
        stbtt_GetCodepointHMetrics(info, letter, &advance, &bearing);
        return advance * scale;
    }
}
