/*
 * Builds one part, a raised stand with a shingled roof and a ladder in front. MakeAll draws posts,
 * braces, floor and roof, lets AddRails add the visible rails, bakes the light over it all, and
 * then gives the part its solids, bars and slats. Floor, Half and s_rails serve both the drawn and
 * the solid half, which keeps the two in step.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A hunter's stand, 3 m above the ground; a ladder leads up from its front, along z.</summary>
internal sealed class Lookout : PropFamily
{
    private const float Floor = 2.95f;
    private const float Half = 1.2f;

    /// <summary>
    /// Heights above Floor, not above the ground.
    /// </summary>
    private static readonly float[] s_rails = [0.45f, 0.95f];

    protected override Part[] MakeAll()
    {
        var shape = new Shape(110) { Variety = 0.09f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                // The posts lean in: 1.5 from the middle at the foot, 1.12 at their top, 5.05,
                // which is just below the slope of the roof.
                shape.Board(new Vector3(side * (Half + 0.3f), -0.6f, end * (Half + 0.3f)),
                    new Vector3(side * (Half - 0.08f), Floor + 2.1f, end * (Half - 0.08f)), 0.14f, 0.14f, Palette.Timber);
                // At the foot end is negated, so a brace runs from one post to the other and the
                // two on a side cross.
                shape.Board(new Vector3(side * (Half + 0.2f), 0.5f, end * -(Half + 0.2f)),
                    new Vector3(side * Half, Floor - 0.2f, end * Half), 0.07f, 0.1f, Palette.Wood * 0.9f);
            }

            shape.Box(new Vector3((side * Half) - 0.05f, Floor - 0.2f, -Half),
                new Vector3((side * Half) + 0.05f, Floor - 0.05f, Half), Palette.Timber);
            Roofs.AddShingles(shape, new Vector3(-Half - 0.25f, Floor + 2f, side * (Half + 0.3f)),
                new Vector3(Half + 0.25f, Floor + 2f, side * (Half + 0.3f)),
                new Vector3(0f, 0.7f, -side * (Half + 0.3f)), 3, 0.7f, Tones.Hex(0x6E5A4C));
        }

        for (int i = 0; i < 8; i++)
        {
            // Boards of 0.285 at steps of 0.3 leave narrow gaps; eight steps fill the width of
            // 2.4.
            shape.Box(new Vector3(-Half + (i * 0.3f), Floor - 0.05f, -Half),
                new Vector3(-Half + (i * 0.3f) + 0.285f, Floor, Half), Palette.Boards);
        }

        AddRails(shape);
        shape.BakeSky(new SkyRays { Count = 32, Ground = 0f, Least = 0.2f, Inwards = 0.3f });
        Part lookout = new Part("Lookout", shape)
            .Solid(new Vector3(-Half, Floor - 0.2f, -Half), new Vector3(Half, Floor, Half))
            .Solid(new Vector3(-Half, Floor + 2.3f, -Half), new Vector3(Half, Floor + 2.5f, Half))
            .Bars(new Vector3(-Half, Floor, -Half - 0.03f), new Vector3(Half, Floor + 1f, -Half + 0.03f))
            .With(new Part("Ladder") { Template = "Props/Ladder", Position = new Vector3(0f, 0f, Half + 0.06f) });
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * Half;
            lookout.Bars(new Vector3(x - 0.03f, Floor, -Half), new Vector3(x + 0.03f, Floor + 1f, Half));
            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                Vector3 foot = new(side * (Half + 0.3f), -0.6f, end * (Half + 0.3f)), top = new(x, Floor, end * Half);
                Vector3 outer = new(side * (Half + 0.35f), -0.6f, end * (Half + 0.35f));
                Vector3 inner = new(side * (Half - 0.05f), Floor, end * (Half - 0.05f));
                // Where side or end is negative, outer is the lower corner on that axis, otherwise
                // inner is; Min and Max sort them for Bars.
                lookout.SolidPost(foot, top, 0.14f).Bars(Vector3.Min(outer, inner), Vector3.Max(outer, inner));
            }
        }

        foreach (float y in s_rails)
        {
            // The back first, then left and right in the loop; the front gets no slat, as the
            // ladder arrives there.
            lookout.Slat(new Vector3(-Half, Floor + y - 0.06f, -Half - 0.025f), new Vector3(Half, Floor + y + 0.06f, -Half + 0.025f));
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                float x = side * Half;
                lookout.Slat(new Vector3(x - 0.025f, Floor + y - 0.06f, -Half), new Vector3(x + 0.025f, Floor + y + 0.06f, Half));
            }
        }

        return [lookout];
    }

    private static void AddRails(Shape shape)
    {
        foreach (float y in s_rails)
        {
            shape.Block(new Vector3(0f, Floor + y, -Half), new Vector3(Half * 2f, 0.12f, 0.045f), Palette.Wood);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(new Vector3(side * Half, Floor + y, 0f), new Vector3(0.045f, 0.12f, Half * 2f), Palette.Wood);
                // Two short rails in front, from 0.47 to 1.17 on either side, leave 0.94 for
                // whoever comes up the ladder.
                shape.Block(new Vector3(side * 0.82f, Floor + y, Half), new Vector3(0.7f, 0.12f, 0.045f), Palette.Wood);
            }
        }
    }
}
