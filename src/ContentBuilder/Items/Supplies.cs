/*
 * Builds medicine, food, drink and batteries out of turned walls, flat plates, blocks and bars.
 * Models pairs each short name with a length and a build method, and that method fills the Shape
 * it is given through the helpers of Pieces, with Cross shared by the two kits. The build methods
 * keep no state and don't depend on each other. The front is towards −z, so a label needs a lower
 * z than the body behind it. Many parts reach a little into their neighbour or stand out from it
 * by a few hundredths, which hides open ends and keeps two surfaces out of one plane.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static Emberwold.ContentBuilder.Palette;
using static Emberwold.ContentBuilder.Pieces;

namespace Emberwold.ContentBuilder;

/// <summary>Medicine, food, drink and batteries.</summary>
internal sealed class Supplies : ItemFamily
{
    protected override string[] Tables => ["AntiradinItem", "AquaItem", "BatteryItem", "DrugItem", "EnergyItem", "FoodItem"];

    /// <summary>
    /// Each read creates a new dictionary, so changes to a returned one are lost. A name written
    /// twice keeps its later entry.
    /// </summary>
    protected override Dictionary<string, (float Length, Action<Shape> Build)> Models => new()
    {
        ["Bandage"] = (0.1f, Bandage),
        ["FirstAidKit"] = (0.3f, FirstAidKit),
        ["SurgeonKit"] = (0.32f, SurgeonKit),
        ["Painkillers"] = (0.1f, Painkillers),
        ["Charcoal"] = (0.1f, Charcoal),
        ["Coagulant"] = (0.14f, Coagulant),
        ["Iodine"] = (0.1f, Iodine),
        ["Purgative"] = (0.15f, Purgative),
        ["Stimulant"] = (0.14f, Stimulant),
        ["Bread"] = (0.26f, Bread),
        ["StewTin"] = (0.11f, StewTin),
        ["FishTin"] = (0.13f, FishTin),
        ["Sausage"] = (0.26f, Sausage),
        ["Cheese"] = (0.15f, Cheese),
        ["Meat"] = (0.26f, Meat),
        ["Apple"] = (0.09f, Apple),
        ["RationPack"] = (0.26f, RationPack),
        ["WaterBottle"] = (0.25f, WaterBottle),
        ["Canteen"] = (0.24f, Canteen),
        ["BirchSap"] = (0.14f, BirchSap),
        ["PlumBrandy"] = (0.27f, PlumBrandy),
        ["CoffeeTin"] = (0.14f, CoffeeTin),
        ["Batteries"] = (0.07f, Batteries),
        ["PowerCell"] = (0.12f, PowerCell),
    };

    private static void Bandage(Shape s)
    {
        // Turn colours a wall by its upper ring, so the colour of the first ring in a list is
        // never used. The roll reaches from −0.5 to 0.5 in y and therefore tilts round its middle;
        // turning it 66 degrees about x brings the foot end to the front, at z of about −0.46,
        // where the bone-coloured disc shows the core.
        s.Within(Pose(0f, 0f, 0f, turnX: 66f, turnZ: 16f), () => s.Turn(new(0f, -0.5f, 0f), 14,
            (0f, 0f, White), (0.25f, 0f, Bone), (0.62f, 0f, White), (0.66f, 0.06f, White), (0.66f, 0.94f, White),
            (0.62f, 1f, White),
            (0.4f, 1f, White), (0.36f, 0.98f, Bone), (0.25f, 1f, White), (0.2f, 0.9f, Tan), (0f, 0.9f, Tan)));
        s.Block(new(0.5f, -0.62f, 0.1f), new(0.9f, 0.06f, 0.8f), Bone);
    }

    private static void FirstAidKit(Shape s)
    {
        // The front face is at z = −0.4, half the thickness. The corners go clockwise as seen from
        // the front, like the other outlines in this class.
        s.Plate(0f, 0.8f, Green, 0.08f, new(-1.1f, -0.7f), new(-1.1f, 0.7f), new(1.1f, 0.7f), new(1.1f, -0.7f));
        // The bars are 0.05 thick round z = −0.42, so they sink 0.005 into the case and stand out
        // 0.045.
        Cross(s, -0.42f, 0.8f, 0.26f);
        // The handle starts at y = 0.68, just under the top at 0.7, so that its ends are hidden in
        // the case.
        s.Bend(0.07f, Dark, 5, new(-0.35f, 0.68f, 0f), new(-0.35f, 0.9f, 0f), new(0.35f, 0.9f, 0f), new(0.35f, 0.68f, 0f));
        // The seam of the lid is 0.04 wider and deeper than the case and so shows 0.02 on each
        // side.
        s.Block(new(0f, 0.45f, 0f), new(2.24f, 0.05f, 0.84f), Tones.Hex(0x2B5A40));
    }

    private static void SurgeonKit(Shape s)
    {
        // Lies behind the tools, from z = 0.03 to 0.17, so that they aren't buried in the leather.
        s.Plate(0.1f, 0.14f, Leather, 0.03f, new(-1.25f, -0.95f), new(-1.2f, 0.95f), new(1.2f, 0.9f), new(1.25f, -1f));
        s.Rod(new(-1.15f, 0.98f, 0f), new(1.15f, 0.95f, 0f), 0.2f, BrightRust, 8);
        s.Block(new(0f, -0.35f, -0.02f), new(2.3f, 0.26f, 0.12f), BrightRust);
        for (int i = 0; i < 5; i++)
        {
            // Five tools at −0.9, −0.45, 0, 0.45 and 0.9, with handles that alternate between
            // steel and bone, beginning and ending with steel.
            float x = -0.9f + (i * 0.45f);
            s.Rod(new(x, -0.85f, -0.06f), new(x, 0.25f, -0.06f), 0.07f, i % 2 == 0 ? Steel : Bone, 5);
            // The blade begins at y = 0.2 while the handle ends at 0.25; the overlap joins them
            // without a gap.
            s.Plate(-0.06f, 0.05f, Steel, 0f, new(x - 0.07f, 0.2f), new(x - 0.11f, 0.5f), new(x + 0.03f, 0.72f),
                new(x + 0.09f, 0.25f));
        }

        // The handles reach forward to z = −0.13 and the cross to −0.165, so it stays visible over
        // the middle tool. Its y of −0.35 is that of the strap.
        Cross(s, -0.14f, 0.42f, 0.14f, -0.35f);
    }

    private static void Painkillers(Shape s)
    {
        // Two rings at one height make a flat step. The label goes from 0.52 out to 0.53 at height
        // 0.3 and back at 0.75, so it stands 0.01 proud of the bottle.
        s.Turn(new(0f, -0.7f, 0f), 11,
            (0f, 0f, Amber), (0.52f, 0f, Amber), (0.52f, 0.3f, Amber), (0.53f, 0.3f, White), (0.53f, 0.75f, White),
            (0.52f, 0.75f, Amber),
            (0.52f, 0.95f, Amber), (0.4f, 1.02f, Amber), (0.48f, 1.03f, White), (0.48f, 1.4f, White), (0f, 1.42f, White));
    }

    private static void Charcoal(Shape s)
    {
        s.Plate(0f, 0.08f, Steel, 0.02f, new(-0.75f, -0.95f), new(-0.75f, 0.95f), new(0.75f, 0.95f), new(0.75f, -0.95f));
        for (int i = 0; i < 6; i++)
        {
            // The integer division i / 2 gives the row and the remainder the column: i = 5 is in
            // row 2, at x = 0.35 and y = 0.6, the upper right.
            float x = i % 2 == 0 ? -0.35f : 0.35f, y = -0.6f + (i / 2 * 0.6f);
            // Turned by −90 degrees about x, the height of a pill points to the front. Its foot at
            // z = −0.03 is 0.01 inside the foil, whose face is at −0.04. The lambda reads the loop
            // variable i, so Within has to run it during the same pass for the bone-coloured last
            // pill to appear.
            s.Within(Pose(x, y, -0.03f, turnX: -90f),
                () => s.Turn(Vector3.Zero, 9, (0.27f, 0f, Black), (0.24f, 0.14f, Black), (0f, 0.2f, i == 5 ? Bone : Dark)));
        }
    }

    private static void Coagulant(Shape s)
    {
        s.Within(Pose(0f, 0f, 0f, turnZ: -42f), () =>
        {
            // Heights count from the foot and may be negative: the needle starts 0.55 below it, at
            // y = −1.3 before the tilt. The red filling ends at 0.75 of a barrel that goes on to
            // 1.1 in glass, so the syringe looks about two thirds full.
            s.Turn(new(0f, -0.75f, 0f), 9,
                (0.05f, -0.55f, Steel), (0.05f, 0f, Steel), (0.14f, 0.02f, White), (0.24f, 0.12f, White), (0.24f, 0.75f, Red),
                (0.24f, 1.1f, Glass),
                (0.4f, 1.1f, White), (0.4f, 1.2f, White), (0.08f, 1.2f, White), (0.08f, 1.6f, White), (0.3f, 1.6f, White),
                (0.3f, 1.7f, White), (0f, 1.7f, White));
        });
    }

    private static void Iodine(Shape s)
    {
        Vector3 glass = Tones.Hex(0x7A4A24);
        s.Turn(new(0f, -0.8f, 0f), 10,
            (0f, 0f, glass), (0.5f, 0f, glass), (0.54f, 0.08f, glass), (0.54f, 0.2f, glass), (0.55f, 0.2f, Yellow),
            (0.55f, 0.72f, Yellow), (0.54f, 0.72f, glass),
            (0.5f, 0.95f, glass), (0.24f, 1.15f, glass), (0.24f, 1.25f, glass), (0.3f, 1.25f, Black), (0.3f, 1.55f, Black),
            (0f, 1.56f, Black));
        // Both bars are centred at y = −0.34, the middle of the yellow label, which reaches from
        // −0.6 to −0.08. If the label's heights change, they must move too.
        s.Block(new(0f, -0.34f, -0.53f), new(0.16f, 0.34f, 0.04f), Black);
        // Slightly thicker than the upright bar, so that the two front faces don't share a plane
        // where they cross.
        s.Block(new(0f, -0.34f, -0.53f), new(0.34f, 0.12f, 0.05f), Black);
    }

    private static void Purgative(Shape s)
    {
        s.Within(Pose(0f, 0f, 0f, turnZ: 24f), () =>
        {
            s.Turn(new(0f, -1f, 0f), 8,
                (0f, 0f, Dark), (0.2f, 0f, Dark), (0.24f, 0.3f, Dark), (0.36f, 0.32f, Blue), (0.36f, 0.8f, Blue),
                (0.37f, 0.8f, White), (0.37f, 1.3f, White),
                (0.36f, 1.3f, Blue), (0.36f, 1.6f, Blue), (0.22f, 1.65f, Yellow), (0.22f, 2f, Yellow), (0f, 2f, Yellow));
            // Drawn inside the same Within, so the mark tilts with the injector and stays on the
            // white band, whose middle is at −1 + 1.05 = 0.05.
            s.Block(new(0f, 0.05f, -0.36f), new(0.12f, 0.3f, 0.04f), Green);
        });
    }

    private static void Stimulant(Shape s)
    {
        for (int i = 0; i < 2; i++)
        {
            // The two stand at x = −0.31 and 0.31, the second one 0.16 higher and 0.1 further
            // back, which keeps them from looking like copies in a row.
            s.Within(Pose((i * 0.62f) - 0.31f, (i * 0.16f) - 0.08f, i * 0.1f, turnZ: -16f), () => s.Turn(new(0f, -0.9f, 0f), 8,
                (0f, 0f, Black), (0.12f, 0f, Black), (0.2f, 0.4f, Black), (0.24f, 0.42f, Amber), (0.24f, 1.3f, Amber),
                (0.16f, 1.32f, Bone),
                (0.16f, 1.75f, Bone), (0f, 1.75f, Bone)));
        }
    }

    private static void Bread(Shape s)
    {
        s.Plate(0f, 0.9f, Tones.Hex(0xB07A42), 0.16f,
            new(-1f, -0.4f), new(-1.05f, 0.1f), new(-0.8f, 0.42f), new(-0.2f, 0.5f), new(0.4f, 0.5f), new(0.85f, 0.4f),
            new(1.05f, 0.1f), new(1f, -0.4f));
        foreach (float x in new[] { -0.5f, 0f, 0.5f })
        {
            // The cuts rise to 0.57, over the loaf's highest edge at 0.5, but are 0.6 deep against
            // its 0.9, so they end before the front and back of the crust.
            s.Plate(0f, 0.6f, Tones.Hex(0xDCB27A), 0f, new(x - 0.1f, 0.46f), new(x - 0.02f, 0.57f), new(x + 0.12f, 0.57f),
                new(x + 0.06f, 0.46f));
        }
    }

    private static void StewTin(Shape s)
    {
        // The lid lies at 1.44, 0.06 under the top of the rim at 1.5. The rims at 0.66 stand out
        // past the paper label at 0.63.
        s.Turn(new(0f, -0.75f, 0f), 13,
            (0f, 0f, Steel), (0.62f, 0f, Steel), (0.66f, 0.05f, Steel), (0.62f, 0.1f, Steel), (0.62f, 0.42f, BrightRust),
            (0.63f, 0.42f, Tan), (0.63f, 1.05f, Tan),
            (0.62f, 1.05f, BrightRust), (0.62f, 1.4f, BrightRust), (0.66f, 1.46f, Steel), (0.6f, 1.5f, Steel), (0.56f, 1.44f,
            Steel),
            (0f, 1.44f, Steel));
    }

    private static void FishTin(Shape s)
    {
        // Stretching x by 1.45 makes the round tin oval: the rim of 0.74 reaches 1.073 to the
        // sides but keeps 0.74 in depth.
        s.Within(Matrix4x4.CreateScale(1.45f, 1f, 1f), () => s.Turn(new(0f, -0.3f, 0f), 14,
            (0f, 0f, Steel), (0.66f, 0f, Steel), (0.7f, 0.05f, Steel), (0.7f, 0.34f, Blue), (0.74f, 0.36f, Steel),
            (0.7f, 0.42f, Steel), (0.66f, 0.38f, Yellow), (0f, 0.38f, Yellow)));
        // The fish is drawn upright and laid down by 90 degrees. The lid is at y = 0.08, and the
        // plate reaches from 0.075 to 0.105, so it is set into the lid and still shows.
        s.Within(Pose(0f, 0.09f, 0f, turnX: 90f), () =>
        {
            s.Plate(0f, 0.03f, Blue, 0f, new(-0.5f, 0f), new(-0.2f, 0.2f), new(0.2f, 0.16f), new(0.4f, 0.02f), new(0.6f, 0.2f),
                new(0.6f, -0.2f), new(0.4f, -0.02f), new(0.2f, -0.16f), new(-0.2f, -0.2f));
        });
        s.Bend(0.04f, Steel, 5, new(-0.7f, 0.1f, 0f), new(-0.85f, 0.3f, -0.1f), new(-1.05f, 0.32f, 0f), new(-0.85f, 0.3f, 0.12f),
            new(-0.7f, 0.1f, 0.02f));
    }

    private static void Sausage(Shape s)
    {
        Vector3 skin = Tones.Hex(0x96482F);
        // Each point belongs to the radius at the same index in radii, so both arrays must keep
        // the same length.
        Vector3[] bend = [new(-1.6f, 0.35f, 0f), new(-1.2f, -0.05f, 0f), new(-0.5f, -0.3f, 0f), new(0.5f, -0.3f, 0f),
            new(1.2f, -0.05f, 0f), new(1.6f, 0.35f, 0f)];
        float[] radii = [0.1f, 0.3f, 0.34f, 0.34f, 0.3f, 0.1f];
        for (int i = 1; i < bend.Length; i++)
        {
            // Each tube starts with the radius at which the last one ended, so the skin has no
            // steps; Bend can't do this, as it has a single radius. Only the two outer ends are
            // closed, because those between lie inside the sausage.
            s.Tube(bend[i - 1], bend[i], radii[i - 1], radii[i], 10, skin, closeFrom: i == 1, closeTo: i == bend.Length - 1);
        }

        s.Bend(0.05f, Bone, 5, new(-1.6f, 0.35f, 0f), new(-1.75f, 0.6f, 0f), new(-1.6f, 0.8f, 0f), new(-1.45f, 0.6f, 0f),
            new(-1.58f, 0.4f, 0f));
        s.Rod(new(1.58f, 0.33f, 0f), new(1.72f, 0.5f, 0f), 0.1f, Bone, 6);
        // The band is 0.36 thick round a sausage of 0.34 and sits 0.01 lower, so it covers the
        // skin all the way round.
        s.Rod(new(-0.12f, -0.31f, 0f), new(0.12f, -0.31f, 0f), 0.36f, Tan, 10);
    }

    private static void Cheese(Shape s)
    {
        // Laid flat by 90 degrees, the outline's y becomes depth and the 0.8 of thickness becomes
        // the height of the wedge.
        s.Within(Pose(0f, 0f, 0f, turnX: 90f),
            () => s.Plate(0f, 0.8f, Tones.Hex(0xE0B04C), 0.04f, new(-1f, -0.55f), new(-0.75f, 0.6f), new(1.15f, 0.2f)));
        // Being 0.84 against 0.8, the rind stands out 0.02 above and below the cheese.
        s.Within(Pose(0f, 0f, 0f, turnX: 90f),
            () => s.Plate(0f, 0.84f, BrightRust, 0f, new(-1.06f, -0.55f), new(-0.8f, 0.62f), new(-0.7f, 0.6f), new(-0.94f,
            -0.54f)));
        foreach ((float x, float y, float size) in new[] { (-0.45f, 0.1f, 0.16f), (0.05f, -0.16f, 0.12f), (0.3f, 0.16f, 0.09f) })
        {
            // The z follows the slanting front, which goes from (−1, −0.55) to (1.15, 0.2) and so
            // moves back about 0.35 for each 1 in x; that slope is also the 19 degrees of the
            // turn. At x = −0.45 it gives −0.58 + 0.198 − 0.01 = −0.392. Change the wedge's
            // outline and both numbers must follow.
            s.Within(Pose(x, y, -0.58f + ((x + 1f) * 0.36f) - 0.01f, turnX: -90f, turnY: -19f),
                () => s.Turn(Vector3.Zero, 8, (size, 0f, Tan), (size * 0.9f, 0.02f, Tan), (0f, 0.021f, Tones.Hex(0xA97828))));
        }
    }

    /// <summary>A cut through a leg, with a rim of fat and the bone.</summary>
    private static void Meat(Shape s)
    {
        Vector3 flesh = Tones.Hex(0x8E3327), dark = Tones.Hex(0x6E241E), fat = Tones.Hex(0xE3D2B4);
        // At 78 degrees the slice lies almost flat, with the face that was drawn towards −z now on
        // top.
        s.Within(Pose(0f, 0f, 0f, turnX: 78f), () =>
        {
            s.Plate(-0.02f, 0.3f, fat, 0.05f, new(-1.2f, -0.3f), new(-1f, 0.45f), new(-0.3f, 0.72f), new(0.6f, 0.62f),
                new(1.2f, 0.2f), new(1.1f, -0.35f), new(0.3f, -0.62f), new(-0.6f, -0.62f));
            // The outline lies about 0.1 inside that of the fat, and the difference is the pale
            // rim.
            s.Plate(0f, 0.34f, flesh, 0.03f, new(-1.08f, -0.26f), new(-0.9f, 0.36f), new(-0.26f, 0.6f), new(0.55f, 0.5f),
                new(1.08f, 0.14f), new(0.98f, -0.3f), new(0.26f, -0.52f), new(-0.54f, -0.52f));
            // With 0.36 against 0.34 the dark streak comes 0.01 out of the flesh on both faces.
            s.Plate(0f, 0.36f, dark, 0f, new(0.1f, -0.36f), new(0.2f, 0.36f), new(0.3f, 0.36f), new(0.22f, -0.36f));
            s.Turn(new(-0.42f, 0f, 0f), 8, (0.24f, -0.2f, fat), (0.24f, 0.2f, fat), (0.13f, 0.2f, dark), (0f, 0.18f, dark));
        });
    }

    private static void Apple(Shape s)
    {
        Vector3 skin = Tones.Hex(0xB5402F), light = Tones.Hex(0xC98A3A);
        // The first ring is higher than the second and the last ones are lower than the one at
        // 1.35, which gives the dents at the bottom and the top.
        s.Turn(new(0f, -0.75f, 0f), 10,
            (0f, 0.08f, skin), (0.3f, 0f, light), (0.62f, 0.3f, skin), (0.75f, 0.75f, skin), (0.66f, 1.15f, skin),
            (0.35f, 1.35f, skin), (0.08f, 1.2f, light), (0f, 1.2f, light));
        // The dent ends at y = −0.75 + 1.2 = 0.45, so a stem that begins at 0.42 is rooted in the
        // apple.
        s.Rod(new(0f, 0.42f, 0f), new(0.1f, 0.85f, 0f), 0.05f, DarkWalnut, 5);
        s.Plate(0f, 0.05f, Green, 0f, new(0.08f, 0.66f), new(0.35f, 0.95f), new(0.75f, 0.9f), new(0.5f, 0.66f));
    }

    private static void RationPack(Shape s)
    {
        s.Plate(0f, 0.55f, Olive, 0.12f, new(-1.5f, -0.6f), new(-1.55f, 0.55f), new(1.5f, 0.65f), new(1.55f, -0.55f));
        // The flat seams at both ends overlap the body, which ends near 1.5, by starting at 1.45
        // from the middle.
        s.Plate(0f, 0.1f, DarkOlive, 0f, new(-1.75f, -0.65f), new(-1.72f, 0.62f), new(-1.45f, 0.58f), new(-1.45f, -0.6f));
        s.Plate(0f, 0.1f, DarkOlive, 0f, new(1.45f, -0.58f), new(1.45f, 0.62f), new(1.72f, 0.7f), new(1.76f, -0.6f));
        s.Block(new(-0.35f, 0.02f, -0.28f), new(1.4f, 0.6f, 0.03f), Bone);
        // The label's face is at z = −0.295 and the printed lines reach −0.31, so they lie on top
        // of it.
        s.Block(new(-0.35f, 0.14f, -0.3f), new(1.1f, 0.1f, 0.02f), Dark);
        s.Block(new(-0.55f, -0.08f, -0.3f), new(0.7f, 0.08f, 0.02f), Dark);
        s.Block(new(0.95f, 0.02f, -0.28f), new(0.4f, 0.6f, 0.03f), Red);
    }

    private static void WaterBottle(Shape s)
    {
        // The glass colour begins above 1.9, so the blue below reads as the water in the bottle,
        // and the cap from 2.52 on is a little wider than the neck.
        s.Turn(new(0f, -1.5f, 0f), 11,
            (0f, 0f, Blue), (0.5f, 0f, Blue), (0.56f, 0.1f, Blue), (0.56f, 0.95f, Blue), (0.57f, 0.95f, Bone),
            (0.57f, 1.5f, Bone), (0.56f, 1.5f, Blue), (0.5f, 1.9f, Blue),
            (0.22f, 2.45f, Glass), (0.2f, 2.5f, Glass), (0.25f, 2.52f, Dark), (0.25f, 2.8f, Dark), (0f, 2.82f, Dark));
    }

    private static void Canteen(Shape s)
    {
        // The turn comes first and points the lathe's axis to the front; only then does 1.25
        // stretch the height and 0.9 narrow the width. With the scale first, 1.25 would thicken
        // the canteen instead. The body then reaches up to 1.02 × 1.25 − 0.5 = 0.775, past the
        // neck's foot at 0.7.
        s.Within(Matrix4x4.CreateRotationX(-MathF.PI / 2f) * Matrix4x4.CreateScale(0.9f, 1.25f,
            1f) * Matrix4x4.CreateTranslation(0f, -0.5f, 0f), () => s.Turn(new(0f, -0.32f, 0f), 14,
            (0f, 0f, DarkOlive), (0.85f, 0.02f, Olive), (1.02f, 0.2f, Olive), (1.02f, 0.46f, Olive), (0.85f, 0.64f, Olive),
            (0.5f, 0.66f, Olive), (0.48f, 0.62f, DarkOlive), (0f, 0.62f, DarkOlive)));
        s.Turn(new(0f, 0.7f, 0f), 9, (0.28f, 0f, Steel), (0.24f, 0.25f, Steel), (0.32f, 0.25f, Black), (0.32f, 0.55f, Black),
            (0f, 0.57f, Black));
        // This strap and the next are mirror images in x and should be changed together.
        s.Bend(0.07f, Leather, 5, new(-0.95f, 0f, 0f), new(-0.8f, 0.75f, 0f), new(-0.3f, 0.85f, 0f));
        s.Bend(0.07f, Leather, 5, new(0.95f, 0f, 0f), new(0.8f, 0.75f, 0f), new(0.3f, 0.85f, 0f));
        s.Rod(new(0f, -0.4f, -0.36f), new(0f, -0.4f, -0.34f), 0.3f, Tones.Hex(0x7FB4CE), 8);
    }

    private static void BirchSap(Shape s)
    {
        Vector3 sap = Tones.Hex(0xB9B56A);
        // The sap's colour ends at 0.95 and glass follows, which shows the level of the filling.
        // The lid starts at 1.22, below the neck's end at 1.26, and so hangs over it.
        s.Turn(new(0f, -0.8f, 0f), 11,
            (0f, 0f, Glass), (0.52f, 0f, Glass), (0.6f, 0.1f, sap), (0.6f, 0.95f, sap), (0.6f, 1.05f, Glass),
            (0.46f, 1.2f, Glass), (0.46f, 1.26f, Glass),
            (0.58f, 1.22f, Red), (0.52f, 1.5f, Bone), (0f, 1.54f, Bone));
        s.Block(new(0f, -0.25f, -0.58f), new(0.5f, 0.4f, 0.05f), White);
    }

    private static void PlumBrandy(Shape s)
    {
        Vector3 glass = Tones.Hex(0x6E4A78);
        s.Turn(new(0f, -1.5f, 0f), 8,
            (0f, 0f, glass), (0.62f, 0f, glass), (0.66f, 0.08f, glass), (0.66f, 0.35f, glass), (0.67f, 0.35f, Bone),
            (0.67f, 1.05f, Bone), (0.66f, 1.05f, glass),
            (0.62f, 1.4f, glass), (0.2f, 1.7f, glass), (0.18f, 2.4f, glass), (0.22f, 2.42f, Red), (0.22f, 2.75f, Red),
            (0f, 2.77f, Red));
        // Its y of −0.8 is the middle of the label, which reaches from −1.15 to −0.45.
        s.Lump(new(0f, -0.8f, -0.62f), new(0.22f, 0.24f, 0.08f), 0f, glass, glass, 1);
    }

    private static void CoffeeTin(Shape s)
    {
        Vector3 brown = Tones.Hex(0x6B4A35);
        s.Turn(new(0f, -0.85f, 0f), 12,
            (0f, 0f, Brass), (0.5f, 0f, Brass), (0.54f, 0.08f, Brass), (0.54f, 0.5f, brown), (0.55f, 0.5f, Bone),
            (0.55f, 0.95f, Bone), (0.54f, 0.95f, brown), (0.54f, 1.5f, brown),
            (0.46f, 1.6f, Brass), (0.42f, 1.56f, Brass), (0f, 1.56f, Brass));
        s.Lump(new(0f, -0.12f, -0.53f), new(0.16f, 0.2f, 0.08f), 0f, brown, brown, 1);
        // The knob starts at y = 0.72, just over the lid at −0.85 + 1.56 = 0.71.
        s.Plate(0f, 0.2f, Steel, 0f, new(-0.16f, 0.73f), new(-0.1f, 0.82f), new(0.2f, 0.78f), new(0.16f, 0.72f));
    }

    private static void Batteries(Shape s)
    {
        foreach (float x in new[] { -0.36f, 0.36f })
        {
            // With a radius of 0.32 and the middles 0.72 apart, a gap of 0.08 is left between the
            // two.
            s.Turn(new(x, -0.8f, 0f), 10,
                (0f, 0f, Dark), (0.32f, 0f, Dark), (0.32f, 0.95f, Dark), (0.32f, 1.4f, Amber), (0.12f, 1.42f, Steel),
                (0.12f, 1.58f, Steel), (0f, 1.58f, Steel));
        }
    }

    private static void PowerCell(Shape s)
    {
        s.Plate(0f, 0.8f, Dark, 0.06f, new(-0.85f, -0.75f), new(-0.85f, 0.45f), new(0.85f, 0.45f), new(0.85f, -0.75f));
        // The layers go forward step by step: the case to z = −0.4, this panel to −0.425 and the
        // black sign to −0.445. Moving one back would bury it in the one behind.
        s.Block(new(0f, -0.2f, -0.41f), new(1.5f, 0.5f, 0.03f), Yellow);
        s.Plate(-0.43f, 0.03f, Black, 0f, new(-0.12f, -0.42f), new(0.02f, -0.2f), new(-0.16f, -0.2f), new(0.12f, 0.04f),
            new(0f, -0.14f), new(0.18f, -0.14f));
        s.Rod(new(-0.45f, 0.45f, 0f), new(-0.45f, 0.72f, 0f), 0.16f, Red);
        s.Rod(new(0.45f, 0.45f, 0f), new(0.45f, 0.72f, 0f), 0.16f, Steel);
    }

    /// <summary>
    /// Two bars of the same colour and depth cross at (0, y). Size is the full length of each and
    /// width its breadth, so width has to be smaller for a cross to appear. The depth is the middle
    /// of the bars, which reach 0.025 before and behind it.
    /// </summary>
    private static void Cross(Shape s, float depth, float size, float width, float y = 0f)
    {
        s.Block(new(0f, y, depth), new(width, size, 0.05f), White);
        s.Block(new(0f, y, depth), new(size, width, 0.05f), White);
    }
}
