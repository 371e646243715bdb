/*
 * Builds pines, broadleaved trees, a dead tree, bushes and a fern, each as one low mesh. Trunks
 * and branches go through Limb, which relights its tube, while foliage comes from Cone for pines
 * and from Crowns for the oak, birch and bush shapes. Sway is set after the trunk is built, so
 * that it belongs to the foliage that follows. MakeAll sends the trees through Trunked for a solid
 * trunk; bushes and the fern get nothing solid. Random values come from each shape's own dice, so
 * an added draw shifts the later ones.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Trees and bushes of at most 60 triangles, with their trunks a little below the ground.</summary>
internal sealed class Trees : PropFamily
{
    protected override Part[] MakeAll() =>
    [
        Trunked(Pine("Pine1", 1, 7.6f, 2.15f, 0x31483B, 0x4F6A4B), 0.2f),
        Trunked(Pine("Pine2", 2, 6.1f, 1.9f, 0x38503C, 0x5A7350), 0.2f),
        Trunked(Pine("Pine3", 3, 9f, 2.2f, 0x2C4439, 0x486146), 0.2f),
        Trunked(Oak("Oak", 4, 0x56613A, 0x87904E, 1.15f), 0.32f),
        Trunked(Oak("Maple", 5, 0x7A5A30, 0xB5853F, 1f), 0.28f),
        Trunked(Birch("Birch1", 6, 0x8D7A36, 0xC9A54A), 0.14f),
        Trunked(Birch("Birch2", 7, 0x72773A, 0xB0A552), 0.14f),
        Trunked(Dead("DeadTree", 8), 0.25f),
        Bush("Bush1", 1, 0x46522F, 0x77824A),
        Bush("Bush2", 2, 0x5E432B, 0x8C6239),
        Bush("Bush3", 3, 0x3F5238, 0x66794C),
        Fern(),
    ];

    /// <summary>A bar that light falls on as on something round, although it has few sides.</summary>
    private static void Limb(Shape shape, Vector3 from, Vector3 to, float radiusFrom, float radiusTo, int sides, Vector3 color,
        Vector3? colorTo = null)
    {
        // Must be read before the tube is added: it is the index of the tube's first facet, from
        // which the relighting starts.
        int first = shape.Facets.Length;
        shape.Tube(from, to, radiusFrom, radiusTo, sides, color, colorTo: colorTo);
        shape.LightAsRound(first, from, to);
    }

    /// <summary>
    /// The pillar is 3 high whatever the tree's height, and its radius is chosen by hand in
    /// MakeAll, not taken from the mesh.
    /// </summary>
    private static Part Trunked(Part tree, float radius) => tree.SolidPillar(radius, 3f);

    /// <summary>Five jagged cones, one over the other; the needle picture frays their rims.</summary>
    private static Part Pine(string name, int seed, float height, float radius, int low, int high)
    {
        var shape = new Shape(seed) { Variety = 0.07f, Material = "Wood" };
        Dice dice = shape.Dice;
        Vector3 bark = Tones.Hex(0x574436);
        // The trunk stops at 0.45 of the height, since the cones hide what would be above.
        Limb(shape, new Vector3(0f, -0.3f, 0f), new Vector3(0f, height * 0.45f, 0f), 0.2f, 0.1f, 4, bark * 0.85f, bark);
        shape.Material = "Needles";
        shape.Sway = 0.1f;
        var lean = new Vector3(dice.Range(-0.15f, 0.15f), 0f, dice.Range(-0.15f, 0.15f));
        float foot = height * 0.17f;
        for (int i = 0; i < 5; i++)
        {
            float share = i / 4f;
            // The lean grows with height, from nothing at the lowest cone to twice lean at the
            // tip.
            Vector3 shift = lean * share * 2f;
            // The last cone ends exactly at height. The others reach well over the foot of the
            // next: in Pine1 the first goes from 1.29 to 3.88 and the second starts at 2.47, so no
            // trunk shows between them.
            float top = i == 4 ? height : MathF.Min(foot + (height * 0.34f * (1f - (share * 0.3f))), height);
            float wide = radius * (1f - (share * 0.72f)) * dice.Vary(0.08f);
            // Three cones of 10 sides and two of 8 make 46 triangles, which leaves 14 of the 60
            // for the trunk. The seed moves on by 31 per cone, so that their rims differ.
            Cone(shape, seed + (i * 31), shift, foot, top, wide, i < 3 ? 10 : 8, share,
                Vector3.Lerp(Tones.Hex(low), Tones.Hex(high), share * 0.5f));
            foot += height * 0.155f * (1f - (share * 0.12f));
        }

        return new Part(name, shape);
    }

    /// <summary>
    /// Adds one triangle per side, from the peak to a rim of long, drooping tips and short notches.
    /// The number of sides must be even, or tip and notch wouldn't alternate where the ring closes.
    /// </summary>
    private static void Cone(Shape shape, int seed, Vector3 shift, float foot, float top, float wide, int sides, float share,
        Vector3 color)
    {
        float start = shape.Dice.Range(0f, 6f);
        // A point below the cone on the trunk's axis. Normals are bent 45 percent of the way
        // towards the direction from it, which softens the edges between the flat sides.
        var core = new Vector3(0f, foot - 0.8f, 0f);
        Vector3 Rim(int i)
        {
            // Each rim corner is worked out twice, for the triangles on both sides of it, so its
            // chance comes from a hash of its index and not from the dice, which would tear the
            // rim. The remainder makes corner number sides the same as corner 0.
            float chance = Pattern.Hash((i % sides) * 7, seed), angle = start + (i * 2f * MathF.PI / sides);
            bool isTip = i % 2 == 0;
            // With a chance of 0.5 the last factor is 1: a tip reaches wide and hangs 0.143 of
            // wide below the foot, a notch reaches 0.68 of wide and hangs 0.011.
            float reach = wide * (isTip ? 1f : 0.68f) * (0.86f + (0.28f * chance));
            float drop = (isTip ? 0.26f : 0.02f) * wide * 0.55f;
            return shift + new Vector3(MathF.Cos(angle) * reach, foot - drop + ((chance - 0.5f) * 0.2f),
                MathF.Sin(angle) * reach);
        }

        for (int i = 0; i < sides; i++)
        {
            Vector3 peak = shift + new Vector3(0f, top, 0f), left = Rim(i + 1), right = Rim(i);
            Vector3 flat = Vector3.Normalize(Vector3.Cross(left - peak, right - peak));
            float shade = shape.Dice.Vary(0.07f);
            Corner At(Vector3 point, float u, float v, float tone, float sky) => new()
            {
                Position = point,
                Normal = Vector3.Normalize(Vector3.Lerp(flat, Vector3.Normalize(point - core), 0.45f)),
                Uv = new Vector2(u, v),
                Color = color * (tone * shade),
                Sky = sky,
            };
            // The sky light is set by hand here, not baked. A low peak lies under the next cone
            // and gets 0.42, the topmost gets 0.92, and the rims stand free with 0.95.
            shape.AddFacet(At(peak, 0.5f, 0.01f, 0.72f, 0.42f + (0.5f * share)), At(left, 0.01f, 0.99f, 1.2f, 0.95f),
                At(right, 0.99f, 0.99f, 1.2f, 0.95f));
        }
    }

    private static Part Oak(string name, int seed, int low, int high, float size)
    {
        var shape = new Shape(seed) { Variety = 0.06f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x685545);
        var fork = new Vector3(shape.Dice.Range(-0.2f, 0.2f), 2.1f * size, shape.Dice.Range(-0.2f, 0.2f));
        // The crown's middle hangs on the fork, so the random shift of the fork moves trunk,
        // branches and leaves together.
        Vector3 crown = fork + (new Vector3(-0.2f, 2.15f, -0.2f) * size);
        Limb(shape, new Vector3(0f, -0.3f, 0f), fork, 0.31f * size, 0.17f * size, 5, bark * 0.8f, bark);
        // Both branches start below the fork, inside the trunk, which hides their open joints.
        // This one goes 0.7 of the way to the crown's middle, to end among the leaves.
        Limb(shape, fork - new Vector3(0f, 0.06f, 0f), Vector3.Lerp(fork, crown, 0.7f), 0.18f * size, 0.05f, 3, bark);
        Limb(shape, fork - new Vector3(0f, 0.3f, 0f), fork + (new Vector3(0.9f, 1.2f, 0.3f) * size), 0.12f * size, 0.04f, 3, bark);
        shape.Sway = 0.11f;
        Crowns.Add(shape, crown, new Vector3(1.8f, 2.2f, 1.8f) * size, 13, 2.2f * size, Tones.Hex(low), Tones.Hex(high), 0.3f,
            -0.7f);
        Vector3 branch = fork + (new Vector3(1.15f, 1.65f, 0.55f) * size);
        Crowns.Add(shape, branch, new Vector3(1.3f, 1.05f, 1.3f) * size, 6, 1.75f * size, Tones.Hex(low) * 0.96f,
            Tones.Hex(high) * 1.04f, 0.35f, -0.6f);
        return new Part(name, shape);
    }

    private static Part Birch(string name, int seed, int low, int high)
    {
        var shape = new Shape(seed) { Variety = 0.1f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0xCFC8B8), dark = Tones.Hex(0x635B52);
        var bend = new Vector3(0.12f, 1.5f, 0.05f);
        var top = new Vector3(0.05f, 3.9f, 0.2f);
        Limb(shape, new Vector3(0f, -0.3f, 0f), bend, 0.13f, 0.105f, 4, dark, bark);
        // Starts 0.08 below the bend with the radius at which the lower piece ends, so that no gap
        // opens where the trunk changes direction.
        Limb(shape, bend - new Vector3(0f, 0.08f, 0f), top, 0.105f, 0.04f, 4, bark * 0.95f, bark * 0.9f);
        shape.Sway = 0.16f;
        Crowns.Add(shape, top - new Vector3(0f, 0.1f, 0f), new Vector3(1.15f, 2f, 1.15f), 17, 1.4f, Tones.Hex(low),
            Tones.Hex(high), 0.42f, -0.9f);
        return new Part(name, shape);
    }

    private static Part Dead(string name, int seed)
    {
        var shape = new Shape(seed) { Variety = 0.08f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x77695B);
        var bend = new Vector3(0.15f, 2.2f, 0.1f);
        var top = new Vector3(-0.15f, 5.2f, 0.35f);
        Limb(shape, new Vector3(0f, -0.3f, 0f), bend, 0.26f, 0.17f, 5, bark * 0.7f, bark);
        Limb(shape, bend - new Vector3(0f, 0.1f, 0f), top, 0.17f, 0.02f, 5, bark, bark * 1.1f);
        for (int i = 0; i < 6; i++)
        {
            // Steps of 2.4 radians, about 137 degrees, turn successive branches to different
            // sides. They get shorter upwards: about 1.64 for the first at share 0.05, 0.74 for
            // the last at 0.75.
            float share = 0.05f + (i * 0.14f), angle = (i * 2.4f) + shape.Dice.Range(0f, 0.6f),
                length = 1.7f * (1f - (share * 0.75f));
            Vector3 from = Vector3.Lerp(bend, top, share);
            Vector3 to = from + new Vector3(MathF.Cos(angle) * length, length * 0.65f, MathF.Sin(angle) * length);
            Limb(shape, from, to, 0.07f * (1f - (share * 0.5f)), 0.01f, 3, bark, bark * 1.1f);
        }

        return new Part(name, shape);
    }

    private static Part Bush(string name, int seed, int low, int high)
    {
        var shape = new Shape(seed) { Sway = 0.11f };
        Crowns.Add(shape, new Vector3(0f, 0.38f, 0f), new Vector3(0.85f, 0.62f, 0.8f), 10, 1.1f, Tones.Hex(low), Tones.Hex(high),
            0.3f, -0.1f);
        return new Part(name, shape);
    }

    private static Part Fern()
    {
        var shape = new Shape(4) { Variety = 0.08f, Sway = 0.2f };
        Vector3 green = Tones.Hex(0x5C6B36) * 0.95f;
        for (int i = 0; i < 7; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 0.9f);
            // Seven steps of 0.9 radians make 6.3, just over a full turn, so the leaves stand
            // evenly around. Each rises to a bend 0.42 high and falls to a tip at 0.22.
            var way = new Vector3(cosine, 0f, sine);
            Vector3 side = new Vector3(-sine, 0f, cosine) * 0.11f, bend = (way * 0.38f) + new Vector3(0f, 0.42f, 0f);
            shape.Triangle(new Vector3(0f, 0.02f, 0f), bend + side, bend - side, green * 0.6f, green, green);
            shape.Triangle(bend - side, bend + side, (way * 0.8f) + new Vector3(0f, 0.22f, 0f), green, green, green * 1.25f);
        }

        // Thin leaves glow in the light from above, however they hang.
        foreach (ref Facet facet in shape.Facets)
        {
            // Twice the up vector outweighs a normal of length 1, so the sum can't be zero and
            // points upwards: a level normal (1, 0, 0) becomes about (0.45, 0.89, 0), and one
            // straight down turns straight up.
            facet.A.Normal = facet.B.Normal = facet.C.Normal = Vector3.Normalize(facet.A.Normal + (2f * Vector3.UnitY));
        }

        return new Part("Fern", shape);
    }
}
