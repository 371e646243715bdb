/*
 * Draws each part of the lock on a forge of its own and writes it as a separate picture under
 * Locks. Ring, RingShade and Glow share one canvas size, one middle and the sides that Piece cuts
 * out, so they fit when laid over each other. Within a part, later shapes cover earlier ones, so
 * the order of the calls is part of the drawing. Seeds are fixed, so that the random facets and
 * scratches come out the same in each build.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Draws the lock that is picked against a burning match. Its parts that turn have no light or shadow of their own.</summary>
public sealed class LockMaker : IContentMaker
{
    /// <summary>Flat sides of the ring.</summary>
    private const int Sides = 24;

    private static readonly Vector3 s_iron = Tones.Hex(0x4C585B);
    private static readonly Vector3 s_brass = Tones.Hex(0xB98A45);
    private static readonly Vector3 s_rust = Tones.Hex(0x7B4628);
    /// <summary>
    /// Both the floor of the plate's window and the shadow colour in RingShade, so a change shows
    /// in both.
    /// </summary>
    private static readonly Vector3 s_pit = Tones.Hex(0x0E1315);
    /// <summary>
    /// Half of the 330 units that Ring, RingShade and Glow have as width and height; it must change
    /// along with them.
    /// </summary>
    private static readonly Vector2 s_ringMiddle = new(165f);

    public void Make(ContentOutput output)
    {
        output.WriteForged("Locks/Plate", Plate());
        output.WriteForged("Locks/Ring", Ring());
        output.WriteForged("Locks/RingShade", RingShade());
        output.WriteForged("Locks/Glow", Glow());
        output.WriteForged("Locks/Plug", Plug());
        output.WriteForged("Locks/Pin", Beaten(20, 34, Forge.Plate(3f, 2f, 17f, 31f, 3f), 3.5f, Tones.Hex(0xC9CDC6), 0.5f));
        // The negative bend makes it a recess. An edge that faces straight up meets 0.83 of the
        // light, so here it gets 0.83 * -0.35 = -0.29 and turns colder, while the pin's gets 0.83
        // * 0.5 = 0.42 and turns warmer.
        output.WriteForged("Locks/PinSlot", Beaten(24, 52, Forge.Plate(1f, 1f, 23f, 51f, 4f), 3f, Tones.Hex(0x151B1D), -0.35f));
        output.WriteForged("Locks/Shaft", Shaft());
        output.WriteForged("Locks/Handle", Handle());
        // Both matches have the same outline and differ only in colour, so one can take the place
        // of the other.
        output.WriteForged("Locks/Match", Stick(0xE3BC80, 0xAE8048));
        output.WriteForged("Locks/BurntMatch", Stick(0x2A2523, 0x1D1A19));
        output.WriteForged("Locks/Flame", Flame());
    }

    private static Forge Beaten(int width, int height, Vector2[] outline, float edge, Vector3 color, float bend)
    {
        var forge = new Forge(width, height, 3);
        // The facet size of 99 units is larger than the pin and the slot themselves.
        forge.Beat(outline, edge, color, bend, 99f);
        return forge;
    }

    /// <summary>With a window through which one sees the pins, and the well in which the ring turns.</summary>
    private static Forge Plate()
    {
        var forge = new Forge(480, 600, 11);
        // The middle of the well, and also of the scratches round it.
        var middle = new Vector2(240f, 356f);
        Vector2[] body = Forge.Plate(22f, 18f, 458f, 574f, 56f);
        Vector3 rim = Forge.Tone(s_iron, -0.35f);
        forge.Shade(body, new Vector2(6f, 14f));
        forge.Beat(body, 15f, s_iron, 0.4f, 62f, 0.045f);
        forge.Chip(10, new(44f, 500f), new(150f, 560f), 12f, s_rust, rim);
        forge.Chip(8, new(350f, 44f), new(430f, 110f), 9f, s_rust, rim);
        // Scratches start at least 172 units out and lead away from the middle. They come before
        // the well, which covers whatever still reaches into it.
        forge.Scratch(middle, 176f, 196f, 40, Tones.Hex(0xAEB8B4), 0.42f, 18f);
        forge.Scratch(middle, 172f, 190f, 22, Tones.Hex(0x20282B), 0.5f, 14f);
        foreach ((float x, float y, float turn) in (ReadOnlySpan<(float, float, float)>)
            [(76f, 80f, 0.5f), (404f, 80f, 1.9f), (76f, 520f, 2.7f), (404f, 520f, 0.1f)])
        {
            // Each screw has another turn, in radians, so that their slots don't line up.
            forge.Screw(new Vector2(x, y), 15f, Tones.Hex(0x7E8987), turn);
        }

        // A raised brass frame, then the sunken window 10 units further in on each side. The other
        // way round, the frame would cover the window.
        forge.Beat(Forge.Plate(122f, 52f, 358f, 148f, 10f), 8f, Forge.Tone(s_brass, -0.1f), 0.45f, 60f);
        forge.Beat(Forge.Plate(132f, 62f, 348f, 138f, 4f), 5f, s_pit, -0.4f, 200f, 0.01f);
        // The edge takes 9 of the 172 units, which leaves about 163 for the ring's 160. The well
        // has as many sides as the ring, and Disc puts its corners where the pieces of the ring
        // meet.
        forge.Beat(Forge.Disc(middle, 172f, Sides), 9f, Tones.Hex(0x1A2124), -0.5f, 80f, 0.02f);
        return forge;
    }

    /// <summary>One side of a ring, between two distances from its middle.</summary>
    private static Vector2[] Piece(float side, float near, float far, float width = 1f)
    {
        // Side and width count in sides of 15 degrees, and side is the middle of the piece: side
        // 12 with width 1 goes from 172.5 to 187.5 degrees. Fractions give marks narrower than a
        // side.
        float from = (side - (width * 0.5f)) * MathF.Tau / Sides, to = (side + (width * 0.5f)) * MathF.Tau / Sides;
        // The near edge runs backwards, so that the four corners go round without crossing. Both
        // edges are straight, however wide the piece is.
        return [.. Arc(far, from, to), .. Arc(near, to, from)];

        static Vector2[] Arc(float radius, float a, float b) =>
            [s_ringMiddle + (radius * Forge.Point(a)), s_ringMiddle + (radius * Forge.Point(b))];
    }

    /// <summary>The worn place, where the lock gives way, is at its left.</summary>
    private static Forge Ring()
    {
        var forge = new Forge(330, 330, 12);
        var dice = new Dice(5);
        for (int side = 0; side < Sides; side++)
        {
            // Sides 11, 12 and 13. Side 12 points left only because Sides is even, and Glow counts
            // from the same side.
            bool isWorn = Math.Abs(side - (Sides / 2)) < 2;
            Vector3 color = isWorn ? Tones.Hex(0xEBCB87) : s_brass;
            // Worn sides skip the darkening: they get -0.07 to 0.07, the others -0.17 to -0.03.
            float tone = dice.Range(-0.07f, 0.07f) - (isWorn ? 0f : 0.1f);
            forge.Fill(Piece(side, 138f, 160f), Forge.Tone(color, tone + 0.05f));
            // The inner band is 0.25 darker than the outer one, which makes a step in the ring
            // without any light from a direction.
            forge.Fill(Piece(side, 128f, 138f), Forge.Tone(color, tone - 0.2f));
            if (!isWorn)
            {
                // A dark notch in the middle of the side, 0.12 * 15 = 1.8 degrees wide.
                forge.Fill(Piece(side, 143f, 156f, 0.12f), Forge.Tone(s_brass, -0.45f));
            }
        }

        // These marks span more than one side or cover its colours, so they have to wait until the
        // loop has drawn all sides.
        forge.Fill(Piece(Sides / 2, 148f, 158f, 2.2f), Tones.Hex(0xFFE9B8));
        forge.Fill(Piece(Sides / 2, 127f, 146f, 1f), Tones.Hex(0x3A2A17));
        // Narrower and shorter than the dark piece before it, which stays visible as a rim.
        forge.Fill(Piece(Sides / 2, 130f, 143f, 0.55f), Tones.Hex(0xF0863E));
        forge.Scratch(s_ringMiddle, 134f, 156f, 40, Tones.Hex(0xFFE4B0), 0.35f, 9f);
        return forge;
    }

    /// <summary>The worn place, red-hot.</summary>
    private static Forge Glow()
    {
        var forge = new Forge(330, 330, 9);
        for (int away = -2; away <= 2; away++)
        {
            // Full strength on the three worn sides, 11 to 13, and a faint 0.35 on sides 10 and
            // 14, so that the glow fades out.
            float strength = Math.Abs(away) == 2 ? 0.35f : 1f;
            forge.Fill(Piece((Sides / 2) + away, 138f, 161f), Tones.Hex(0xFF9A4A), strength);
            forge.Fill(Piece((Sides / 2) + away, 120f, 138f), Tones.Hex(0xE0622A), strength);
        }

        return forge;
    }

    /// <summary>Light and shadow of the ring, which stay where they are while it turns below.</summary>
    private static Forge RingShade()
    {
        var forge = new Forge(330, 330, 13);
        for (int side = 0; side < Sides; side++)
        {
            // Nearly 1 where the side points to the light and nearly -1 opposite. Side 15, at the
            // upper left, gets 0.98: its outer band is lit with 0.35, and its inner band, which
            // faces the other way, is darkened with 0.25.
            float light = Vector2.Dot(Forge.Point(side * MathF.Tau / Sides), Forge.Light);
            Shade(150f, 160.5f, light * 0.36f);
            Shade(127.5f, 138f, light * -0.26f);

            // The sign chooses light or shadow and the size becomes the opacity, so the ring below
            // shows through.
            void Shade(float near, float far, float strength) =>
                forge.Fill(Piece(side, near, far), strength > 0f ? Tones.Hex(0xFFF0D0) : s_pit, MathF.Abs(strength));
        }

        return forge;
    }

    private static Forge Plug()
    {
        var forge = new Forge(170, 170, 14);
        var middle = new Vector2(85f);
        forge.Shade(Forge.Disc(middle, 78f, 16), new Vector2(2f, 4f));
        forge.Beat(Forge.Disc(middle, 78f, 16), 8f, Tones.Hex(0xD0A35A), 0.4f, 40f, 0.05f);
        // Dark scratches first, then bright ones over them.
        forge.Scratch(middle, 22f, 66f, 70, Tones.Hex(0x6B4A20), 0.5f, 15f);
        forge.Scratch(middle, 18f, 60f, 60, Tones.Hex(0xFFE9BE), 0.5f, 12f);
        Vector2[] keyhole =
        [
            new(79f, 36f), new(91f, 36f), new(94f, 52f), new(89f, 62f), new(89f, 78f), new(96f, 84f), new(96f, 98f),
            new(89f, 104f), new(89f, 130f), new(78f, 130f), new(78f, 98f), new(73f, 90f), new(73f, 76f), new(79f, 66f),
        ];
        // A bright copy, moved to the lower right. The keyhole then covers all but a thin line of
        // it, which looks like an edge that catches the light.
        forge.Fill(Array.ConvertAll(keyhole, corner => corner + new Vector2(1.6f, 1.8f)), Tones.Hex(0xFFE2A8), 0.8f);
        forge.Fill(keyhole, Tones.Hex(0x110C08));
        return forge;
    }

    private static Forge Shaft()
    {
        var forge = new Forge(64, 12, 5);
        // A lit and a dark half that meet at y = 6. Both reach the picture's left and right ends,
        // so no gap shows where another part joins on.
        forge.Fill([new(0f, 3f), new(64f, 3f), new(64f, 6f), new(0f, 6f)], Tones.Hex(0x9AA3A2));
        forge.Fill([new(0f, 6f), new(64f, 6f), new(64f, 9f), new(0f, 9f)], Tones.Hex(0x5C6668));
        return forge;
    }

    /// <summary>Antler with a brass collar, bright against iron and brass. The shaft comes in at the left.</summary>
    private static Forge Handle()
    {
        var forge = new Forge(172, 60, 15);
        Vector3 horn = Tones.Hex(0xE9DDC0);
        // The shadow has a simpler outline than the handle and must come first, as the horn and
        // the collar lie on it.
        forge.Shade([new(8f, 20f), new(40f, 14f), new(150f, 12f), new(166f, 28f), new(150f, 46f), new(40f, 46f)], new(4f, 9f));
        forge.Fill([new(4f, 20f), new(32f, 15f), new(32f, 29f), new(4f, 29f)], Tones.Hex(0xEEC677));
        forge.Fill([new(4f, 29f), new(32f, 29f), new(32f, 43f), new(4f, 38f)], Tones.Hex(0x8A6127));
        forge.Fill([new(32f, 15f), new(76f, 8f), new(140f, 10f), new(136f, 20f), new(32f, 23f)], Tones.Hex(0xFFF7E2));
        // Neighbouring facets use the same corners, such as (136, 20) and (164, 28). Move a corner
        // in all of them, or a gap opens.
        forge.Fill([new(32f, 23f), new(136f, 20f), new(164f, 28f), new(32f, 32f)], horn);
        forge.Fill([new(140f, 10f), new(164f, 28f), new(136f, 20f)], Forge.Tone(horn, 0.2f));
        forge.Fill([new(32f, 32f), new(164f, 28f), new(142f, 47f), new(76f, 50f), new(32f, 43f)], Forge.Tone(horn, -0.3f));
        foreach (float x in (ReadOnlySpan<float>)[58f, 70f, 82f])
        {
            // Drawn last, because each band crosses the upper, middle and lower facets.
            forge.Fill([new(x, 11.6f), new(x + 5f, 10.8f), new(x + 5f, 48.6f), new(x, 47.8f)], Tones.Hex(0x8E4A26));
        }

        return forge;
    }

    private static Forge Stick(int lit, int dark)
    {
        var forge = new Forge(300, 10, 8);
        forge.Fill([new(0f, 1f), new(300f, 1f), new(300f, 5f), new(0f, 5f)], Tones.Hex(lit));
        forge.Fill([new(0f, 5f), new(300f, 5f), new(300f, 9f), new(0f, 9f)], Tones.Hex(dark));
        return forge;
    }

    private static Forge Flame()
    {
        // Three flat shapes from the outside in, each smaller and brighter than the one before;
        // their tips lie at 0, 9 and 20.
        var forge = new Forge(30, 46, 7);
        forge.Fill([new(15f, 0f), new(24f, 18f), new(27f, 31f), new(20f, 44f), new(10f, 44f), new(3f, 32f), new(6f, 19f)],
            Tones.Hex(0xE5602A));
        forge.Fill([new(15f, 9f), new(22f, 24f), new(22f, 35f), new(17f, 43f), new(11f, 43f), new(7f, 33f)], Tones.Hex(0xF6983E));
        forge.Fill([new(15f, 20f), new(19f, 31f), new(17f, 41f), new(12f, 41f), new(10f, 33f)], Tones.Hex(0xFFDF8A));
        return forge;
    }
}
