/*
 * Builds the furniture of a market place: two stands, bench, long table, kettle, lantern ropes and
 * a target. MakeAll calls a builder for each; both stands share Stand, which draws counter,
 * shelves and awning and lets a delegate, AddFood or AddArms, lay out the goods. The goods are a
 * part of their own and rely on the heights that Stand sets: 1 for the counter, 0.56 and 1.31 for
 * the shelves. Material and Variety stay on a Shape until set again, so the order of lines
 * matters.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Where a settlement sells, sits and eats: stands below striped cloth, benches, a table, a kettle, lanterns on ropes.</summary>
internal sealed class Market : PropFamily
{
    /// <summary>
    /// Half the width of a stand. Posts, counter, shelves and awning are measured from it, but the
    /// goods have fixed places and don't follow.
    /// </summary>
    private const float Half = 1.75f;

    private static readonly SkyRays s_light = new() { Count = 40, Reach = 1.2f, Ground = 0f, Least = 0.45f, Inwards = 0.3f };
    /// <summary>
    /// The rope in Stand and the StandLamp part both take this point, so lantern and rope move
    /// together.
    /// </summary>
    private static readonly Vector3 s_lamp = V(0.95f, 1.92f, 0.2f);

    /// <summary>
    /// These repeat the names that the parts get in Bench and LongTable, and have to be renamed
    /// along with them.
    /// </summary>
    protected override string[] Lying => ["Bench", "LongTable"];

    protected override Part[] MakeAll() =>
    [
        Stand("FoodStand", 333, 0x7F9088, 0xB24A36, AddFood, 0xA63F2F, 0x85954D, 0xC08335),
        Stand("GunStand", 339, 0x8C6A4A, 0x4E6A62, AddArms, 0x6D4426, 0x8A5A34, 0x6D4426), Bench(), LongTable(), Kettle(), LanternRopes(), TargetBoard(),
    ];

    private static Vector3 V(float x, float y, float z) => new(x, y, z);

    /// <summary>
    /// A counter below an awning; it looks along z, and who sells stands between counter and shelves. From some way off the goods
    /// are heaps of these colours.
    /// </summary>
    private static Part Stand(string name, int seed, int boards, int stripes, Action<Shape> addGoods, params ReadOnlySpan<int> heaps)
    {
        var shape = new Shape(seed) { Variety = 0.06f, Material = "Wood" };
        for (int i = 0; i < 9; i++)
        {
            float x = -Half + (i * Half * 2f / 9f);
            shape.Box(V(x, 0.05f, 0.5f), V(x + 0.37f, 0.92f, 0.55f), Tones.Hex(boards) * shape.Dice.Vary(0.1f));
        }

        shape.Box(V(-Half - 0.08f, 0.92f, -0.02f), V(Half + 0.08f, 1f, 0.66f), Logs.Sawn * 0.85f);
        foreach (float y in (ReadOnlySpan<float>)[0.5f, 1.25f])
        {
            // The boards are 0.06 thick, so things stand at 0.56 and 1.31; AddFood and AddArms
            // have these numbers written in.
            shape.Box(V(-Half, y, -1.15f), V(Half, y + 0.06f, -0.85f), Palette.Boards);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(V(side * Half, 1.12f, 0.55f), V(0.1f, 2.3f, 0.1f), Palette.Timber);
            shape.Block(V(side * Half, 1.35f, -1.15f), V(0.1f, 2.75f, 0.1f), Palette.Timber);
        }

        shape.Block(V(0f, 1.4f, -1.2f), V(Half * 2f, 1.9f, 0.04f), Palette.Wood * 0.9f);
        shape.Board(s_lamp + V(0f, 0.29f, 0f), s_lamp with { Y = 2.4f }, 0.02f, 0.02f, Palette.Rope);
        // Comes after the wood, because it switches the shape to cloth and doesn't switch back.
        AddAwning(shape, Tones.Hex(stripes), Tones.Hex(0xD9C69C));
        shape.BakeSky(s_light);
        Shape goods = new(seed), far = new(seed) { Material = "Cloth" };
        addGoods(goods);
        // The goods are a separate shape, so the stand is handed over as well, to let shelves and
        // awning count in their light.
        goods.BakeSky(s_light, shape);
        // heaps[0] is read outright, so a stand needs at least one colour. The sides given are
        // those left out: with the complement only front and top remain.
        far.Box(V(-1.5f, 1.31f, -1.1f), V(1.5f, 1.5f, -0.92f), Tones.Hex(heaps[0]) * 0.8f, ~(Sides.Front | Sides.Top));
        for (int i = 0; i < heaps.Length; i++)
        {
            // With three heaps these are the places of AddFood's crates: -1.6, -0.9 and -0.2, each
            // 0.6 wide. Five would still fit on the counter; a sixth would begin at 1.9, beyond
            // its end at 1.83.
            float left = -1.6f + (i * 0.7f);
            far.Box(V(left, 1f, 0.08f), V(left + 0.6f, 1.2f, 0.56f), Tones.Hex(heaps[i]), Sides.Bottom);
        }

        return new Part(name, shape)
            .Solid(V(-Half, 0f, -1.25f), V(Half, 1.3f, -0.85f)).Solid(V(-Half, 0f, 0f), V(Half, 1f, 0.66f))
            .Solid(V(-Half, 1.3f, -1.25f), V(Half, 2.4f, -1.15f)).Solid(V(-Half, 2.3f, -1.2f), V(Half, 2.5f, 1f))
            .Has("Shelter", "center: [0, 1.2, -0.27], size: [3.7, 2.2, 1.9], sky: 1") // no snow on shelves and counter
            .With(
                new Part("Goods", goods) { FarShape = far, FarFrom = 13f },
                new Part("StandLamp") { Template = "Props/Lantern", Position = s_lamp });
    }

    /// <summary>It hangs through a little, and its rim is cut in tongues.</summary>
    private static void AddAwning(Shape shape, Vector3 stripe, Vector3 other)
    {
        // An odd number, so that both outer stripes have the same colour.
        const int Stripes = 9;
        const float Width = ((Half * 2f) + 0.5f) / Stripes;
        (shape.Material, shape.Variety) = ("Cloth", 0.03f);
        for (int i = 0; i < Stripes; i++)
        {
            float left = -Half - 0.25f + (i * Width), right = left + Width;
            Vector3 color = i % 2 == 0 ? stripe : other;
            // The back sheet drops 0.3 over a depth of 1.25, the front one 0.2 over 1.15; this
            // change of slope at z = 0 makes the cloth hang through.
            Sheet(V(left, 2.42f, 0f), V(right, 2.42f, 0f), V(right, 2.72f, -1.25f), V(left, 2.72f, -1.25f));
            Sheet(V(left, 2.22f, 1.15f), V(right, 2.22f, 1.15f), V(right, 2.42f, 0f), V(left, 2.42f, 0f));
            Vector3 a = V(left, 2.22f, 1.15f), b = V(right, 2.22f, 1.15f), tip = V((left + right) / 2f, 1.98f, 1.17f);
            shape.Triangle(a, tip, b, color);
            shape.Triangle(b, tip, a, color * 0.7f);

            void Sheet(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
            {
                shape.Quad(a, b, c, d, color);
                // The same corners in reverse order give the underside, in a darker shade, for
                // those who stand below.
                shape.Quad(b, a, d, c, color * 0.72f);
            }
        }
    }

    /// <summary>Apples, cabbages, pumpkins, jars, bread, and what hangs from the beam.</summary>
    private static void AddFood(Shape shape)
    {
        shape.Variety = 0.1f;
        Dice dice = shape.Dice;
        foreach ((float x, int low, int high, float size, int count) in (ReadOnlySpan<(float, int, int, float, int)>)
            [(-1.3f, 0x8A2E22, 0xC2503A, 0.075f, 11), (-0.6f, 0x6B7A3A, 0x9FB060, 0.1f, 8), (0.1f, 0xA8702C, 0xD8963E, 0.08f, 11)])
        {
            shape.Material = "Wood";
            shape.Box(V(x - 0.3f, 1f, 0.08f), V(x + 0.3f, 1.12f, 0.56f), Palette.Wood, Sides.Bottom);
            shape.Material = "Cloth";
            for (int i = 0; i < count; i++)
            {
                // Four in a row, two rows, and from the ninth on a second layer, higher by one
                // size. For i = 9 that is column 1, row 0, upper layer; of 11 fruits three lie on
                // top, of 8 none. The dice shift them only along z, by up to 0.06.
                Vector3 at = V(x - 0.22f + (i % 4 * 0.145f), 1.13f + (i > 7 ? size : 0f), 0.16f + (i / 4 % 2 * 0.2f) + dice.Range(0f, 0.06f));
                shape.Lump(at, V(size, size, size), 0.06f, Tones.Hex(low), Tones.Hex(high));
            }
        }

        shape.Material = "Solid";
        for (int i = 0; i < 8; i++)
        {
            Vector3 jar = Tones.Hex(dice.Pick(0x8E5A2A, 0x6E2F2A, 0xB8933F, 0x55683A));
            // Each point is a radius and a height, from the bottom up; ending at radius 0 closes
            // the jar. It stands on the upper shelf, the next one on the lower.
            shape.Lathe(V(-1.4f + (i * 0.4f), 1.31f, -1f),
                [new(0.1f, 0f), new(0.1f, 0.18f), new(0.07f, 0.26f), new(0f, 0.27f)], 5, jar);
            shape.Lathe(V(-1.45f + (i * 0.4f), 0.56f, -1f), [new(0.13f, 0f), new(0.13f, 0.24f), new(0f, 0.3f)], 5,
                Tones.Hex(0x9A8A72));
        }

        shape.Material = "Cloth";
        foreach (float x in (ReadOnlySpan<float>)[0.8f, 1.3f])
        {
            shape.Lump(V(x, 1.07f, 0.3f), V(0.2f, 0.09f, 0.11f), 0.05f, Tones.Hex(0x8A5A30), Tones.Hex(0xC08848));
        }

        for (int i = 0; i < 6; i++)
        {
            float x = -1.35f + (i * 0.24f);
            bool isSausage = i % 2 == 0;
            shape.Board(V(x, 2.5f, -0.3f), V(x, 2.2f, -0.3f), 0.015f, 0.015f, Palette.Rope);
            shape.Lump(V(x, 2.08f, -0.3f), V(0.05f, 0.15f, 0.05f), 0.1f, Tones.Hex(isSausage ? 0x7A3A2A : 0x9C8F55),
                Tones.Hex(isSausage ? 0x9A5038 : 0xC0B070));
        }
    }

    /// <summary>Guns that lean in a rack, tins of cartridges, a vice and a rag.</summary>
    private static void AddArms(Shape shape)
    {
        shape.Variety = 0.06f;
        for (int i = 0; i < 5; i++)
        {
            float x = -1.35f + (i * 0.34f);
            // Three points give a gun its bend: the butt stands on the counter, and the barrel
            // leans back from breech to muzzle. At 1.72, the height of the rack's bar, it passes
            // at about z = -0.16, just in front of the bar. Every other muzzle is 0.1 higher.
            Vector3 butt = V(x, 1.02f, 0.12f), breech = V(x + 0.02f, 1.36f, -0.02f), muzzle = V(x + 0.05f, 2.02f + (i % 2 * 0.1f), -0.3f);
            shape.Material = "Wood";
            shape.Board(butt, breech, 0.05f, 0.13f, i % 2 == 0 ? Palette.Walnut : Palette.DarkWalnut);
            shape.Board(breech, Vector3.Lerp(breech, muzzle, 0.45f), 0.045f, 0.06f, Palette.Walnut);
            shape.Material = "Metal";
            shape.Tube(breech, muzzle, 0.022f, 0.018f, 6, Palette.Black, closeTo: true);
        }

        shape.Material = "Wood";
        shape.Block(V(-0.65f, 1.72f, -0.24f), V(1.9f, 0.06f, 0.07f), Palette.Timber);
        foreach (float x in (ReadOnlySpan<float>)[-1.55f, 0.25f])
        {
            shape.Board(V(x, 1f, 0.06f), V(x, 1.74f, -0.24f), 0.05f, 0.05f, Palette.Timber);
        }

        shape.Material = "Metal";
        for (int i = 0; i < 9; i++)
        {
            Vector3 tin = Tones.Hex(shape.Dice.Pick(0x55603E, 0x6E5A3A, 0x8A3E30, 0x4C565A));
            float x = -1.5f + (i * 0.37f);
            // Steps of 0.37 let the ninth tin end at 1.72, still on the shelf. The bottoms stand
            // on the boards, so they are left out.
            shape.Box(V(x, 1.31f, -1.1f), V(x + 0.26f, 1.31f + shape.Dice.Range(0.12f, 0.24f), -0.9f), tin, Sides.Bottom);
            shape.Box(V(x, 0.56f, -1.1f), V(x + 0.3f, 0.56f + shape.Dice.Range(0.2f, 0.34f), -0.88f), tin * 0.9f, Sides.Bottom);
        }

        shape.Block(V(0.75f, 1.06f, 0.3f), V(0.16f, 0.12f, 0.12f), Palette.Iron);
        shape.Block(V(0.75f, 1.15f, 0.3f), V(0.26f, 0.07f, 0.09f), Palette.Steel);
        shape.Material = "Cloth";
        shape.Lump(V(1.25f, 1.03f, 0.3f), V(0.18f, 0.035f, 0.13f), 0.2f, Tones.Hex(0x8E4A34), Tones.Hex(0xB06A48));
    }

    /// <summary>Two sit on it, looking along z.</summary>
    private static Part Bench()
    {
        const float Seat = 0.41f;
        var shape = new Shape(334) { Variety = 0.07f, Material = "Wood" };
        shape.Box(V(-0.95f, Seat - 0.08f, -0.2f), V(0.95f, Seat, 0.2f), Logs.Sawn * 0.8f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The log lies across the bench. With its middle at 0.165 and a radius of 0.17 it
            // touches the ground and reaches 0.335, just into the seat, whose underside is at
            // 0.33.
            Logs.Add(shape, V(side * 0.7f, 0.165f, -0.22f), V(side * 0.7f, 0.165f, 0.22f), 0.17f, Logs.Bark, 6);
        }

        shape.BakeSky(s_light with { Reach = 0.6f, Least = 0.25f });
        // LeftSeat and RightSeat hold nothing but a place, at ground level and 0.48 to either
        // side.
        return new Part("Bench", shape).Solid(V(-0.95f, 0f, -0.2f), V(0.95f, Seat, 0.2f))
            .With(new Part("LeftSeat") { Position = V(-0.48f, 0f, 0f) }, new Part("RightSeat") { Position = V(0.48f, 0f, 0f) });
    }

    private static Part LongTable()
    {
        var shape = new Shape(335) { Variety = 0.07f, Material = "Wood" };
        for (int i = 0; i < 4; i++)
        {
            float z = -0.44f + (i * 0.22f);
            shape.Box(V(-1.3f, 0.7f, z), V(1.3f, 0.76f, z + 0.21f), Logs.Sawn * 0.85f);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int way in (ReadOnlySpan<int>)[-1, 1])
            {
                // The sign of z changes between foot and top, from 0.42 to -0.3, so the two boards
                // at an end cross below the table.
                shape.Board(V(side * 0.95f, -0.05f, way * 0.42f), V(side * 0.95f, 0.7f, way * -0.3f), 0.09f, 0.09f, Palette.Timber);
            }
        }

        shape.Material = "Solid";
        foreach ((float x, float z, int color) in (ReadOnlySpan<(float, float, int)>)
            [(-0.9f, 0.25f, 0xA08458), (-0.2f, -0.22f, 0x8E9A92), (0.7f, 0.24f, 0xA08458)])
        {
            // The profile goes up outside to 0.06 and down again inside to 0.015, which hollows
            // the bowl.
            shape.Lathe(V(x, 0.76f, z), [new(0.06f, 0f), new(0.13f, 0.06f), new(0.12f, 0.06f), new(0.05f, 0.015f), new(0f, 0.015f)], 8,
                Tones.Hex(color));
        }

        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(-0.65f, -0.1f), (0.35f, 0.15f), (0.95f, -0.15f)])
        {
            shape.Lathe(V(x, 0.76f, z), [new(0.045f, 0f), new(0.05f, 0.11f), new(0.042f, 0.11f), new(0f, 0.09f)], 7, Tones.Hex(0x7E8C90));
        }

        shape.Lathe(V(0.1f, 0.76f, -0.05f), [new(0.05f, 0f), new(0.055f, 0.18f), new(0.02f, 0.25f), new(0.02f, 0.32f), new(0f, 0.32f)], 7,
            Tones.Hex(0x3F5A44));
        shape.BakeSky(s_light with { Reach = 0.7f, Least = 0.4f });
        return new Part("LongTable", shape).Solid(V(-1.3f, 0.69f, -0.44f), V(1.3f, 0.76f, 0.44f))
            .Bars(V(-1.3f, 0f, -0.44f), V(1.3f, 0.69f, 0.44f));
    }

    /// <summary>Hangs over a fire.</summary>
    private static Part Kettle()
    {
        var shape = new Shape(336) { Variety = 0.05f, Material = "Wood" };
        for (int i = 0; i < 3; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * 2.094f) + 0.5f);
            // The feet stand about 120 degrees apart, 1.05 out, and each pole runs past the middle
            // by 0.08, so that the three cross near the top.
            shape.Board(V(cosine * 1.05f, -0.1f, sine * 1.05f), V(cosine * -0.08f, 2.2f, sine * -0.08f), 0.07f, 0.07f, Palette.Timber * 1.1f);
        }

        shape.Material = "Metal";
        shape.Board(V(0f, 2f, 0f), V(0f, 1.52f, 0f), 0.025f, 0.025f, Palette.DarkIron);
        // From the middle of the bottom up to the rim at 0.38, then inwards and slightly down to
        // 0.34, which closes the kettle just below its rim.
        shape.Lathe(V(0f, 1.08f, 0f), [new(0f, 0f), new(0.2f, 0.03f), new(0.3f, 0.18f), new(0.28f, 0.36f), new(0.31f, 0.38f), new(0.26f, 0.38f),
            new(0f, 0.34f)], 10, Tones.Hex(0x3A3B3A));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(V(side * 0.28f, 1.44f, 0f), V(0f, 1.6f, 0f), 0.02f, 0.02f, Palette.DarkIron);
        }

        return new Part("Kettle", shape);
    }

    /// <summary>A mast with ropes of lanterns to three posts. Each lantern only glows; two lamps between them light the yard.</summary>
    private static Part LanternRopes()
    {
        const int OnEach = 6;
        var shape = new Shape(337) { Variety = 0.05f, Material = "Wood" };
        var flames = new Shape(338) { Variety = 0f, Material = "Glow" };
        Vector3 top = V(0f, 5f, 0f);
        Logs.Add(shape, V(0f, -0.5f, 0f), top + V(0f, 0.3f, 0f), 0.11f, Logs.Bark * 1.3f, 6, showsFrom: false);
        Part mast = new Part("LanternRopes", shape).SolidPillar(0.12f, 5f), lamps = new Part("Lamps", flames) { IsStatic = false };
        foreach ((float x, float z) in (ReadOnlySpan<(float, float)>)[(9f, -4.2f), (-8.4f, -8.5f), (-8.2f, 6.2f)])
        {
            Vector3 end = V(x, 3.75f, z);
            Logs.Add(shape, V(x, -0.5f, z), V(x, 3.9f, z), 0.09f, Logs.Bark * 1.3f, 6, showsFrom: false);
            mast.Solid(V(x - 0.1f, 0f, z - 0.1f), V(x + 0.1f, 3.5f, z + 0.1f));
            AddRope(shape, top, end);
            for (int i = 1; i <= OnEach; i++)
            {
                // Dividing by 7 keeps the six lamps off both ends of the rope. The lamp is 0.19
                // below it, and its cap reaches up 0.2, so the cap just meets the rope.
                Vector3 lamp = OnRope(top, end, i / (OnEach + 1f)) - V(0f, 0.19f, 0f);
                shape.Material = "Metal";
                shape.Tube(lamp + V(0f, 0.1f, 0f), lamp + V(0f, 0.2f, 0f), 0.1f, 0.03f, 5, Palette.DarkIron);
                flames.Lathe(lamp, [new(0.03f, -0.12f), new(0.09f, -0.02f), new(0.06f, 0.1f)], 5, Tones.Hex(0xFFBC76));
                // Parts.Count gives the next number: three ropes make 18 halos, after which the
                // two lights become Light19 and Light20.
                lamps.With(new Part($"Halo{lamps.Parts.Count + 1}") { Position = lamp, IsStatic = false }
                    .Has("Light", "kind: \"Point\", color: \"#FFB45A\", intensity: 0.5, range: 0, halo: 0.6"));
            }
        }

        foreach (Vector3 at in (ReadOnlySpan<Vector3>)[V(-4f, 3.6f, -4f), V(4f, 3.7f, -2f)])
        {
            lamps.With(new Part($"Light{lamps.Parts.Count + 1}") { Position = at, IsStatic = false }
                .Has("Light", "kind: \"Point\", color: \"#FFB45E\", intensity: 3, range: 11, halo: 0, shadows: false"));
        }

        return mast.With(lamps);
    }

    /// <summary>
    /// A straight line less a parabola: no sag at share 0 and 1, most in the middle, 3 × 0.5 × 0.5
    /// = 0.75. Between 5 and 3.75 the middle of a rope is thus at 3.625. AddRope and the lamps both
    /// ask it, so the lamps hang where the rope is drawn.
    /// </summary>
    private static Vector3 OnRope(Vector3 from, Vector3 to, float share) =>
        Vector3.Lerp(from, to, share) - V(0f, 3f * share * (1f - share), 0f);

    private static void AddRope(Shape shape, Vector3 from, Vector3 to)
    {
        const int Steps = 8;
        shape.Material = "Wood";
        for (int i = 0; i < Steps; i++)
        {
            // The cast is needed: as whole numbers, i / Steps would be 0 each time. Eight straight
            // pieces stay within about 0.012 of the curve.
            shape.Board(OnRope(from, to, i / (float)Steps), OnRope(from, to, (i + 1f) / Steps), 0.025f, 0.025f, Palette.Rope * 0.6f,
                without: Sides.Front | Sides.Back);
        }
    }

    /// <summary>A slice of a trunk with painted rings, which looks along z. It stands on a hinge at the ground.</summary>
    private static Part TargetBoard()
    {
        const float High = 1.35f;
        var shape = new Shape(340) { Variety = 0.04f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(V(side * 0.3f, 0f, -0.04f), V(side * 0.2f, High, -0.04f), 0.07f, 0.05f, Palette.Timber);
        }

        Logs.Add(shape, V(0f, High, -0.02f), V(0f, High, 0.07f), 0.42f, Logs.Bark, 12);
        shape.Material = "Solid";
        for (int ring = 0; ring < 3; ring++)
        {
            // Discs of 0.36, 0.24 and 0.12, each 0.003 in front of the last; in one plane they
            // would flicker. The first, at 0.084, clears the cut face, which Logs.Add brings from
            // 0.07 to 0.078 with two steps of 0.004.
            float outer = 0.36f - (ring * 0.12f), z = 0.084f + (ring * 0.003f);
            shape.Tube(V(0f, High, z), V(0f, High, z + 0.001f), outer, 0f, 12, ring == 1 ? Palette.Bone : Palette.Red);
        }

        // The origin stays at the ground, where the hinge is, although the round board has its
        // middle at High.
        return new Part("TargetBoard", shape).Solid(V(-0.42f, High - 0.42f, -0.05f), V(0.42f, High + 0.42f, 0.1f));
    }
}
