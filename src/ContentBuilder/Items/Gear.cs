/*
 * Builds the models of clothes, armour plates, devices, weapon attachments and embers. Models ties
 * each name to a length and to a method that draws into a Shape with blocks, plates, turned
 * profiles, lumps, rods and bends. The methods draw in units of their own, not those of the
 * length: the wool cap is 1.84 across, but its length is 0.24. Clothes and armour plates face
 * negative z, and their details are placed by hand against the front of the body beneath. Coat,
 * Vest, PlateOfArmor and Trefoil draw forms that more than one model uses.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static Emberwold.ContentBuilder.Palette;
using static Emberwold.ContentBuilder.Pieces;

namespace Emberwold.ContentBuilder;

/// <summary>What is worn: clothes, plates, devices and embers; and what is fixed to weapons.</summary>
internal sealed class Gear : ItemFamily
{
    protected override string[] Tables => ["ArmorItem", ItemTables.Specials];

    protected override Dictionary<string, (float Length, Action<Shape> Build)> Models => new()
    {
        ["WoolCap"] = (0.24f, WoolCap),
        ["SteelHelmet"] = (0.3f, SteelHelmet),
        ["GasMask"] = (0.28f, GasMask),
        ["LeatherJacket"] = (0.75f, LeatherJacket),
        ["FieldVest"] = (0.6f, FieldVest),
        ["HeavyArmor"] = (0.75f, HeavyArmor),
        ["HazardSuit"] = (0.85f, HazardSuit),
        ["WorkBoots"] = (0.3f, WorkBoots),
        ["SteelPlate"] = (0.3f, SteelPlate),
        ["LeadPlate"] = (0.3f, LeadPlate),
        ["Detector"] = (0.26f, Detector),
        ["NightVision"] = (0.24f, NightVision),
        ["HandCharger"] = (0.14f, HandCharger),
        ["CarryFrame"] = (0.8f, CarryFrame),
        ["ReflexSight"] = (0.09f, ReflexSight),
        ["Scope"] = (0.3f, Scope),
        ["Silencer"] = (0.2f, Silencer),
        ["Foregrip"] = (0.11f, Foregrip),
        ["HeartEmber"] = (0.12f, HeartEmber),
        ["FrostEmber"] = (0.14f, FrostEmber),
        ["MossEmber"] = (0.12f, MossEmber),
        ["FeatherEmber"] = (0.18f, FeatherEmber),
        ["StoneEmber"] = (0.13f, StoneEmber),
        ["DewEmber"] = (0.13f, DewEmber),
    };

    private static readonly Vector3 s_hazard = Tones.Hex(0xCFAF3C);

    private static void WoolCap(Shape s)
    {
        Vector3 wool = Tones.Hex(0x8A3F3A);
        // The profile lists radius and height above the base point. It starts and ends at radius
        // 0, which closes the body below and on top; the first point lies 0.1 up, so the underside
        // is slightly hollow.
        s.Turn(new(0f, -0.75f, 0f), 13,
            (0f, 0.1f, Dark), (0.85f, 0f, Bone), (0.92f, 0.08f, Bone), (0.92f, 0.45f, Bone), (0.84f, 0.5f, wool),
            (0.84f, 0.8f, wool), (0.62f, 1.2f, wool), (0.2f, 1.4f, wool), (0f, 1.4f, wool));
        s.Lump(new(0f, 0.78f, 0f), new Vector3(0.24f), 0.12f, Bone, White, 1);
        // One rib for each of the 13 sides of the turned body, so the two numbers have to change
        // together. The ribs are set half a step round, at about 13.8 degrees, 41.5 degrees and so
        // on, and reach from y -0.66 to -0.3, which is nearly the height of the upright cuff.
        for (int i = 0; i < 13; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i + 0.5f) * 2f * MathF.PI / 13f);
            s.Block(new(sine * 0.9f, -0.48f, cosine * 0.9f), new(0.05f, 0.36f, 0.05f), Tan);
        }
    }

    private static void SteelHelmet(Shape s)
    {
        // The scale of 1.12 along z makes the round shell longer from front to back than it is
        // wide. The brim, at height -0.06, hangs just below the base.
        s.Within(Matrix4x4.CreateScale(1f, 1f, 1.12f), () => s.Turn(new(0f, -0.4f, 0f), 12,
            (0f, 0.1f, Dark), (0.9f, 0f, Leather), (1.14f, -0.06f, DarkOlive), (1f, 0.2f, Olive), (0.92f, 0.7f, Olive),
            (0.6f, 1.15f, Olive), (0.25f, 1.32f, Olive), (0f, 1.35f, Olive)));
        s.Bend(0.05f, Leather, 5, new(-0.85f, -0.4f, -0.2f), new(-0.5f, -0.95f, -0.35f), new(0.5f, -0.95f, -0.35f),
            new(0.85f, -0.4f, -0.2f));
    }

    private static void GasMask(Shape s)
    {
        s.Within(Matrix4x4.CreateScale(1f, 1f, 0.9f), () => s.Turn(new(0f, -0.9f, 0.1f), 12,
            (0f, 0f, DarkOlive), (0.55f, 0.05f, DarkOlive), (0.8f, 0.5f, DarkOlive), (0.86f, 1.1f, DarkOlive),
            (0.66f, 1.7f, DarkOlive), (0.3f, 1.95f, DarkOlive), (0f, 2f, DarkOlive)));
        foreach (float x in new[] { -0.38f, 0.38f })
        {
            // Turned profiles grow along y; the turn of -90 degrees about x points them to
            // negative z, the front. The eyepiece thus ends at -0.6 - 0.18 = -0.78.
            s.Within(Pose(x, 0.32f, -0.6f, turnX: -90f), () => s.Turn(Vector3.Zero, 10, (0.34f, 0f, Dark), (0.34f, 0.16f, Steel),
                (0.26f, 0.17f, Steel), (0f, 0.18f, Glass)));
        }

        s.Within(Pose(0.05f, -0.45f, -0.5f, turnX: -90f, turnY: 10f), () => s.Turn(Vector3.Zero, 10,
            (0.3f, 0f, Dark), (0.36f, 0.35f, Steel), (0.36f, 0.62f, Steel), (0.27f, 0.64f, Dark), (0f, 0.6f, Black)));
        s.Bend(0.06f, Leather, 5, new(-0.86f, 0.2f, 0f), new(-0.95f, 0.5f, 0.4f), new(0f, 0.9f, 0.95f));
        s.Bend(0.06f, Leather, 5, new(0.86f, 0.2f, 0f), new(0.95f, 0.5f, 0.4f), new(0f, 0.9f, 0.95f));
    }

    private static void LeatherJacket(Shape s)
    {
        Vector3 leather = Tones.Hex(0x6B4A35), pocket = Tones.Hex(0x4E3725);
        Coat(s, leather, 0.6f);
        // The coat is 0.6 thick, so its front is at -0.3, and this strip, 0.05 deep round -0.32,
        // stands out by 0.045. If the thickness changes, the z of these details must follow, or
        // they sink in or float.
        s.Block(new(0f, -0.25f, -0.32f), new(0.07f, 2.4f, 0.05f), Brass);
        s.Block(new(-0.42f, -0.8f, -0.32f), new(0.5f, 0.45f, 0.08f), pocket);
        s.Block(new(0.42f, -0.8f, -0.32f), new(0.5f, 0.45f, 0.08f), pocket);
        s.Plate(-0.33f, 0.1f, pocket, 0.02f, new(-0.5f, 1.3f), new(-0.05f, 0.95f), new(-0.1f, 0.45f), new(-0.45f, 0.8f));
        s.Plate(-0.33f, 0.1f, pocket, 0.02f, new(0.5f, 1.3f), new(0.05f, 0.95f), new(0.1f, 0.45f), new(0.45f, 0.8f));
    }

    private static void FieldVest(Shape s)
    {
        Vest(s, DarkOlive, 0.7f);
        foreach ((float x, float y, float width, float height) in new[] { (-0.52f, -0.85f, 0.72f, 0.85f),
            (0.52f, -0.85f, 0.72f, 0.85f), (-0.5f, 0.25f, 0.7f, 0.6f) })
        {
            s.Block(new(x, y, -0.42f), new(width, height, 0.24f), Olive);
            // The flap is 2 % wider than its pocket, so it laps over the sides. On a pocket 0.85
            // high its middle is 0.272 above the pocket's and its top at about 0.4, just under the
            // edge at 0.425.
            s.Block(new(x, y + (height * 0.32f), -0.55f), new(width * 1.02f, height * 0.3f, 0.06f), DarkOlive);
        }

        s.Block(new(0.5f, 0.25f, -0.4f), new(0.6f, 0.5f, 0.14f), Leather);
        s.Block(new(0f, -1.32f, -0.38f), new(2f, 0.18f, 0.1f), Leather);
    }

    private static void HeavyArmor(Shape s)
    {
        Vest(s, Black, 1f);
        s.Plate(-0.5f, 0.3f, Steel, 0.08f, new(-0.75f, -0.3f), new(-0.8f, 0.75f), new(-0.4f, 1f), new(0.4f, 1f), new(0.8f, 0.75f),
            new(0.75f, -0.3f));
        s.Plate(-0.5f, 0.26f, Dark, 0.06f, new(-0.9f, -1.35f), new(-0.9f, -0.45f), new(0.9f, -0.45f), new(0.9f, -1.35f));
        s.Block(new(0f, -0.9f, -0.65f), new(1.5f, 0.08f, 0.04f), Amber);
        // The sign mirrors the shoulder and side pieces, so one set of corners serves both sides.
        foreach (float side in new[] { -1f, 1f })
        {
            s.Plate(0f, 1f, Steel, 0.12f, new(side * 0.75f, 1.5f), new(side * 1.3f, 1.35f), new(side * 1.72f, 0.7f),
                new(side * 1.55f, 0.25f), new(side * 0.95f, 0.6f));
            s.Block(new(side * 1.2f, -0.6f, 0f), new(0.3f, 1.1f, 0.8f), Dark);
        }

        // The profile goes up on the outside and back down on the inside without touching the
        // axis, which leaves the collar an open ring for the neck.
        s.Turn(new(0f, 1.25f, 0f), 10, (0.5f, 0f, Dark), (0.66f, 0.45f, Dark), (0.54f, 0.45f, Steel), (0.4f, 0f, Black));
    }

    private static void HazardSuit(Shape s)
    {
        Coat(s, s_hazard, 0.64f);
        s.Lump(new(0f, 1.42f, 0.02f), new(0.6f, 0.62f, 0.55f), 0f, s_hazard * 0.92f, s_hazard, 1);
        s.Plate(-0.52f, 0.14f, Dark, 0.03f, new(-0.4f, 1.15f), new(-0.42f, 1.65f), new(0.42f, 1.65f), new(0.4f, 1.15f));
        // The frame's front is at -0.59 and this glass reaches from -0.58 to -0.62, so its back is
        // sunk in the frame and no gap shows.
        s.Plate(-0.6f, 0.04f, Glass, 0f, new(-0.32f, 1.22f), new(-0.33f, 1.58f), new(0.33f, 1.58f), new(0.32f, 1.22f));
        s.Block(new(0f, -0.3f, -0.33f), new(0.08f, 2.2f, 0.05f), Dark);
        s.Block(new(0f, -1.42f, 0f), new(1.68f, 0.16f, 0.7f), Dark);
        s.Within(Pose(0.42f, 0.25f, -0.33f), () => Trefoil(s, 0.26f));
        // The cuffs are 0.66 deep round sleeves of 0.64 and so stand out by 0.01 in front and
        // behind; equal depths would put two faces in one plane.
        s.Block(new(-1.45f, -0.98f, 0f), new(0.5f, 0.3f, 0.66f), Dark);
        s.Block(new(1.45f, -0.98f, 0f), new(0.5f, 0.3f, 0.66f), Dark);
    }

    private static void WorkBoots(Shape s)
    {
        // The boots stand side by side along z with their toes to positive x, unlike the clothes.
        // Each is 0.6 wide round 0.45 or -0.45, which leaves 0.3 between them.
        foreach (float z in new[] { -0.45f, 0.45f })
        {
            s.Plate(z, 0.6f, Leather * 1.15f, 0.12f, new(-0.55f, -0.7f), new(-0.55f, 1.1f), new(0.15f, 1.1f), new(0.2f, 0.1f),
                new(0.95f, -0.2f), new(1.05f, -0.7f));
            s.Block(new(0.22f, -0.78f, z), new(1.66f, 0.16f, 0.66f), Black);
            foreach (float y in new[] { 0.15f, 0.45f, 0.75f })
            {
                s.Block(new(0.2f, y, z), new(0.08f, 0.06f, 0.4f), Bone);
            }
        }
    }

    private static void SteelPlate(Shape s) => PlateOfArmor(s, Steel, Dark);

    private static void LeadPlate(Shape s)
    {
        PlateOfArmor(s, Tones.Hex(0x5D6472), Black);
        s.Block(new(0f, 0.38f, -0.17f), new(0.95f, 0.75f, 0.03f), Yellow);
        // The sign reaches 1.05 * 0.3 = 0.315 from its middle, which fits the label's half height
        // of 0.375. Its back, at -0.18, is just sunk into the label, whose front is at -0.185.
        s.Within(Pose(0f, 0.38f, -0.2f), () => Trefoil(s, 0.3f));
    }

    private static void Detector(Shape s)
    {
        s.Plate(0f, 0.45f, Tones.Hex(0xC9A23C), 0.05f, new(-0.55f, -1.1f), new(-0.55f, 1.1f), new(0.55f, 1.1f),
            new(0.55f, -1.1f));
        s.Block(new(0f, 0.45f, -0.24f), new(0.8f, 0.75f, 0.04f), Tones.Hex(0x2F4038));
        s.Plate(-0.27f, 0.02f, Tones.Hex(0x9FE08A), 0f, new(-0.3f, 0.2f), new(-0.05f, 0.6f), new(0.12f, 0.38f), new(0.32f, 0.66f),
            new(0.32f, 0.2f));
        for (int i = 0; i < 6; i++)
        {
            // The remainder gives the column and the whole division the row: key 4 is in column 1
            // of row 1, at x 0 and y -0.62.
            s.Block(new(-0.28f + (i % 3 * 0.28f), -0.3f - (i / 3 * 0.32f), -0.25f), new(0.18f, 0.2f, 0.08f), Dark);
        }

        s.Rod(new(0.38f, 1.1f, 0f), new(0.38f, 1.95f, 0f), 0.06f, Dark, 6, 0.03f);
    }

    private static void NightVision(Shape s)
    {
        s.Block(new(0f, 0.2f, 0.15f), new(1.9f, 0.7f, 0.5f), Dark);
        foreach (float x in new[] { -0.52f, 0.52f })
        {
            // The profile starts 0.1 behind the pose, at z 0.05, so the tube grows out of the
            // housing, which spans -0.1 to 0.4. The lens at 0.9 lies 0.02 behind the rim.
            s.Within(Pose(x, 0.05f, -0.05f, turnX: -90f), () => s.Turn(Vector3.Zero, 11,
                (0.42f, -0.1f, Black), (0.42f, 0.55f, Black), (0.5f, 0.58f, DarkOlive), (0.5f, 0.9f, DarkOlive),
                (0.4f, 0.92f, Dark), (0f, 0.9f, Tones.Hex(0x7FE07A))));
        }

        s.Bend(0.09f, Olive, 5, new(-0.95f, 0.3f, 0.3f), new(-1.35f, 0.4f, 1f), new(0f, 0.5f, 1.7f), new(1.35f, 0.4f, 1f),
            new(0.95f, 0.3f, 0.3f));
        s.Block(new(0f, 0.62f, 0f), new(0.4f, 0.26f, 0.4f), Olive);
    }

    private static void HandCharger(Shape s)
    {
        s.Plate(0f, 0.7f, Green, 0.1f, new(-0.7f, -0.7f), new(-0.7f, 0.6f), new(0.6f, 0.6f), new(0.6f, -0.7f));
        s.Within(Pose(-0.05f, -0.05f, -0.34f, turnX: -90f),
            () => s.Turn(Vector3.Zero, 12, (0.45f, 0f, Copper), (0.45f, 0.12f, Copper), (0.3f, 0.14f, Brass), (0f, 0.14f, Dark)));
        s.Bend(0.06f, Steel, 5, new(0.55f, -0.05f, 0f), new(0.95f, -0.05f, 0f), new(0.95f, 0.6f, 0f));
        // The grip starts where the crank's bend ends, at 0.95, 0.6, 0, so the two must be moved
        // together.
        s.Rod(new(0.95f, 0.6f, 0f), new(0.95f, 0.95f, 0f), 0.13f, DarkWalnut);
        s.Bend(0.05f, Black, 5, new(-0.4f, 0.6f, 0f), new(-0.4f, 0.95f, 0f), new(0.1f, 1.05f, 0f), new(0.15f, 0.85f, 0f));
    }

    private static void CarryFrame(Shape s)
    {
        foreach (float x in new[] { -0.85f, 0.85f })
        {
            // The factors pull the posts inwards as they rise: x is 0.85 at the foot, 0.782 at y
            // 1.6 and 0.68 at the top. Because they multiply x, they serve both sides.
            s.Bend(0.09f, Walnut, 6, new(x, -1.7f, 0.4f), new(x, -1.5f, 0f), new(x * 0.92f, 1.6f, 0f), new(x * 0.8f, 1.85f,
                0.1f));
            s.Plate(-0.16f, 0.1f, Leather, 0.02f, new(x * 0.4f, 1.2f), new(x * 0.62f, 1.25f), new(x * 0.86f, -0.9f),
                new(x * 0.62f, -0.95f));
        }

        foreach (float y in new[] { -1.45f, -0.5f, 0.45f, 1.4f })
        {
            s.Rod(new(-0.95f, y, 0f), new(0.95f, y, 0f), 0.08f, Walnut, 6);
        }

        s.Plate(0.12f, 0.1f, Olive, 0.02f, new(-0.75f, -0.35f), new(-0.72f, 0.95f), new(0.72f, 0.95f), new(0.75f, -0.35f));
        s.Rod(new(-0.95f, -1.25f, 0.5f), new(0.95f, -1.25f, 0.5f), 0.35f, Tan, 9);
        s.Rod(new(-0.5f, -1.25f, 0.5f), new(-0.38f, -1.25f, 0.5f), 0.37f, Leather, 9);
        s.Rod(new(0.38f, -1.25f, 0.5f), new(0.5f, -1.25f, 0.5f), 0.37f, Leather, 9);
    }

    private static void ReflexSight(Shape s)
    {
        s.Block(new(0f, -0.6f, 0f), new(1.1f, 0.3f, 1f), Dark);
        s.Block(new(0f, -0.38f, 0.35f), new(0.8f, 0.25f, 0.35f), Black);
        s.Plate(-0.3f, 0.2f, Black, 0.03f, new(-0.6f, -0.5f), new(-0.6f, 0.55f), new(-0.35f, 0.8f), new(0.35f, 0.8f),
            new(0.6f, 0.55f), new(0.6f, -0.5f));
        s.Plate(-0.41f, 0.03f, Tones.Hex(0x8FB3B8), 0f, new(-0.45f, -0.35f), new(-0.45f, 0.48f), new(-0.28f, 0.64f),
            new(0.28f, 0.64f), new(0.45f, 0.48f), new(0.45f, -0.35f));
        // The material holds for what is drawn after it is set, so it is set back right after the
        // dot, or later pieces would glow too. The dot's back, at -0.43, is just in front of the
        // pane, which ends at -0.425.
        s.Material = "Glow";
        s.Block(new(0f, 0.12f, -0.44f), new(0.16f, 0.16f, 0.02f), Tones.Hex(0xFF4A30));
        s.Material = "Solid";
    }

    private static void Scope(Shape s)
    {
        Telescope(s, 0f, 0f, 3.2f, 0.32f);
        s.Block(new(-0.55f, -0.36f, 0f), new(0.2f, 0.3f, 0.4f), Steel);
        s.Block(new(0.25f, -0.36f, 0f), new(0.2f, 0.3f, 0.4f), Steel);
        // The rail's top, at -0.47, overlaps the feet of the mounts, at -0.51, and it runs from x
        // -0.75 to 0.45, so both stand on it.
        s.Block(new(-0.15f, -0.52f, 0f), new(1.2f, 0.1f, 0.36f), Dark);
    }

    private static void Silencer(Shape s)
    {
        s.Rod(new(-1.6f, 0f, 0f), new(-1.3f, 0f, 0f), 0.2f, Steel, 10);
        s.Rod(new(-1.3f, 0f, 0f), new(1.5f, 0f, 0f), 0.38f, Black, 10);
        for (int i = 0; i < 4; i++)
        {
            s.Rod(new(-1f + (i * 0.55f), 0f, 0f), new(-0.85f + (i * 0.55f), 0f, 0f), 0.41f, Dark, 10);
        }

        s.Rod(new(1.5f, 0f, 0f), new(1.6f, 0f, 0f), 0.38f, Steel, 10, 0.3f);
        // The bore is a black disc 0.01 thick on the solid end, so no hole has to be modelled.
        s.Rod(new(1.6f, 0f, 0f), new(1.61f, 0f, 0f), 0.14f, Black, 8);
    }

    private static void Foregrip(Shape s)
    {
        s.Block(new(0f, 0.8f, 0f), new(1.3f, 0.3f, 0.6f), Steel);
        s.Block(new(0f, 0.58f, 0f), new(0.9f, 0.2f, 0.5f), Dark);
        // The profile ends at radius 0.28 and so leaves the top open. Height 1.5 comes to y 0.5,
        // which is inside the block above, as that begins at 0.48.
        s.Turn(new(0f, -1f, 0f), 9, (0f, 0f, Black), (0.34f, 0f, Black), (0.38f, 0.1f, Black), (0.3f, 0.5f, Dark),
            (0.34f, 0.6f, Black), (0.28f, 0.95f, Dark), (0.32f, 1.05f, Black), (0.28f, 1.5f, Dark));
    }

    private static void HeartEmber(Shape s)
    {
        Glow(s, () =>
        {
            s.Lump(new(-0.28f, 0.2f, 0f), new(0.5f, 0.48f, 0.45f), 0.08f, Tones.Hex(0xC8321E), Tones.Hex(0xFF8A4A), 1);
            s.Lump(new(0.28f, 0.22f, 0f), new(0.5f, 0.5f, 0.45f), 0.08f, Tones.Hex(0xC8321E), Tones.Hex(0xFF7A3E), 1);
            s.Lump(new(0f, -0.25f, 0f), new(0.5f, 0.62f, 0.42f), 0.06f, Tones.Hex(0x8E1F18), Tones.Hex(0xF0552E), 1);
        });
        s.Bend(0.07f, Black, 5, new(-0.75f, 0.3f, -0.1f), new(-0.2f, 0.05f, -0.5f), new(0.1f, -0.45f, -0.42f),
            new(0.05f, -0.9f, 0f));
        // Ends at 0.1, -0.45, -0.42, which is also a point of the first bend, so that the two
        // join. Both are drawn outside Glow to stay dark against the ember.
        s.Bend(0.07f, Black, 5, new(0.7f, 0.4f, -0.1f), new(0.35f, -0.05f, -0.48f), new(0.1f, -0.45f, -0.42f));
    }

    private static void FrostEmber(Shape s)
    {
        s.Lump(new(0f, -0.65f, 0f), new(0.6f, 0.25f, 0.5f), 0.2f, Dark, Steel);
        Glow(s, () =>
        {
            foreach ((float x, float turn, float length, float radius) in new[] { (0f, 0f, 1.6f, 0.28f),
                (-0.25f, 32f, 1.1f, 0.2f), (0.28f, -28f, 1.2f, 0.22f), (0.1f, -58f, 0.8f, 0.15f), (-0.1f, 62f, 0.75f, 0.14f) })
            {
                s.Within(Pose(x, -0.6f, 0f, turnZ: turn), () =>
                {
                    // The shaft takes 70 % of the length and the tip the rest: 1.12 and 0.48 for a
                    // length of 1.6. Both have the full radius where they meet, so there is no
                    // step. The pose turns each crystal about its foot, and the signs of the turns
                    // make the crystals fan outwards.
                    s.Tube(Vector3.Zero, new(0f, length * 0.7f, 0f), radius * 0.7f, radius, 5, Tones.Hex(0x4E93B8),
                        colorTo: Tones.Hex(0x9AD4E8));
                    s.Tube(new(0f, length * 0.7f, 0f), new(0f, length, 0f), radius, 0.01f, 5, Tones.Hex(0xC4ECF5));
                });
            }
        });
    }

    private static void MossEmber(Shape s)
    {
        Glow(s, () => s.Lump(Vector3.Zero, new(0.6f, 0.7f, 0.6f), 0.12f, Tones.Hex(0x6FAF2E), Tones.Hex(0xD8F27A), 1));
        for (int i = 0; i < 9; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 2.4f);
            // While y rises from -0.7 to 0.58, the reach follows a circle, so the clumps hug the
            // round core: at y -0.7 it is the root of 0.51 times 0.62, about 0.44. The floor of
            // 0.1 keeps the root valid should y ever go beyond 1 either way. Steps of 2.4 radians,
            // about 137.5 degrees, keep the clumps from lining up.
            float y = -0.7f + (i * 0.16f), reach = MathF.Sqrt(MathF.Max(0.1f, 1f - (y * y))) * 0.62f;
            s.Lump(new(sine * reach, y, cosine * reach), new(0.34f, 0.24f, 0.34f), 0.25f, Tones.Hex(0x3E5A2E),
                Tones.Hex(0x6D8A3C));
        }
    }

    private static void FeatherEmber(Shape s)
    {
        Glow(s, () =>
        {
            s.Within(Pose(0f, 0f, 0f, turnZ: -32f), () =>
            {
                s.Plate(0f, 0.16f, Tones.Hex(0xF2D98A), 0.05f, new(-0.05f, -1f), new(-0.42f, -0.3f), new(-0.4f, 0.45f),
                    new(-0.05f, 1.15f), new(0.05f, 1.15f), new(0.2f, 0.5f), new(0.34f, -0.1f), new(0.24f, -0.6f));
                // Three layers lie one before the other: the vane's front is at -0.08, that of the
                // barbs below at -0.105 and that of this quill at -0.11.
                s.Plate(-0.08f, 0.06f, Tones.Hex(0xFFFBE0), 0f, new(-0.06f, -1.3f), new(-0.07f, 0.9f), new(0.02f, 0.9f),
                    new(0.05f, -1.3f));
                for (int i = 0; i < 4; i++)
                {
                    float y = -0.5f + (i * 0.35f);
                    s.Plate(-0.085f, 0.04f, Tones.Hex(0xC99A3E), 0f, new(-0.38f, y + 0.2f), new(-0.36f, y + 0.27f),
                        new(-0.07f, y + 0.02f), new(-0.07f, y - 0.05f));
                }
            });
        });
    }

    private static void StoneEmber(Shape s)
    {
        s.Lump(Vector3.Zero, new(0.9f, 0.72f, 0.7f), 0.16f, Tones.Hex(0x55504A), Tones.Hex(0x8E877B), 1);
        Glow(s, () =>
        {
            s.Bend(0.07f, Tones.Hex(0xFFA83C), 5, new(-0.8f, 0.1f, -0.35f), new(-0.35f, 0.25f, -0.66f),
                new(-0.05f, -0.05f, -0.74f), new(0.35f, 0.1f, -0.68f), new(0.75f, -0.15f, -0.42f));
            // This branch and the next start at inner points of the first crack, so if those
            // points move, the starts must move too.
            s.Bend(0.06f, Tones.Hex(0xFFC85A), 5, new(-0.05f, -0.05f, -0.74f), new(-0.1f, -0.45f, -0.6f),
                new(0.1f, -0.68f, -0.3f));
            s.Bend(0.05f, Tones.Hex(0xFFC85A), 5, new(-0.35f, 0.25f, -0.66f), new(-0.25f, 0.6f, -0.4f));
        });
    }

    private static void DewEmber(Shape s)
    {
        Vector3 deep = Tones.Hex(0x2C7E86), light = Tones.Hex(0x8FE6DC);
        Glow(s, () => s.Turn(new(0f, -0.8f, 0f), 9,
            (0f, 0f, deep), (0.35f, 0.08f, deep), (0.6f, 0.4f, Tones.Mix(deep, light, 0.35f)),
            (0.58f, 0.75f, Tones.Mix(deep, light, 0.6f)), (0.32f, 1.2f, light), (0f, 1.75f, Tones.Hex(0xD5FBF2))));
        // The profile climbs to the rim at 0.42 and comes back down inside to 0.1, which makes a
        // hollow cup. The drop is 0.6 in radius at its widest and so sits within the rim of 0.66.
        s.Turn(new(0f, -0.9f, 0f), 9, (0.3f, 0f, Brass), (0.62f, 0.3f, Brass), (0.66f, 0.42f, Brass), (0.62f, 0.44f, Brass),
            (0.3f, 0.1f, Dark));
    }

    /// <summary>
    /// The outline runs from the left hem up to the armpit, round the sleeve and over the shoulder
    /// to the neck, then the same way back mirrored, so a corner that moves needs its twin moved
    /// with x negated. The plate is centred on z 0, so its front is at minus half the thickness,
    /// which the callers' details rely on.
    /// </summary>
    private static void Coat(Shape s, Vector3 color, float thickness)
    {
        s.Plate(0f, thickness, color, 0.12f,
            new(-0.8f, -1.5f), new(-0.8f, 0.5f), new(-1.2f, -1f), new(-1.62f, -0.9f), new(-1.1f, 1f), new(-0.45f, 1.3f),
            new(0f, 1.05f),
            new(0.45f, 1.3f), new(1.1f, 1f), new(1.62f, -0.9f), new(1.2f, -1f), new(0.8f, 0.5f), new(0.8f, -1.5f));
    }

    /// <summary>
    /// Mirrored and centred like Coat, but cut in at the shoulders for the arms instead of having
    /// sleeves. A thickness of 0.7 puts the front at -0.35, and 1 puts it at -0.5.
    /// </summary>
    private static void Vest(Shape s, Vector3 color, float thickness)
    {
        s.Plate(0f, thickness, color, 0.16f,
            new(-1f, -1.5f), new(-1.12f, 0.2f), new(-0.85f, 0.62f), new(-0.8f, 1.5f), new(-0.42f, 1.5f), new(-0.3f, 1.05f),
            new(0.3f, 1.05f),
            new(0.42f, 1.5f), new(0.8f, 1.5f), new(0.85f, 0.62f), new(1.12f, 0.2f), new(1f, -1.5f));
    }

    /// <summary>
    /// The front is at -0.15, where the bars begin. They stay below y -0.3, which leaves the upper
    /// part free for the label that LeadPlate adds from about y 0 upwards.
    /// </summary>
    private static void PlateOfArmor(Shape s, Vector3 color, Vector3 mark)
    {
        s.Plate(0f, 0.3f, color, 0.1f, new(-0.9f, -1.2f), new(-0.9f, 0.6f), new(-0.5f, 1.2f), new(0.5f, 1.2f), new(0.9f, 0.6f),
            new(0.9f, -1.2f));
        s.Block(new(0f, -0.35f, -0.17f), new(1.1f, 0.1f, 0.04f), mark);
        s.Block(new(0f, -0.65f, -0.17f), new(0.7f, 0.1f, 0.04f), mark);
    }

    /// <summary>The sign for radiation: three blades round a point.</summary>
    private static void Trefoil(Shape s, float radius)
    {
        // The blades stand at 0, 120 and 240 degrees. Their corners scale with the radius and
        // begin at 0.3 of it, which leaves the middle open. The thickness stays 0.04, so the front
        // is 0.02 before the z of the caller's pose, whatever the radius.
        for (int i = 0; i < 3; i++)
        {
            s.Within(Pose(0f, 0f, 0f, turnZ: i * 120f), () => s.Plate(0f, 0.04f, Black, 0f,
                new(-0.12f * radius, 0.3f * radius), new(-0.55f * radius, 0.9f * radius), new(0f, 1.05f * radius),
                new(0.55f * radius, 0.9f * radius), new(0.12f * radius, 0.3f * radius)));
        }
    }
}
