/*
 * Builds a strip of wheat and a round bale of hay. The wheat is made of flat pictures whose
 * corners are written out by hand, with their light and sway, so it isn't baked; the bale is made
 * of tubes and baked like a solid thing. MakeAll returns both.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What grows on a field, and what is made of it.</summary>
internal sealed class Crops : PropFamily
{
    protected override string[] Lying => ["HayBale"];

    protected override Part[] MakeAll() => [Wheat(), HayBale()];

    /// <summary>A metre of a row, along z: upright pictures of blades, one along and two across.</summary>
    private static Part Wheat()
    {
        var shape = new Shape(120) { Material = "Blades" };
        Card(new Vector3(0f, 0f, 0.6f), 0.85f);
        Card(new Vector3(0.5f, 0f, 0.22f), 0.95f);
        Card(new Vector3(0.46f, 0f, -0.25f), 0.9f);
        return new Part("Wheat", shape);

        void Card(Vector3 side, float height)
        {
            // The picture along the row stays in the middle; the two across it move a quarter of a
            // metre to either side, so that they don't cross at one point.
            Vector3 low = Tones.Hex(0x7A6A3A), high = Tones.Hex(0xD2B565),
                shift = new(0f, 0f, side.X == 0f ? 0f : side.Z > 0f ? 0.25f : -0.25f);
            // u runs along the picture and v upwards. The foot is 0.06 below ground and has no
            // sway, so it stays put while the top moves. Normals point straight up, which lights
            // the pictures alike whichever way they face.
            Corner At(int u, int v) => new()
            {
                Position = shift + (side * ((u * 2) - 1)) + new Vector3(0f, (v * height) - 0.06f, 0f),
                Normal = Vector3.UnitY,
                Uv = new Vector2(0.01f + (u * 0.98f), 0.99f - (v * 0.98f)),
                Color = v == 0 ? low : high,
                Sky = v == 0 ? 0.5f : 1f,
                Sway = v * 0.6f,
            };
            shape.AddFacet(At(0, 0), At(0, 1), At(1, 1));
            shape.AddFacet(At(0, 0), At(1, 1), At(1, 0));
        }
    }

    /// <summary>A round bale that lies on its side.</summary>
    private static Part HayBale()
    {
        const float Radius = 0.68f, Half = 0.6f;
        var shape = new Shape(121) { Variety = 0.07f, Material = "Straw" };
        Vector3 straw = Tones.Hex(0xB79B58), cut = Tones.Hex(0xCBB06C);
        Vector3 left = new(-Half, Radius - 0.05f, 0f), right = new(Half, Radius - 0.05f, 0f);
        shape.Tube(left, right, Radius, Radius, 10, straw);
        foreach ((Vector3 face, float way) in (ReadOnlySpan<(Vector3, float)>)[(left, -1f), (right, 1f)])
        {
            shape.Tube(face, face + new Vector3(way * 0.03f, 0f, 0f), Radius, Radius * 0.5f, 10, cut * 0.93f);
            shape.Tube(face + new Vector3(way * 0.03f, 0f, 0f), face + new Vector3(way * 0.04f, 0f, 0f), Radius * 0.5f, 0f, 10,
                cut);
        }

        shape.BakeSky(new SkyRays { Count = 24, Reach = 1f, Ground = 0f, Least = 0.3f });
        // The box is narrower than the bale, 0.55 against a radius of 0.68, as the round flanks
        // curve away above and below.
        return new Part("HayBale", shape).Solid(new Vector3(-Half, 0f, -0.55f), new Vector3(Half, (Radius * 2f) - 0.08f, 0.55f))
            .SoundsLike(Footing.Grass);
    }
}
