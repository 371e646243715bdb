/*
 * Builds two flat pictures, a folded sheet and a row of boards, and hands them to the output by
 * name. Make asks for both; each method opens its own Forge of a fixed size, lays forms on it from
 * the ground up and returns it for writing. The order of the steps matters, since folds, stains
 * and scratches belong on top of the surface they mark. Heights grow downward, and nothing is kept
 * between calls.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Draws the sheet of a note, and the top of a workbench as one who works there sees it.</summary>
public sealed class PaperMaker : IContentMaker
{
    private const float Left = 20f;
    private const float Top = 14f;
    private const float Right = 515f;
    private const float Bottom = 600f;

    /// <summary>Where the folds cross.</summary>
    private static readonly Vector2 s_fold = new(268f, 308f);

    public void Make(ContentOutput output)
    {
        output.WriteForged("Locks/Paper", Paper());
        output.WriteForged("Locks/Bench", Bench());
    }

    private static Forge Paper()
    {
        var forge = new Forge(540, 640, 31);
        var dice = new Dice(77);
        var outline = new List<Vector2>();
        // The four loops walk once round the sheet: right along the top, down, back along the
        // bottom, and up. The steps are cut to fit, as 20 + 18 * 27.5 = 515, which is Right. The
        // side loops leave out 0, because the corners already belong to the top and bottom.
        for (int i = 0; i <= 18; i++)
        {
            outline.Add(new Vector2(Left + (i * 27.5f), Top + dice.Range(-2f, 2f)));
        }

        for (int i = 1; i < 20; i++)
        {
            outline.Add(new Vector2(Right + dice.Range(-2f, 2f), Top + (i * 29f)));
        }

        // Torn off below.
        for (int i = 18; i >= 0; i--)
        {
            // Heights here fall between 591 and 607, a far rougher edge than the 2 units of play
            // on the other three.
            outline.Add(new Vector2(Left + (i * 27.5f), Bottom + dice.Range(-9f, 7f)));
        }

        for (int i = 19; i > 0; i--)
        {
            outline.Add(new Vector2(Left + dice.Range(-2f, 2f), Top + (i * 29f)));
        }

        Vector2[] sheet = [.. outline];
        forge.Shade(sheet, new Vector2(8f, 16f));
        forge.Beat(sheet, 1f, Tones.Hex(0xE4D5B3), 0f, 96f, 0.022f);

        // Folded twice, so each quarter lies a little differently in the light.
        Vector3 shade = Tones.Hex(0x6B4A26), light = Tones.Hex(0xFFF6DE);
        // The bounds go left, right, top, bottom. The quarters meet at the fold without
        // overlapping, so no strip is tinted twice, and they begin at Top + 2, the lowest the
        // wavering upper edge can hang.
        forge.Fill(s_fold.X, Right - 1f, Top + 2f, s_fold.Y, shade, 0.1f);
        forge.Fill(Left + 1f, s_fold.X, Top + 2f, s_fold.Y, light, 0.16f);
        forge.Fill(s_fold.X, Right - 1f, s_fold.Y, Bottom - 8f, shade, 0.16f);
        forge.Fill(Left + 1f, s_fold.X, s_fold.Y, Bottom - 8f, shade, 0.05f);
        forge.Fill(s_fold.X - 0.6f, s_fold.X + 0.6f, Top + 2f, Bottom - 8f, light, 0.45f);
        forge.Fill(Left + 1f, Right - 1f, s_fold.Y - 1f, s_fold.Y + 1f, light, 0.4f);
        forge.Chip(7, new(380f, 500f), new(500f, 585f), 9f, Tones.Hex(0xCBB68C), Tones.Hex(0xD3C198));

        // The ring of a cup, below the text.
        Vector2[] outer = Forge.Disc(new Vector2(404f, 528f), 46f, 18), inner = Forge.Disc(new Vector2(405f, 529f), 40f, 18);
        // Both discs have 18 points, so equal indices face each other, and the remainder joins
        // point 17 to point 0. The inner disc sits one unit right and down, which leaves the ring
        // about 7.4 wide at the upper left and 4.6 at the lower right.
        for (int i = 0; i < outer.Length; i++)
        {
            int next = (i + 1) % outer.Length;
            forge.Fill([outer[i], outer[next], inner[next], inner[i]], Tones.Hex(0x8A5A2C), 0.22f);
        }

        return forge;
    }

    private static Forge Bench()
    {
        var forge = new Forge(640, 200, 51);
        // Boards begin every 50 units but are 48 high, which leaves a seam of 2 below each; four
        // of them take up the height of 200.
        for (int board = 0; board < 4; board++)
        {
            float top = board * 50f;
            forge.Beat([new(0f, top), new(640f, top), new(640f, top + 48f), new(0f, top + 48f)], 3f,
                Forge.Tone(Tones.Hex(0x7A5233), board % 2 == 0 ? -0.1f : 0f), 0.25f, 90f, 0.05f);
        }

        forge.Scratch(new Vector2(320f, 100f), 20f, 300f, 60, Tones.Hex(0x2E1C10), 0.4f, 26f);
        forge.Scratch(new Vector2(320f, 100f), 20f, 300f, 30, Tones.Hex(0xC99662), 0.3f, 20f);
        return forge;
    }
}
