/*
 * Builds the models of ammunition and thrown weapons from simple solids. Models ties each name to
 * a length and to a method, and that method adds its blocks, rods, plates and turned forms to the
 * Shape it is given. Small helpers at the end make the parts that several models share: boxes,
 * cartridges and shells. Shapes are built round the origin in units of their own, with y upward
 * and the front towards negative z.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static Emberwold.ContentBuilder.Palette;
using static Emberwold.ContentBuilder.Pieces;

namespace Emberwold.ContentBuilder;

/// <summary>What weapons are loaded with, and what is thrown.</summary>
internal sealed class Ammunition : ItemFamily
{
    protected override string[] Tables => [ItemTables.Ammunition, ItemTables.Specials];

    /// <summary>
    /// Makes a new dictionary whenever it is read. A name entered twice would not fail: the later
    /// entry replaces the earlier one. The number is kept apart from the units used in the methods;
    /// the rocket is listed with 0.6 but built from about -2.1 to 2.2.
    /// </summary>
    protected override Dictionary<string, (float Length, Action<Shape> Build)> Models => new()
    {
        ["Cartridges9x18"] = (0.09f, Cartridges9x18),
        ["Cartridges9x19"] = (0.1f, Cartridges9x19),
        ["Cartridges45"] = (0.12f, Cartridges45),
        ["Cartridges357"] = (0.08f, Cartridges357),
        ["Cartridges545"] = (0.12f, Cartridges545),
        ["Cartridges556"] = (0.1f, Cartridges556),
        ["Cartridges762"] = (0.1f, Cartridges762),
        ["Shells12x70"] = (0.1f, Shells12x70),
        ["Shells12x76"] = (0.11f, Shells12x76),
        ["FuelBottle"] = (0.36f, FuelBottle),
        ["Rocket"] = (0.6f, Rocket),
        ["Arrows"] = (0.7f, Arrows),
        ["Bolts"] = (0.3f, Bolts),
        ["Grenade"] = (0.12f, Grenade),
        ["FireBottle"] = (0.34f, FireBottle),
    };

    private static void Cartridges9x18(Shape s)
    {
        AmmoBox(s, Tan, Red, 1.5f, 0.6f);
        for (int i = 0; i < 5; i++)
        {
            Cartridge(s, new(-0.54f + (i * 0.27f), 0.05f, 0f), 0.11f, 0.45f, Copper);
        }
    }

    private static void Cartridges9x19(Shape s)
    {
        AmmoBox(s, Blue, White, 1.2f, 1f);
        for (int i = 0; i < 8; i++)
        {
            // Two rows of four: the remainder gives the column and whole division the row. Number
            // 5 lands in column 1 of row 1, at x = -0.42 + 0.28 = -0.14 and z = 0.34 - 0.17 =
            // 0.17. The foot at 0.25 is the top of a box of height 1, whose bottom lies at -0.75.
            Cartridge(s, new(-0.42f + (i % 4 * 0.28f), 0.25f, (i / 4 * 0.34f) - 0.17f), 0.12f, 0.5f, Brass);
        }
    }

    private static void Cartridges45(Shape s)
    {
        s.Plate(0f, 0.5f, Dark, 0.05f, new(-0.55f, -0.9f), new(-0.65f, 0.5f), new(0.3f, 0.6f), new(0.5f, -0.8f));
        for (int i = 0; i < 3; i++)
        {
            // The depth of -0.26 lets the brass show on the front of a magazine 0.5 thick, and the
            // small step in x follows its lean.
            s.Block(new(-0.1f + (i * 0.02f), -0.5f + (i * 0.35f), -0.26f), new(0.16f, 0.16f, 0.03f), Brass);
        }

        // The foot at minus half the length puts the middle of the cartridge at the origin, so the
        // pose turns it about its middle and not about its foot.
        s.Within(Pose(0.05f, 0.62f, 0f, turnZ: 96f), () => Cartridge(s, new(0f, -0.45f, 0f), 0.2f, 0.9f, Copper));
        s.Within(Pose(0.85f, -0.85f, -0.1f, turnZ: -8f), () => Cartridge(s, Vector3.Zero, 0.2f, 0.9f, Copper));
    }

    private static void Cartridges357(Shape s)
    {
        s.Turn(new(0f, -0.75f, 0f), 12, (0f, 0f, Black), (0.62f, 0f, Black), (0.62f, 0.35f, Dark), (0.5f, 0.4f, Dark),
            (0f, 0.4f, Dark));
        // Six cartridges, 60 degrees apart on a circle of 0.38. Neighbours on such a circle are
        // also 0.38 apart, more than twice their radius of 0.15, so they stay clear of each other.
        // Their feet at -0.4 sink 0.05 into the disc, whose top is at -0.35.
        for (int i = 0; i < 6; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.PI / 3f);
            Cartridge(s, new(sine * 0.38f, -0.4f, cosine * 0.38f), 0.15f, 1.05f, Bone);
        }

        s.Rod(new(0f, -0.4f, 0f), new(0f, 0.3f, 0f), 0.1f, Steel);
    }

    private static void Cartridges545(Shape s)
    {
        AmmoBox(s, Olive, Bone, 1.5f, 0.9f);
        for (int i = 0; i < 5; i++)
        {
            Cartridge(s, new(-0.54f + (i * 0.27f), 0.2f, 0f), 0.1f, 0.65f, Brass);
        }
    }

    private static void Cartridges556(Shape s)
    {
        s.Block(new(0f, -0.62f, 0f), new(1.8f, 0.14f, 0.34f), Steel);
        for (int i = 0; i < 5; i++)
        {
            // The foot at -0.55 rests on the top of the strip, which is -0.62 plus half of 0.14.
            Cartridge(s, new(-0.68f + (i * 0.34f), -0.55f, 0f), 0.14f, 1.25f, Green);
        }
    }

    private static void Cartridges762(Shape s)
    {
        for (int i = 0; i < 3; i++)
        {
            s.Within(Pose((i * 0.55f) - 0.55f, -0.9f + (i * 0.08f), i * 0.1f, turnZ: -10f),
                () => Cartridge(s, Vector3.Zero, 0.22f, 1.75f, Copper));
        }

        // One band across all three cartridges, which step to the right, upward and back.
        s.Block(new(-0.02f, -0.45f, -0.02f), new(1.55f, 0.2f, 0.56f), Dark);
    }

    private static void Shells12x70(Shape s) => Shells(s, Red, 1.25f, 0.35f);

    private static void Shells12x76(Shape s) => Shells(s, Green, 1.55f, 0.6f);

    private static void FuelBottle(Shape s)
    {
        s.Turn(new(0f, -1.5f, 0f), 12, (0f, 0f, Red), (0.5f, 0f, Red), (0.58f, 0.15f, Dark), (0.58f, 0.3f, Red),
            (0.58f, 1.9f, Red), (0.4f, 2.25f, Red), (0.2f, 2.35f, Red), (0.2f, 2.5f, Steel), (0f, 2.5f, Steel));
        s.Block(new(0f, 1.1f, 0f), new(0.5f, 0.12f, 0.14f), Yellow);
        s.Plate(-0.58f, 0.05f, Yellow, 0f, new(-0.28f, -0.7f), new(-0.3f, -0.25f), new(-0.1f, 0.05f), new(0f, 0.4f),
            new(0.2f, 0f), new(0.3f, -0.3f), new(0.24f, -0.7f));
        // Lies 0.02 nearer the front than the yellow flame, or the larger shape would cover it.
        s.Plate(-0.6f, 0.05f, Red, 0f, new(-0.1f, -0.7f), new(-0.12f, -0.4f), new(0.03f, -0.1f), new(0.13f, -0.4f),
            new(0.1f, -0.7f));
    }

    private static void Rocket(Shape s)
    {
        // Parts follow each other along x and share their end points: -2.1, -0.3, 0.3, 0.7 and
        // 2.2. Moving one joint means changing both parts that meet there. Where a last number is
        // given, the rod tapers to that radius, here from 0.42 to 0.05.
        s.Rod(new(0.7f, 0f, 0f), new(2.2f, 0f, 0f), 0.42f, Olive, 10, 0.05f);
        s.Rod(new(0.3f, 0f, 0f), new(0.7f, 0f, 0f), 0.42f, DarkOlive, 10);
        // Just 0.01 wider than the body it goes round, so that the stripe is not buried in it.
        s.Rod(new(0.52f, 0f, 0f), new(0.62f, 0f, 0f), 0.43f, Yellow, 10);
        s.Rod(new(-0.3f, 0f, 0f), new(0.3f, 0f, 0f), 0.16f, Steel, 10, 0.4f);
        s.Rod(new(-2.1f, 0f, 0f), new(-0.3f, 0f, 0f), 0.16f, Dark, 10);
        for (int i = 0; i < 4; i++)
        {
            // Fins are turned about the long axis to 45, 135, 225 and 315 degrees. Their roots at
            // 0.1 lie inside the tube of radius 0.16, which leaves no gap.
            s.Within(Pose(-1.9f, 0f, 0f, turnX: 45f + (i * 90f)),
                () => s.Plate(0f, 0.05f, Steel, 0f, new(-0.25f, 0.1f), new(-0.35f, 0.6f), new(0.05f, 0.6f), new(0.5f, 0.1f)));
        }
    }

    private static void Arrows(Shape s)
    {
        for (int i = 0; i < 4; i++)
        {
            float x = -0.39f + (i * 0.26f);
            // The lower ends are spread by 1.1 and the upper ones by 0.7, so the bundle narrows
            // upward: the outermost arrow goes from 0.43 to 0.27 off the middle. The strap below
            // has to be wide enough for the spread at its own height, about 0.36 to each side
            // against its 0.425.
            Arrow(s, new(x * 1.1f, -1.3f, i * 0.04f), new(x * 0.7f, 1.25f, i * 0.04f), i % 2 == 0 ? Bone : Red);
        }

        s.Block(new(0f, -0.25f, 0.05f), new(0.85f, 0.16f, 0.3f), Leather);
    }

    private static void Bolts(Shape s)
    {
        for (int i = 0; i < 3; i++)
        {
            // Fans the bolts out at 20, -12 and -44 degrees, each 0.16 further back so that they
            // cross without running into one another.
            s.Within(Pose(0f, 0f, i * 0.16f, turnZ: 20f - (i * 32f)), () =>
            {
                s.Rod(new(0f, -0.8f, 0f), new(0f, 0.55f, 0f), 0.1f, Black, 6);
                // Starts where the shaft ends. Four sides and a radius that falls to 0.01 make it
                // a pointed head.
                s.Rod(new(0f, 0.55f, 0f), new(0f, 0.95f, 0f), 0.17f, Steel, 4, 0.01f);
                s.Plate(0f, 0.04f, Yellow, 0f, new(-0.24f, -0.85f), new(-0.24f, -0.45f), new(0f, -0.25f), new(0.24f, -0.45f),
                    new(0.24f, -0.85f));
            });
        }
    }

    private static void Grenade(Shape s)
    {
        s.Turn(new(0f, -0.7f, 0f), 9, (0f, 0f, Olive), (0.35f, 0.06f, Olive), (0.56f, 0.35f, Olive), (0.6f, 0.42f, DarkOlive),
            (0.6f, 0.75f, Olive), (0.56f, 0.82f, DarkOlive), (0.35f, 1.12f, Olive), (0.18f, 1.16f, Steel), (0.18f, 1.42f, Steel),
            (0f, 1.43f, Steel));
        // The lever starts at the neck and comes down at x = 0.66 to 0.68, just outside the body's
        // radius of 0.6.
        s.Plate(0f, 0.16f, Steel, 0f, new(-0.1f, 0.58f), new(0.1f, 0.78f), new(0.66f, 0.35f), new(0.68f, -0.15f),
            new(0.55f, 0.25f));
        // The ring's path begins and ends at x = -0.18, on the surface of the neck and away from
        // the lever.
        s.Bend(0.04f, Brass, 5, new(-0.18f, 0.62f, 0f), new(-0.4f, 0.8f, 0f), new(-0.62f, 0.66f, 0f), new(-0.55f, 0.42f, 0f),
            new(-0.32f, 0.42f, 0f), new(-0.18f, 0.58f, 0f));
    }

    private static void FireBottle(Shape s)
    {
        Vector3 glass = Tones.Hex(0x5E7A3E);
        s.Turn(new(0f, -1.5f, 0f), 11, (0f, 0f, glass), (0.5f, 0f, glass), (0.52f, 0.1f, glass), (0.52f, 0.5f, glass),
            (0.52f, 1.05f, Bone), (0.52f, 1.3f, glass), (0.2f, 1.75f, glass), (0.18f, 2.15f, glass), (0f, 2.15f, glass));
        s.Plate(0f, 0.2f, Bone, 0.03f, new(-0.16f, 0.4f), new(-0.22f, 0.85f), new(0.15f, 0.95f), new(0.2f, 0.6f),
            new(0.36f, 0.25f), new(0.26f, 0.15f), new(0.12f, 0.5f));
        // The material stays set on the shape for all that follows, so the bottle and rag have to
        // be finished before this and only the flames come after.
        s.Material = "Glow";
        s.Plate(0f, 0.24f, Amber, 0.05f, new(-0.34f, 0.85f), new(-0.4f, 1.2f), new(-0.16f, 1.5f), new(-0.1f, 1.95f),
            new(0.16f, 1.6f), new(0.36f, 1.25f), new(0.26f, 0.85f));
        // The paler flame is as thick as the amber one and sits 0.04 further forward; at the same
        // depth it would be hidden inside.
        s.Plate(-0.04f, 0.24f, Tones.Hex(0xFFD470), 0.05f, new(-0.16f, 0.85f), new(-0.18f, 1.1f), new(0f, 1.45f),
            new(0.17f, 1.1f), new(0.13f, 0.85f));
        // Puts the material back, so that anything added to this shape later does not glow.
        s.Material = "Solid";
    }

    /// <summary>
    /// Places the bottom at -0.75 whatever the height, so the top is at height - 0.75, the number
    /// to use when setting cartridges on it. The label spans depths -0.47 to -0.45 and so lies
    /// right on the front, which is at -0.45.
    /// </summary>
    private static void AmmoBox(Shape s, Vector3 color, Vector3 label, float width, float height)
    {
        s.Block(new(0f, (height / 2f) - 0.75f, 0f), new(width, height, 0.9f), color);
        s.Block(new(0f, (height / 2f) - 0.75f, -0.46f), new(width * 0.66f, height * 0.38f, 0.02f), label);
    }

    /// <summary>
    /// The foot is the middle of the base. Heights are shares of the length, so one outline serves
    /// short and long rounds alike. At length 1.25 and radius 0.14, the straight case ends at
    /// 0.775, the neck narrows to 0.098 at 0.875, and the bullet takes over at 0.925.
    /// </summary>
    private static void Cartridge(Shape s, Vector3 foot, float radius, float length, Vector3 bullet)
    {
        s.Turn(foot, 7,
            (0f, 0f, Brass), (radius, 0f, Brass), (radius, length * 0.62f, Brass), (radius * 0.7f, length * 0.7f, Brass),
            (radius * 0.66f, length * 0.74f, bullet), (radius * 0.45f, length * 0.9f, bullet), (0f, length, bullet));
    }

    private static void Shells(Shape s, Vector3 color, float length, float brass)
    {
        foreach ((float x, float z, float tilt) in new[] { (-0.5f, 0f, 6f), (0f, -0.15f, 0f), (0.5f, 0f, -6f) })
        {
            // Brass and tube meet at the same height with radii 0.23 and 0.21, which makes a sharp
            // step instead of a slope. The last point lies at length - 0.03, lower than the edge
            // at length + 0.02, so the closed end has a dark dent. The brass must be shorter than
            // the length, or the outline would fold back on itself.
            s.Within(Pose(x, -0.75f, z, turnZ: tilt), () => s.Turn(Vector3.Zero, 9,
                (0f, 0f, Brass), (0.25f, 0f, Brass), (0.23f, 0.06f, Brass), (0.23f, brass, Brass), (0.21f, brass, color),
                (0.21f, length, color), (0.1f, length + 0.02f, color), (0f, length - 0.03f, Dark)));
        }
    }
}
