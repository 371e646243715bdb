/*
 * Makes two separate shapes: the table with the things on it, and the walker's figure. Make builds
 * one shape step by step, and its helpers add to that shape; only the candle's flame goes into the
 * glow shape that the caller hands in. Material, Variety and TextureSize stay as last set, so
 * moving a helper call can change how later things look. Heights on the table are measured from
 * Top.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The table under the model, and what its maker has left there: papers, a pencil, paint, a mug, a candle.</summary>
internal static class ValleyTable
{
    /// <summary>
    /// Level with the underside of the model's tray: its board is centred 0.1 below Base and is 1.1
    /// high, so it ends 0.65 below.
    /// </summary>
    public const float Top = ValleyLand.Base - 0.65f;

    /// <summary>
    /// The foot of the candle, not its flame, which starts 8.5 higher.
    /// </summary>
    public static readonly Vector3 Candle = new(-31f, Top, 14f);

    public static Shape Make(Shape glow)
    {
        var shape = new Shape(610) { Variety = 0.08f, Material = "Wood", TextureSize = 16f };
        for (int i = 0; i < 24; i++)
        {
            float z = -54f + (i * 9f);
            shape.Box(new Vector3(-130f, Top - 2f, z), new Vector3(130f, Top, z + 9f), Tones.Hex(0x7A5A40) * shape.Dice.Vary(0.1f),
                Sides.Bottom | Sides.Left | Sides.Right, 9f);
        }

        shape.TextureSize = 6f;
        AddPapers(shape);
        // Needed because AddPapers leaves "Cloth" behind. Its low variety of 0.02 is not set back
        // and holds for everything that follows.
        shape.Material = "Solid";
        AddPencil(shape);
        AddMug(shape, new Vector3(33f, Top, -6f));
        int[] paints = [0xA9502C, 0xD3A548, 0x5E7C4E, 0x5F97A4];
        for (int i = 0; i < paints.Length; i++)
        {
            var pot = new Vector3(-33f + (i % 2 * 4.2f), Top, -2f + (i * 2.6f));
            // The points are radius and height: up the outside, across the rim, down the inside to
            // 1.6 and in to the middle. The paint is a very flat cone just above that floor.
            shape.Lathe(pot, [new(1.45f, 0f), new(1.5f, 2f), new(1.3f, 2f), new(1.3f, 1.6f), new(0f, 1.6f)], 10, Tones.Hex(0xB9B2A2));
            shape.Tube(pot + new Vector3(0f, 1.6f, 0f), pot + new Vector3(0f, 1.63f, 0f), 1.3f, 0f, 10, Tones.Hex(paints[i]));
        }

        AddCandle(shape, glow);
        return shape;
    }

    /// <summary>
    /// A traveller with pack and staff on a brass foot, 1.5 m high. Nothing else in the valley is white, and the rim of his foot
    /// shines by day, too.
    /// </summary>
    public static Shape MakeWalker()
    {
        // The figure stands on y 0 and faces along positive Z, with the pack behind it.
        var shape = new Shape(611) { Variety = 0.04f, Material = "Metal" };
        shape.Lathe(Vector3.Zero, [new(0.42f, 0f), new(0.42f, 0.07f), new(0.34f, 0.12f), new(0f, 0.12f)], 12, Tones.Hex(0xC7A45A));
        shape.Material = "Glow";
        shape.Lathe(new Vector3(0f, 0.03f, 0f), [new(0.58f, 0f), new(0.58f, 0.04f), new(0.44f, 0.04f)], 16, Tones.Hex(0xE89A3C));
        shape.Material = "Solid";
        Vector3 coat = Tones.Hex(0xE8E0CE), boots = Tones.Hex(0x4B3A2E), trousers = Tones.Hex(0x6B5A48), skin = Tones.Hex(0xD3A07A);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The side also sets the foot forward or back by 0.12, which puts the legs in stride.
            // Their upper ends at 0.55 are hidden in the coat, which begins at 0.42.
            shape.Tube(new Vector3(side * 0.1f, 0.1f, side * -0.12f), new Vector3(side * 0.07f, 0.55f, 0f), 0.085f, 0.1f, 6, boots, colorTo: trousers);
        }

        shape.Lathe(new Vector3(0f, 0.42f, 0f),
            [new(0f, 0f), new(0.27f, 0.02f), new(0.2f, 0.3f), new(0.21f, 0.52f), new(0.1f, 0.62f), new(0f, 0.64f)], 8, coat);
        shape.Lathe(new Vector3(0f, 0.98f, 0.01f), [new(0.16f, 0f), new(0.2f, 0.06f), new(0.13f, 0.13f)], 8, Tones.Hex(0xB4452E));
        shape.Lump(new Vector3(0f, 1.2f, 0.01f), new Vector3(0.14f, 0.15f, 0.14f), 0.02f, skin * 0.9f, skin, 1);
        shape.Lathe(new Vector3(0f, 1.27f, 0f), [new(0.25f, 0f), new(0.13f, 0.03f), new(0.11f, 0.15f), new(0f, 0.18f)], 9, Tones.Hex(0xB4452E));
        shape.Box(new Vector3(-0.17f, 0.55f, -0.36f), new Vector3(0.17f, 0.97f, -0.14f), Tones.Hex(0x8A6A42));
        shape.Tube(new Vector3(-0.19f, 0.98f, -0.24f), new Vector3(0.19f, 0.98f, -0.24f), 0.08f, 0.08f, 7, Tones.Hex(0x9A5F4C), true, true);
        shape.Tube(new Vector3(0.2f, 0.95f, 0f), new Vector3(0.3f, 0.72f, 0.22f), 0.07f, 0.055f, 6, coat);
        shape.Tube(new Vector3(-0.2f, 0.95f, 0f), new Vector3(-0.26f, 0.66f, -0.08f), 0.07f, 0.055f, 6, coat);
        // Passes within a few hundredths of the hand at the end of the forward arm, so staff and
        // arm have to be moved together.
        shape.Board(new Vector3(0.32f, 0.1f, 0.3f), new Vector3(0.3f, 1.35f, 0.2f), 0.045f, 0.045f, Palette.Boards);
        // Comes last, when the figure is complete, so that every part is there for the baking.
        // Ground 0 matches the underside of the foot.
        shape.BakeSky(new SkyRays { Count = 32, Reach = 0.5f, Ground = 0f, Least = 0.4f });
        return shape;
    }

    private static void AddPapers(Shape shape)
    {
        shape.Material = "Cloth";
        shape.Variety = 0.02f;
        foreach ((float x, float z, float yaw, float wide, float deep, int color) in (ReadOnlySpan<(float, float, float, float, float, int)>)
            [(-24f, -21f, 14f, 15f, 11f, 0xD9CBA4), (-20f, -23f, -8f, 12f, 9f, 0xE2D6B6), (27f, -20f, -18f, 13f, 10f, 0xCDBE98)])
        {
            // The hash lifts the sheets by slightly different amounts, because the first two
            // overlap and would otherwise share a plane.
            shape.Within(new Vector3(x, Top + 0.03f + (0.03f * Pattern.Hash((int)x, 1)), z), yaw, () =>
            {
                shape.Box(new Vector3(-wide / 2f, 0f, -deep / 2f), new Vector3(wide / 2f, 0.05f, deep / 2f), Tones.Hex(color), Sides.Bottom);
                for (int i = 0; i < 7; i++)
                {
                    // Seven lines of writing with ragged ends: on the sheet 12 wide they start at
                    // -4.8 and stop somewhere between -0.2 and 4.8.
                    float line = (-deep / 2f) + 1.3f + (i * 1.1f), end = (wide / 2f) - 1.2f - (shape.Dice.Next() * 5f);
                    shape.Box(new Vector3((-wide / 2f) + 1.2f, 0.05f, line), new Vector3(end, 0.07f, line + 0.14f), Tones.Hex(0x8A7A5E), Sides.Bottom);
                }
            });
        }
    }

    private static void AddPencil(Shape shape)
    {
        // The pencil's parts are set end to end along this unit vector, and each taper starts with
        // the radius at which the last one ended.
        Vector3 from = new(-17f, Top + 0.5f, -20.5f), to = new(-5f, Top + 0.5f, -22.8f), way = Vector3.Normalize(to - from);
        shape.Tube(from, to, 0.45f, 0.45f, 6, Tones.Hex(0xC8963A));
        shape.Tube(to, to + (way * 1.3f), 0.45f, 0.12f, 6, Tones.Hex(0xDDBB88));
        shape.Tube(to + (way * 1.3f), to + (way * 1.7f), 0.12f, 0f, 6, Tones.Hex(0x33302E));
        shape.Tube(from - (way * 0.9f), from, 0.46f, 0.46f, 6, Tones.Hex(0xA4503C), true);
    }

    private static void AddMug(Shape shape, Vector3 foot)
    {
        Vector3 glaze = Tones.Hex(0x6E8A88);
        shape.Lathe(foot, [new(2.6f, 0f), new(2.9f, 0.4f), new(2.9f, 5.2f)], 14, glaze);
        // The mug is turned in two pieces so that this count falls between them: the inside, the
        // drink and the handle come after it and are kept free of snow, the outer wall is not.
        int rim = shape.Facets.Length;
        shape.Lathe(foot, [new(2.9f, 5.2f), new(2.6f, 5.2f), new(2.6f, 3.9f), new(0f, 3.9f)], 14, glaze);
        shape.Tube(foot + new Vector3(0f, 3.9f, 0f), foot + new Vector3(0f, 3.92f, 0f), 2.6f, 0f, 14, Tones.Hex(0x4A3020));
        for (int i = 0; i < 5; i++)
        {
            shape.Board(GetHandle(i), GetHandle(i + 1), 0.5f, 0.4f, glaze);
        }

        // This is higher up than the shelter that keeps snow off the table.
        shape.KeepSnowOff(rim);

        // Half a sine wave bows the handle outward. At steps 0 and 5 it is at radius 2.7, inside
        // the wall's 2.9, so the ends are hidden.
        Vector3 GetHandle(int step) => foot + new Vector3(2.7f + (MathF.Sin(step * MathF.PI / 5f) * 1.5f), 1.2f + (step * 0.6f), 0f);
    }

    private static void AddCandle(Shape shape, Shape glow)
    {
        shape.Material = "Metal";
        shape.Lathe(Candle, [new(4.2f, 0f), new(4.5f, 0.9f), new(4.2f, 0.9f), new(3.6f, 0.4f), new(1.5f, 0.5f), new(1.5f, 1.8f), new(1.2f, 1.8f)],
            14, Tones.Hex(0xB08A48));
        shape.Material = "Solid";
        shape.Lathe(Candle, [new(1.25f, 1f), new(1.2f, 8.2f)], 10, Tones.Hex(0xA8957A));
        // Taken after the candle's side, so only its hollow top is kept free of snow.
        int top = shape.Facets.Length;
        shape.Lathe(Candle, [new(1.2f, 8.2f), new(1.05f, 8.5f), new(0.5f, 8.2f), new(0f, 8.1f)], 10, Tones.Hex(0xA8957A));
        shape.KeepSnowOff(top);
        glow.Lathe(Candle + new Vector3(0f, 8.5f, 0f), [new(0.1f, 0f), new(0.55f, 0.8f), new(0.4f, 1.7f), new(0f, 3.2f)], 8, Tones.Hex(0xFFC888));
    }
}
