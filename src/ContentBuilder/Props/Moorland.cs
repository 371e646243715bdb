/*
 * Builds the moor's plants, its standing and fallen stones, the peat stack, the way posts and the
 * bell with its post and rope. MakeAll calls one method for each kind, with a seed, sizes and
 * colours where there are several of a kind. Plants are flat pictures from AddBlades or a trunk
 * with crowns, and the rest is put together from boards, lumps, tubes and triangles, mostly with
 * baked light. The bell and its post come from two helpers that share one set of coordinates, so
 * they can be made as one part or as two that fit. Wind is shown as a shift towards +x.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What the moor grows and what was put up there before anybody can remember. All plants lean away from the west wind.
/// </summary>
internal sealed class Moorland : PropFamily
{
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 2f, Ground = 0f, Least = 0.35f, Inwards = 0.3f };

    /// <summary>
    /// AddPost uses the same tone for the bell's post, but has its own copy of the number.
    /// </summary>
    private static readonly Vector3 s_post = Tones.Hex(0x6F6252);
    private static readonly Vector3 s_paint = Tones.Hex(0xC9C0A8);

    /// <summary>
    /// These have to be written just as the parts are named below; the compiler doesn't compare
    /// them.
    /// </summary>
    protected override string[] Lying => ["FallenStone", "PeatStack", "FallenWayPost"];

    protected override Part[] MakeAll() =>
    [
        Sprigs("Heather1", 401, 5, 0x4A3F34, 0xA67690), Sprigs("Heather2", 402, 5, 0x51443A, 0xB98A9A),
        Sprigs("Heather3", 403, 5, 0x4D4634, 0x94765E), Tussock(),
        Birch("MoorBirch1", 405, 0x8D7A36, 0xD2A848), Birch("MoorBirch2", 406, 0x7F6A33, 0xC08E3C),
        Stone("StandingStone1", 410, 3.6f, 0.62f, 0.4f), Stone("StandingStone2", 411, 2.7f, 0.75f, 0.42f),
        Stone("StandingStone3", 412, 4.3f, 0.55f, 0.46f), FallenStone(), PeatStack(), BellPost(), BarePost(),
        PostBell(), BellRope(), WayPost(), FallenWayPost(),
    ];

    /// <summary>An upright picture of many blades, pushed over at its top.</summary>
    private static void AddBlades(Shape shape, Vector3 foot, Vector3 side, float height, float push, Vector3 low, Vector3 high,
        float sway)
    {
        // A corner of the picture: u runs from one end of the side to the other, v from foot to
        // top. The side is half the width, as it is both added and subtracted. The foot is 0.05 in
        // the ground and has no sway, so only the top moves. All normals point up, so both faces
        // are lit alike, and the picture's coordinates keep 0.01 off its edges.
        Corner At(int u, int v) => new()
        {
            Position = foot + (side * ((u * 2) - 1)) + new Vector3(v * push, (v * height) - 0.05f, 0f),
            Normal = Vector3.UnitY,
            Uv = new Vector2(0.01f + (u * 0.98f), 0.99f - (v * 0.98f)),
            Color = v == 0 ? low : high,
            Sky = v == 0 ? 0.5f : 1f,
            Sway = v * sway,
        };
        // Both triangles share the diagonal from the foot at one end to the top at the other.
        shape.AddFacet(At(0, 0), At(0, 1), At(1, 1));
        shape.AddFacet(At(0, 0), At(1, 1), At(1, 0));
    }

    /// <summary>Heather: brown below, in bloom above.</summary>
    private static Part Sprigs(string name, int seed, int count, int low, int high)
    {
        var shape = new Shape(seed) { Material = "Blades" };
        Dice dice = shape.Dice;
        for (int i = 0; i < count; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.Tau / count) + seed);
            // The picture stands along the side and is moved off the middle at a right angle to
            // it, so the sprigs form a loose ring. With five they are 72 degrees apart, and the
            // seed in the angle turns each variant differently.
            Vector3 side = new Vector3(cosine, 0f, sine) * dice.Range(0.38f, 0.5f);
            Vector3 foot = new Vector3(-sine, 0f, cosine) * dice.Range(0.05f, 0.3f);
            // Drawn once for each sprig, so that foot and bloom get lighter or darker together.
            float tone = dice.Vary(0.12f);
            AddBlades(shape, foot, side, dice.Range(0.34f, 0.5f), 0.08f, Tones.Hex(low) * tone, Tones.Hex(high) * tone, 0.3f);
        }

        return new Part(name, shape);
    }

    private static Part Tussock()
    {
        var shape = new Shape(404) { Material = "Blades" };
        // Half a turn is enough for three pictures 60 degrees apart, since each goes through the
        // middle and reaches out to both sides.
        for (int i = 0; i < 3; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 3f);
            var side = new Vector3(cosine * 0.42f, 0f, sine * 0.42f);
            AddBlades(shape, Vector3.Zero, side, 0.62f, 0.12f, Tones.Hex(0x6B5E38), Tones.Hex(0xD9BE7C), 0.5f);
        }

        return new Part("Tussock", shape);
    }

    /// <summary>The wind has pushed its crown to +x for all of its life.</summary>
    private static Part Birch(string name, int seed, int low, int high)
    {
        var shape = new Shape(seed) { Variety = 0.1f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0xD6CFC0), foot = Tones.Hex(0x5C544C);
        ReadOnlySpan<Vector3> trunk =
            [new(0f, -0.3f, 0f), new(0.12f, 1f, 0f), new(0.34f, 2.2f, 0.08f), new(0.72f, 3.4f, 0.02f), new(1.2f, 4.5f, 0.1f)];
        for (int i = 0; i + 1 < trunk.Length; i++)
        {
            // Each piece ends about as thick as the next begins: the first goes from 0.13 to
            // 0.105, the second starts at 0.104. A fifth piece would start at 0.026 and end at
            // almost nothing.
            float thick = 0.13f - (i * 0.026f);
            AddRound(shape, trunk[i], trunk[i + 1], thick, thick - 0.025f, i == 0 ? foot : bark,
                bark * (i % 2 == 0 ? 0.95f : 0.8f));
        }

        shape.Tube(trunk[2], new Vector3(0.8f, 2.9f, 0.7f), 0.05f, 0.015f, 3, bark * 0.8f);
        shape.Tube(trunk[3], new Vector3(1.3f, 4.2f, -0.6f), 0.05f, 0.015f, 3, bark * 0.8f);
        // Set after the trunk and branches, so that only the crowns get this sway.
        shape.Sway = 0.34f;
        Crowns.Add(shape, new Vector3(1.0f, 4.25f, 0f), new Vector3(1.0f, 1.25f, 0.95f), 9, 1.15f, Tones.Hex(low),
            Tones.Hex(high),
            0.42f, -0.8f);
        Crowns.Add(shape, new Vector3(1.35f, 3.2f, 0.25f), new Vector3(0.8f, 0.7f, 0.75f), 6, 0.95f, Tones.Hex(low),
            Tones.Hex(high),
            0.45f, -0.8f);
        // The pillar is upright and stands at the foot; it doesn't follow the trunk, which is 0.34
        // aside at a height of 2.2.
        return new Part(name, shape).SolidPillar(0.14f, 2f);
    }

    /// <summary>A bar that light falls on as on something round, although it has few sides.</summary>
    private static void AddRound(Shape shape, Vector3 from, Vector3 to, float radiusFrom, float radiusTo, Vector3 color,
        Vector3 colorTo)
    {
        // Taken before the tube is added, so that the light is reckoned for its facets and not for
        // those before. The tube goes 3 percent beyond its end to cover the joint with the next
        // piece, but the light gets the true end.
        int first = shape.Facets.Length;
        shape.Tube(from, to + ((to - from) * 0.03f), radiusFrom, radiusTo, 5, color, colorTo: colorTo);
        shape.LightAsRound(first, from, to);
    }

    /// <summary>Rough, a little twisted, with lichen on top and the earth's stain below.</summary>
    private static Part Stone(string name, int seed, float height, float wide, float thick)
    {
        const int Rings = 5, Sides = 7;
        var shape = new Shape(seed) { Variety = 0.05f, Material = "Stone" };
        Dice dice = shape.Dice;
        float lean = dice.Range(-0.12f, 0.16f), twist = dice.Range(-0.3f, 0.3f);
        // All points are worked out before any triangle, because neighbouring faces share them and
        // have to meet without gaps.
        var points = new Vector3[Rings + 1, Sides];
        for (int ring = 0; ring <= Rings; ring++)
        {
            // The lowest ring is sunk to about 0.6 below the ground, so the stone has no visible
            // lower edge on uneven land.
            float share = ring / (float)Rings, foot = ring == 0 ? -0.6f : share * height;
            // The width shrinks with the square of the height: 1.05 at the foot, 0.98 at two
            // fifths, and 0.45 at the top, where the last ring loses another 0.18.
            float narrow = 1.05f - (0.42f * share * share) - (ring == Rings ? 0.18f : 0f);
            for (int i = 0; i < Sides; i++)
            {
                float angle = (i * MathF.Tau / Sides) + (twist * share);
                float reach = narrow * (0.86f + (0.28f * Pattern.Hash((ring * 13) + seed, i * 7)));
                // The top ring is tilted as a whole by up to 0.28, in a direction that depends on
                // the seed; the points of the others are only jogged a little.
                float up = ring == Rings ? MathF.Cos(angle + seed) * 0.28f : dice.Range(-0.08f, 0.08f);
                // It also grows with the square, so the foot stays in place. A stone of 3.6 with a
                // lean of 0.16 is moved by 0.29 at its top.
                float shift = lean * share * share * height * 0.5f;
                points[ring, i] = new Vector3((MathF.Cos(angle) * wide * reach) + shift, foot + up,
                    MathF.Sin(angle) * thick * reach);
            }
        }

        // The colour depends on the height alone, so triangles agree at the corners they share.
        // The stain fades out up to 1.2, and the lichen comes in over the top three tenths, for a
        // stone of 3.6 from 2.52 on.
        Vector3 ColorAt(Vector3 point)
        {
            Vector3 stone = Vector3.Lerp(Tones.Hex(0x5E5A50), Tones.Hex(0x8C8A80), Tones.Smooth(0f, 1.2f, point.Y));
            return Vector3.Lerp(stone, Tones.Hex(0xA9A587), Tones.Smooth(height * 0.7f, height, point.Y));
        }

        for (int i = 0; i < Sides; i++)
        {
            int next = (i + 1) % Sides;
            for (int ring = 0; ring < Rings; ring++)
            {
                Vector3 a = points[ring, i], b = points[ring, next], c = points[ring + 1, next], d = points[ring + 1, i];
                shape.Triangle(b, a, d, ColorAt(b), ColorAt(a), ColorAt(d));
                shape.Triangle(b, d, c, ColorAt(b), ColorAt(d), ColorAt(c));
            }

            // The top is a fan from corner 0. The sides that touch this corner, i of 0 and of 6,
            // would give triangles without an area, so five are left for seven corners.
            if (i > 0 && next > 0)
            {
                shape.Triangle(points[Rings, 0], points[Rings, next], points[Rings, i], Tones.Hex(0xB0AC8C));
            }
        }

        shape.BakeSky(s_light);
        // The box is upright and a little smaller than the stone's measures; it takes no account
        // of the lean.
        return new Part(name, shape)
            .Solid(new Vector3(-wide * 0.85f, -0.6f, -thick * 0.85f), new Vector3(wide * 0.85f, height * 0.95f, thick * 0.85f))
            .ClosesWays(wide * 2f, thick * 2f);
    }

    private static Part FallenStone()
    {
        var shape = new Shape(413) { Variety = 0.05f, Material = "Stone" };
        shape.Lump(new Vector3(0f, 0.25f, 0f), new Vector3(1.9f, 0.42f, 0.72f), 0.14f, Tones.Hex(0x625E54), Tones.Hex(0xA3A088),
            1);
        shape.BakeSky(s_light);
        return new Part("FallenStone", shape).Solid(new Vector3(-1.7f, -0.3f, -0.6f), new Vector3(1.7f, 0.6f, 0.6f));
    }

    /// <summary>Cut turf, set up to dry and never fetched.</summary>
    private static Part PeatStack()
    {
        var shape = new Shape(414) { Variety = 0.1f, Material = "Cloth" };
        Dice dice = shape.Dice;
        Vector3 peat = Tones.Hex(0x4A372B);
        for (int row = 0; row < 5; row++)
        {
            for (int i = 0; i < 8 - row; i++)
            {
                // Each row has one piece less and is centred anew, so its pieces lie over the
                // joints of the row below: the lowest goes from -1.085 to 1.085, the next from
                // -0.93 to 0.93. The five rows hold 30 pieces.
                float x = (i - ((7 - row) / 2f)) * 0.31f, y = 0.07f + (row * 0.15f), turn = dice.Range(-9f, 9f);
                shape.Within(new Vector3(x, y, dice.Range(-0.04f, 0.04f)), turn,
                    () => shape.Block(Vector3.Zero, new Vector3(0.27f, 0.15f, 0.62f), peat * dice.Vary(0.16f)));
            }
        }

        shape.BakeSky(s_light with { Reach = 0.7f });
        return new Part("PeatStack", shape).Solid(new Vector3(-1.2f, -0.2f, -0.32f), new Vector3(1.2f, 0.7f, 0.32f));
    }

    /// <summary>Seen over the grass from the next one, also in mist.</summary>
    private static Part WayPost()
    {
        var shape = new Shape(416) { Variety = 0.08f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.6f, 0f), new Vector3(0.12f, 4.2f, 0f), 0.14f, 0.14f, s_post);
        // The paint is a sleeve 0.02 thicker than the post, so that their faces don't coincide.
        // Its x follows the post's lean, which is about 0.1 at this height.
        shape.Board(new Vector3(0.1f, 3.5f, 0f), new Vector3(0.11f, 3.9f, 0f), 0.16f, 0.16f, s_paint);
        shape.BakeSky(s_light);
        return new Part("WayPost", shape).SolidPillar(0.09f, 4f);
    }

    private static Part FallenWayPost()
    {
        var shape = new Shape(417) { Variety = 0.08f, Material = "Wood" };
        // It rises by 0.11 over its length, and the paint below follows this, at 0.14 to 0.15.
        shape.Board(new Vector3(0f, 0.05f, -2.1f), new Vector3(0f, 0.16f, 2.1f), 0.14f, 0.14f, s_post * 0.9f);
        shape.Board(new Vector3(0f, 0.14f, 1.4f), new Vector3(0f, 0.15f, 1.8f), 0.16f, 0.16f, s_paint * 0.9f);
        shape.BakeSky(s_light);
        return new Part("FallenWayPost", shape).Solid(new Vector3(-0.08f, -0.1f, -2.1f), new Vector3(0.08f, 0.2f, 2.1f));
    }

    /// <summary>A bell for whoever is sinking, on a post at the water.</summary>
    private static Part BellPost()
    {
        var shape = new Shape(415) { Variety = 0.08f };
        AddPost(shape);
        AddBell(shape);
        shape.BakeSky(s_light with { Reach = 0.6f });
        return new Part("BellPost", shape).SolidPillar(0.1f, 2.5f);
    }

    /// <summary>The same without its bell, which hangs there by itself and can be taken down.</summary>
    private static Part BarePost()
    {
        // The seed and the first call are those of BellPost, so that the post matches when one
        // stands in for the other.
        var shape = new Shape(415) { Variety = 0.08f };
        AddPost(shape);
        shape.BakeSky(s_light with { Reach = 0.6f });
        return new Part("BarePost", shape).SolidPillar(0.1f, 2.5f);
    }

    private static Part PostBell()
    {
        // The bell keeps the coordinates it has on the post, so this part belongs at the same
        // position as BarePost and not at the bell's own middle.
        var shape = new Shape(419) { Variety = 0.08f };
        AddBell(shape);
        shape.BakeSky(s_light with { Reach = 0.6f });
        return new Part("PostBell", shape);
    }

    private static void AddPost(Shape shape)
    {
        Vector3 wood = Tones.Hex(0x6F6252);
        // The callers' shapes have no material yet, so this and AddBell each set their own.
        shape.Material = "Wood";
        shape.Board(new Vector3(0f, -0.9f, 0f), new Vector3(0.08f, 2.5f, 0f), 0.14f, 0.14f, wood);
        shape.Board(new Vector3(-0.1f, 2.36f, 0f), new Vector3(0.95f, 2.42f, 0f), 0.1f, 0.1f, wood * 0.92f);
        shape.Board(new Vector3(0.06f, 1.85f, 0f), new Vector3(0.55f, 2.36f, 0f), 0.07f, 0.07f, wood * 0.85f);
    }

    private static void AddBell(Shape shape)
    {
        shape.Material = "Metal";
        // Pairs of radius and height, from the mouth at 1.98 up to the closed crown at 2.27. The
        // hanger starts just inside the crown and ends in the post's arm, and the clapper sticks
        // out 0.08 below the mouth, where the rope takes over.
        shape.Lathe(new Vector3(0.8f, 1.98f, 0f),
            [new(0.19f, 0f), new(0.15f, 0.05f), new(0.11f, 0.16f), new(0.09f, 0.24f), new(0f, 0.29f)], 10, Tones.Hex(0x9A7A3C));
        shape.Tube(new Vector3(0.8f, 2.26f, 0f), new Vector3(0.8f, 2.4f, 0f), 0.02f, 0.02f, 4, Palette.DarkIron);
        shape.Tube(new Vector3(0.8f, 1.9f, 0f), new Vector3(0.8f, 2.1f, 0f), 0.035f, 0.015f, 5, Palette.DarkIron,
            closeFrom: true);
        shape.Tube(new Vector3(0.8f, 1.2f, 0f), new Vector3(0.8f, 1.92f, 0f), 0.024f, 0.024f, 4, Palette.Rope);
    }

    /// <summary>Goes on from the bell's own rope, and sags on its way to somebody in the water.</summary>
    private static Part BellRope()
    {
        const int Pieces = 8;
        const float Slack = 0.35f;
        var end = new Vector3(-2.75f, -1.6f, 1.5f);
        var shape = new Shape(418) { Variety = 0.05f, Material = "Wood" };
        // A straight line to the end, less a parabola that is 0 at both ends and 0.35 in the
        // middle. Piece 4 so lies at y -0.8 - 0.35 = -1.15. The rope starts at the part's own
        // origin, which belongs at the lower end of the bell's rope, (0.8, 1.2, 0) as seen from
        // the post.
        Vector3 At(int piece)
        {
            float share = piece / (float)Pieces;
            return (end * share) - (Vector3.UnitY * (4f * Slack * share * (1f - share)));
        }

        for (int i = 0; i < Pieces; i++)
        {
            shape.Tube(At(i), At(i + 1), 0.02f, 0.02f, 4, Palette.Rope);
        }

        return new Part("BellRope", shape) { IsStatic = false };
    }
}
