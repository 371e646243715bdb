/*
 * Builds a safe as one mesh with a solid box. Safe sets the body on a narrower foot, lays the door
 * on its front, and then places the lock's pieces by the door's outer face, so a change of depth
 * carries them along.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What keeps things from other people.</summary>
internal sealed class Strongboxes : PropFamily
{
    protected override Part[] MakeAll() => [Safe()];

    /// <summary>Its door looks along z, as the picture of its lock shows it.</summary>
    private static Part Safe()
    {
        const float Half = 0.32f, Deep = 0.28f, Height = 0.72f;
        var shape = new Shape(140) { Variety = 0.04f, Material = "Metal" };
        Vector3 paint = Tones.Hex(0x3F5A50), frame = Tones.Hex(0x2F3B3D);
        shape.Box(new Vector3(-Half, 0.04f, -Deep), new Vector3(Half, Height, Deep), frame, Sides.Bottom);
        shape.Block(new Vector3(0f, 0.02f, 0f), new Vector3(0.54f, 0.04f, 0.46f), Palette.DarkIron, Sides.Top);
        // The door is 0.04 thick and centred on the body's front, so half of it stands out. Its
        // outer face is therefore at Deep + 0.02, which is front below.
        shape.Block(new Vector3(0.01f, 0.38f, Deep), new Vector3(0.54f, 0.58f, 0.04f), paint, Sides.Back);
        foreach (float y in (ReadOnlySpan<float>)[0.2f, 0.54f])
        {
            shape.Block(new Vector3(-0.29f, y, Deep + 0.01f), new Vector3(0.04f, 0.08f, 0.05f), Palette.Iron * 1.2f, Sides.Back);
        }

        // Drums in brass, keys, and the wheel.
        float front = Deep + 0.02f;
        shape.Block(new Vector3(-0.1f, 0.56f, front), new Vector3(0.25f, 0.07f, 0.02f), Tones.Hex(0xA67D42), Sides.Back);
        shape.Block(new Vector3(-0.1f, 0.56f, front + 0.01f), new Vector3(0.22f, 0.045f, 0.01f), Tones.Hex(0xE9DFC6), Sides.Back);
        for (int key = 0; key < 9; key++)
        {
            // Keys fill three rows of three from the top left, by remainder and whole division:
            // key 5 is in column 2, row 1, at x -0.03 and y 0.405.
            shape.Block(new Vector3(-0.17f + (key % 3 * 0.07f), 0.46f - (key / 3 * 0.055f), front), new Vector3(0.05f, 0.04f, 0.025f),
                Tones.Hex(0xC4BFB0), Sides.Back);
        }

        var hub = new Vector3(0.15f, 0.38f, front + 0.035f);
        shape.Tube(hub with { Z = front }, hub, 0.03f, 0.03f, 8, Palette.Iron * 1.3f, false, true);
        for (int arm = 0; arm < 3; arm++)
        {
            (float sin, float cos) = MathF.SinCos((arm * MathF.Tau / 3f) + 0.5f);
            // The three arms are 120 degrees apart, turned by 0.5 radians so that none lies level.
            Vector3 end = hub + (0.085f * new Vector3(cos, sin, 0f));
            shape.Tube(hub, end, 0.009f, 0.009f, 5, Tones.Hex(0xA3ADA9), false, true);
            shape.Block(end, new Vector3(0.035f), Tones.Hex(0xB0512F));
        }

        // The solid box ends at the door's face; the wheel and the keys stand out of it.
        return new Part("Safe", shape).Solid(new Vector3(-Half, 0f, -Deep), new Vector3(Half, Height, front));
    }
}
