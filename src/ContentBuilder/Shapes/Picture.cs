/*
 * Holds a picture as one array of floating-point colours, which is painted point by point, filled
 * with outlines, shrunk and saved as PNG. Fill measures how much of each point an outline covers
 * and passes that on to Blend as alpha. Because colours aren't multiplied by alpha, Blend and
 * Shrink weight them by it while mixing and divide it out again.
 */
using System;
using System.IO;
using System.Numerics;
using StbImageWriteSharp;

namespace Emberwold.ContentBuilder;

/// <summary>
/// An image to paint on: red, green, blue and alpha, each 0 to 1, with the first row on top. Colours aren't multiplied by
/// their alpha.
/// </summary>
public sealed class Picture(int width, int height)
{
    private const int Fineness = 4;

    /// <summary>
    /// Row by row, and fully transparent at first.
    /// </summary>
    private readonly Vector4[] _points = new Vector4[width * height];

    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>
    /// Returns a reference, so assigning through it changes the picture. x must stay within the
    /// row, as Width would already mean the first point of the next one.
    /// </summary>
    public ref Vector4 this[int x, int y] => ref _points[(y * Width) + x];

    /// <summary>Sets every point from its place.</summary>
    public Picture Paint(Func<int, int, Vector4> color)
    {
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                this[x, y] = color(x, y);
            }
        }

        return this;
    }

    /// <summary>Lays a colour over a point.</summary>
    public void Blend(int x, int y, Vector4 color)
    {
        // Points outside are skipped, so callers may paint over the border. Leaving at alpha 0
        // also avoids dividing by 0 below.
        if (x < 0 || y < 0 || x >= Width || y >= Height || color.W <= 0f)
        {
            return;
        }

        ref Vector4 point = ref this[x, y];
        float alpha = color.W + (point.W * (1f - color.W));
        // Half-opaque paint over a half-opaque point gives an alpha of 0.75, with weights of 0.5
        // for the new colour and 0.25 for the old.
        Vector4 mixed = ((color * color.W) + (point * (point.W * (1f - color.W)))) / alpha;
        point = mixed with { W = alpha };
    }

    /// <summary>Fills an outline with smooth edges. Where it covers itself twice, it has a hole.</summary>
    public void Fill(ReadOnlySpan<Vector2> outline, Vector4 color)
    {
        // The outline needs at least one point. Its bounds, cut to the picture, limit the points
        // that are tested.
        Vector2 low = outline[0], high = outline[0];
        foreach (Vector2 point in outline)
        {
            low = Vector2.Min(low, point);
            high = Vector2.Max(high, point);
        }

        for (int y = Math.Max(0, (int)low.Y); y < Math.Min(Height, high.Y); y++)
        {
            for (int x = Math.Max(0, (int)low.X); x < Math.Min(Width, high.X); x++)
            {
                int inside = 0;
                for (int i = 0; i < Fineness * Fineness; i++)
                {
                    // Sixteen samples in a 4 by 4 grid, at 0.125, 0.375, 0.625 and 0.875 along
                    // each side. If 4 of them are inside, the colour is laid on with a quarter of
                    // its alpha.
                    var at = new Vector2(x + (((i % Fineness) + 0.5f) / Fineness), y + (((i / Fineness) + 0.5f) / Fineness));
                    inside += Contains(outline, at) ? 1 : 0;
                }

                Blend(x, y, color with { W = color.W * inside / (Fineness * Fineness) });
            }
        }
    }

    /// <summary>The same picture, so many times smaller, with smooth edges.</summary>
    public Picture Shrink(int times)
    {
        // Whole division: columns and rows left over at the right and bottom are dropped.
        return new Picture(Width / times, Height / times).Paint((x, y) =>
        {
            Vector4 sum = Vector4.Zero;
            for (int i = 0; i < times * times; i++)
            {
                Vector4 point = this[(x * times) + (i % times), (y * times) + (i / times)];
                sum += new Vector4(point.AsVector3() * point.W, point.W);
            }

            // Weighting by alpha keeps transparent points from darkening the edges: one opaque red
            // point among four gives pure red with an alpha of 0.25. A block without any alpha
            // would divide 0 by 0.
            return sum.W <= 0f ? Vector4.Zero : new Vector4(sum.AsVector3() / sum.W, sum.W / (times * times));
        });
    }

    public byte[] ToPng()
    {
        byte[] bytes = new byte[_points.Length * 4];
        for (int i = 0; i < _points.Length; i++)
        {
            // Clamped first, so that the rounded values fit a byte; 0.5 becomes 128.
            Vector4 point = Vector4.Clamp(_points[i], Vector4.Zero, Vector4.One) * 255f;
            bytes[i * 4] = (byte)(point.X + 0.5f);
            bytes[(i * 4) + 1] = (byte)(point.Y + 0.5f);
            bytes[(i * 4) + 2] = (byte)(point.Z + 0.5f);
            bytes[(i * 4) + 3] = (byte)(point.W + 0.5f);
        }

        using var stream = new MemoryStream();
        new ImageWriter().WritePng(bytes, Width, Height, ColorComponents.RedGreenBlueAlpha, stream);
        return stream.ToArray();
    }

    private static bool Contains(ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        bool isInside = false;
        Vector2 former = outline[^1];
        foreach (Vector2 next in outline)
        {
            // Counts the edges crossed to the right of the point; an odd number means inside.
            // Level edges fail the first test, so the division never meets a height of 0, and a
            // corner shared by two edges isn't counted twice.
            if (next.Y > point.Y != former.Y > point.Y
                && point.X < ((former.X - next.X) * (point.Y - next.Y) / (former.Y - next.Y)) + next.X)
            {
                isInside = !isInside;
            }

            former = next;
        }

        return isInside;
    }
}
