/*
 * Builds what lies about on the ground: three stones, two patches of gravel and a log, each from a
 * seed of its own. A stone starts as a flattened lump, is widened at the bottom by Bed and only
 * then gets its sky light, so that the light belongs to the final form. Gravel and the log are put
 * together directly from triangles and tubes.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

internal sealed class Rocks : PropFamily
{
    protected override string[] Lying => ["Log"];

    protected override Part[] MakeAll() => [Rock("Rock1", 3, 1), Rock("Rock2", 4, 0), Rock("Rock3", 9, 0), Log(), Gravel("Gravel1", 31),
        Gravel("Gravel2", 32)];

    private static Part Rock(string name, int seed, int refinements)
    {
        var shape = new Shape(seed) { Material = "Stone" };
        shape.Lump(new Vector3(0f, 0.22f, 0f), new Vector3(1f, 0.72f, 0.82f), 0.2f, Tones.Hex(0x7A766D), Tones.Hex(0x938F84),
            refinements);
        Bed(shape);
        shape.BakeSky(new SkyRays { Count = 24, Ground = 0f, Least = 0.6f });
        return new Part(name, shape).Has("MeshCollider", $"mesh: \"Models/{name}\", isGround: true");
    }

    /// <summary>
    /// Widens what is below the middle, so that the stone sits in the ground instead of on it, and rounds its light a little.
    /// </summary>
    private static void Bed(Shape shape)
    {
        // These repeat the middle's height and the upright radius that Rock gives to Lump, as 0.82
        // below repeats its depth; they have to change together.
        const float Middle = 0.22f, Half = 0.72f;
        // The result depends on the position alone, so corners that facets share move alike and no
        // cracks open.
        Corner Move(Corner corner)
        {
            Vector3 place = corner.Position;
            float down = Math.Clamp((Middle - place.Y) / Half, 0f, 0.9f);
            float reach = MathF.Max(new Vector2(place.X, place.Z / 0.82f).Length(), 0.1f);
            // Below its middle an ellipsoid narrows by the root of 1 − down², and dividing by that
            // makes its side upright. At y = −0.212 and reach 0.8, down is 0.6, upright 1.25 and
            // wider 1.2. The 1.05 / reach keeps outer corners from flaring, and the limit of 0.9
            // on down keeps the root above zero.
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
            // Lifting Y to at least 0 keeps corners below the ground from tilting the light
            // downwards.
            Vector3 Round(Vector3 place) => Vector3.Normalize(flat
                + (0.5f * Vector3.Normalize(place with { Y = MathF.Max(place.Y, 0f) })));
            facet.A.Normal = Round(facet.A.Position);
            facet.B.Normal = Round(facet.B.Position);
            facet.C.Normal = Round(facet.C.Position);
        }
    }

    /// <summary>A handful of chips on two square metres.</summary>
    private static Part Gravel(string name, int seed)
    {
        var shape = new Shape(seed) { Material = "Stone" };
        Dice dice = shape.Dice;
        for (int i = 0; i < 13; i++)
        {
            (float sine, float cosine) = MathF.SinCos(dice.Range(0f, MathF.Tau));
            float away = dice.Range(0.05f, 0.9f), size = dice.Range(0.025f, 0.075f), turn = dice.Range(0f, MathF.Tau);
            var middle = new Vector3(cosine * away, 0f, sine * away);
            Vector3 color = Vector3.Lerp(Tones.Hex(0x7B7162), Tones.Hex(0xA3957D), dice.Next());
            Vector3 top = middle + new Vector3(dice.Range(-0.2f, 0.2f) * size, size * dice.Range(0.5f, 0.9f), dice.Range(-0.2f, 0.2f) * size);
            // Corner 4 comes round to corner 0, which closes the ring. The feet lie 0.02 below the
            // ground, which hides the open underside.
            Vector3 Foot(int corner)
            {
                (float aside, float ahead) = MathF.SinCos(turn + (corner * MathF.Tau / 4f));
                return middle + new Vector3(aside * size * 1.3f, -0.02f, ahead * size * (corner % 2 == 0 ? 0.8f : 1.1f));
            }

            for (int side = 0; side < 4; side++)
            {
                shape.Triangle(Foot(side), Foot(side + 1), top, color * dice.Range(0.85f, 1.1f));
            }
        }

        return new Part(name, shape);
    }

    private static Part Log()
    {
        var shape = new Shape(5) { Variety = 0.08f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x6A5645), cut = Tones.Hex(0xB09570);
        var from = new Vector3(-1.3f, 0.18f, 0f);
        var to = new Vector3(1.2f, 0.22f, 0.2f);
        shape.Tube(from, to, 0.22f, 0.19f, 6, bark * 0.85f, colorTo: bark);
        // A tube that shrinks to nothing within a centimetre closes the cut end.
        shape.Tube(from, from - new Vector3(0.01f, 0f, 0f), 0.22f, 0f, 6, cut);
        shape.Tube(to, to + new Vector3(0.01f, 0f, 0f), 0.19f, 0f, 6, cut);
        shape.Tube(new Vector3(0.3f, 0.3f, 0f), new Vector3(0.7f, 0.7f, 0.5f), 0.07f, 0.03f, 3, bark);
        return new Part("Log", shape).Solid(new Vector3(-1.3f, 0f, -0.15f), new Vector3(1.2f, 0.4f, 0.3f));
    }
}
