/*
 * Builds two ground props: a shackle chain, and a freshly dug mound with a spade. MakeAll calls
 * one method for each, which fills a Shape piece by piece, bakes the sky light and wraps the
 * result in a Part. Material is set before the pieces it is meant for, so the order of those lines
 * matters.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What tells of people by a fire what they themselves don't.</summary>
internal sealed class Leftovers : PropFamily
{
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 0.6f, Ground = 0f, Least = 0.5f };

    protected override Part[] MakeAll() => [Shackles(), FreshEarth()];

    /// <summary>A chain on the ground from the ankle of one to that of another, along z.</summary>
    private static Part Shackles()
    {
        // The chain ends at the inner rim of each ring: the rings sit at z = ±0.54 with radius
        // 0.075, so it runs from -0.465 to 0.465.
        const int Links = 30;
        const float Half = 0.54f, Ankle = 0.075f;
        var shape = new Shape(64) { Variety = 0.1f, Material = "Metal" };
        for (int i = 0; i < Links; i++)
        {
            // Each link reaches a quarter into the next, and width and height swap on every other
            // one, as if turned on its side.
            shape.Board(At(i), At(i + 1.25f), i % 2 == 0 ? 0.034f : 0.012f, i % 2 == 0 ? 0.012f : 0.034f, Palette.Iron * 1.6f);
        }

        foreach (int end in (ReadOnlySpan<int>)[-1, 1])
        {
            for (int i = 0; i < 10; i++)
            {
                shape.Board(Round(i, end), Round(i + 1, end), 0.02f, 0.055f, Palette.Rust);
            }
        }

        shape.BakeSky(s_light);
        return new Part("Shackles", shape) { IsStatic = false };

        static Vector3 At(float link)
        {
            // The sixth power keeps the middle low, at 0.025, and lifts the ends to 0.105, near
            // the rings' 0.11. The clamp stops the last link, which asks for 30.25 of 30.
            float way = Math.Clamp(link / Links, 0f, 1f), high = 0.08f * MathF.Pow(MathF.Abs((way * 2f) - 1f), 6f);
            return new Vector3(0.16f * MathF.Sin(way * MathF.Tau), 0.025f + high, float.Lerp(Ankle - Half, Half - Ankle, way));
        }

        static Vector3 Round(int step, int end)
        {
            (float sine, float cosine) = MathF.SinCos(step * MathF.Tau / 10f);
            return new Vector3(cosine * Ankle, 0.11f, (end * Half) + (sine * Ankle));
        }
    }

    /// <summary>Something has just been buried here, and the spade still stands in it.</summary>
    private static Part FreshEarth()
    {
        var shape = new Shape(65) { Variety = 0.08f, Material = "Solid" };
        Vector3 dark = Tones.Hex(0x3A2A20), light = Tones.Hex(0x6B4E38);
        shape.Lump(new Vector3(0f, 0.02f, 0f), new Vector3(0.46f, 0.15f, 0.34f), 0.16f, dark, light, 1);
        // 2.4 radians is close to the golden angle, so the sixteen clods don't line up in spokes.
        for (int i = 0; i < 16; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 2.4f);
            float away = shape.Dice.Range(0.36f, 0.62f), size = shape.Dice.Range(0.025f, 0.06f);
            shape.Lump(new Vector3(cosine * away, 0.02f, sine * away * 0.8f), new Vector3(size), 0.25f, dark, light);
        }

        Vector3 blade = new(0.2f, 0.02f, 0.06f), neck = new(0.24f, 0.32f, 0.08f), grip = new(0.36f, 1.08f, 0.14f);
        shape.Material = "Metal";
        shape.Board(blade, neck, 0.2f, 0.015f, Palette.Iron * 1.3f);
        shape.Material = "Wood";
        // The shaft starts 0.06 below the neck, within the blade's height, so that no gap shows.
        shape.Tube(neck - new Vector3(0f, 0.06f, 0f), grip, 0.018f, 0.016f, 6, Palette.PaleWood, true, true);
        shape.Tube(grip - new Vector3(0f, 0f, 0.07f), grip + new Vector3(0f, 0f, 0.07f), 0.016f, 0.016f, 6, Palette.PaleWood, true, true);
        shape.BakeSky(s_light);
        return new Part("FreshEarth", shape);
    }
}
