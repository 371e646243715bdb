/*
 * Builds the models of the game's weapons from plates, rods, blocks and bends, and records where
 * attachments sit on them. Models pairs a name with a Length and a static builder; a builder is
 * handed a Shape and adds pieces to it, returning nothing and keeping no state of its own. Guns
 * and blades are drawn side on, with x along the weapon, y upward and z across it. Frame, Stock,
 * Receiver, Guard and Sights add parts that several weapons have in common, and the builders fit
 * their other pieces round them. Fittings repeats coordinates that the builders draw, so the two
 * have to change together.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static Emberwold.ContentBuilder.Palette;
using static Emberwold.ContentBuilder.Pieces;

namespace Emberwold.ContentBuilder;

/// <summary>Weapons, with the muzzle to the right; they are mirrored at the end.</summary>
internal sealed class Weapons : ItemFamily
{
    protected override string[] Tables => [ItemTables.Weapons];

    /// <summary>
    /// Length is not in the units of the builders: the service pistol is drawn from about x -1.2 to
    /// 1.25, yet its Length is 0.17. Entries are assigned by index, so a repeated name replaces the
    /// earlier one without an error. Each read of the property builds a new dictionary.
    /// </summary>
    protected override Dictionary<string, (float Length, Action<Shape> Build)> Models => new()
    {
        ["ServicePistol"] = (0.17f, ServicePistol),
        ["HeavyPistol"] = (0.22f, HeavyPistol),
        ["Revolver"] = (0.26f, Revolver),
        ["MachinePistol"] = (0.5f, MachinePistol),
        ["Carbine"] = (0.9f, Carbine),
        ["AssaultRifle"] = (0.95f, AssaultRifle),
        ["HuntingRifle"] = (1.15f, HuntingRifle),
        ["MachineGun"] = (1.2f, MachineGun),
        ["RotaryGun"] = (1.1f, RotaryGun),
        ["DoubleShotgun"] = (1.05f, DoubleShotgun),
        ["RepeatingShotgun"] = (1f, RepeatingShotgun),
        ["FlameThrower"] = (1.05f, FlameThrower),
        ["RocketLauncher"] = (1.2f, RocketLauncher),
        ["HuntingBow"] = (1.25f, HuntingBow),
        ["Crossbow"] = (0.8f, Crossbow),
        ["HuntingKnife"] = (0.27f, HuntingKnife),
        ["Hatchet"] = (0.42f, Hatchet),
        ["NailedBat"] = (0.82f, NailedBat),
    };

    /// <summary>
    /// Positions are in the coordinates of the weapon's own builder. The silencer goes where the
    /// last barrel piece ends: (4.45, 0.14) for the carbine is the end of its muzzle rod. Sights
    /// rest on the top edge, such as 0.58 on the service pistol's slide or 0.85 on the assault
    /// rifle's handle. The foregrip's -0.11 is the sloping underside of the handguard at x 1.9.
    /// Names here must match the keys in Models.
    /// </summary>
    protected override Dictionary<string, (string Attachment, Vector3 At)[]> Fittings => new()
    {
        ["ServicePistol"] = [("Silencer", new(1.25f, 0.4f, 0f)), ("ReflexSight", new(-0.5f, 0.58f, 0f))],
        ["HeavyPistol"] = [("Silencer", new(1.42f, 0.45f, 0f)), ("ReflexSight", new(-0.5f, 0.7f, 0f))],
        ["MachinePistol"] = [("Silencer", new(1.85f, 0.27f, 0f)), ("ReflexSight", new(0.1f, 0.5f, 0f))],
        ["Carbine"] = [("Silencer", new(4.45f, 0.14f, 0f)), ("ReflexSight", new(-0.4f, 0.45f, 0f)), ("Scope", new(-0.4f, 0.45f, 0f))],
        ["AssaultRifle"] =
        [
            ("Silencer", new(4.25f, 0.16f, 0f)), ("ReflexSight", new(0f, 0.85f, 0f)), ("Scope", new(0f, 0.85f, 0f)),
            ("Foregrip", new(1.9f, -0.11f, 0f)),
        ],
        ["HuntingRifle"] = [("Silencer", new(4.6f, 0.26f, 0f))],
    };

    private static void ServicePistol(Shape s)
    {
        // The slide's lower edge at y 0.15 meets the top of the outline that Frame draws, so
        // raising one without the other opens a gap. At 0.3 the slide is also a little wider than
        // the 0.28 frame.
        s.Plate(0f, 0.3f, Steel, 0.05f, new(-0.9f, 0.15f), new(-0.9f, 0.58f), new(1f, 0.58f), new(1f, 0.2f), new(0.8f, 0.15f));
        Frame(s, Dark, DarkWalnut, 0.28f);
        s.Rod(new(1f, 0.4f, 0f), new(1.25f, 0.4f, 0f), 0.09f, Dark);
        s.Block(new(0.85f, 0.62f, 0f), new(0.1f, 0.08f, 0.06f), Dark);
    }

    private static void HeavyPistol(Shape s)
    {
        s.Plate(0f, 0.42f, Dark, 0.04f, new(-1.05f, 0.1f), new(-1.05f, 0.7f), new(1.35f, 0.7f), new(1.35f, 0.1f));
        // The steel panel is 0.44 wide against the slide's 0.42, so it stands out slightly on both
        // sides. With equal widths the faces would lie in the same plane and flicker or vanish.
        s.Plate(0f, 0.44f, Steel, 0f, new(-0.95f, 0.2f), new(-0.95f, 0.62f), new(-0.6f, 0.62f), new(-0.6f, 0.2f));
        Frame(s, Tones.Hex(0x5C5346), Tan, 0.36f);
        s.Rod(new(1.3f, 0.45f, 0f), new(1.42f, 0.45f, 0f), 0.12f, Black);
        s.Block(new(1.15f, 0.75f, 0f), new(0.14f, 0.1f, 0.08f), Amber);
    }

    private static void Revolver(Shape s)
    {
        s.Rod(new(0.2f, 0.45f, 0f), new(1.9f, 0.45f, 0f), 0.15f, Steel);
        s.Plate(0f, 0.18f, Steel, 0.02f, new(0.2f, 0.1f), new(0.2f, 0.35f), new(1.6f, 0.35f), new(1.5f, 0.2f));
        // The outline is a C, open to the front, that leaves a window from x -0.55 to 0.35 and y
        // 0.1 to 0.62. The cylinder fits it: its axis at y 0.36 is the middle of the window, and
        // its rods run from x -0.52 to 0.22.
        s.Plate(0f, 0.26f, Dark, 0.03f, new(-0.85f, 0f), new(-0.8f, 0.8f), new(0.35f, 0.8f), new(0.35f, 0.62f),
            new(-0.55f, 0.62f), new(-0.55f, 0.1f), new(0.35f, 0.1f), new(0.35f, -0.05f));
        s.Rod(new(-0.52f, 0.36f, 0f), new(0.2f, 0.36f, 0f), 0.37f, Brass, 8);
        // The steel rod is slightly thicker than the brass one (0.385 against 0.37) and begins
        // further forward, so brass shows only behind it, between x -0.52 and -0.3.
        s.Rod(new(-0.3f, 0.36f, 0f), new(0.22f, 0.36f, 0f), 0.385f, Steel, 8);
        s.Plate(0f, 0.32f, Walnut, 0.08f, new(-0.85f, 0.3f), new(-0.45f, 0f), new(-0.9f, -1.05f), new(-1.45f, -0.85f),
            new(-1.15f, -0.1f));
        s.Plate(0f, 0.1f, Dark, 0f, new(-0.85f, 0.5f), new(-1.2f, 0.9f), new(-0.95f, 0.95f), new(-0.75f, 0.7f));
        Guard(s, -0.3f, -0.02f, 0.6f);
        s.Block(new(1.8f, 0.65f, 0f), new(0.16f, 0.14f, 0.05f), Dark);
    }

    private static void MachinePistol(Shape s)
    {
        s.Plate(0f, 0.4f, Dark, 0.05f, new(-1.1f, -0.05f), new(-1.1f, 0.5f), new(1.2f, 0.5f), new(1.2f, 0.05f),
            new(0.4f, -0.05f));
        s.Rod(new(1.2f, 0.27f, 0f), new(1.85f, 0.27f, 0f), 0.13f, Steel);
        s.Plate(0f, 0.3f, Black, 0.04f, new(-0.55f, 0f), new(-0.15f, 0f), new(-0.3f, -0.95f), new(-0.72f, -0.9f));
        s.Plate(0f, 0.22f, Steel, 0.03f, new(0.35f, 0f), new(0.7f, 0f), new(0.82f, -1.35f), new(0.48f, -1.38f));
        Guard(s, 0.1f, -0.06f, 0.5f);
        // The folding stock is one bent wire that leaves the back of the body at y 0.35 and
        // returns at y 0.08. Both ends have x -1.1, the body's rear edge, and must follow it if
        // the body is made longer or shorter.
        s.Bend(0.05f, Steel, 5, new(-1.1f, 0.35f, 0f), new(-2.3f, 0.3f, 0f), new(-2.4f, -0.45f, 0f), new(-2.2f, -0.45f, 0f),
            new(-1.1f, 0.08f, 0f));
        s.Block(new(0.9f, 0.56f, 0f), new(0.12f, 0.14f, 0.08f), Black);
        s.Block(new(-0.8f, 0.56f, 0f), new(0.12f, 0.14f, 0.16f), Black);
    }

    private static void Carbine(Shape s)
    {
        // The stock's start of -1.15 lies just inside the receiver, whose slanted rear edge is at
        // about x -1.2 at that height. The overlap hides the joint.
        Stock(s, Walnut, -3.25f, -1.15f);
        Receiver(s, Steel, DarkWalnut);
        s.Plate(0f, 0.24f, Dark, 0.04f,
            new(-0.1f, -0.1f), new(0.55f, -0.1f), new(0.72f, -0.75f), new(0.95f, -1.2f), new(0.38f, -1.38f), new(0.08f, -0.8f));
        s.Plate(0f, 0.34f, Walnut, 0.06f, new(1f, -0.1f), new(1f, 0.36f), new(2.35f, 0.3f), new(2.35f, -0.02f));
        s.Rod(new(2.35f, 0.14f, 0f), new(4.15f, 0.14f, 0f), 0.08f, Dark);
        s.Rod(new(1f, 0.44f, 0f), new(2.6f, 0.4f, 0f), 0.07f, Steel);
        // The muzzle piece begins at x 4.1, before the barrel ends at 4.15, so no gap can show
        // between them. Its far end is also the silencer's position in Fittings.
        s.Rod(new(4.1f, 0.14f, 0f), new(4.45f, 0.14f, 0f), 0.13f, Steel);
        Sights(s, 0.45f, 0.55f, 3.7f, 0.36f);
    }

    private static void AssaultRifle(Shape s)
    {
        s.Plate(0f, 0.3f, Dark, 0.05f, new(-3.1f, -0.5f), new(-3.1f, 0.34f), new(-2.2f, 0.34f), new(-2.1f, -0.05f),
            new(-2.6f, -0.5f));
        s.Rod(new(-2.3f, 0.18f, 0f), new(-1f, 0.18f, 0f), 0.14f, Black);
        Receiver(s, Dark, Black);
        s.Plate(0f, 0.24f, Steel, 0.03f, new(-0.05f, -0.1f), new(0.5f, -0.1f), new(0.62f, -1.2f), new(0.1f, -1.25f));
        s.Plate(0f, 0.4f, DarkOlive, 0.08f, new(1f, -0.14f), new(1f, 0.42f), new(2.7f, 0.38f), new(2.7f, -0.08f));
        // Four vents at x 1.3, 1.66, 2.02 and 2.38, all within the handguard's span of 1 to 2.7.
        // The handguard is 0.4 wide, so z -0.2 puts them on its face; only the negative z side
        // gets them.
        for (int i = 0; i < 4; i++)
        {
            s.Block(new(1.3f + (i * 0.36f), 0.14f, -0.2f), new(0.2f, 0.14f, 0.04f), Black);
        }

        s.Rod(new(2.7f, 0.16f, 0f), new(3.9f, 0.16f, 0f), 0.08f, Steel);
        s.Rod(new(3.85f, 0.16f, 0f), new(4.25f, 0.16f, 0f), 0.12f, Black);
        // The carrying handle is an arch whose feet stand on the receiver's top edge at y 0.45.
        // Its own top at 0.85 is the height Fittings gives to both sights, so the two must move
        // together.
        s.Plate(0f, 0.14f, Black, 0f, new(-0.9f, 0.45f), new(-0.7f, 0.85f), new(0.75f, 0.85f), new(0.95f, 0.45f),
            new(0.75f, 0.45f), new(0.6f, 0.7f), new(-0.55f, 0.7f), new(-0.7f, 0.45f));
        s.Plate(0f, 0.06f, Black, 0f, new(2.55f, 0.38f), new(2.68f, 0.8f), new(2.82f, 0.8f), new(2.9f, 0.2f));
    }

    private static void HuntingRifle(Shape s)
    {
        s.Plate(0f, 0.3f, Walnut, 0.07f,
            new(-3.9f, -0.7f), new(-3.95f, 0.05f), new(-2.1f, 0.2f), new(2.2f, 0.16f), new(2.2f, -0.08f), new(-1f, -0.16f),
            new(-1.5f, -0.42f), new(-1.9f, -0.2f));
        s.Rod(new(-1.4f, 0.28f, 0f), new(0.1f, 0.28f, 0f), 0.15f, Steel);
        s.Rod(new(0f, 0.28f, 0f), new(4.6f, 0.26f, 0f), 0.1f, Dark, 8, 0.07f);
        s.Bend(0.05f, Steel, 5, new(-1.1f, 0.28f, -0.1f), new(-1.15f, 0.1f, -0.35f));
        s.Lump(new(-1.16f, 0.06f, -0.38f), new Vector3(0.09f), 0f, Steel, Steel);
        Guard(s, -1.1f, -0.16f, 0.5f);
        // This telescope is part of the model, and Fittings lists no sight for the rifle. The two
        // blocks below carry it: they lie evenly about x -0.3, and their y of 0.5 is halfway
        // between the barrel at 0.28 and the telescope at 0.72.
        Telescope(s, -0.3f, 0.72f, 1.9f, 0.17f);
        s.Block(new(-0.9f, 0.5f, 0f), new(0.1f, 0.24f, 0.1f), Black);
        s.Block(new(0.3f, 0.5f, 0f), new(0.1f, 0.24f, 0.1f), Black);
    }

    private static void MachineGun(Shape s)
    {
        Stock(s, DarkWalnut, -3.6f, -1.5f);
        s.Plate(0f, 0.5f, Dark, 0.06f, new(-1.7f, -0.2f), new(-1.7f, 0.55f), new(1.1f, 0.55f), new(1.3f, 0.3f), new(1.3f, -0.2f));
        s.Plate(0f, 0.26f, Walnut, 0.04f, new(-1.4f, -0.15f), new(-0.95f, -0.15f), new(-1.15f, -1f), new(-1.6f, -0.95f));
        Guard(s, -0.7f, -0.2f, 0.5f);
        // The ammunition box is 0.8 wide, which puts its side face at z -0.4. The label after it
        // is centred at -0.42 so that it is not buried in the box.
        s.Plate(0f, 0.8f, Olive, 0.08f, new(-0.3f, -0.15f), new(1f, -0.15f), new(1f, -1.3f), new(-0.3f, -1.3f));
        s.Block(new(0.35f, -0.7f, -0.42f), new(0.7f, 0.3f, 0.03f), Bone);
        // Five cartridges stand side by side from x -0.15 to 0.65, above the box. Their z of -0.5
        // keeps them clear of the body, whose side is at -0.25.
        for (int i = 0; i < 5; i++)
        {
            s.Rod(new(-0.15f + (i * 0.2f), 0.05f, -0.5f), new(-0.15f + (i * 0.2f), 0.4f, -0.5f), 0.07f, Brass, 6);
        }

        s.Rod(new(1.2f, 0.2f, 0f), new(4.4f, 0.2f, 0f), 0.13f, Steel);
        s.Rod(new(1.3f, -0.05f, 0f), new(3.3f, -0.05f, 0f), 0.08f, Dark);
        s.Rod(new(4.3f, 0.2f, 0f), new(4.8f, 0.2f, 0f), 0.16f, Dark, 8, 0.22f);
        // The two bipod legs start from one point under the barrel and differ only in the sign of
        // z. Change both lines alike to keep the legs even.
        s.Bend(0.07f, Dark, 5, new(3.4f, 0.1f, 0f), new(3.8f, -1.15f, -0.4f), new(4f, -1.2f, -0.42f));
        s.Bend(0.07f, Dark, 5, new(3.4f, 0.1f, 0f), new(3.8f, -1.15f, 0.4f), new(4f, -1.2f, 0.42f));
        s.Plate(0f, 0.12f, Walnut, 0f, new(1.4f, 0.35f), new(1.6f, 0.85f), new(2.3f, 0.85f), new(2.3f, 0.7f), new(1.75f, 0.68f),
            new(1.6f, 0.3f));
        Sights(s, 0.5f, 0.6f, 3.9f, 0.36f);
    }

    private static void RotaryGun(Shape s)
    {
        // Six barrels stand on a circle of radius 0.28, one every third of pi, which makes a full
        // turn; another count needs another step. The first, with sine 0 and cosine 1, lies at y 0
        // and z 0.28. They start at x 0.6, inside the housing that ends at 0.7, so their rear ends
        // are hidden.
        for (int i = 0; i < 6; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 3f);
            s.Rod(new(0.6f, sine * 0.28f, cosine * 0.28f), new(4.3f, sine * 0.28f, cosine * 0.28f), 0.1f, Steel, 7);
        }

        // The clamps are 0.45 thick from the axis, enough to enclose the barrels, which reach 0.28
        // + 0.1 = 0.38. A wider circle of barrels needs larger clamps.
        foreach (float x in new[] { 1.6f, 3f, 4f })
        {
            s.Rod(new(x, 0f, 0f), new(x + 0.16f, 0f, 0f), 0.45f, Dark, 10);
        }

        s.Rod(new(-1.3f, 0f, 0f), new(0.7f, 0f, 0f), 0.55f, Dark, 10);
        s.Rod(new(-2.4f, 0f, 0f), new(-1.3f, 0f, 0f), 0.38f, Olive, 10);
        s.Block(new(-0.3f, -0.75f, 0f), new(1.3f, 0.8f, 0.7f), Olive);
        s.Block(new(-0.3f, -0.75f, -0.36f), new(0.7f, 0.3f, 0.02f), Yellow);
        s.Bend(0.1f, Black, 6, new(-0.9f, 0.4f, 0f), new(-0.9f, 1.05f, 0f), new(0.6f, 1.05f, 0f), new(0.6f, 0.4f, 0f));
        s.Bend(0.1f, Black, 6, new(-2.3f, 0.1f, 0f), new(-2.9f, 0.3f, 0f), new(-3f, -0.8f, 0f), new(-2.3f, -0.3f, 0f));
    }

    private static void DoubleShotgun(Shape s)
    {
        s.Plate(0f, 0.32f, DarkWalnut, 0.06f,
            new(-3.3f, -0.75f), new(-3.35f, 0f), new(-1.5f, 0.4f), new(-0.9f, 0.38f), new(-0.95f, 0f), new(-1.4f, -0.12f));
        s.Plate(0f, 0.38f, Steel, 0.04f, new(-1f, -0.05f), new(-0.95f, 0.42f), new(0.1f, 0.42f), new(0.15f, -0.05f));
        s.Plate(0f, 0.36f, Walnut, 0.05f, new(0.1f, -0.06f), new(0.1f, 0.2f), new(1.7f, 0.16f), new(1.7f, -0.06f));
        // The barrels lie 0.12 to either side of the middle and have a radius of 0.12, so they
        // just touch. Changing one of these numbers alone makes them overlap or part.
        foreach (float z in new[] { -0.12f, 0.12f })
        {
            s.Rod(new(0.1f, 0.3f, z), new(4.2f, 0.3f, z), 0.12f, Dark);
        }

        Guard(s, -0.55f, -0.05f, 0.5f);
        s.Block(new(4.1f, 0.45f, 0f), new(0.06f, 0.08f, 0.06f), Brass);
    }

    private static void RepeatingShotgun(Shape s)
    {
        s.Plate(0f, 0.3f, Black, 0.06f, new(-3.2f, -0.62f), new(-3.2f, 0.12f), new(-1.3f, 0.32f), new(-1.1f, -0.1f),
            new(-1.8f, -0.2f));
        s.Plate(0f, 0.26f, Black, 0.05f, new(-1.35f, 0f), new(-0.9f, 0f), new(-1.25f, -0.85f), new(-1.65f, -0.75f));
        s.Plate(0f, 0.36f, Dark, 0.04f, new(-1.2f, -0.08f), new(-1.2f, 0.44f), new(0.5f, 0.44f), new(0.5f, -0.08f));
        s.Block(new(-0.2f, 0.2f, -0.19f), new(0.6f, 0.2f, 0.03f), Steel);
        s.Rod(new(0.4f, 0.3f, 0f), new(4f, 0.3f, 0f), 0.12f, Steel);
        s.Rod(new(0.4f, 0.02f, 0f), new(3.5f, 0.02f, 0f), 0.12f, Dark);
        s.Plate(0f, 0.44f, Amber, 0.08f, new(1.3f, -0.2f), new(1.3f, 0.16f), new(2.6f, 0.16f), new(2.6f, -0.2f));
        // Four ribs at x 1.5, 1.8, 2.1 and 2.4 lie within the pump's span of 1.3 to 2.6. The pump
        // is 0.44 wide, so its face is at z -0.22 and ribs at -0.23 stand just proud of it.
        for (int i = 0; i < 4; i++)
        {
            s.Block(new(1.5f + (i * 0.3f), -0.02f, -0.23f), new(0.08f, 0.3f, 0.02f), BrightRust);
        }

        Guard(s, -0.6f, -0.08f, 0.5f);
        s.Block(new(3.85f, 0.46f, 0f), new(0.1f, 0.1f, 0.08f), White);
    }

    private static void FlameThrower(Shape s)
    {
        s.Rod(new(-1.2f, 0.35f, 0f), new(3.4f, 0.35f, 0f), 0.13f, Steel);
        s.Rod(new(3.2f, 0.35f, 0f), new(3.9f, 0.35f, 0f), 0.16f, Dark, 8, 0.3f);
        s.Bend(0.05f, Copper, 5, new(0.8f, 0.1f, 0f), new(3.3f, 0.05f, 0f), new(3.8f, 0.2f, 0f));
        // The tank is three rods with matching radii where they meet. The last number of a tapered
        // rod belongs to its second end, so the front cap narrows from 0.52 to 0.2 while the rear
        // cap, also drawn towards the front, widens from 0.2 to 0.52. The yellow band is 0.535
        // thick to stay visible over the tank.
        s.Rod(new(-0.9f, -0.65f, 0f), new(1.4f, -0.65f, 0f), 0.52f, Red, 10);
        s.Rod(new(1.4f, -0.65f, 0f), new(1.65f, -0.65f, 0f), 0.52f, Red, 10, 0.2f);
        s.Rod(new(-1.15f, -0.65f, 0f), new(-0.9f, -0.65f, 0f), 0.2f, Red, 10, 0.52f);
        s.Rod(new(0f, -0.65f, 0f), new(0.3f, -0.65f, 0f), 0.535f, Yellow, 10);
        s.Plate(0f, 0.24f, Black, 0.04f, new(-1.5f, 0.25f), new(-1.05f, 0.25f), new(-1.4f, -0.6f), new(-1.85f, -0.5f));
        s.Bend(0.09f, Black, 6, new(-1.1f, 0.35f, 0f), new(-2.6f, 0.3f, 0f), new(-2.9f, -0.3f, 0f), new(-2.6f, -0.35f, 0f));
        s.Bend(0.08f, Black, 6, new(1.7f, -0.65f, 0f), new(2.2f, -0.6f, 0f), new(2.3f, 0.3f, 0f));
        s.Rod(new(1.2f, 0.5f, 0f), new(1.2f, 1f, 0f), 0.1f, DarkWalnut);
    }

    private static void RocketLauncher(Shape s)
    {
        s.Rod(new(-3.1f, 0.2f, 0f), new(1.9f, 0.2f, 0f), 0.24f, DarkOlive, 10);
        // The rear funnel narrows from 0.5 to 0.24, the thickness of the main tube it joins at x
        // -3.1. The rocket in front is likewise a chain of pieces, each beginning at the x where
        // the one before it ends.
        s.Tube(new(-3.9f, 0.2f, 0f), new(-3.1f, 0.2f, 0f), 0.5f, 0.24f, 10, Dark, closeFrom: true);
        s.Rod(new(-1.4f, 0.2f, 0f), new(0.5f, 0.2f, 0f), 0.31f, Walnut, 10);
        s.Rod(new(1.9f, 0.2f, 0f), new(2.5f, 0.2f, 0f), 0.16f, Steel, 10, 0.38f);
        s.Rod(new(2.5f, 0.2f, 0f), new(2.8f, 0.2f, 0f), 0.42f, Olive, 10);
        s.Rod(new(2.8f, 0.2f, 0f), new(4.2f, 0.2f, 0f), 0.42f, Olive, 10, 0.06f);
        s.Plate(0f, 0.22f, DarkWalnut, 0.04f, new(0.65f, 0f), new(1.05f, 0f), new(0.9f, -0.9f), new(0.5f, -0.85f));
        s.Plate(0f, 0.22f, DarkWalnut, 0.04f, new(-0.6f, 0f), new(-0.2f, 0f), new(-0.4f, -0.85f), new(-0.8f, -0.8f));
        Guard(s, 1.25f, -0.03f, 0.45f);
        s.Plate(0f, 0.1f, Black, 0f, new(0.6f, 0.4f), new(0.65f, 0.95f), new(1.3f, 0.95f), new(1.3f, 0.75f), new(0.85f, 0.4f));
    }

    private static void HuntingBow(Shape s)
    {
        // The bow lies along x and the arrow points up y, unlike the guns. Points run from one tip
        // to the other, and the string is drawn between the first and last, so it follows when the
        // tips are moved.
        Vector3[] limb =
        [
            new(-3.6f, -0.95f, 0f), new(-3.2f, -0.5f, 0f), new(-2.4f, 0.1f, 0f), new(-1.4f, 0.55f, 0f), new(-0.5f, 0.7f, 0f),
            new(0.5f, 0.7f, 0f), new(1.4f, 0.55f, 0f), new(2.4f, 0.1f, 0f), new(3.2f, -0.5f, 0f), new(3.6f, -0.95f, 0f),
        ];
        for (int i = 1; i < limb.Length; i++)
        {
            // Boards are thickest in the middle and thin out towards the tips. The centre board
            // has ends at -0.5 and 0.5, so middle is 1 and the sizes are 0.34 and 0.3; the
            // outermost have an x sum of 6.8, so middle is about 0.24 and the sizes are about 0.19
            // and 0.15. A sum above 9 would turn middle negative.
            float middle = 1f - (MathF.Abs(limb[i].X + limb[i - 1].X) / 9f);
            s.Board(limb[i - 1], limb[i], 0.14f + (0.2f * middle), 0.1f + (0.2f * middle), i == 5 ? Leather : Walnut);
        }

        s.Rod(new(-0.6f, 0.7f, 0f), new(0.6f, 0.7f, 0f), 0.2f, Leather, 8);
        s.Rod(limb[0], limb[^1], 0.035f, Bone, 5);
        Arrow(s, new(0f, -1f, 0.06f), new(0f, 1.6f, 0.06f), Red);
    }

    private static void Crossbow(Shape s)
    {
        // The crossbow is drawn from above: y runs across it and negative z is its upper side. The
        // stock is 0.5 wide, so its upper face is at z -0.25, and the bolt, string and catch lie
        // beyond that.
        s.Plate(0f, 0.5f, Walnut, 0.08f, new(-3f, -0.45f), new(-3f, 0.35f), new(-1.2f, 0.22f), new(2.2f, 0.2f), new(2.2f, -0.2f),
            new(-1.2f, -0.24f));
        Vector3[] limb = [new(0.9f, 1.7f, 0f), new(1.6f, 1.25f, 0f), new(2f, 0.5f, 0f), new(2f, -0.5f, 0f), new(1.6f, -1.25f, 0f),
            new(0.9f, -1.7f, 0f)];
        for (int i = 1; i < limb.Length; i++)
        {
            s.Board(limb[i - 1], limb[i], 0.3f, 0.16f, i == 3 ? Dark : Steel);
        }

        // The string goes from limb tip to limb tip by way of x -0.5, where the bolt's tail
        // begins, so the weapon looks drawn. Move the string's middle point and the bolt together.
        s.Bend(0.035f, Bone, 5, limb[0], new(-0.5f, 0f, -0.3f), limb[^1]);
        s.Rod(new(-0.5f, 0f, -0.34f), new(2.5f, 0f, -0.34f), 0.06f, Bone, 6);
        s.Rod(new(2.5f, 0f, -0.34f), new(2.85f, 0f, -0.34f), 0.11f, Dark, 6, 0.01f);
        s.Bend(0.06f, Steel, 5, new(2.2f, 0.2f, 0f), new(2.8f, 0.3f, 0f), new(2.8f, -0.3f, 0f), new(2.2f, -0.2f, 0f));
        s.Block(new(-0.7f, 0f, -0.3f), new(0.4f, 0.3f, 0.14f), Dark);
    }

    private static void HuntingKnife(Shape s)
    {
        s.Plate(0f, 0.08f, Bone, 0.02f, new(-0.2f, -0.18f), new(-0.2f, 0.22f), new(1.4f, 0.22f), new(2.05f, -0.02f),
            new(1.6f, -0.18f));
        // The crosspiece covers x -0.3 to -0.14, which hides both the blade's root at -0.2 and the
        // front of the handle at -0.3.
        s.Plate(0f, 0.22f, Brass, 0.02f, new(-0.3f, -0.36f), new(-0.3f, 0.36f), new(-0.14f, 0.36f), new(-0.14f, -0.36f));
        s.Plate(0f, 0.26f, DarkWalnut, 0.05f, new(-1.5f, -0.24f), new(-1.62f, 0.12f), new(-1.4f, 0.22f), new(-0.3f, 0.18f),
            new(-0.3f, -0.2f));
        // The rivets reach z 0.16 to either side while the handle, 0.26 wide, ends at 0.13, so the
        // heads stick out by 0.03.
        s.Rod(new(-1.25f, -0.02f, -0.16f), new(-1.25f, -0.02f, 0.16f), 0.05f, Brass, 6);
        s.Rod(new(-0.6f, -0.02f, -0.16f), new(-0.6f, -0.02f, 0.16f), 0.05f, Brass, 6);
    }

    private static void Hatchet(Shape s)
    {
        s.Plate(0f, 0.2f, Walnut, 0.05f, new(-2.6f, -0.32f), new(-2.6f, 0f), new(1.4f, 0.16f), new(1.4f, -0.12f),
            new(-1.6f, -0.18f));
        // The head is wider than the handle (0.26 against 0.2) and so wraps round it. The thinner
        // steel edge starts at y -0.15, a little inside the head, to leave no seam.
        s.Plate(0f, 0.26f, Dark, 0.05f, new(0.75f, 0.3f), new(1.45f, 0.3f), new(1.5f, -0.2f), new(0.8f, -0.22f));
        s.Plate(0f, 0.14f, Steel, 0.05f, new(0.8f, -0.15f), new(1.5f, -0.15f), new(1.8f, -1f), new(0.35f, -0.95f));
        s.Rod(new(-2.3f, -0.15f, 0f), new(-1.6f, -0.1f, 0f), 0.18f, Red, 8);
    }

    private static void NailedBat(Shape s)
    {
        s.Rod(new(-3.3f, 0f, 0f), new(-3.1f, 0f, 0f), 0.2f, DarkWalnut, 9);
        // Radii agree where the pieces meet: 0.26 at x 0.2 and 0.36 at x 2.8. The grip tape must
        // stay thicker than the wood beneath, which grows from about 0.134 at x -3 to 0.173 at x
        // -2; the tape goes from 0.16 to 0.18.
        s.Tube(new(-3.1f, 0f, 0f), new(0.2f, 0f, 0f), 0.13f, 0.26f, 9, Walnut);
        s.Rod(new(-3f, 0f, 0f), new(-2f, 0f, 0f), 0.16f, Bone, 9, 0.18f);
        s.Tube(new(0.2f, 0f, 0f), new(2.8f, 0f, 0f), 0.26f, 0.36f, 9, Walnut);
        s.Rod(new(2.8f, 0f, 0f), new(3f, 0f, 0f), 0.36f, Walnut, 9, 0.2f);
        // Nine nails advance from x 0.7 to 2.7, each turned 2.4 radians, about 137.5 degrees, from
        // the last, so they spread round the bat without forming rows. They start 0.25 from the
        // axis, inside the wood, and end at 0.75.
        for (int i = 0; i < 9; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 2.4f);
            float x = 0.7f + (i * 0.25f);
            s.Rod(new(x, sine * 0.25f, cosine * 0.25f), new(x + 0.05f, sine * 0.75f, cosine * 0.75f), 0.05f, Steel, 5, 0.02f);
        }
    }

    /// <summary>The lower half of a pistol: frame, guard and grip.</summary>
    private static void Frame(Shape s, Vector3 metal, Vector3 grip, float width)
    {
        // The shape is fixed in place with its top at y 0.15, and only the width varies. The grip
        // panel is 0.05 wider than the frame so that it shows on both sides. The trigger guard is
        // a plate of its own here, so callers need not call Guard.
        s.Plate(0f, width, metal, 0.04f,
            new(-1f, 0.15f), new(0.9f, 0.15f), new(0.85f, 0f), new(-0.15f, -0.05f), new(-0.1f, -0.4f), new(-0.35f, -0.45f),
            new(-0.55f, -1.05f), new(-1.2f, -0.95f), new(-0.9f, -0.1f));
        s.Plate(0f, width + 0.05f, grip, 0.03f, new(-1.04f, -0.85f), new(-0.6f, -0.95f), new(-0.44f, -0.4f), new(-0.82f, -0.2f));
        s.Plate(0f, 0.08f, metal, 0f, new(-0.15f, -0.4f), new(0.4f, -0.4f), new(0.5f, 0.02f), new(0.42f, 0.02f),
            new(0.32f, -0.32f), new(-0.15f, -0.32f));
    }

    private static void Stock(Shape s, Vector3 color, float end, float start)
    {
        // Both end and start are x positions, with end the smaller one at the shoulder. Some
        // points are set back from start by up to 0.8, so a stock not clearly longer than that
        // would fold over itself. The black butt plate is 0.02 wider than the wood and overlaps
        // its rear edge.
        s.Plate(0f, 0.34f, color, 0.06f,
            new(end, -0.58f), new(end - 0.05f, 0.22f), new(start - 0.5f, 0.42f), new(start, 0.25f), new(start - 0.1f, -0.2f),
            new(start - 0.8f, -0.22f));
        s.Plate(0f, 0.36f, Black, 0.02f, new(end - 0.08f, -0.6f), new(end - 0.12f, 0.24f), new(end + 0.02f, 0.25f),
            new(end + 0.05f, -0.58f));
    }

    private static void Receiver(Shape s, Vector3 color, Vector3 grip)
    {
        // The body always fills about x -1.3 to 1.05 with its top at y 0.45. Callers rely on this:
        // both handguards begin at x 1. The guard and trigger are included.
        s.Plate(0f, 0.36f, color, 0.05f, new(-1.3f, -0.1f), new(-1.15f, 0.45f), new(1f, 0.45f), new(1.05f, -0.12f));
        s.Plate(0f, 0.26f, grip, 0.05f, new(-1.15f, -0.1f), new(-0.7f, -0.1f), new(-0.95f, -1f), new(-1.4f, -0.92f));
        Guard(s, -0.35f, -0.1f, 0.55f);
    }

    private static void Guard(Shape s, float x, float y, float width)
    {
        // Here x is the middle, y the upper edge and width the distance between the ends. With
        // -0.35, -0.1 and 0.55 the wire runs from x -0.625 to -0.075 and down to y -0.42. The
        // depth and the trigger do not scale with width.
        s.Bend(0.035f, Dark, 4, new(x - (width / 2f), y, 0f), new(x - (width * 0.35f), y - 0.32f, 0f),
            new(x + (width * 0.35f), y - 0.32f, 0f), new(x + (width / 2f), y, 0f));
        s.Plate(0f, 0.05f, Steel, 0f, new(x - 0.06f, y), new(x + 0.08f, y), new(x + 0.1f, y - 0.22f), new(x + 0.04f, y - 0.22f));
    }

    private static void Sights(Shape s, float rear, float rearY, float front, float frontY)
    {
        s.Block(new(rear, rearY, 0f), new(0.3f, 0.16f, 0.16f), Dark);
        // The front post reaches 0.2 above and below frontY. On the carbine that is y 0.16 to
        // 0.56, so its foot sinks into the barrel, whose axis is at 0.14.
        s.Plate(0f, 0.06f, Dark, 0f, new(front - 0.08f, frontY - 0.2f), new(front - 0.05f, frontY + 0.2f),
            new(front + 0.06f, frontY + 0.2f), new(front + 0.12f, frontY - 0.2f));
    }
}
