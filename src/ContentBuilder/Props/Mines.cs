/*
 * Makes three small props for traps: a half-buried mine and two stakes with a charge, one of which
 * has a glowing eye. MakeAll calls Stake for both stakes, and hasEye picks the seed, the heights
 * and whether there is an eye. Each shape is baked before it goes into its Part. No collision
 * boxes are added here, and Matter.Describe yields nothing for a part without a solid collider.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What is left in the ground for others, and the stakes on which beams and wires end.</summary>
internal sealed class Mines : PropFamily
{
    private static readonly SkyRays s_light = new() { Count = 24, Reach = 0.5f, Ground = 0f, Least = 0.35f };

    protected override string[] Lying => ["BuriedMine"];

    protected override Part[] MakeAll() => [Buried(), Stake("WireStake", hasEye: false), Stake("BeamStake", hasEye: true)];

    /// <summary>Half in the earth, with a star of prongs that a boot bends.</summary>
    private static Part Buried()
    {
        var shape = new Shape(220) { Variety = 0.08f, Material = "Stone" };
        shape.Lump(new(0f, -0.01f, 0f), new(0.27f, 0.05f, 0.27f), 0.16f, Tones.Hex(0x5A4A3A), Tones.Hex(0x75624C), 1);
        shape.Material = "Metal";
        shape.Lathe(Vector3.Zero, [new(0.15f, 0f), new(0.155f, 0.05f), new(0.13f, 0.075f), new(0.05f, 0.08f), new(0.045f, 0.1f), new(0f, 0.1f)],
            12, Tones.Hex(0x59603F));
        for (int i = 0; i < 4; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.PI / 2f) + 0.4f);
            // Four prongs, a quarter turn apart, start 0.01 below the top of the casing so that no
            // gap shows.
            shape.Tube(new(0f, 0.09f, 0f), new(cosine * 0.05f, 0.16f, sine * 0.05f), 0.006f, 0.004f, 5, Palette.Iron, false, true);
        }

        shape.BakeSky(s_light);
        return new Part("BuriedMine", shape);
    }

    /// <summary>With a charge tied to it that looks along z.</summary>
    private static Part Stake(string name, bool hasEye)
    {
        var shape = new Shape(hasEye ? 221 : 222) { Variety = 0.08f, Material = "Wood" };
        shape.Tube(new(0f, -0.2f, 0f), new(0.015f, hasEye ? 0.72f : 0.5f, 0f), 0.03f, 0.024f, 6, Palette.Timber, false, true);
        shape.Material = "Metal";
        float height = hasEye ? 0.55f : 0.3f;
        shape.Tube(new(0.055f, height - 0.11f, 0f), new(0.055f, height + 0.09f, 0f), 0.04f, 0.04f, 8, Palette.Red, true, true);
        // The rope is wide enough, from -0.04 to 0.09, to go round both the stake and the charge
        // beside it.
        shape.Block(new(0.025f, height, 0f), new(0.13f, 0.025f, 0.085f), Palette.Rope);
        if (hasEye)
        {
            shape.Block(new(0f, 0.62f, 0.03f), new(0.09f, 0.07f, 0.07f), Palette.DarkIron);
            shape.BakeSky(s_light);
            // The lens comes after the bake, so that its glow isn't darkened. It starts at z =
            // 0.06, just inside the housing that ends at 0.065.
            shape.Material = "Glow";
            shape.Tube(new(0f, 0.62f, 0.06f), new(0f, 0.62f, 0.075f), 0.016f, 0.012f, 7, Tones.Hex(0xFF4A30), false, true);
            return new Part(name, shape);
        }

        shape.BakeSky(s_light);
        return new Part(name, shape);
    }
}
