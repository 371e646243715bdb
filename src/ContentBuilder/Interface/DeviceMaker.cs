/*
 * Makes two pictures to lie over the view: a worn metal case, built up in layers on a Forge, and a
 * dark mask with two lens openings, worked out pixel by pixel. Both are laid out in units that
 * Forge.PixelsPerUnit relates to pixels. In the case, later calls lie over earlier ones, so their
 * order matters.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Draws the devices that the player holds before his eyes.</summary>
public sealed class DeviceMaker : IContentMaker
{
    private static readonly Vector3 s_shell = Tones.Hex(0x33403F);
    private static readonly Vector3 s_bare = Tones.Hex(0x7C8987);
    private static readonly Vector3 s_ink = Tones.Hex(0x0B1012);

    public void Make(ContentOutput output)
    {
        output.WriteForged("Devices/Palmtop", Palmtop());
        output.WritePicture("Devices/Binoculars", Binoculars(), Forge.PixelsPerUnit);
    }

    /// <summary>A painted case with a recess for the screen: 1112 × 580 from (44, 42) on.</summary>
    private static Forge Palmtop()
    {
        var forge = new Forge(1200, 690, 41);
        Vector2[] body = Forge.Plate(8f, 6f, 1192f, 672f, 30f);
        Vector3 rim = Forge.Tone(s_shell, -0.4f);
        forge.Shade(body, new Vector2(4f, 10f));
        forge.Beat(body, 24f, s_shell, 0.4f, 120f, 0.02f);
        // The recess is 8 units larger than the screen on each side, as wide as its bevel: 36 + 8
        // = 44 and 1164 - 8 = 1156 = 44 + 1112.
        forge.Beat(Forge.Plate(36f, 34f, 1164f, 630f, 8f), 8f, Tones.Hex(0x121A1C), -0.3f, 260f, 0.006f);

        // The paint goes where hands hold it.
        forge.Chip(10, new(12f, 596f), new(34f, 664f), 7f, s_bare, rim);
        forge.Chip(8, new(1126f, 12f), new(1162f, 28f), 6f, s_bare, rim);
        forge.Chip(6, new(300f, 640f), new(900f, 666f), 5f, s_bare, rim);
        forge.Beat(Forge.Plate(560f, 640f, 640f, 658f, 5f), 3f, Tones.Hex(0x5C6A69), 0.5f, 99f);
        forge.Fill([new(1112f, 17f), new(1122f, 17f), new(1122f, 23f), new(1112f, 23f)], Tones.Hex(0xF0863E));
        // One screw on each side, both 22 units from the edge of the 1200 wide picture.
        foreach (float x in (ReadOnlySpan<float>)[22f, 1178f])
        {
            var place = new Vector2(x, 336f);
            forge.Beat(Forge.Disc(place, 7f, 8), 2f, Tones.Hex(0x6D7A78), 0.5f, 99f);
            forge.Fill([place + new Vector2(-5f, -1f), place + new Vector2(5f, -1f), place + new Vector2(5f, 1f), place + new Vector2(-5f, 1f)], rim);
        }

        return forge;
    }

    /// <summary>All is dark but for two lenses, whose rims catch a little light.</summary>
    private static Picture Binoculars()
    {
        const float Radius = 322f, Apart = 190f, Sides = 32f, Rim = 16f, Shade = 12f;
        var middle = new Vector2(640f, 360f);
        return new Picture(2560, 1440).Paint((x, y) =>
        {
            Vector2 place = (new Vector2(x + 0.5f, y + 0.5f) / Forge.PixelsPerUnit) - middle;
            // Folds the left half onto the right, so one lens is enough to work out. The lenses
            // overlap, and each half stops at the middle.
            Vector2 fromLens = place with { X = MathF.Abs(place.X) - Apart };
            float angle = MathF.Atan2(fromLens.Y, fromLens.X);
            // Finds which of the 32 flat sides the pixel lies towards; the distance is then
            // measured along that side's own direction, which makes the lens a polygon.
            float side = MathF.Floor(angle * Sides / MathF.Tau);
            float facing = (side + 0.5f) * MathF.Tau / Sides;

            // How far behind the flat edge of the lens on this side.
            float depth = (fromLens.Length() * MathF.Cos(angle - facing)) - Radius;
            if (depth <= 0f)
            {
                // Two steps of shade darken the last 12 units inside the edge; the clamp blends
                // the final pixel into the solid mask.
                float shade = depth > -Shade * 0.5f ? 0.55f : depth > -Shade ? 0.25f : 0f;
                return new Vector4(s_ink, MathF.Max(shade, Math.Clamp(1f + (depth * Forge.PixelsPerUnit), 0f, 1f)));
            }

            // Only the first 16 units beyond the edge catch light, strongest where a side faces 1
            // radian, outwards and down. Further out the mask is plain ink.
            float light = depth < Rim ? MathF.Max(0f, MathF.Cos(facing - 1f)) * (place.X < 0f ? 0.10f : 0.16f) : 0f;
            return new Vector4(Forge.Tone(s_ink, light), 1f);
        });
    }
}
