using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Shingled slopes, each shingle with a shade of its own and a visible lower edge.</summary>
internal static class Roofs
{
    /// <summary>
    /// From the lower edge, a to b, up by the given way, in rows that overlap. Boards below them close the chinks, and let a
    /// porch or a well's roof be looked at from under it.
    /// </summary>
    public static void AddShingles(Shape shape, Vector3 a, Vector3 b, Vector3 up, int rows, float width, Vector3 color)
    {
        Dice dice = shape.Dice;
        Vector3 along = Vector3.Normalize(b - a), normal = Vector3.Normalize(Vector3.Cross(up, b - a));
        float length = Vector3.Distance(a, b);
        bool isFlipped = normal.Y < 0f;
        normal = isFlipped ? -normal : normal;
        for (int row = 0; row < rows; row++)
        {
            Vector3 start = a + (up * (row / (float)rows)), rise = up * ((row == rows - 1 ? 1f : 1.25f) / rows);
            float x = -dice.Range(0f, width * 0.5f);
            while (x < length - 0.01f)
            {
                float end = MathF.Min(length, x + (width * dice.Vary(0.3f)));
                end = length - end < 0.2f ? length : end;
                Vector3 slip = up * (dice.Range(-0.05f, 0.05f) / rows), shade = color * dice.Range(0.8f, 1.14f);
                Vector3 left = start + (along * MathF.Max(0f, x)) + (normal * 0.1f) - slip,
                    right = start + (along * end) + (normal * 0.1f) - slip;
                Vector3 leftTop = start + (along * MathF.Max(0f, x)) + rise + (normal * 0.02f),
                    rightTop = start + (along * end) + rise + (normal * 0.02f);
                Vector3 drop = normal * 0.08f;
                if (isFlipped)
                {
                    shape.Quad(left, right, rightTop, leftTop, shade);
                    shape.Quad(left - drop, right - drop, right, left, shade * 0.65f);
                }
                else
                {
                    shape.Quad(right, left, leftTop, rightTop, shade);
                    shape.Quad(right - drop, left - drop, left, right, shade * 0.65f);
                }

                // The edge takes the slope's light: it is thinner than what a shadow can show, and would get black spots.
                foreach (ref Facet facet in shape.Facets[^2..])
                {
                    facet.A.Normal = facet.B.Normal = facet.C.Normal = normal;
                }

                x = end;
            }
        }

        int parts = Math.Max(1, (int)(length / 2f));
        if (isFlipped)
        {
            shape.Quad(a, b, b + up, a + up, color * 0.7f, parts);
            shape.Quad(b, a, a + up, b + up, Palette.Timber * 0.9f, parts);
        }
        else
        {
            shape.Quad(b, a, a + up, b + up, color * 0.7f, parts);
            shape.Quad(a, b, b + up, a + up, Palette.Timber * 0.9f, parts);
        }
    }
}
