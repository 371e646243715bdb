using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

internal sealed class Rocks : PropFamily
{
    protected override Part[] MakeAll() => [Rock("Rock1", 3, 1), Rock("Rock2", 4, 0), Rock("Rock3", 9, 0), Log()];

    private static Part Rock(string name, int seed, int refinements)
    {
        var shape = new Shape(seed) { Material = "Stone" };
        shape.Lump(new Vector3(0f, 0.22f, 0f), new Vector3(1f, 0.72f, 0.82f), 0.2f, Tones.Hex(0x7A766D), Tones.Hex(0x938F84),
            refinements);
        Bed(shape);
        shape.BakeSky(new SkyRays { Count = 24, Ground = 0f, Least = 0.6f });
        return new Part(name, shape).Solid(new Vector3(-0.7f, -0.3f, -0.58f), new Vector3(0.7f, 0.75f, 0.58f));
    }

    /// <summary>
    /// Widens what is below the middle, so that the stone sits in the ground instead of on it, and rounds its light a little.
    /// </summary>
    private static void Bed(Shape shape)
    {
        const float Middle = 0.22f, Half = 0.72f;
        Corner Move(Corner corner)
        {
            Vector3 place = corner.Position;
            float down = Math.Clamp((Middle - place.Y) / Half, 0f, 0.9f);
            float reach = MathF.Max(new Vector2(place.X, place.Z / 0.82f).Length(), 0.1f);
            float upright = MathF.Min(1f / MathF.Sqrt(1f - (down * down)), 1.05f / reach);
            float wider = float.Lerp(1f, MathF.Max(upright, 1f), 0.8f);
            corner.Position = new Vector3(place.X * wider, place.Y, place.Z * wider);
            return corner;
        }

        foreach (ref Facet facet in shape.Facets)
        {
            (facet.A, facet.B, facet.C) = (Move(facet.A), Move(facet.B), Move(facet.C));
            Vector3 flat = Vector3.Normalize(Vector3.Cross(
                facet.B.Position - facet.A.Position, facet.C.Position - facet.A.Position));
            Vector3 Round(Vector3 place) => Vector3.Normalize(flat
                + (0.5f * Vector3.Normalize(place with { Y = MathF.Max(place.Y, 0f) })));
            facet.A.Normal = Round(facet.A.Position);
            facet.B.Normal = Round(facet.B.Position);
            facet.C.Normal = Round(facet.C.Position);
        }
    }

    private static Part Log()
    {
        var shape = new Shape(5) { Variety = 0.08f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x6A5645), cut = Tones.Hex(0xB09570);
        var from = new Vector3(-1.3f, 0.18f, 0f);
        var to = new Vector3(1.2f, 0.22f, 0.2f);
        shape.Tube(from, to, 0.22f, 0.19f, 6, bark * 0.85f, colorTo: bark);
        shape.Tube(from, from - new Vector3(0.01f, 0f, 0f), 0.22f, 0f, 6, cut);
        shape.Tube(to, to + new Vector3(0.01f, 0f, 0f), 0.19f, 0f, 6, cut);
        shape.Tube(new Vector3(0.3f, 0.3f, 0f), new Vector3(0.7f, 0.7f, 0.5f), 0.07f, 0.03f, 3, bark);
        return new Part("Log", shape).Solid(new Vector3(-1.3f, 0f, -0.15f), new Vector3(1.2f, 0.4f, 0.3f));
    }
}
