/*
 * Builds a TrueType font in memory, big-endian as the format demands. Write turns each glyph into
 * a record with WriteShape, adds up the records' lengths to get their places, and passes seven
 * tables to Join, which puts a directory in front of them. Pad keeps records and tables at
 * multiples of four bytes.
 */
using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Writes a font of straight outlines, as many letters in a row as there are glyphs. Measures are shares of the font size, and
/// 0 is the middle of the line's height. An outline that goes round the other way is a hole.
/// </summary>
internal static class FontFile
{
    private const int Em = 1000;

    /// <summary>Half the height of a line.</summary>
    private const short Top = 600;

    /// <summary>
    /// The character first + i gets glyph i + 1, so the glyphs must follow the characters without
    /// gaps: 'A' with three glyphs covers A to C.
    /// </summary>
    public static byte[] Write(char first, IReadOnlyList<(float Width, Vector2[][] Outlines)> glyphs)
    {
        // Whatever the font doesn't have is its first glyph, which is empty.
        (float Width, Vector2[][] Outlines)[] all = [(0f, []), .. glyphs];
        byte[][] shapes = all.Select(static glyph => WriteShape(glyph.Outlines)).ToArray();
        // One place more than there are glyphs, since a glyph's length is the difference to the
        // next place. The empty first glyph has 0 and 0.
        int[] places = new int[all.Length + 1];
        for (int i = 0; i < shapes.Length; i++)
        {
            places[i + 1] = places[i] + shapes[i].Length;
        }

        short count = (short)all.Length;
        // The directory must be sorted by name, so a new table goes in at its place in the
        // alphabet. The 1 near the end of head says that loca holds four-byte places.
        return Join(
            ("cmap", [.. Words(0, 1, 3, 10), .. Longs(12), .. Words(12, 0), .. Longs(28, 0, 1, first, first + glyphs.Count - 1, 1)]),
            ("glyf", shapes.SelectMany(static shape => shape).ToArray()),
            ("head", [.. Longs(0x10000, 0x10000, 0, 0x5F0F3CF5), .. Words(0, Em), .. new byte[16], .. Words(0, -Top, 2 * Em, Top, 0, 8, 2, 1, 0)]),
            ("hhea", [.. Longs(0x10000), .. Words(Top, -Top, 0, 2 * Em), .. new byte[22], .. Words(count)]),
            ("hmtx", all.SelectMany(static glyph => Words((short)(glyph.Width * Em), FindLeft(glyph.Outlines))).ToArray()),
            ("loca", Longs(places)),
            ("maxp", [.. Longs(0x5000), .. Words(count)]));
    }

    private static byte[] WriteShape(Vector2[][] outlines)
    {
        if (outlines.Length == 0)
        {
            return [];
        }

        (short X, short Y)[] points = outlines.SelectMany(static outline => outline)
            .Select(static point => ((short)MathF.Round(point.X * Em), (short)MathF.Round(point.Y * Em))).ToArray();
        (short left, short low) = (points.Min(static p => p.X), points.Min(static p => p.Y));
        (short right, short high) = (points.Max(static p => p.X), points.Max(static p => p.Y));
        var shape = new List<byte>(Words((short)outlines.Length, left, low, right, high));
        // The format wants the index of each outline's last point: outlines of 4 and 3 points give
        // 3 and 6.
        int end = -1;
        foreach (Vector2[] outline in outlines)
        {
            end += outline.Length;
            shape.AddRange(Words((short)end));
        }

        shape.AddRange(Words(0));
        // Flag 1 marks a corner on the outline and leaves both coordinates as two-byte steps.
        shape.AddRange(Enumerable.Repeat((byte)1, points.Length));
        // Steps from the point before, even across outlines: 100, 400, 400 becomes 100, 300, 0.
        // They are taken after rounding, so errors don't add up.
        shape.AddRange(Words(points.Select((p, i) => (short)(p.X - (i > 0 ? points[i - 1].X : 0))).ToArray()));
        shape.AddRange(Words(points.Select((p, i) => (short)(p.Y - (i > 0 ? points[i - 1].Y : 0))).ToArray()));
        Pad(shape);
        return shape.ToArray();
    }

    private static short FindLeft(Vector2[][] outlines)
    {
        return (short)(outlines.Length == 0 ? 0f : outlines.Min(static outline => outline.Min(static point => point.X)) * Em);
    }

    private static byte[] Join(params (string Name, byte[] Content)[] tables)
    {
        int place = 12 + (16 * tables.Length);
        // The 64 and 2 hold only for four to seven tables, as they follow from the largest power
        // of two in the count.
        var head = new List<byte>([.. Longs(0x10000), .. Words((short)tables.Length, 64, 2, (short)((16 * tables.Length) - 64))]);
        var body = new List<byte>();
        foreach ((string name, byte[] content) in tables)
        {
            head.AddRange([.. Encoding.ASCII.GetBytes(name), .. Longs(0, place + body.Count, content.Length)]);
            body.AddRange(content);
            Pad(body);
        }

        return [.. head, .. body];
    }

    /// <summary>
    /// 5 bytes get -5 &amp; 3 = 3 more, 8 get none.
    /// </summary>
    private static void Pad(List<byte> bytes) => bytes.AddRange(new byte[-bytes.Count & 3]);

    private static byte[] Words(params short[] values)
    {
        byte[] bytes = new byte[values.Length * 2];
        for (int i = 0; i < values.Length; i++)
        {
            BinaryPrimitives.WriteInt16BigEndian(bytes.AsSpan(i * 2), values[i]);
        }

        return bytes;
    }

    private static byte[] Longs(params int[] values)
    {
        byte[] bytes = new byte[values.Length * 4];
        for (int i = 0; i < values.Length; i++)
        {
            BinaryPrimitives.WriteInt32BigEndian(bytes.AsSpan(i * 4), values[i]);
        }

        return bytes;
    }
}
