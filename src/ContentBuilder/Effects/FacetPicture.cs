/*
 * Collects coloured triangles and turns them into a picture. The Add methods only store facets;
 * Draw then fills them one after another, keeping a depth for each pixel, at three times the size,
 * and shrinks the result to smooth the edges. A facet replaces what lies under it, transparency
 * included: nothing is blended.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A picture of flat triangles between −1 and 1, y up. Where they lie over each other the higher depth is seen.</summary>
internal sealed class FacetPicture
{
    private readonly List<(Vector2 A, Vector2 B, Vector2 C, Vector4 ColorA, Vector4 ColorB, Vector4 ColorC, float Depth)> _facets
        = new();

    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector4 color, float depth = 0f)
    {
        Add(a, b, c, color, color, color, depth);
    }

    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector4 colorA, Vector4 colorB, Vector4 colorC, float depth = 0f)
    {
        _facets.Add((a, b, c, colorA, colorB, colorC, depth));
    }

    /// <summary>Facets between a middle and an uneven rim, each with a shade of its own.</summary>
    public void AddFan(Dice dice, int sides, float radius, float roughness, Vector4 middle, Vector4 rim, float variety,
        float depth, Vector2 at = default)
    {
        // The whole rim is rolled first, because each facet needs the next corner too and the last
        // one closes with the first. A corner strays by at most 0.2 of a step, so neighbours stay
        // at least 0.6 apart and never swap places.
        var outline = new Vector2[sides];
        for (int i = 0; i < sides; i++)
        {
            outline[i] = at + (Way((i + dice.Range(-0.2f, 0.2f)) * MathF.Tau / sides) * (radius * dice.Vary(roughness)));
        }

        for (int i = 0; i < sides; i++)
        {
            // The fourth component stays 1, so the shade changes the colour but not the opacity.
            var shade = new Vector4(new Vector3(dice.Vary(variety)), 1f);
            Add(at, outline[i], outline[(i + 1) % sides], middle * shade, rim * shade, rim * shade, depth);
        }
    }

    /// <summary>A thin triangle from a foot of some width to its tip.</summary>
    public void AddSpike(Vector2 foot, Vector2 tip, float halfWidth, Vector4 color, Vector4 colorTip, float depth)
    {
        // Foot and tip must differ, since a way of length zero has no direction. The side is the
        // way turned by a quarter, and the foot is twice halfWidth wide.
        Vector2 way = Vector2.Normalize(tip - foot);
        Vector2 side = new Vector2(-way.Y, way.X) * halfWidth;
        Add(foot - side, foot + side, tip, color, color, colorTip, depth);
    }

    public static Vector2 Way(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));

    public Picture Draw(int size)
    {
        const int Fineness = 3;
        int width = size * Fineness;
        var large = new Picture(width, width);
        var depths = new float[width * width];
        // With the lowest value everywhere, the first facet on a pixel is drawn whatever its
        // depth.
        Array.Fill(depths, float.MinValue);
        foreach ((Vector2 a, Vector2 b, Vector2 c, Vector4 colorA, Vector4 colorB, Vector4 colorC, float depth) in _facets)
        {
            // Twice the area, with a sign for the direction of the corners. The shares are divided
            // by it, so triangles with almost none are left out.
            float area = Cross(b - a, c - a);
            if (MathF.Abs(area) < 1e-7f)
            {
                continue;
            }

            Vector2 low = Vector2.Min(a, Vector2.Min(b, c)), high = Vector2.Max(a, Vector2.Max(b, c));
            // Rows count downwards while y points up, so the highest corner gives the first row.
            for (int y = At(-high.Y); y <= At(-low.Y); y++)
            {
                for (int x = At(low.X); x <= At(high.X); x++)
                {
                    var point = new Vector2(((x + 0.5f) * 2f / width) - 1f, 1f - ((y + 0.5f) * 2f / width));
                    // Each share is the part of the area opposite its corner. For (0,0), (1,0),
                    // (0,1) and the point (0.25,0.25) they are 0.5, 0.25 and 0.25. Dividing by the
                    // signed area makes them positive inside for either direction of the corners.
                    float shareA = Cross(b - point, c - point) / area, shareB = Cross(c - point, a - point) / area;
                    float shareC = 1f - shareA - shareB;
                    bool isInside = shareA >= 0f && shareB >= 0f && shareC >= 0f;
                    // At equal depth the facet that was added later wins.
                    if (isInside && depth >= depths[(y * width) + x])
                    {
                        depths[(y * width) + x] = depth;
                        large[x, y] = (colorA * shareA) + (colorB * shareB) + (colorC * shareC);
                    }
                }
            }
        }

        return large.Shrink(Fineness);

        // Maps −1 to 0 and 1 to the last pixel. Clamping cuts off whatever reaches beyond the
        // picture.
        int At(float value) => Math.Clamp((int)((value + 1f) * 0.5f * width), 0, width - 1);
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
