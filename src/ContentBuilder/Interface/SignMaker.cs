/*
 * Turns gamepad buttons into the glyphs of a font. Make goes through a run of characters, gets the
 * outlines for each from Draw or Stick, shifts them into place and has FontFile write the lot as
 * one file. The helpers draw round the origin with y upward and rely on direction: solid forms run
 * counterclockwise, holes clockwise. TrueType fills wherever the turns do not cancel out, so
 * reversing a list of points changes what is seen.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.ContentBuilder;

/// <summary>Draws the buttons of a gamepad as letters, which stay sharp at any size: what is meant is filled.</summary>
internal sealed class SignMaker : IContentMaker
{
    private const float Width = 1.36f;
    private const float Line = 0.09f;

    // Letters go round like holes, so that they are cut out of a disc and stand in a ring.
    private static readonly Vector2[] s_letterL =
    [
        new(-0.17f, 0.29f), new(-0.04f, 0.29f), new(-0.04f, -0.18f), new(0.22f, -0.18f), new(0.22f, -0.29f), new(-0.17f, -0.29f),
    ];

    /// <summary>
    /// Runs clockwise, so within a solid disc it cancels the fill. The hole below runs clockwise
    /// too and is reversed before use, which makes it solid again inside the cut letter.
    /// </summary>
    private static readonly Vector2[] s_letterR =
    [
        new(-0.2f, 0.29f), new(0.1f, 0.29f), new(0.21f, 0.2f), new(0.21f, 0.02f), new(0.1f, -0.05f), new(0.24f, -0.29f),
        new(0.09f, -0.29f), new(-0.03f, -0.07f), new(-0.07f, -0.07f), new(-0.07f, -0.29f), new(-0.2f, -0.29f),
    ];

    private static readonly Vector2[] s_holeOfR =
    [
        new(-0.07f, 0.19f), new(0.05f, 0.19f), new(0.08f, 0.15f), new(0.08f, 0.07f), new(0.05f, 0.03f), new(-0.07f, 0.03f),
    ];

    public void Make(ContentOutput output)
    {
        var signs = new List<(float Width, Vector2[][] Outlines)>();
        // The list has no gaps, since a glyph is found by its distance from First. Signs have to
        // follow the order of the keys from GamepadSouth on, because the key is worked out from
        // that same distance. A key that Draw does not know still adds an empty glyph, so later
        // ones keep their places.
        for (char sign = GamepadSigns.First; sign <= GamepadSigns.RightStickMoved; sign++)
        {
            Vector2[][] outlines = sign switch
            {
                GamepadSigns.LeftStickMoved => Stick(isRight: false, isPressed: false),
                GamepadSigns.RightStickMoved => Stick(isRight: true, isPressed: false),
                _ => Draw(Key.GamepadSouth + (sign - GamepadSigns.First)),
            };
            // Outlines are centred on 0, while a glyph starts at its left edge; half the width,
            // 0.68, moves them over.
            var middle = new Vector2(Width * 0.5f, 0f);
            signs.Add((Width, outlines.Select(outline => outline.Select(point => point + middle).ToArray()).ToArray()));
        }

        output.Write("Fonts/Signs.ttf", FontFile.Write(GamepadSigns.First, signs));
    }

    private static Vector2[][] Draw(Key key) => key switch
    {
        Key.GamepadSouth => Diamond(-Vector2.UnitY),
        Key.GamepadEast => Diamond(Vector2.UnitX),
        Key.GamepadWest => Diamond(-Vector2.UnitX),
        Key.GamepadNorth => Diamond(Vector2.UnitY),
        Key.GamepadUp => Cross(0),
        Key.GamepadLeft => Cross(1),
        Key.GamepadDown => Cross(2),
        Key.GamepadRight => Cross(3),
        Key.GamepadBack => Middle(isRight: false),
        Key.GamepadStart => Middle(isRight: true),
        Key.GamepadLeftStick => Stick(isRight: false, isPressed: true),
        Key.GamepadRightStick => Stick(isRight: true, isPressed: true),
        _ => [],
    };

    /// <summary>The four buttons below the right thumb.</summary>
    private static Vector2[][] Diamond(Vector2 meant)
    {
        // The comparison is exact, which works because callers pass the very same unit vectors.
        // The button that is meant gets radius 0.28 instead of 0.13; with centres about 0.57
        // apart, the two never touch.
        Vector2[] places = [Vector2.UnitY, Vector2.UnitX, -Vector2.UnitY, -Vector2.UnitX];
        return places.Select(place => Octagon(place * 0.4f, place == meant ? 0.28f : 0.13f)).ToArray();
    }

    /// <summary>The cross below the left thumb; its arms are counted from the upper one to the left.</summary>
    private static Vector2[][] Cross(int meant)
    {
        // Each arm adds its corner and two end points, a quarter turn further on each time. The
        // inner outline follows at a distance of Line, but for the arm that is meant it skips the
        // end points and runs straight from corner to corner at 0.12, so that arm stays filled.
        const float Reach = 0.58f, Half = 0.21f;
        var outside = new List<Vector2>();
        var inside = new List<Vector2>();
        for (int arm = 0; arm < 4; arm++)
        {
            float inner = Half - Line;
            outside.AddRange([Turn(new(Half, Half), arm), Turn(new(Half, Reach), arm), Turn(new(-Half, Reach), arm)]);
            inside.Add(Turn(new(inner, inner), arm));
            if (arm != meant)
            {
                inside.AddRange([Turn(new(inner, Reach - Line), arm), Turn(new(-inner, Reach - Line), arm)]);
            }
        }

        return [outside.ToArray(), Hole(inside)];
    }

    /// <summary>The two small buttons in the middle.</summary>
    private static Vector2[][] Middle(bool isRight)
    {
        var half = new Vector2(0.28f, 0.22f);
        var meant = new Vector2(isRight ? 0.35f : -0.35f, 0f);
        // The box that is meant stays solid; the other gets a smaller box cut out, 0.19 by 0.13 in
        // half sizes, and shows as a frame.
        return [Box(meant, half), Box(-meant, half), Hole(Box(-meant, half - new Vector2(Line)))];
    }

    private static Vector2[][] Stick(bool isRight, bool isPressed)
    {
        Vector2[] letter = isRight ? s_letterR : s_letterL;
        Vector2[][] inside = isRight ? [letter, Hole(s_holeOfR)] : [letter];
        Vector2[] rim = Octagon(Vector2.Zero, 0.58f);
        // Counting turns explains both forms. Pressed, the rim gives 1 and the letter -1, so the
        // letter is cut out at 0. Not pressed, the rim and its hole give 0 and the letter -1,
        // which is filled again. The hole of the R adds 1 either way, so it always differs from
        // its letter.
        return isPressed ? [rim, .. inside] : [rim, Hole(Octagon(Vector2.Zero, 0.58f - Line)), .. inside];
    }

    private static Vector2[] Hole(IEnumerable<Vector2> outline) => outline.Reverse().ToArray();

    /// <summary>
    /// Turns counterclockwise, so up (0, 1) becomes left (-1, 0). It counts down to zero and
    /// therefore needs a number of quarters that is not negative.
    /// </summary>
    private static Vector2 Turn(Vector2 point, int quarters) => quarters == 0 ? point : Turn(new(-point.Y, point.X), quarters - 1);

    private static Vector2[] Box(Vector2 middle, Vector2 half)
    {
        var other = new Vector2(-half.X, half.Y);
        return [middle + half, middle + other, middle - half, middle - other];
    }

    /// <summary>
    /// The half step puts the first corner at 22.5 degrees, which gives flat sides at the top,
    /// bottom, left and right. Corners run counterclockwise, so the form is solid unless passed
    /// through Hole.
    /// </summary>
    private static Vector2[] Octagon(Vector2 middle, float radius)
    {
        return Enumerable.Range(0, 8).Select(i =>
        {
            (float up, float right) = MathF.SinCos((i + 0.5f) * MathF.PI / 4f);
            return middle + (radius * new Vector2(right, up));
        }).ToArray();
    }
}
