using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Reads the icons' text source; its head explains the form.</summary>
public static class IconSheet
{
    private const float FieldSize = 24f;

    /// <summary>The shapes of each icon: opacity and outline, as shares of the field.</summary>
    public static Dictionary<string, List<(float Opacity, Vector2[] Outline)>> Read(string file)
    {
        var icons = new Dictionary<string, List<(float Opacity, Vector2[] Outline)>>();
        List<(float Opacity, Vector2[] Outline)>? shapes = null;
        foreach (string line in File.ReadLines(file))
        {
            if (line.Length == 0 || line[0] == '#')
            {
                continue;
            }

            if (char.IsLetter(line[0]))
            {
                icons.Add(line, shapes = []);
                continue;
            }

            string[] words = line.Split(' ', 2, StringSplitOptions.TrimEntries);
            Vector2[][] outlines = words[1].Split('+').Select(ReadOutline).ToArray();
            shapes!.Add((float.Parse(words[0], CultureInfo.InvariantCulture), Join(outlines)));
        }

        return icons;
    }

    private static Vector2[] ReadOutline(string text)
    {
        return text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(corner =>
        {
            string[] parts = corner.Split(',');
            return new Vector2(
                float.Parse(parts[0], CultureInfo.InvariantCulture),
                float.Parse(parts[1], CultureInfo.InvariantCulture)) / FieldSize;
        }).ToArray();
    }

    /// <summary>Makes one line of several outlines. The bridges between them are walked there and back, so they don't count.</summary>
    private static Vector2[] Join(Vector2[][] outlines)
    {
        Vector2 start = outlines[0][0];
        return outlines.SelectMany(outline => outline.Append(outline[0]).Append(start)).ToArray();
    }
}
