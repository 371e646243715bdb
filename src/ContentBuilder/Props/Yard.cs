/*
 * Builds the meshes, collision shapes and lights of the things around a farm. MakeAll calls one
 * method for each thing, and Road and Signpost several times with other seeds and settings. Each
 * of them opens its own seeded shape, adds pieces to it and wraps it in a part. Material and
 * Variety hold for the pieces added after them, so the order of the statements matters. BakeSky
 * likewise has to follow the pieces that it should take into account. Hang, LieOnCart and AddNote
 * are helpers for the washing, the hay and the notice board.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What belongs to a farm's yard and its road.</summary>
internal sealed class Yard : PropFamily
{
    /// <summary>
    /// The name that Cart gives to its part; change both together.
    /// </summary>
    protected override string[] Lying => ["Cart"];

    /// <summary>
    /// Random numbers come from each shape's own dice, so a change to one thing leaves the look of
    /// the others alone.
    /// </summary>
    protected override Part[] MakeAll() =>
    [
        Well(), Cart(), Board(), LampPost(), WallLamp(), Ladder(), Road("Road1", 40, false), Road("Road2", 41, true),
        ChoppingBlock(), Tools(), WashingLine(),
        Signpost("DriveSignpost", 13, (-78f, SignMarks.House), (-31f, SignMarks.Barn), (99f, SignMarks.Pick)),
        Signpost("YardSignpost", 47, (-49f, SignMarks.House), (-144f, SignMarks.Pond), (127f, SignMarks.Tent)),
        Signpost("QuarrySignpost", 48, (-87f, SignMarks.Pick), (180f, SignMarks.House)),
        Signpost("FarmGateSignpost", 50, (-134f, SignMarks.Mast), (172f, SignMarks.Tent), (8f, SignMarks.Pick), (-87f, SignMarks.House)),
        Signpost("QuarryGateSignpost", 51, (-134f, SignMarks.Mast), (165f, SignMarks.Tent), (-82f, SignMarks.Pick), (186f, SignMarks.House)),
        Signpost("MoorSignpost", 49, (-134f, SignMarks.Mast), (171f, SignMarks.Tent), (-58f, SignMarks.Pick), (79f, SignMarks.House)),
    ];

    /// <summary>3.6 m long. Half of it is still free, and before that stands the basket.</summary>
    private static Part WashingLine()
    {
        // Height of the line in its middle. It rises by 0.06 to the poles at x 1.8, so at x 1.42
        // it is 1.74 + 0.06 * 1.42 / 1.8 = 1.79 high. The small additions in the calls of Hang
        // follow that sag.
        const float Top = 1.74f;
        var shape = new Shape(49) { Variety = 0.07f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Tube(new Vector3(side * 1.84f, -0.2f, 0f), new Vector3(side * 1.8f, 1.9f, 0f), 0.05f, 0.04f, 6, Palette.Timber, closeTo: true);
            shape.Tube(new Vector3(side * 1.8f, Top + 0.06f, 0f), new Vector3(0f, Top, 0f), 0.008f, 0.008f, 4, Palette.Rope);
        }

        // The profile goes from the axis out along the bottom, up the wall, over the rim and back
        // to the axis at 0.18. That raised inner floor is hidden by the heap of washing.
        shape.Lathe(new Vector3(0.95f, 0f, -0.25f), [new(0f, 0f), new(0.17f, 0f), new(0.24f, 0.27f), new(0.2f, 0.27f), new(0f, 0.18f)], 9,
            Tones.Hex(0xB08E50));
        shape.Material = "Solid";
        shape.Variety = 0.03f;
        shape.Lump(new Vector3(0.95f, 0.24f, -0.25f), new Vector3(0.17f, 0.09f, 0.17f), 0.3f, Palette.Bone, Palette.White);
        Hang(shape, -1.68f, -0.72f, Top + 0.03f, 0.84f, Palette.White);
        // This panel and the next two make one garment: they share the edges at x -0.6 and -0.12
        // and the colour, and the narrow ones start lower.
        Hang(shape, -0.6f, -0.12f, Top, 1.1f, Tones.Hex(0x9C5A3C));
        Hang(shape, -0.72f, -0.6f, 1.32f, 0.92f, Tones.Hex(0x9C5A3C));
        Hang(shape, -0.12f, 0f, 1.32f, 0.92f, Tones.Hex(0x9C5A3C));
        Hang(shape, 1.34f, 1.5f, Top + 0.04f, 1.42f, Palette.Blue);
        Hang(shape, 1.56f, 1.72f, Top + 0.05f, 1.44f, Palette.Blue);
        return new Part("WashingLine", shape).Slats("Models/WashingLine")
            .Bars(new Vector3(-1.9f, 0f, -0.06f), new Vector3(1.9f, 1.8f, 0.06f))
            .Bars(new Vector3(0.72f, 0f, -0.48f), new Vector3(1.18f, 0.27f, 0f));
    }

    /// <summary>Cloth in folds, seen from both sides.</summary>
    private static void Hang(Shape shape, float from, float to, float top, float low, Vector3 color)
    {
        // One fold for about 12 cm: the white sheet is 0.96 wide and gets 8, a blue piece of 0.16
        // gets 1. Without the lower limit a strip under 6 cm would get none, and the loop would
        // draw nothing.
        int folds = Math.Max(1, (int)MathF.Round((to - from) / 0.12f));
        // Even and odd edges lie on opposite sides of z 0, which makes the zigzag: 2.5 cm to each
        // side below, but only 6 mm at the line, where the cloth is gathered.
        Vector3 At(int i, float y) => new(float.Lerp(from, to, i / (float)folds), y, ((i % 2) - 0.5f) * (Top(y) ? 0.012f : 0.05f));
        // Comparing floats exactly works here because At is only given top and low themselves,
        // never a computed height.
        bool Top(float y) => y == top;
        for (int i = 0; i < folds; i++)
        {
            Vector3 shade = color * (i % 2 == 0 ? 1f : 0.93f);
            shape.Quad(At(i, low), At(i + 1, low), At(i + 1, top), At(i, top), shade);
            // The same corners in reverse order give the back of the cloth.
            shape.Quad(At(i + 1, low), At(i, low), At(i, top), At(i + 1, top), shade);
        }
    }

    private static Part Well()
    {
        var shape = new Shape(14) { Variety = 0.08f, Material = "Stone" };
        for (int row = 0; row < 3; row++)
        {
            for (int i = 0; i < 10; i++)
            {
                // The lowest row goes 0.4 into the ground. The others start 2 cm above the nominal
                // top of the row below: row 0 ends at 0.08 and row 1 begins at 0.1. Odd stones are
                // 12 mm higher, which still leaves 8 mm.
                float low = row == 0 ? -0.4f : (row * 0.3f) - 0.2f, high = (row * 0.3f) + 0.08f + (i % 2 * 0.012f);
                // Ten stones at 36 degrees close the ring, and each row is turned by half a stone
                // against the one below, as in a bond. At radius 1 a step is about 0.65 wide, so
                // stones of 0.6 leave narrow joints outside and overlap inside.
                shape.Within(Vector3.Zero, (i + (row * 0.5f)) * 36f, () => shape.Box(
                    new Vector3(-0.3f, low, 0.72f), new Vector3(0.3f, high, 1f + shape.Dice.Range(0f, 0.05f)),
                    Palette.Stone * shape.Dice.Vary(0.12f)));
            }
        }

        shape.Variety = 0f;
        shape.Material = "Solid";
        // Remembers where the water's facets begin. KeepSnowOff is called before any wood is
        // added, while only water lies behind this index.
        int water = shape.Facets.Length;
        // A tube that closes to radius 0 over 1 cm of height serves as a nearly flat disc. Its
        // edge is hidden within the stones, which begin at 0.72.
        shape.Tube(new Vector3(0f, 0.02f, 0f), new Vector3(0f, 0.03f, 0f), 0.85f, 0f, 10, Tones.Hex(0x1C2A2E));
        shape.KeepSnowOff(water);
        shape.Variety = 0.08f;
        shape.Material = "Wood";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(new Vector3(side * 0.85f, 0.3f, 0f), new Vector3(side * 0.85f, 2.1f, 0f), 0.12f, 0.12f, Palette.Timber);
            shape.Board(new Vector3(side * 0.85f, 1.65f, 0f), new Vector3(side * 0.85f, 2.25f, 0.6f), 0.08f, 0.08f,
                Palette.Timber);
            shape.Board(new Vector3(side * 0.85f, 1.65f, 0f), new Vector3(side * 0.85f, 2.25f, -0.6f), 0.08f, 0.08f,
                Palette.Timber);
            // Side picks a post along x above, but a half of the roof along z here. Each half
            // climbs from z 0.98 * side by 0.98 back to z 0, so both meet in a ridge at 1.95 +
            // 0.72 = 2.67.
            Roofs.AddShingles(shape, new Vector3(-1.25f, 1.95f, 0.98f * side), new Vector3(1.25f, 1.95f, 0.98f * side),
                new Vector3(0f, 0.72f, -0.98f * side), 3, 0.6f, Palette.Roof);
        }

        shape.Tube(new Vector3(-0.95f, 1.5f, 0f), new Vector3(1f, 1.5f, 0f), 0.07f, 0.07f, 6, Palette.Wood, true, true);
        shape.Board(new Vector3(1f, 1.5f, 0f), new Vector3(1f, 1.25f, 0f), 0.03f, 0.03f, Palette.DarkIron);
        shape.Board(new Vector3(1f, 1.26f, 0f), new Vector3(1.15f, 1.26f, 0f), 0.03f, 0.03f, Palette.Wood);
        // The rope ends at 1.19, just under the top of the bucket's handle at 1.2, and the
        // bucket's rim is at 0.82 + 0.25 = 1.07. Rope, bucket and handle have to be moved
        // together.
        shape.Board(new Vector3(0f, 1.45f, 0f), new Vector3(0f, 1.19f, 0f), 0.02f, 0.02f, Palette.Rope);
        shape.Lathe(new Vector3(0f, 0.82f, 0f), [new(0f, 0f), new(0.12f, 0f), new(0.15f, 0.25f), new(0.13f, 0.25f),
            new(0.1f, 0.05f), new(0f, 0.05f)], 7, Palette.Wood);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(new Vector3(side * 0.135f, 1.05f, 0f), new Vector3(0f, 1.2f, 0f), 0.015f, 0.015f, Palette.DarkIron);
        }

        shape.BakeSky(new SkyRays { Count = 32, Ground = 0f });
        // The ring is one full box without a hole, so nothing can fall into the shaft. The two
        // narrow boxes are the posts.
        return new Part("Well", shape)
            .Solid(new Vector3(-1f, -0.3f, -1f), new Vector3(1f, 0.68f, 1f))
            .Solid(new Vector3(-0.92f, 0.6f, -0.07f), new Vector3(-0.78f, 2.1f, 0.07f))
            .Solid(new Vector3(0.78f, 0.6f, -0.07f), new Vector3(0.92f, 2.1f, 0.07f));
    }

    private static Part Cart()
    {
        var shape = new Shape(15) { Variety = 0.1f, Material = "Wood" };
        for (int i = 0; i < 5; i++)
        {
            // Planks 0.26 wide at steps of 0.28 leave gaps of 2 cm; the last one ends at 0.68.
            shape.Box(new Vector3(-0.7f + (i * 0.28f), 0.62f, -1.2f), new Vector3(-0.44f + (i * 0.28f), 0.68f, 1.2f),
                Palette.Wood);
        }

        shape.Tube(new Vector3(-0.95f, 0.5f, -0.2f), new Vector3(0.95f, 0.5f, -0.2f), 0.05f, 0.05f, 5, Palette.Timber, true,
            true);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.72f) - 0.03f, 0.66f, -1.2f), new Vector3((side * 0.72f) + 0.03f, 0.95f, 1.2f),
                Palette.Wood * 0.9f);
            // The shafts slope down to 0.06 at their far end: the cart is tipped forward onto
            // them, with nothing harnessed to it.
            shape.Board(new Vector3(side * 0.5f, 0.62f, 1f), new Vector3(side * 0.45f, 0.06f, 2.9f), 0.08f, 0.08f,
                Palette.Timber);
            for (int i = 0; i < 10; i++)
            {
                // A point on the wheel, around the axle at y 0.5 and z -0.2. A step is a tenth of
                // a turn, as 0.6283 is 2π / 10, and radius 0 gives the hub.
                Vector3 Rim(float step, float radius) =>
                    new(side * 0.86f, 0.5f + (MathF.Sin(step * 0.6283f) * radius), -0.2f + (MathF.Cos(step * 0.6283f) * radius));
                // Each piece is 1.04 steps long, so it overlaps the next and the rim has no open
                // corners. Radius 0.47 and half the thickness of 0.07 just reach the ground.
                shape.Board(Rim(i, 0.47f), Rim(i + 1.04f, 0.47f), 0.07f, 0.07f, Palette.Timber);
                if (i % 2 == 0)
                {
                    shape.Board(Rim(0f, 0f), Rim(i, 0.46f), 0.04f, 0.04f, Palette.Wood * 0.8f);
                }
            }
        }

        shape.Material = "Straw";
        shape.Variety = 0.13f;
        // The hay's facets begin here; the loop below must leave the boards before this index as
        // they are.
        int hay = shape.Facets.Length;
        shape.Lump(new Vector3(0f, 0.72f, -0.1f), new Vector3(0.78f, 0.46f, 1.2f), 0.13f, Tones.Hex(0x77602F), Tones.Hex(0xA98E52),
            2);
        // By reference, so that the moved corners are written back into the shape. This has to
        // happen before BakeSky, which should see the hay where it ends up.
        foreach (ref Facet facet in shape.Facets[hay..])
        {
            (facet.A, facet.B, facet.C) = (LieOnCart(facet.A), LieOnCart(facet.B), LieOnCart(facet.C));
        }

        shape.BakeSky(new SkyRays { Count = 32, Reach = 1f, Ground = 0f });
        return new Part("Cart", shape).Solid(new Vector3(-0.75f, 0.62f, -1.2f), new Vector3(0.75f, 0.95f, 1.2f))
            .Solid(new Vector3(-0.55f, 0.95f, -0.85f), new Vector3(0.55f, 1.07f, 0.75f))
            .Bars(new Vector3(-0.92f, 0f, -1.2f), new Vector3(0.92f, 1.15f, 1.2f));
    }

    /// <summary>Hay doesn't come through the boards.</summary>
    private static Corner LieOnCart(Corner corner)
    {
        Vector3 place = corner.Position;
        // The side boards have their inner faces at 0.69 and end at 0.95. Below that the hay stays
        // within 0.68, above it may bulge over them to 0.8. A corner at x 0.78 and y 0.72 moves to
        // x 0.68; one at y 0.3 is lifted to 0.69, just above the floor.
        float side = place.Y < 0.96f ? 0.68f : 0.8f;
        return corner with { Position = new Vector3(Math.Clamp(place.X, -side, side), MathF.Max(place.Y, 0.69f), place.Z) };
    }

    /// <summary>
    /// Arrows on a post, from above, each with the direction in degrees in which it points from +x and what is there.
    /// </summary>
    private static Part Signpost(string name, int seed, params ReadOnlySpan<(float Yaw, Vector4[] Mark)> arrows)
    {
        var shape = new Shape(seed) { Variety = 0.08f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.5f, 0f), new Vector3(0.03f, 2.15f, 0f), 0.12f, 0.12f, Palette.Timber * 1.15f);
        // Middle of the topmost arrow. Each further one is 0.34 lower, so four hang at 1.88, 1.54,
        // 1.2 and 0.86; a longer list would soon reach the ground.
        float y = 1.88f;
        foreach ((float yaw, Vector4[] mark) in arrows)
        {
            float length = shape.Dice.Range(0.78f, 0.95f);
            // The inner shift goes along the arrow's own z, so whatever its yaw it lies against
            // the post instead of in it: 0.06 for half the post and 0.025 for half the board fit
            // into 0.09.
            shape.Within(new Vector3(0f, y, 0f), yaw, () => shape.Within(Matrix4x4.CreateTranslation(0f, 0f, 0.09f), () =>
            {
                shape.Extrude([new(-0.2f, -0.14f), new(length, -0.14f), new(length + 0.17f, 0f), new(length, 0.14f),
                    new(-0.2f, 0.14f)], 0.05f, Palette.Wood * 1.12f);
                foreach (float turn in (ReadOnlySpan<float>)[0f, 180f])
                {
                    // The back is drawn after half a turn, which also reverses x. Changing the
                    // sign of the 0.06 puts both marks at the same place along the arrow.
                    float side = turn > 0f ? -1f : 1f;
                    shape.Within(new Vector3(length * 0.62f, 0f, 0f), turn, () =>
                        SignMarks.Draw(shape, mark, new Vector3(0.06f * side, 0f, 0.028f), 0.1f, 0.022f, Palette.Bone));
                }
            }));
            y -= 0.34f;
        }

        return new Part(name, shape).SolidPillar(0.1f, 2.15f);
    }

    /// <summary>A notice board under a little roof.</summary>
    private static Part Board()
    {
        var shape = new Shape(42) { Variety = 0.06f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.75f) - 0.05f, -0.4f, -0.05f), new Vector3((side * 0.75f) + 0.05f, 1.95f, 0.05f),
                Palette.Timber);
            // The two halves of the roof lean 32 degrees in opposite directions, following the
            // sign of side.
            shape.Board(new Vector3(-0.95f, 1.93f, side * 0.12f), new Vector3(0.95f, 1.93f, side * 0.12f), 0.32f, 0.03f,
                Palette.Roof, side * 32f);
        }

        for (int i = 0; i < 5; i++)
        {
            shape.Box(new Vector3(-0.7f, 0.85f + (i * 0.19f), -0.03f), new Vector3(0.7f, 1.03f + (i * 0.19f), 0.03f),
                Palette.Boards);
        }

        // Baked before the notes are added, so that they don't darken the planks 6 mm behind them.
        shape.BakeSky(new SkyRays { Reach = 0.8f, Ground = 0f });
        shape.Material = "Cloth";
        shape.Variety = 0f;
        AddNote(shape, new Vector3(-0.42f, 1.36f, 0.036f), 3f, new Vector2(0.19f, 0.26f), SignMarks.Pick);
        AddNote(shape, new Vector3(0.04f, 1.24f, 0.038f), -4f, new Vector2(0.16f, 0.21f), SignMarks.Tent);
        AddNote(shape, new Vector3(0.44f, 1.46f, 0.036f), 2f, new Vector2(0.17f, 0.22f), SignMarks.House);
        AddNote(shape, new Vector3(0.42f, 1.04f, 0.036f), -2f, new Vector2(0.2f, 0.13f), SignMarks.Pond);
        return new Part("NoticeBoard", shape).Solid(new Vector3(-0.8f, 0.85f, -0.06f), new Vector3(0.8f, 1.95f, 0.06f))
            .Bars(new Vector3(-0.8f, 0f, -0.06f), new Vector3(0.8f, 0.85f, 0.06f));
    }

    /// <summary>A sheet of paper with a sketch and some lines in a hand that nobody can read any more.</summary>
    private static void AddNote(Shape shape, Vector3 middle, float roll, Vector2 half, Vector4[] sketch)
    {
        Vector3 paper = Tones.Hex(0xC9B88C) * shape.Dice.Vary(0.08f), ink = Tones.Hex(0x4A3C30);
        // Rolls the sheet around its own middle before moving it to its place; the other order
        // would swing it around the board's origin.
        shape.Within(Matrix4x4.CreateRotationZ(roll * MathF.PI / 180f) * Matrix4x4.CreateTranslation(middle), () =>
        {
            shape.Quad(new Vector3(-half, 0f), new Vector3(half.X, -half.Y, 0f), new Vector3(half, 0f),
                new Vector3(-half.X, half.Y, 0f), paper);
            // The narrower side sets the size, so the sketch fits on upright and on wide sheets.
            float size = MathF.Min(half.X, half.Y) * 0.5f;
            SignMarks.Draw(shape, sketch, new Vector3(0f, half.Y - (size * 1.3f), 0.003f), size, 0.012f, ink);
            // Lines fill what is left under the sketch, down to 3 cm above the lower edge. A half
            // height of 0.26 with size 0.095 starts at -0.006 and gives 7 lines; the wide note,
            // 0.13 with size 0.065, gets 2.
            for (float y = half.Y - (size * 2.8f); y > 0.03f - half.Y; y -= 0.035f)
            {
                float end = half.X * shape.Dice.Range(0.3f, 0.85f);
                shape.Quad(new Vector3(half.X * -0.8f, y - 0.005f, 0.003f), new Vector3(end, y - 0.005f, 0.003f),
                    new Vector3(end, y + 0.005f, 0.003f), new Vector3(half.X * -0.8f, y + 0.005f, 0.003f), ink);
            }

            shape.Block(new Vector3(0f, half.Y - 0.02f, 0.004f), new Vector3(0.016f, 0.016f, 0.01f), Palette.DarkIron);
        });
    }

    /// <summary>A spade, a rake and a hoe that lean against a wall behind them.</summary>
    private static Part Tools()
    {
        var shape = new Shape(49) { Variety = 0.06f, Material = "Wood" };
        for (int i = 0; i < 3; i++)
        {
            float x = (i - 1) * 0.32f;
            // Only the top is varied. The foot stays at -0.32, 0 or 0.32, because the spade, rake
            // and hoe heads below are placed there by fixed numbers.
            Vector3 foot = new(x, 0.06f, 0.3f), top = new(x + shape.Dice.Range(-0.08f, 0.08f), 1.5f + (i * 0.08f), 0f);
            shape.Tube(foot, top, 0.018f, 0.016f, 5, Palette.PaleWood, true, true);
        }

        shape.Material = "Metal";
        shape.Board(new Vector3(-0.32f, 0f, 0.31f), new Vector3(-0.32f, 0.3f, 0.25f), 0.02f, 0.2f, Palette.Iron, 90f);
        shape.Block(new Vector3(0f, 0.05f, 0.31f), new Vector3(0.34f, 0.03f, 0.03f), Palette.Rust);
        for (int i = 0; i < 7; i++)
        {
            shape.Block(new Vector3((i - 3) * 0.05f, 0.04f, 0.35f), new Vector3(0.012f, 0.012f, 0.09f), Palette.Rust);
        }

        shape.Block(new Vector3(0.32f, 0.05f, 0.36f), new Vector3(0.16f, 0.015f, 0.12f), Palette.Iron);
        return new Part("Tools", shape).Bars(new Vector3(-0.42f, 0f, 0f), new Vector3(0.42f, 1.5f, 0.2f));
    }

    private static Part LampPost()
    {
        var shape = new Shape(43) { Variety = 0.06f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.5f, 0f), new Vector3(0f, 3f, 0f), 0.13f, 0.13f, Palette.Timber);
        shape.Board(new Vector3(0f, 2.85f, -0.1f), new Vector3(0f, 2.85f, 0.75f), 0.08f, 0.08f, Palette.Timber);
        shape.Board(new Vector3(0f, 2.4f, 0.03f), new Vector3(0f, 2.83f, 0.45f), 0.06f, 0.06f, Palette.Timber);
        // The lantern, its hanger, the flame and the light all take their place from this point.
        // The size 0.13 has to be the same for the lantern and its flame.
        var lamp = new Vector3(0f, 2.5f, 0.65f);
        Lanterns.Add(shape, lamp, 0.13f);
        shape.Board(lamp + new Vector3(0f, 0.21f, 0f), lamp with { Y = 2.83f }, 0.025f, 0.025f, Palette.DarkIron);
        return new Part("LampPost", shape).SolidPillar(0.09f, 3f)
            .With(new Part("Flame", Lanterns.MakeFlame(lamp, 0.13f, "NightGlow")) { IsStatic = false }.Light(lamp, 0xFFC163, 3.2f, 9f, 0.9f, true));
    }

    /// <summary>Hangs on a wall that looks along z.</summary>
    private static Part WallLamp()
    {
        var shape = new Shape(44) { Variety = 0.04f, Material = "Metal" };
        shape.Block(new Vector3(0f, 0.22f, 0.015f), new Vector3(0.08f, 0.16f, 0.03f), Palette.DarkIron);
        shape.Board(new Vector3(0f, 0.26f, 0.02f), new Vector3(0f, 0.26f, 0.24f), 0.025f, 0.025f, Palette.DarkIron);
        var lamp = new Vector3(0f, 0.04f, 0.2f);
        Lanterns.Add(shape, lamp, 0.1f);
        shape.Board(lamp + new Vector3(0f, 0.16f, 0f), lamp with { Y = 0.26f }, 0.02f, 0.02f, Palette.DarkIron);
        // The light sits 12 cm in front of the flame, further from the wall that the lamp hangs
        // on.
        return new Part("WallLamp", shape) { CastsShadow = false }
            .With(new Part("Flame", Lanterns.MakeFlame(lamp, 0.1f, "NightGlow")) { IsStatic = false }.Light(lamp + new Vector3(0f, 0f, 0.12f),
                0xFFC163, 3f, 8f, 0.8f, true));
    }

    /// <summary>3 m high. Its front, from which one climbs, looks along z.</summary>
    private static Part Ladder()
    {
        const float Height = 3f;
        var shape = new Shape(45) { Variety = 0.08f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.24f) - 0.03f, -0.05f, -0.035f), new Vector3((side * 0.24f) + 0.03f, Height, 0.035f),
                Palette.Wood);
        }

        for (int i = 0; i < 10; i++)
        {
            // Rungs are 0.44 long between rails 0.42 apart, so each end is 1 cm inside the wood
            // and its end faces are hidden.
            shape.Block(new Vector3(0f, 0.25f + (i * 0.28f), 0f), new Vector3(0.44f, 0.045f, 0.045f), Palette.Boards,
                Sides.Left | Sides.Right);
        }

        return new Part("Ladder", shape).Solid(new Vector3(-0.27f, 0f, -0.05f), new Vector3(0.27f, Height, 0.05f));
    }

    /// <summary>8 m of an old paved road along z, 5 m wide. A broken piece has lost some slabs.</summary>
    private static Part Road(string name, int seed, bool isBroken)
    {
        var shape = new Shape(seed) { Variety = 0.12f, Material = "Concrete" };
        Vector3 color = Tones.Hex(0x605E5A);
        for (int row = 0; row < 4; row++)
        {
            for (int i = 0; i < 2; i++)
            {
                // Leaves out three of the eight slabs: the right one in rows 0 and 3 and the left
                // one in row 1. The left slabs of rows 0 and 2, which carry the painted line,
                // stay.
                if (isBroken && (row + i) % 3 == 1)
                {
                    continue;
                }

                float sink = shape.Dice.Range(0f, isBroken ? 0.05f : 0.02f);
                var low = new Vector3(-2.5f + (i * 2.5f), -0.4f, -4f + (row * 2f));
                // Slabs are 2 cm smaller than their grid of 2.5 by 2, which makes the joints. The
                // sink lowers only the top, as the bottom is at -0.4 in the ground.
                shape.Box(low, new Vector3(low.X + 2.48f, 0.05f - sink, low.Z + 1.98f), color, Sides.Bottom);
                if (i == 0 && row % 2 == 0)
                {
                    shape.Variety = 0.03f;
                    shape.Material = "Solid";
                    // The line covers the joint between left and right slabs and sinks with the
                    // left one, so it stays 1 cm above it.
                    shape.Box(new Vector3(-0.07f, 0f, low.Z + 0.2f), new Vector3(0.03f, 0.06f - sink, low.Z + 1.8f),
                        Tones.Hex(0xA8A294), Sides.Bottom);
                    shape.Variety = 0.12f;
                    shape.Material = "Concrete";
                }
            }
        }

        return new Part(name, shape).Solid(new Vector3(-2.5f, -0.4f, -4f), new Vector3(2.5f, 0.03f, 4f));
    }

    private static Part ChoppingBlock()
    {
        var shape = new Shape(46) { Variety = 0.07f, Material = "Wood" };
        shape.Tube(new Vector3(0f, -0.1f, 0f), new Vector3(0f, 0.5f, 0f), 0.3f, 0.27f, 8, Tones.Hex(0x6A5645), closeTo: true,
            colorTo: Tones.Hex(0xB09570));
        shape.BakeSky(new SkyRays { Reach = 0.8f, Ground = 0f });

        // The hatchet is a part of its own: people who split wood have it in their hands.
        var hatchet = new Shape(47) { Variety = 0.07f, Material = "Wood" };
        hatchet.Board(new Vector3(0.02f, 0.56f, 0f), new Vector3(0.5f, 1f, 0.1f), 0.035f, 0.045f, Palette.PaleWood);
        hatchet.Material = "Metal";
        // The outline reaches 0.07 down from 0.54, so the blade is 3 cm deep in the block, whose
        // top is at 0.5.
        hatchet.Within(new Vector3(0.02f, 0.54f, 0f), 12f, () =>
            hatchet.Extrude([new(-0.1f, -0.07f), new(0.05f, -0.05f), new(0.1f, 0.02f), new(0.03f, 0.1f), new(-0.04f, 0.08f)],
            0.035f, Palette.Iron * 1.25f));
        hatchet.BakeSky(new SkyRays { Reach = 0.8f, Ground = 0f });
        return new Part("ChoppingBlock", shape).SolidPillar(0.29f, 0.5f).With(new Part("StuckHatchet", hatchet) { IsStatic = false });
    }
}
