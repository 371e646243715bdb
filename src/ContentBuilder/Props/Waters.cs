/*
 * Makes the water surfaces of the pond and the pool, and a clump of reeds. Still lays rings of
 * triangles and asks the land's height function at each corner how deep the water is there. That
 * depth goes into Sky, so a change to the land's shape or to the water level also changes where
 * the water looks clear.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Still water and what grows at its edge.</summary>
internal static class Waters
{
    public static Part[] MakeAll() =>
    [
        Still("Pond", FarmLand.Pond, FarmLand.PondLevel, FarmLand.GetHeight, [0f, 8f, 13f, 15f, 17f, 19f, 21f, 23f, 25f, 27f, 30f]),
        Still("Pool", QuarryLand.Pool, QuarryLand.PoolLevel, QuarryLand.GetHeight, [0f, 4f, 5.5f, 7f, 8.5f, 10f, 12f]),
        Reeds(),
    ];

    /// <summary>
    /// A round surface, wider than the hollow that it fills. What its corners see of the sky tells here how deep the water is:
    /// it gets clear towards the shore.
    /// </summary>
    private static Part Still(string name, Vector2 middle, float level, Func<float, float, float> getHeight,
        ReadOnlySpan<float> rings)
    {
        const int Sides = 32;
        const float ClearDepth = 0.45f;
        var shape = new Shape { Variety = 0f, Material = "Water" };
        Corner At(float radius, int step)
        {
            (float sine, float cosine) = MathF.SinCos(step * MathF.Tau / Sides);
            // Places are relative to the middle, at height 0; middle and level serve for the depth
            // alone. The part must therefore be placed at that middle and level for the depths to
            // fit the land.
            var place = new Vector3(cosine * radius, 0f, sine * radius);
            float depth = level - getHeight(middle.X + place.X, middle.Y + place.Z);
            // A depth of 0.225 gives 0.5, anything from 0.45 down gives 1, and land above the
            // level gives 0.
            return new Corner { Position = place, Normal = Vector3.UnitY, Color = Vector3.One,
                Sky = Math.Clamp(depth / ClearDepth, 0f, 1f) };
        }

        // Radii must start at 0 and grow. Depth is known at the corners alone, so closer rings
        // follow the shore better.
        for (int ring = 1; ring < rings.Length; ring++)
        {
            for (int i = 0; i < Sides; i++)
            {
                Corner inner = At(rings[ring - 1], i), outer = At(rings[ring], i + 1);
                shape.AddFacet(inner, outer, At(rings[ring], i));
                // In the first ring both inner corners are the middle itself, so a second triangle
                // would have no area.
                if (ring > 1)
                {
                    shape.AddFacet(inner, At(rings[ring - 1], i + 1), outer);
                }
            }
        }

        return new Part(name, shape);
    }

    private static Part Reeds()
    {
        var shape = new Shape(4) { Variety = 0.1f, Sway = 0.3f };
        Vector3 green = Tones.Hex(0x8C8550);
        for (int i = 0; i < 12; i++)
        {
            float angle = shape.Dice.Range(0f, MathF.Tau), reach = shape.Dice.Range(0f, 0.3f),
                height = shape.Dice.Range(0.8f, 1.5f);
            var foot = new Vector3(MathF.Cos(angle) * reach, -0.1f, MathF.Sin(angle) * reach);
            // Three times the angle turns each blade's width its own way, so they aren't all
            // edge-on from one side. A blade is a single triangle, 0.1 wide at its foot.
            Vector3 side = new Vector3(MathF.Sin(angle * 3f), 0f, MathF.Cos(angle * 3f)) * 0.05f;
            shape.Triangle(foot - side, foot + side, foot
                + new Vector3(MathF.Cos(angle) * 0.25f, height, MathF.Sin(angle) * 0.25f), green * 0.55f, green * 0.55f,
                green * 1.1f);
        }

        return new Part("Reeds", shape);
    }
}
