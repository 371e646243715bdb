/*
 * Produces five separate pictures for one safe: the door with its fixed parts, and a key, a drum,
 * a shade for the drum and a wheel on canvases of their own. Make writes them out one after
 * another, and none of the drawing methods depends on another having run. Within a method the
 * order counts, because each form is laid over those before it. The colours at the top are shared
 * so that paint and its worn edges stay in tune.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Draws the door of a safe with its keys, drums and wheel.</summary>
public sealed class SafeMaker : IContentMaker
{
    private static readonly Vector3 s_paint = Tones.Hex(0x3F5A50);
    private static readonly Vector3 s_brass = Tones.Hex(0xB98A45);
    private static readonly Vector3 s_bare = Tones.Hex(0x8E9996);
    private static readonly Vector3 s_steel = Tones.Hex(0xA3ADA9);

    public void Make(ContentOutput output)
    {
        output.WriteForged("Locks/Safe", Door());
        output.WriteForged("Locks/Key", Key());
        output.WriteForged("Locks/Drum", Drum());
        output.WriteForged("Locks/DrumShade", DrumShade());
        output.WriteForged("Locks/Wheel", Wheel());
    }

    /// <summary>
    /// Works from the outside in: body, dark gap, door, inner panel, then wear and fittings. The
    /// gap runs 8 units wide on all four sides (58 - 50, 46 - 38, 766 - 758, 590 - 582), and the
    /// inner panel lies 34 inside the door, so moving one plate means moving the others with it.
    /// </summary>
    private static Forge Door()
    {
        var forge = new Forge(820, 640, 21);
        Vector2[] body = Forge.Plate(10f, 8f, 800f, 620f, 26f);
        forge.Shade(body, new Vector2(7f, 14f));
        forge.Beat(body, 14f, Tones.Hex(0x2F3B3D), 0.4f, 70f, 0.03f);
        // Plate takes left, top, right, bottom, unlike the Fill with four bounds, which takes
        // left, right, top, bottom.
        forge.Beat(Forge.Plate(50f, 38f, 766f, 590f, 24f), 6f, Tones.Hex(0x1A2124), -0.4f, 200f, 0.01f);
        forge.Beat(Forge.Plate(58f, 46f, 758f, 582f, 20f), 16f, s_paint, 0.42f, 84f);
        forge.Beat(Forge.Plate(92f, 80f, 724f, 548f, 14f), 4f, Forge.Tone(s_paint, -0.08f), -0.35f, 90f, 0.035f);

        Vector3 rim = Forge.Tone(s_paint, -0.4f);
        forge.Chip(14, new(60f, 500f), new(200f, 578f), 9f, s_bare, rim);
        forge.Chip(10, new(650f, 50f), new(754f, 110f), 8f, s_bare, rim);
        forge.Chip(9, new(560f, 470f), new(740f, 570f), 7f, Tones.Hex(0x7B4628), rim);
        // Hinges reach from 18 to 62 and so bridge the dark gap at 50 to 58; they have to come
        // after the door. The slit from y + 43 to y + 45 halves their height of 88.
        foreach (float y in (ReadOnlySpan<float>)[120f, 420f])
        {
            Vector2[] hinge = Forge.Plate(18f, y, 62f, y + 88f, 6f);
            forge.Shade(hinge, new Vector2(2f, 5f));
            forge.Beat(hinge, 7f, Tones.Hex(0x66726F), 0.5f, 60f);
            forge.Fill([new(20f, y + 43f), new(60f, y + 43f), new(60f, y + 45f), new(20f, y + 45f)], Tones.Hex(0x20282A));
        }

        // The frame of the drums, the bed of the keys, and the plate behind the wheel, worn by hands.
        forge.Beat(Forge.Plate(122f, 104f, 462f, 200f, 12f), 7f, Tones.Hex(0xA67D42), 0.45f, 60f);
        // Lies 11 units inside the frame on every side; a change to one plate needs the same
        // change to the other.
        forge.Beat(Forge.Plate(133f, 115f, 451f, 189f, 6f), 5f, Tones.Hex(0x0E1315), -0.3f, 200f, 0.01f);
        forge.Beat(Forge.Plate(122f, 216f, 462f, 524f, 12f), 6f, Tones.Hex(0x2A3436), -0.5f, 70f, 0.02f);
        // Each screw sits 14 units in from a corner of the inner panel, as in 92 + 14 = 106 and
        // 548 - 14 = 534.
        foreach ((float x, float y, float turn) in (ReadOnlySpan<(float, float, float)>)
            [(106f, 94f, 0.4f), (710f, 94f, 2f), (106f, 534f, 1.2f), (710f, 534f, 2.6f)])
        {
            forge.Screw(new Vector2(x, y), 8f, Tones.Hex(0x8C9794), turn);
        }

        var hub = new Vector2(598f, 318f);
        forge.Beat(Forge.Disc(hub, 106f, 16), 8f, Tones.Hex(0x55615F), 0.4f, 60f);
        // The first scratches end at 100, inside the plate's radius of 106; the second begin at
        // 112 and so mark the paint around it.
        forge.Scratch(hub, 60f, 100f, 60, Tones.Hex(0xC5CDC7), 0.35f, 18f);
        forge.Scratch(hub, 112f, 132f, 22, Tones.Hex(0x9FB0A6), 0.3f, 18f);
        return forge;
    }

    private static Forge Key()
    {
        var forge = new Forge(72, 60, 22);
        Vector2[] body = Forge.Plate(4f, 3f, 68f, 54f, 9f);
        forge.Shade(body, new Vector2(2f, 5f));
        forge.Beat(body, 6f, Tones.Hex(0xC4BFB0), 0.45f, 30f, 0.035f);
        forge.Scratch(new Vector2(36f, 28f), 4f, 26f, 12, Vector3.One, 0.3f, 8f);
        return forge;
    }

    private static Forge Drum()
    {
        var forge = new Forge(46, 64, 23);
        forge.Fill(0f, 46f, 0f, 64f, Tones.Hex(0xE9DFC6));
        forge.Fill(0f, 2f, 0f, 64f, Tones.Hex(0xCDBF9E));
        forge.Fill(44f, 46f, 0f, 64f, Tones.Hex(0xCDBF9E));
        return forge;
    }

    /// <summary>Makes a flat strip of digits look round.</summary>
    private static Forge DrumShade()
    {
        // Has the same size as the drum, 46 by 64, so that one can cover the other; change both
        // together.
        var forge = new Forge(46, 64, 24);
        ReadOnlySpan<(float Top, float Alpha)> bands =
            [(0f, 0.72f), (7f, 0.46f), (15f, 0.2f), (24f, 0f), (42f, 0.14f), (50f, 0.42f), (57f, 0.74f), (64f, 0f)];
        // Each entry holds from its own top to the top of the next, so eight entries make seven
        // bands and the last only closes the one before. The fourth runs from 24 to 42 with no
        // darkness and leaves the middle clear, while the outermost bands reach 0.72 and 0.74.
        for (int i = 0; i + 1 < bands.Length; i++)
        {
            forge.Fill(0f, 46f, bands[i].Top, bands[i + 1].Top, Tones.Hex(0x14100B), bands[i].Alpha);
        }

        return forge;
    }

    private static Forge Wheel()
    {
        var forge = new Forge(240, 240, 25);
        var middle = new Vector2(120f);
        // Three arms stand a third of a turn apart. Each is two halves along a ridge, and the half
        // whose side faces the light gets the brighter tone while the other gets its opposite. The
        // width shrinks from 18 at the middle to 14 at the end. A knob reaches 94 + 18 = 112 from
        // the middle, which stays 8 inside the canvas.
        for (int arm = 0; arm < 3; arm++)
        {
            Vector2 along = Forge.Point((arm * MathF.Tau / 3f) - (MathF.PI / 2f)), side = new(-along.Y, along.X);
            Vector2 end = middle + (along * 92f);
            float light = Vector2.Dot(side, Forge.Light) > 0f ? 0.25f : -0.25f;
            forge.Fill([middle, end, end + (side * 7f), middle + (side * 9f)], Forge.Tone(s_steel, light));
            forge.Fill([middle, end, end - (side * 7f), middle - (side * 9f)], Forge.Tone(s_steel, -light));
            forge.Beat(Forge.Disc(middle + (along * 94f), 18f, 8), 7f, Tones.Hex(0xB0512F), 0.5f, 99f);
        }

        // Drawn after the arms, as it has to hide the place where their blunt ends meet.
        forge.Beat(Forge.Disc(middle, 30f, 10), 9f, Tones.Hex(0xB4BDB8), 0.5f, 99f);
        forge.Beat(Forge.Disc(middle, 10f, 8), 3f, s_brass, 0.5f, 99f);
        return forge;
    }
}
