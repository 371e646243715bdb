/*
 * Builds the shapes of tools, materials, papers and keys from plates, blocks, rods and turned
 * profiles. The base class picks the catalogue rows whose key has a model here, hands the matching
 * builder an empty shape, then scales the result to the listed length and centres it. Numbers
 * inside a builder are therefore proportions, and a part that sticks out makes the rest smaller.
 * Items are built in parallel, so a builder draws only into the shape it is given. Labels, dials
 * and ink lie towards negative z, a little before the surface that carries them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static Emberwold.ContentBuilder.Palette;
using static Emberwold.ContentBuilder.Pieces;

namespace Emberwold.ContentBuilder;

/// <summary>Materials, tools, trophies, papers and keys.</summary>
internal sealed class Goods : ItemFamily
{
    /// <summary>
    /// A row of this table whose key is missing from Models is passed over without an error, so a
    /// new item needs an entry there as well.
    /// </summary>
    protected override string[] Tables => ["GarbageItem"];

    /// <summary>
    /// The length is that of the longest side of the finished bounds. The toolbox is 3.04 units
    /// wide as built and 0.42 m long, so it is scaled by about 0.138. The dictionary is made anew
    /// at each access, and its keys are set by index, so a key written twice would quietly keep the
    /// later entry.
    /// </summary>
    protected override Dictionary<string, (float Length, Action<Shape> Build)> Models => new()
    {
        ["ScrapMetal"] = (0.25f, ScrapMetal),
        ["CopperWire"] = (0.18f, CopperWire),
        ["Cloth"] = (0.25f, Cloth),
        ["Tape"] = (0.12f, Tape),
        ["Gunpowder"] = (0.14f, Gunpowder),
        ["Yarrow"] = (0.25f, Yarrow),
        ["CircuitBoard"] = (0.14f, CircuitBoard),
        ["Toolbox"] = (0.42f, Toolbox),
        ["Rope"] = (0.32f, Rope),
        ["FuelCan"] = (0.45f, FuelCan),
        ["Lantern"] = (0.34f, Lantern),
        ["Binoculars"] = (0.2f, Binoculars),
        ["PocketWatch"] = (0.09f, PocketWatch),
        ["WolfPelt"] = (0.9f, WolfPelt),
        ["BoarTusk"] = (0.14f, BoarTusk),
        ["Notebook"] = (0.18f, Notebook),
        ["SealedLetter"] = (0.18f, SealedLetter),
        ["MapSheet"] = (0.26f, MapSheet),
        ["CellarKey"] = (0.11f, CellarKey),
        ["GateCard"] = (0.1f, GateCard),
        ["CookingPot"] = (0.32f, CookingPot),
        ["Radio"] = (0.34f, Radio),
        ["SafeNote"] = (0.16f, SafeNote),
        ["PadlockKey"] = (0.07f, CellarKey),
        ["AnselmsLetter"] = (0.18f, AnselmsLetter),
    };

    private static void ScrapMetal(Shape s)
    {
        // The cog is built flat around its own axis and then tipped as a whole, which keeps the
        // sums for its teeth simple.
        s.Within(Pose(-0.15f, 0.1f, -0.2f, turnX: -70f, turnZ: 8f), () =>
        {
            // The profile runs from the hole at 0.2 out to the rim at 0.5 and back to its first
            // point. Without that last point the wall of the hole would be missing.
            s.Turn(new(0f, -0.1f, 0f), 10, (0.2f, 0f, Steel), (0.5f, 0f, Steel), (0.5f, 0.2f, Steel), (0.2f, 0.2f, Steel),
                (0.2f, 0f, Dark));
            for (int i = 0; i < 8; i++)
            {
                (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 4f);
                // The turn in degrees must match the angle in radians above, so that a tooth
                // points outwards: i = 2 gives the place (0.55, 0, 0) and a turn of 90 degrees.
                // Teeth reach from 0.44 to 0.66, so their roots sit inside the rim at 0.5.
                s.Within(Pose(sine * 0.55f, 0f, cosine * 0.55f, turnY: i * 45f),
                    () => s.Block(Vector3.Zero, new(0.2f, 0.2f, 0.22f), Steel));
            }
        });
        s.Plate(0.35f, 0.08f, BrightRust, 0f, new(-0.95f, -0.75f), new(-0.8f, 0.5f), new(-0.2f, 0.85f), new(0.4f, 0.3f),
            new(0.3f, -0.8f));
        s.Within(Pose(0.45f, -0.3f, 0.05f, turnZ: -35f),
            () => s.Rod(new(0f, -0.75f, 0f), new(0f, 0.95f, 0f), 0.14f, Tones.Hex(0x9A6A48), 7));
        s.Rod(new(0.35f, -0.7f, -0.25f), new(0.75f, -0.7f, -0.25f), 0.2f, Dark, 6);
    }

    private static void CopperWire(Shape s)
    {
        for (int i = 0; i < 4; i++)
        {
            // A ring is 0.2 high and the next lies only 0.17 above it, so the turns sink into each
            // other and leave no gap. The odd ones are shifted by 0.05 and darker, which keeps
            // them apart to the eye.
            Ring(s, new((i % 2 * 0.05f) - 0.02f, -0.32f + (i * 0.17f), 0f), 0.72f, 0.1f, i % 2 == 0 ? Copper : Copper * 0.86f);
        }

        s.Bend(0.06f, Copper, 5, new(0.6f, 0.15f, -0.4f), new(0.95f, 0.4f, -0.3f), new(1f, 0.75f, -0.2f));
        // The band reaches from -0.46 to 0.34 in height, just past the coil, which ends at -0.42
        // and 0.29.
        s.Block(new(-0.7f, -0.06f, -0.02f), new(0.3f, 0.8f, 0.3f), Bone);
    }

    private static void Cloth(Shape s)
    {
        Vector3[] colors = [Tones.Hex(0x7D8A7A), Bone, Tones.Hex(0x8A5A50)];
        for (int i = 0; i < 3; i++)
        {
            // The middles lie at -0.45, -0.13 and 0.19. A sheet reaches at most 0.15 up or down
            // from its middle, which leaves a gap of 0.02 between neighbours.
            float y = -0.45f + (i * 0.32f);
            s.Plate(0f, 1.1f, colors[i], 0.05f, new(-0.95f + (i * 0.04f), y - 0.14f), new(-0.92f, y + 0.14f),
                new(0.8f, y + 0.15f), new(0.95f, y), new(0.8f, y - 0.15f));
        }
    }

    private static void Tape(Shape s)
    {
        // Starting the profile at -0.25 puts the middle of the 0.5 high roll at zero, so the tilt
        // turns it in place. The profile ends where it began, and its last stretch is the tan
        // core.
        s.Within(Pose(0f, 0f, 0f, turnX: -62f, turnZ: 10f), () => s.Turn(new(0f, -0.25f, 0f), 16,
            (0.45f, 0f, Steel), (0.85f, 0f, Steel), (0.85f, 0.5f, Steel), (0.82f, 0.52f, Dark), (0.5f, 0.52f, Steel),
            (0.45f, 0.5f, Tan), (0.45f, 0f, Tan)));
        s.Plate(-0.1f, 0.04f, Steel, 0f, new(0.4f, -0.75f), new(0.5f, -0.45f), new(1.15f, -0.7f), new(1.05f, -0.95f));
    }

    private static void Gunpowder(Shape s)
    {
        // The profile begins and ends at radius 0, which closes the tin at the bottom and at the
        // top.
        s.Turn(new(0f, -0.85f, 0f), 10,
            (0f, 0f, Black), (0.62f, 0f, Black), (0.62f, 0.14f, Brass), (0.6f, 0.16f, Dark), (0.6f, 1.05f, Dark),
            (0.62f, 1.07f, Brass), (0.62f, 1.2f, Brass), (0.25f, 1.35f, Dark),
            (0.25f, 1.42f, Dark), (0.3f, 1.42f, Red), (0.3f, 1.62f, Red), (0f, 1.62f, Red));
        s.Within(Pose(0f, -0.25f, -0.6f, turnZ: 45f), () => s.Block(Vector3.Zero, new(0.5f, 0.5f, 0.05f), Amber));
        // The label's front is at -0.625, and this mark reaches from there to -0.655. Moving the
        // label in depth means moving the mark too.
        s.Plate(-0.64f, 0.03f, Black, 0f, new(-0.09f, -0.4f), new(-0.13f, -0.2f), new(0f, 0.02f), new(0.13f, -0.2f),
            new(0.09f, -0.4f));
    }

    private static void Yarrow(Shape s)
    {
        Vector3 stem = Tones.Hex(0x5E7F44);
        // The pairs are the tips of the three stems; blossom and leaf are placed from them, so
        // moving a tip takes its flower along.
        foreach ((float x, float y) in new[] { (-0.45f, 0.5f), (0.05f, 0.8f), (0.5f, 0.45f) })
        {
            s.Rod(new(x * 0.12f, -1f, 0f), new(x, y, 0f), 0.05f, stem, 5);
            for (int i = 0; i < 6; i++)
            {
                (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 3f);
                s.Lump(new(x + (sine * 0.2f), y + 0.06f, cosine * 0.2f), new(0.14f, 0.09f, 0.14f), 0.1f, Bone, White);
            }

            s.Lump(new(x, y + 0.1f, 0f), new(0.14f, 0.1f, 0.14f), 0.1f, Yellow, Yellow);
            // The leaf starts at half the tip's x because the stem is near there at that height:
            // for the tip at 0.5 the stem has reached about 0.27 and the leaf begins at 0.25.
            // Another foot or tip height for the stems would part the two.
            s.Plate(0f, 0.03f, stem, 0f, new(x * 0.5f, -0.3f), new((x * 0.5f) + 0.35f, 0f), new((x * 0.5f) + 0.42f, -0.1f),
                new((x * 0.5f) + 0.05f, -0.42f));
        }

        s.Block(new(0f, -0.68f, 0f), new(0.24f, 0.12f, 0.24f), BrightRust);
    }

    private static void CircuitBoard(Shape s)
    {
        s.Plate(0f, 0.1f, Green, 0f, new(-0.95f, -0.75f), new(-0.95f, 0.75f), new(0.95f, 0.75f), new(0.95f, -0.75f));
        s.Block(new(-0.25f, 0.15f, -0.1f), new(0.7f, 0.6f, 0.12f), Black);
        s.Block(new(0.55f, 0.4f, -0.1f), new(0.4f, 0.28f, 0.12f), Dark);
        // A turn of -90 degrees about x points the upward axis of a turned part to negative z, so
        // this one stands out from the front of the board.
        s.Within(Pose(0.55f, -0.15f, -0.05f, turnX: -90f),
            () => s.Turn(Vector3.Zero, 8, (0.16f, 0f, Amber), (0.16f, 0.3f, Amber), (0f, 0.3f, Steel)));
        for (int i = 0; i < 6; i++)
        {
            s.Block(new(-0.75f + (i * 0.3f), -0.65f, -0.06f), new(0.18f, 0.2f, 0.03f), Brass);
            // The pins end at a height of -0.15, exactly the lower edge of the large chip, and run
            // from -0.55 to 0.05 within its width.
            s.Block(new(-0.55f + (i * 0.12f), -0.22f, -0.07f), new(0.04f, 0.14f, 0.05f), Steel);
        }

        s.Bend(0.04f, Red, 5, new(-0.75f, 0.5f, -0.05f), new(-0.85f, 0.9f, -0.3f), new(-0.4f, 1f, -0.3f));
    }

    private static void Toolbox(Shape s)
    {
        s.Plate(0f, 0.9f, Red, 0.05f, new(-1.5f, -0.7f), new(-1.5f, 0.2f), new(1.5f, 0.2f), new(1.5f, -0.7f));
        s.Plate(0f, 0.94f, Red * 0.85f, 0.05f, new(-1.52f, 0.2f), new(-1.35f, 0.45f), new(1.35f, 0.45f), new(1.52f, 0.2f));
        s.Bend(0.08f, Dark, 6, new(-0.7f, 0.4f, 0f), new(-0.7f, 0.8f, 0f), new(0.7f, 0.8f, 0f), new(0.7f, 0.4f, 0f));
        // The latches reach from -0.01 to 0.31 and so bridge the seam between box and lid at 0.2.
        s.Block(new(-0.8f, 0.15f, -0.48f), new(0.26f, 0.32f, 0.06f), Steel);
        s.Block(new(0.8f, 0.15f, -0.48f), new(0.26f, 0.32f, 0.06f), Steel);
        s.Block(new(0f, -0.3f, -0.46f), new(0.9f, 0.26f, 0.03f), Bone);
    }

    private static void Rope(Shape s)
    {
        for (int i = 0; i < 4; i++)
        {
            Ring(s, new(i % 2 * 0.06f, -0.4f + (i * 0.25f), 0f), 0.66f, 0.15f, i % 2 == 0 ? Tan : Tan * 0.88f);
        }

        s.Rod(new(0.55f, 0.35f, -0.25f), new(1.05f, -0.45f, -0.35f), 0.13f, Tan, 7);
        s.Block(new(-0.5f, 0f, -0.45f), new(0.3f, 1.2f, 0.3f), Tan * 0.8f);
    }

    private static void FuelCan(Shape s)
    {
        s.Plate(0f, 0.8f, Red, 0.12f, new(-0.9f, -1.2f), new(-0.9f, 0.9f), new(-0.6f, 1.2f), new(0.5f, 1.2f), new(0.9f, 0.8f),
            new(0.9f, -1.2f));
        // The two bars cross on the front face, which lies at -0.4 because the can is 0.8 deep. A
        // change of that depth must be followed here.
        s.Board(new(-0.5f, -0.8f, -0.4f), new(0.5f, 0.7f, -0.4f), 0.16f, 0.06f, Tones.Hex(0x7D2C20), 90f);
        s.Board(new(0.5f, -0.8f, -0.4f), new(-0.5f, 0.7f, -0.4f), 0.16f, 0.06f, Tones.Hex(0x7D2C20), 90f);
        s.Bend(0.07f, Dark, 5, new(-0.5f, 1.15f, 0f), new(-0.45f, 1.45f, 0f), new(0.25f, 1.45f, 0f), new(0.3f, 1.15f, 0f));
        s.Turn(new(0.66f, 0.95f, 0f), 8, (0.18f, 0f, Steel), (0.18f, 0.4f, Steel), (0f, 0.4f, Steel));
    }

    private static void Lantern(Shape s)
    {
        // Base, glass and hood are stacked by hand: the base ends at -1.3 + 0.42 = -0.88, where
        // the glass starts, and the glass ends at -0.88 + 1.05 = 0.17, where the hood starts.
        // Changing one height moves the parts above it.
        s.Turn(new(0f, -1.3f, 0f), 9, (0f, 0f, BrightRust), (0.6f, 0f, BrightRust), (0.62f, 0.3f, BrightRust), (0.4f, 0.42f,
            BrightRust));
        // Only the glass is drawn inside Glow; the metal parts stay outside it.
        Glow(s, () => s.Turn(new(0f, -0.88f, 0f), 9, (0.42f, 0f, Amber), (0.5f, 0.5f, Tones.Hex(0xF2B765)),
            (0.38f, 1.05f, Tones.Hex(0xF7D08A))));
        s.Turn(new(0f, 0.17f, 0f), 9, (0.44f, 0f, BrightRust), (0.5f, 0.1f, BrightRust), (0.25f, 0.5f, BrightRust), (0f, 0.6f,
            BrightRust));
        foreach (float x in new[] { -0.58f, 0.58f })
        {
            s.Rod(new(x, -1.1f, 0f), new(x, 0.45f, 0f), 0.05f, Dark, 5);
        }

        s.Bend(0.04f, Dark, 5, new(-0.58f, 0.45f, 0f), new(-0.3f, 1.05f, 0f), new(0.3f, 1.05f, 0f), new(0.58f, 0.45f, 0f));
    }

    private static void Binoculars(Shape s)
    {
        foreach (float x in new[] { -0.5f, 0.5f })
        {
            // The barrel runs from z = 0.7 towards negative z, widening to the front lens. The
            // glass ends at 1.6 while the rim stands at 1.65, so the lens lies a little sunk.
            s.Within(Pose(x, 0f, 0.7f, turnX: -90f), () => s.Turn(Vector3.Zero, 11,
                (0f, 0f, Black), (0.26f, 0f, Black), (0.26f, 0.4f, Black), (0.36f, 0.7f, DarkOlive), (0.42f, 1.4f, Olive),
                (0.46f, 1.42f, Black), (0.46f, 1.65f, Black), (0.38f, 1.65f, Dark), (0f, 1.6f, Glass)));
        }

        // The bridge is 0.5 wide and reaches x = 0.25, while the barrels come in to 0.24 or
        // nearer, so it touches both.
        s.Block(new(0f, 0.05f, 0.1f), new(0.5f, 0.25f, 0.6f), Dark);
        s.Rod(new(0f, 0.15f, -0.2f), new(0f, 0.15f, 0.5f), 0.14f, Brass);
    }

    private static void PocketWatch(Shape s)
    {
        // After the turn the white face lies at z = -0.12. Hands and marks are set at about -0.15
        // to stay before it.
        s.Within(Pose(0f, -0.15f, 0f, turnX: -90f), () => s.Turn(new(0f, -0.14f, 0f), 14,
            (0f, 0f, Brass), (0.7f, 0f, Brass), (0.8f, 0.14f, Brass), (0.72f, 0.28f, Brass), (0.62f, 0.26f, White),
            (0f, 0.26f, White)));
        s.Board(new(0f, -0.15f, -0.15f), new(0f, 0.3f, -0.15f), 0.06f, 0.03f, Black, 90f);
        s.Board(new(0f, -0.15f, -0.15f), new(-0.26f, -0.32f, -0.15f), 0.07f, 0.03f, Black, 90f);
        // The marks lie 0.48 from the middle of the face, which is at y = -0.15 and not at zero;
        // hence 0.33 above and -0.63 below.
        foreach ((float x, float y) in new[] { (0f, 0.33f), (0.48f, -0.15f), (0f, -0.63f), (-0.48f, -0.15f) })
        {
            s.Block(new(x, y, -0.14f), new(0.08f, 0.08f, 0.02f), Dark);
        }

        s.Rod(new(0f, 0.6f, 0f), new(0f, 0.82f, 0f), 0.13f, Brass);
        s.Bend(0.045f, Brass, 5, new(-0.15f, 0.75f, 0f), new(-0.2f, 1f, 0f), new(0f, 1.12f, 0f), new(0.2f, 1f, 0f),
            new(0.15f, 0.75f, 0f));
        s.Bend(0.05f, Brass * 0.85f, 5, new(0.15f, 1.05f, 0f), new(0.6f, 0.95f, 0f), new(0.95f, 0.55f, 0f), new(1.05f, 0f, 0f),
            new(0.95f, -0.5f, 0f));
    }

    private static void WolfPelt(Shape s)
    {
        Vector3 fur = Tones.Hex(0x7C766C), dark = Tones.Hex(0x57524B);
        // The outline goes once round the hide, from the tail up one side and down the other, so a
        // new point must be put in at its place in that order. Tail and ears make the model 3.37
        // high, which becomes the 0.9 m of the item.
        s.Plate(0f, 0.24f, fur, 0.08f,
            new(-0.2f, -1.75f), new(-0.28f, -1.15f), new(-0.95f, -1.25f), new(-1.1f, -0.95f), new(-0.7f, -0.6f),
            new(-0.68f, 0.3f), new(-1.2f, 0.65f), new(-1.05f, 0.95f), new(-0.4f, 0.85f), new(-0.32f, 1.2f),
            new(0.32f, 1.2f), new(0.4f, 0.85f), new(1.05f, 0.95f), new(1.2f, 0.65f), new(0.68f, 0.3f), new(0.7f, -0.6f),
            new(1.1f, -0.95f), new(0.95f, -1.25f), new(0.28f, -1.15f), new(0.15f, -1.75f));
        s.Plate(-0.1f, 0.12f, dark, 0.03f, new(-0.2f, -1.05f), new(-0.3f, -0.2f), new(-0.22f, 0.8f), new(0.22f, 0.8f),
            new(0.3f, -0.2f), new(0.2f, -1.05f));
        // The head is thicker than the hide and its front lies at -0.3. Nose and eyes below begin
        // at -0.29, so they stay fixed in it.
        s.Plate(-0.1f, 0.4f, fur * 1.08f, 0.1f, new(-0.14f, 0.75f), new(-0.42f, 1.15f), new(-0.45f, 1.62f), new(-0.2f, 1.42f),
            new(0.2f, 1.42f), new(0.45f, 1.62f), new(0.42f, 1.15f), new(0.14f, 0.75f));
        s.Block(new(0f, 0.82f, -0.32f), new(0.18f, 0.12f, 0.06f), Black);
        s.Block(new(-0.2f, 1.16f, -0.31f), new(0.12f, 0.05f, 0.04f), Black);
        s.Block(new(0.2f, 1.16f, -0.31f), new(0.12f, 0.05f, 0.04f), Black);
    }

    private static void BoarTusk(Shape s)
    {
        Vector3[] bend = [new(-0.75f, -0.55f, 0f), new(-0.3f, -0.62f, 0f), new(0.2f, -0.45f, 0f), new(0.58f, 0f, 0f),
            new(0.7f, 0.55f, 0f), new(0.6f, 0.95f, 0f)];
        // One radius belongs to each point of the bend, so both arrays must stay equally long.
        // Neighbouring pieces share the radius at their joint, which leaves no step between them.
        float[] radii = [0.3f, 0.31f, 0.27f, 0.2f, 0.11f, 0.01f];
        for (int i = 1; i < bend.Length; i++)
        {
            // Only the first piece is closed at its start, as the other starts are hidden by the
            // piece before. It fades from tan to bone, the colour in which the second begins.
            s.Tube(bend[i - 1], bend[i], radii[i - 1], radii[i], 7, i < 2 ? Tan : Bone, closeFrom: i == 1,
                colorTo: i < 2 ? Bone : White);
        }

        s.Lump(new(-0.8f, -0.55f, 0f), new(0.2f, 0.28f, 0.26f), 0.2f, BrightRust, BrightRust);
    }

    /// <summary>A swollen notebook: it has been wet, and loose pages lie between its own.</summary>
    private static void Notebook(Shape s)
    {
        Vector3 cover = Tones.Hex(0x7A4A2C), worn = Tones.Hex(0x9C7048), ink = Tones.Hex(0x4A3A2C);
        for (int i = 0; i < 5; i++)
        {
            // The five layers are 0.04 thick and 0.044 apart, so thin gaps show between them. They
            // end at 0.108 in depth, just inside the covers, which begin at 0.1125.
            s.Block(new(0.02f + s.Dice.Range(-0.02f, 0.02f), s.Dice.Range(-0.015f, 0.015f), (i - 2) * 0.044f), new(1.32f, 1.56f, 0.04f),
                Bone * (i % 2 == 0 ? 1f : 0.86f));
        }

        // This leaf and the sheet after it lie inside the block of pages, and only their ends look
        // out. They reach 1.06 above and 0.9 below, so they and not the covers set the longest
        // side of 1.96 that is scaled to 0.18 m.
        s.Plate(0.02f, 0.012f, Tones.Hex(0x8A8A4A), 0f, new(0.18f, 0.7f), new(0.08f, 0.86f), new(0.14f, 0.98f), new(0.3f, 1.06f),
            new(0.34f, 0.9f), new(0.28f, 0.7f));
        s.Plate(-0.03f, 0.012f, White, 0f, new(-0.42f, -0.9f), new(-0.5f, 0.6f), new(0.2f, 0.62f), new(0.14f, -0.88f));
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // The sign puts one cover on either side of the pages. Its outer face lies at 0.1575,
            // and the round back has nearly the same radius, so the two run into each other.
            s.Plate(0.135f * side, 0.045f, cover, 0.014f, new(-0.66f, -0.84f), new(-0.66f, 0.84f), new(0.66f, 0.84f), new(0.72f, 0.77f),
                new(0.72f, -0.77f), new(0.66f, -0.84f));
            foreach (float end in (ReadOnlySpan<float>)[-1f, 1f])
            {
                // The worn corners are only at positive x, away from the back, and rise about
                // 0.005 over the cover.
                s.Plate(0.155f * side, 0.016f, worn, 0f, new(0.44f, 0.826f * end), new(0.65f, 0.826f * end), new(0.706f, 0.765f * end),
                    new(0.706f, 0.56f * end));
            }
        }

        // A round back with two ribs.
        s.Rod(new(-0.65f, -0.84f, 0f), new(-0.65f, 0.84f, 0f), 0.158f, cover * 0.88f, 10);
        foreach (float rib in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            s.Rod(new(-0.655f, rib - 0.035f, 0f), new(-0.655f, rib + 0.035f, 0f), 0.176f, Leather, 10);
        }

        s.Block(new(-0.06f, 0.32f, -0.162f), new(0.72f, 0.42f, 0.012f), Bone);
        // The ink begins at -0.167, a hair inside the label, whose front is at -0.168, so the
        // lines do not float.
        s.Block(new(-0.1f, 0.4f, -0.17f), new(0.46f, 0.035f, 0.006f), ink);
        s.Block(new(-0.06f, 0.3f, -0.17f), new(0.54f, 0.022f, 0.006f), ink);
        s.Block(new(-0.16f, 0.22f, -0.17f), new(0.34f, 0.022f, 0.006f), ink);

        // Held shut by a strap.
        s.Block(new(0.5f, 0f, 0f), new(0.09f, 1.71f, 0.342f), Leather);
        // The stud starts at the front of the strap, which is 0.342 deep and so ends at -0.171.
        s.Rod(new(0.5f, -0.3f, -0.17f), new(0.5f, -0.3f, -0.2f), 0.06f, Brass);
    }

    private static void SealedLetter(Shape s)
    {
        s.Plate(0f, 0.08f, Bone, 0f, new(-1.05f, -0.7f), new(-1.05f, 0.7f), new(1.05f, 0.7f), new(1.05f, -0.7f));
        s.Plate(-0.05f, 0.04f, Tan * 1.18f, 0f, new(-1.05f, 0.7f), new(1.05f, 0.7f), new(0f, -0.12f));
        // The white flap is a little smaller than the tan one behind it, so a darker edge stays
        // visible around it.
        s.Plate(-0.08f, 0.03f, White, 0f, new(-0.95f, 0.69f), new(0.95f, 0.69f), new(0f, -0.03f));
        // The seal is placed over the tip of the flap. Its middle is lower than its rim, 0.06
        // against 0.1, which gives it a pressed hollow.
        s.Within(Pose(0f, -0.08f, -0.08f, turnX: -90f), () => s.Turn(Vector3.Zero, 9, (0.32f, 0f, Red), (0.28f, 0.1f, Red),
            (0.2f, 0.06f, Red), (0f, 0.06f, Tones.Hex(0x7D2C20))));
    }

    private static void MapSheet(Shape s)
    {
        Vector3 land = Tones.Hex(0xB9B58A);
        for (int i = 0; i < 4; i++)
        {
            // The sign of the depth changes from panel to panel, and a panel ends at the negative
            // of its start. The first goes from -0.12 to 0.12 and the second starts at 0.12, so
            // the folds meet.
            float left = -1f + (i * 0.5f), near = i % 2 == 0 ? -0.12f : 0.12f;
            s.Quad(new(left, -0.85f, near), new(left, 0.85f, near), new(left + 0.5f, 0.85f, -near),
                new(left + 0.5f, -0.85f, -near), i % 2 == 0 ? land : land * 0.88f);
            // The back lies 0.02 behind the front and lists its corners the other way round, so it
            // faces away from it.
            s.Quad(new(left + 0.5f, -0.85f, -near + 0.02f), new(left + 0.5f, 0.85f, -near + 0.02f),
                new(left, 0.85f, near + 0.02f), new(left, -0.85f, near + 0.02f), Bone);
        }

        // The points follow the folds: the paper is at 0.12 where x is -0.5 and at -0.12 where x
        // is 0, and the line runs 0.04 before it. Other folds would need other depths here.
        s.Bend(0.05f, Blue, 4, new(-0.95f, 0.35f, -0.15f), new(-0.5f, 0.15f, 0.08f), new(0f, 0.3f, -0.16f),
            new(0.5f, -0.1f, 0.08f), new(0.95f, -0.15f, -0.14f));
        s.Lump(new(-0.5f, -0.35f, 0.08f), new(0.3f, 0.22f, 0.04f), 0.1f, Green, Green);
        s.Board(new(0.05f, -0.55f, -0.17f), new(0.4f, -0.2f, 0f), 0.08f, 0.03f, Red, 90f);
        s.Board(new(0.05f, -0.2f, -0.17f), new(0.4f, -0.55f, 0f), 0.08f, 0.03f, Red, 90f);
    }

    /// <summary>
    /// Two items use this builder and differ only in length, so a change of the form shows on both.
    /// </summary>
    private static void CellarKey(Shape s)
    {
        s.Within(Pose(0f, 0f, 0f, turnZ: 24f), () =>
        {
            s.Plate(0f, 0.12f, Brass, 0.02f,
                new(-0.1f, -0.09f), new(-0.1f, 0.09f), new(1.1f, 0.09f), new(1.1f, -0.32f), new(0.92f, -0.32f),
                new(0.92f, -0.09f), new(0.75f, -0.09f), new(0.75f, -0.28f), new(0.58f, -0.28f), new(0.58f, -0.09f));
            // Ring makes a flat ring, and the turn about x stands it up in the plane of the blade.
            // The shaft starts at -0.1, within the thickness of the ring, so the two are joined.
            s.Within(Pose(-0.5f, 0f, 0f, turnX: 90f), () => Ring(s, Vector3.Zero, 0.36f, 0.1f, Brass));
        });
    }

    private static void SafeNote(Shape s)
    {
        s.Plate(0f, 0.04f, White, 0f, new(-0.7f, -1f), new(-0.74f, 0.98f), new(0.7f, 1f), new(0.72f, -0.86f), new(0.3f, -0.94f));
        for (int line = 0; line < 5; line++)
        {
            // The last line is shorter and moved left by 0.2, which keeps its left end at -0.55
            // like the others: -0.2 - 0.35 against 0 - 0.55.
            s.Block(new(line == 4 ? -0.2f : 0f, 0.7f - (line * 0.28f), -0.03f), new(line == 4 ? 0.7f : 1.1f, 0.05f, 0.02f), Dark);
        }

        s.Block(new(0.1f, -0.68f, -0.03f), new(0.7f, 0.12f, 0.02f), Red);
    }

    /// <summary>A sheet that was folded twice, with a few lines in a quick hand and a name below.</summary>
    private static void AnselmsLetter(Shape s)
    {
        Vector3 ink = Tones.Hex(0x35485C);
        // These are points of the sheet seen from its side: X is the height and Y the depth. Four
        // points give three parts, from the lowest upwards.
        ReadOnlySpan<Vector2> folds = [new(-0.98f, -0.12f), new(-0.34f, 0.06f), new(0.32f, -0.07f), new(0.96f, 0.1f)];
        for (int part = 0; part < 3; part++)
        {
            // The lambda below cannot capture the span, so what it needs of the folds is worked
            // out here first.
            Vector2 way = folds[part + 1] - folds[part], middle = (folds[part + 1] + folds[part]) / 2f;
            float tone = part == 1 ? 0.9f : 1.06f;
            // Parts are counted from below, so the first one built is the last one read. It has a
            // single line, which leaves room for the name.
            bool isLast = part == 0;
            // Pose takes degrees, hence the division. The lowest part goes 0.64 up and 0.18 back,
            // which makes a tilt of about 15.7 degrees and a length of 0.665.
            s.Within(Pose(0f, middle.X, middle.Y, turnX: MathF.Atan2(way.Y, way.X) / Turn.Radians), () =>
            {
                s.Block(Vector3.Zero, new(1.46f, way.Length(), 0.012f), Bone * tone);
                for (int line = 0; line < (isLast ? 1 : 3); line++)
                {
                    float end = line == 2 ? 0.28f : 0.46f;
                    // Words are set until one would start past the end. The last may still run
                    // over it, to at most 0.46 + 0.24 = 0.7, which stays on the sheet, as its edge
                    // is at 0.73.
                    for (float x = -0.6f; x < end;)
                    {
                        // The width is drawn before the height of the word, and both come from the
                        // same dice. Another draw in between would change the rest of the writing.
                        float word = s.Dice.Range(0.08f, 0.24f);
                        s.Block(new(x + (word / 2f), 0.2f - (line * 0.19f), -0.008f), new(word, s.Dice.Range(0.028f, 0.045f), 0.005f), ink);
                        x += word + 0.05f;
                    }
                }

                if (isLast)
                {
                    s.Bend(0.014f, ink, 4, new(0f, -0.16f, -0.012f), new(0.08f, 0.04f, -0.012f), new(0.14f, -0.16f, -0.012f),
                        new(0.22f, -0.05f, -0.012f), new(0.28f, -0.15f, -0.012f), new(0.36f, -0.06f, -0.012f), new(0.42f, -0.15f, -0.012f),
                        new(0.64f, -0.1f, -0.012f));
                }
            });
        }
    }

    private static void GateCard(Shape s)
    {
        s.Plate(0f, 0.06f, White, 0f, new(-1f, -0.65f), new(-1f, 0.65f), new(1f, 0.65f), new(1f, -0.65f));
        s.Block(new(0f, 0.42f, -0.04f), new(2f, 0.34f, 0.02f), Blue);
        s.Block(new(-0.6f, -0.18f, -0.04f), new(0.55f, 0.65f, 0.02f), Tan);
        // Head and shoulders lie one layer further forward than the picture's ground, whose front
        // is at -0.05, exactly where they begin.
        s.Block(new(-0.6f, -0.05f, -0.06f), new(0.2f, 0.22f, 0.02f), Leather);
        s.Block(new(-0.6f, -0.34f, -0.06f), new(0.4f, 0.24f, 0.02f), Leather);
        s.Block(new(0.3f, -0.05f, -0.04f), new(0.9f, 0.09f, 0.02f), Dark);
        s.Block(new(0.18f, -0.28f, -0.04f), new(0.66f, 0.09f, 0.02f), Dark);
        s.Bend(0.04f, Red, 5, new(0.75f, 0.6f, 0f), new(0.95f, 1f, 0f), new(0.5f, 1.15f, 0f));
    }

    private static void CookingPot(Shape s)
    {
        // The profile climbs the outside, goes over the lip and comes down inside only to 0.85.
        // There it runs to the middle, so the pot looks filled and has no deep inside.
        s.Turn(new(0f, -0.85f, 0f), 13, (0f, 0f, Black), (0.8f, 0f, Black), (0.98f, 0.2f, Dark), (1.02f, 1.1f, Dark),
            (1.1f, 1.16f, Steel), (0.98f, 1.18f, Steel), (0.9f, 0.85f, Steel), (0f, 0.85f, BrightRust));
        s.Bend(0.05f, Steel, 5, new(-1.06f, 0.2f, 0f), new(-0.95f, 0.85f, 0f), new(-0.35f, 1.25f, 0f), new(0.35f, 1.25f, 0f),
            new(0.95f, 0.85f, 0f), new(1.06f, 0.2f, 0f));
        s.Rod(new(-0.2f, 1.25f, 0f), new(0.2f, 1.25f, 0f), 0.1f, Walnut);
    }

    private static void Radio(Shape s)
    {
        s.Plate(0f, 0.7f, Walnut, 0.08f, new(-1.5f, -0.75f), new(-1.5f, 0.6f), new(1.5f, 0.6f), new(1.5f, -0.75f));
        s.Block(new(-0.55f, -0.08f, -0.36f), new(1.5f, 0.95f, 0.04f), Tan);
        for (int i = 0; i < 5; i++)
        {
            // The slats start just inside the cloth, whose front is at -0.38, and stand out to
            // -0.405.
            s.Block(new(-0.55f, -0.42f + (i * 0.17f), -0.39f), new(1.3f, 0.07f, 0.03f), DarkWalnut);
        }

        s.Block(new(0.85f, 0.25f, -0.37f), new(0.85f, 0.32f, 0.04f), Bone);
        s.Block(new(0.98f, 0.25f, -0.4f), new(0.05f, 0.3f, 0.03f), Red);
        foreach (float x in new[] { 0.6f, 1.1f })
        {
            s.Within(Pose(x, -0.32f, -0.34f, turnX: -90f),
                () => s.Turn(Vector3.Zero, 10, (0.2f, 0f, Brass), (0.18f, 0.16f, Brass), (0f, 0.16f, Brass)));
        }

        // The aerial leans out to 1.75 and widens the bounds from 3 to about 3.25, so the case
        // itself comes out near 0.31 m and off the middle.
        s.Rod(new(1.25f, 0.55f, 0.1f), new(1.75f, 1.6f, 0.1f), 0.045f, Steel, 5);
    }

    /// <summary>A closed ring of something round, lying flat.</summary>
    private static void Ring(Shape s, Vector3 middle, float radius, float thickness, Vector3 color)
    {
        // Six corners make the round section, and the seventh repeats the first to close it. They
        // start at the bottom and go outwards first, as the closed profiles of the cog and the
        // tape do.
        Span<(float, float, Vector3)> section = stackalloc (float, float, Vector3)[7];
        for (int i = 0; i < section.Length; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.PI / 3f) - (MathF.PI / 2f));
            // The thickness is measured from the middle of the section, so a ring is twice as high
            // as this value. It must stay below the radius, or the section would cross the axis.
            section[i] = (radius + (cosine * thickness), sine * thickness, color);
        }

        s.Turn(middle, 14, section);
    }
}
