using System;
using System.Globalization;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Still water in a hollow of the land.</summary>
internal static class Water
{
    /// <summary>Has shots splash that go in within so many metres.</summary>
    public static Part Splashes(Part surface, float radius) => surface
        .Has("WaterSurface", string.Create(CultureInfo.InvariantCulture, $"radius: {radius:0.##}"))
        .Has("SFXHitManager", "prefabs: [\"Effects/HitWater\"]");

    /// <summary>
    /// A round surface, wider than the hollow that it fills. What its corners see of the sky tells here how deep the water is:
    /// it gets clear towards the shore.
    /// </summary>
    public static Part Make(string name, Vector2 middle, float level, Func<float, float, float> getHeight,
        ReadOnlySpan<float> rings, Vector3 color)
    {
        const int Sides = 32;
        const float ClearDepth = 0.45f;
        var shape = new Shape { Variety = 0f, Material = "Water" };
        Corner At(float radius, int step)
        {
            (float sine, float cosine) = MathF.SinCos(step * MathF.Tau / Sides);
            var place = new Vector3(cosine * radius, 0f, sine * radius);
            float depth = level - getHeight(middle.X + place.X, middle.Y + place.Z);
            return new Corner { Position = place, Normal = Vector3.UnitY, Color = color,
                Sky = Math.Clamp(depth / ClearDepth, 0f, 1f) };
        }

        for (int ring = 1; ring < rings.Length; ring++)
        {
            for (int i = 0; i < Sides; i++)
            {
                Corner inner = At(rings[ring - 1], i), outer = At(rings[ring], i + 1);
                shape.AddFacet(inner, outer, At(rings[ring], i));
                if (ring > 1)
                {
                    shape.AddFacet(inner, At(rings[ring - 1], i + 1), outer);
                }
            }
        }

        return Splashes(new Part(name, shape), rings[^1]);
    }
}
