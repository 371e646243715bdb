/*
 * Builds a feeding trough and a nest box with eggs, each as one shape with a single box for its
 * collider. MakeAll hands both parts to PropFamily.Make, which writes them. Both methods add
 * pieces to a Shape whose Material is set before the pieces it is for, call BakeSky once
 * everything is in it, and wrap the result in a Part.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What twelve hens need, who are never there when one looks.</summary>
internal sealed class Poultry : PropFamily
{
    protected override Part[] MakeAll() => [Trough(), Nest()];

    private static Part Trough()
    {
        var shape = new Shape(62) { Variety = 0.09f, Material = "Wood" };
        // Two boards tilted by 55 degrees to opposite sides form the trough, and a box 0.04 thick
        // closes each end.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(new Vector3(-0.6f, 0.2f, side * 0.09f), new Vector3(0.6f, 0.2f, side * 0.09f), 0.2f, 0.025f, Palette.Wood,
                side * 55f);
            shape.Box(new Vector3((side * 0.6f) - 0.02f, 0f, -0.2f), new Vector3((side * 0.6f) + 0.02f, 0.3f, 0.2f), Palette.Timber);
        }

        shape.Material = "Straw";
        shape.Lump(new Vector3(0f, 0.17f, 0f), new Vector3(0.52f, 0.03f, 0.08f), 0.1f, Tones.Hex(0x8A7440), Tones.Hex(0xB59C5E), 1);
        shape.BakeSky(new SkyRays { Count = 32, Reach = 0.6f, Ground = 0f });
        return new Part("Trough", shape).Solid(new Vector3(-0.62f, 0f, -0.2f), new Vector3(0.62f, 0.3f, 0.2f));
    }

    private static Part Nest()
    {
        var shape = new Shape(63) { Variety = 0.09f, Material = "Wood" };
        shape.Box(new Vector3(-0.3f, 0f, -0.26f), new Vector3(0.3f, 0.05f, 0.26f), Palette.Wood);
        shape.Box(new Vector3(-0.3f, 0.05f, -0.26f), new Vector3(0.3f, 0.5f, -0.23f), Palette.Wood * 0.9f);
        // The front, towards z, ends at 0.16 against 0.5 at the back, which leaves the eggs in
        // view.
        shape.Box(new Vector3(-0.3f, 0.05f, 0.23f), new Vector3(0.3f, 0.16f, 0.26f), Palette.Wood);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3((side * 0.285f) - 0.015f, 0.05f, -0.24f), new Vector3((side * 0.285f) + 0.015f, 0.46f, 0.24f),
                Palette.Wood * 0.95f);
        }

        shape.Board(new Vector3(-0.36f, 0.5f, 0.01f), new Vector3(0.36f, 0.5f, 0.01f), 0.62f, 0.03f, Palette.Roof, -8f);
        shape.Material = "Straw";
        shape.Variety = 0.15f;
        // Ten steps of 0.63 make 6.3, just over a full turn, so 26 straws go round about two and a
        // half times without repeating an angle.
        for (int i = 0; i < 26; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 0.63f);
            float away = shape.Dice.Range(0.13f, 0.2f);
            var at = new Vector3(cosine * away, 0.08f + shape.Dice.Range(0f, 0.06f), sine * away);
            // (-sine, cosine) is at right angles to the way out from the middle, so each straw
            // lies along the ring.
            shape.Tube(at, at + new Vector3(-sine * 0.16f, shape.Dice.Range(-0.01f, 0.03f), cosine * 0.16f), 0.012f, 0.006f, 3,
                Tones.Hex(0xC2A564));
        }

        shape.Material = "Solid";
        shape.Variety = 0.03f;
        foreach (Vector3 egg in (ReadOnlySpan<Vector3>)[new(-0.04f, 0.1f, 0.02f), new(0.045f, 0.1f, -0.02f)])
        {
            shape.Lump(egg, new Vector3(0.028f, 0.036f, 0.028f), 0f, Tones.Hex(0xD9B48C), Tones.Hex(0xF0DCC0), 1);
        }

        shape.BakeSky(new SkyRays { Count = 32, Reach = 0.5f, Ground = 0f });
        return new Part("Nest", shape).Solid(new Vector3(-0.32f, 0f, -0.27f), new Vector3(0.32f, 0.52f, 0.27f));
    }
}
