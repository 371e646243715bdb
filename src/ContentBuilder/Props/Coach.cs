/*
 * Builds one prop, a wrecked coach with a platform on its roof. Make draws the body inside a
 * tilted frame, calling AddSide for each long side, then calls AddLookOut outside that frame,
 * bakes the light over the whole and adds the solids. The constants are half the width, half the
 * length and the heights that divide the body into panels, windows and roof; the three methods
 * share them, so changing one moves the drawing and the solids together. The methods also share
 * the shape's current Material, which the helpers change as they go.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>An old coach, 9 m along z, with a look-out of planks on its roof. Raiders live in it.</summary>
internal static class Coach
{
    private const float Half = 1.22f;
    private const float Long = 4.5f;
    private const float Low = 0.55f;
    private const float Sill = 1.55f;
    private const float Top = 2.45f;
    private const float Roof = 2.85f;

    public static Part Make(SkyRays light)
    {
        Vector3 cream = Tones.Hex(0xC7B48C), red = Tones.Hex(0x9A4B34);
        var shape = new Shape(432) { Variety = 0.07f, Material = "Metal" };
        // The body leans by 0.05 radians (about 2.9 degrees) to the side and 0.02 along its
        // length. The look-out and the solids aren't turned with it, so a larger tilt would pull
        // the body visibly away from them.
        shape.Within(Matrix4x4.CreateRotationZ(0.05f) * Matrix4x4.CreateRotationX(0.02f), () =>
        {
            // A dark box just inside the walls shows through the open band of windows between Sill
            // and Top, so the coach needs no furnished inside.
            shape.Box(new Vector3(-Half + 0.04f, Low, -Long + 0.05f), new Vector3(Half - 0.04f, Top, Long - 0.05f),
                Tones.Hex(0x262B2C), Sides.Top | Sides.Bottom);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                AddSide(shape, side, cream, red);
                // Multiplying both x and z by side turns the quad half round instead of mirroring
                // it, so its face looks outwards on both sides without a change in the order of
                // corners.
                shape.Quad(new Vector3(side * Half, Top, side * Long), new Vector3(side * Half, Top, -side * Long),
                    new Vector3(side * Half * 0.78f, Roof, -side * Long), new Vector3(side * Half * 0.78f, Roof, side * Long),
                    cream);
                shape.Box(new Vector3(-Half, Low, (side * Long) - 0.05f), new Vector3(Half, Sill, (side * Long) + 0.05f),
                    side > 0 ? red : cream);
                shape.Box(new Vector3(-Half, Top - 0.1f, (side * Long) - 0.05f),
                    new Vector3(Half, Roof - 0.08f, (side * Long) + 0.05f),
                    cream * 0.95f);
                foreach (int lamp in (ReadOnlySpan<int>)[-1, 1])
                {
                    shape.Tube(new Vector3(lamp * 0.85f, 0.95f, side * Long),
                        new Vector3(lamp * 0.85f, 0.95f, side * (Long + 0.09f)),
                        0.15f, 0.13f, 8, Tones.Hex(0xBDB8A2), false, true);
                }

                shape.Block(new Vector3(0f, 0.6f, side * (Long + 0.08f)), new Vector3(2.5f, 0.2f, 0.1f), Palette.Iron * 1.3f);
            }

            shape.Quad(new Vector3(-Half * 0.78f, Roof, -Long), new Vector3(-Half * 0.78f, Roof, Long),
                new Vector3(Half * 0.78f, Roof, Long), new Vector3(Half * 0.78f, Roof, -Long), cream * 0.9f, 1, 4);
        });
        AddLookOut(shape);
        shape.BakeSky(light);
        // The second solid is the floor of planks: their top is at Roof + 0.12 + 0.03, which is
        // the Roof + 0.15 used here.
        return new Part("Coach", shape)
            .Solid(new Vector3(-Half, 0f, -Long), new Vector3(Half, Roof, Long))
            .Solid(new Vector3(-1.1f, Roof, -3.5f), new Vector3(1.1f, Roof + 0.15f, -1.2f))
            .ClosesWays(Half * 2f, Long * 2f);
    }

    private static void AddSide(Shape shape, int side, Vector3 cream, Vector3 red)
    {
        const float Belt = 1.08f;
        // The box takes its lower corner first. At side −1 the outer face, −1.22, is the lower
        // one; at side 1 it is the inner face, 1.17.
        float x = side * Half, inner = x - (side * 0.05f);
        (float left, float right) = (MathF.Min(x, inner), MathF.Max(x, inner));
        for (int i = 0; i < 9; i++)
        {
            float z = -Long + i;
            Vector3 shade = shape.Dice.Next() < 0.25f ? Palette.Rust * 1.1f : red;
            shape.Box(new Vector3(left, Low, z), new Vector3(right, Belt, z + 1f), shade, Sides.Front | Sides.Back);
            shape.Box(new Vector3(left, Belt, z), new Vector3(right, Sill, z + 1f), cream * shape.Dice.Vary(0.08f),
                Sides.Front | Sides.Back);
            shape.Block(new Vector3(x, (Sill + Top) / 2f, z), new Vector3(0.09f, Top - Sill, 0.12f), cream * 0.9f);
            // The pattern binds before the &&, so windows 1, 5 and 6 are boarded up on the side of
            // positive x alone.
            if (i is 1 or 5 or 6 && side > 0)
            {
                shape.Material = "Wood";
                shape.Block(new Vector3(x + 0.04f, Sill + 0.25f, z + 0.5f), new Vector3(0.05f, 0.22f, 1.05f), Palette.Boards);
                shape.Board(new Vector3(x + 0.05f, Sill + 0.55f, z), new Vector3(x + 0.05f, Sill + 0.72f, z + 1f), 0.05f, 0.2f,
                    Palette.Wood);
                // The next section and the wheels are metal again.
                shape.Material = "Metal";
            }
        }

        foreach (float z in (ReadOnlySpan<float>)[-2.9f, 2.7f])
        {
            // The tyre stands out 0.03 from the wall, or the panel would hide its upper part.
            shape.Tube(new Vector3(side * 0.9f, 0.42f, z), new Vector3(side * (Half + 0.03f), 0.42f, z), 0.46f, 0.46f, 10,
                Tones.Hex(0x2E3030), true, true);
            shape.Tube(new Vector3(side * (Half + 0.03f), 0.42f, z), new Vector3(side * (Half + 0.05f), 0.42f, z), 0.24f, 0.2f, 8,
                Palette.Rust, false, true);
        }
    }

    /// <summary>Planks, a rail, an iron plate against the wind and other things, and half a roof.</summary>
    private static void AddLookOut(Shape shape)
    {
        shape.Material = "Wood";
        for (int i = 0; i < 8; i++)
        {
            // Planks 0.28 wide at steps of 0.3 leave gaps of 0.02.
            shape.Block(new Vector3(0f, Roof + 0.12f, -3.4f + (i * 0.3f)), new Vector3(2.3f, 0.06f, 0.28f),
                Palette.Boards * shape.Dice.Vary(0.1f));
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(new Vector3(side * 1.1f, Roof + 0.55f, -2.35f), new Vector3(0.06f, 0.8f, 2.3f), Palette.Wood * 0.95f);
            shape.Block(new Vector3(side * 1.1f, Roof + 1.2f, -3.4f), new Vector3(0.1f, 2.3f, 0.1f), Palette.Timber);
            shape.Block(new Vector3(side * 1.1f, Roof + 1f, -1.3f), new Vector3(0.1f, 1.9f, 0.1f), Palette.Timber);
        }

        shape.Block(new Vector3(0f, Roof + 0.6f, -3.5f), new Vector3(2.3f, 0.9f, 0.06f), Tones.Hex(0x6F7A76));
        shape.Material = "Cloth";
        Vector3 a = new(1.25f, Roof + 2.3f, -3.6f), b = new(-1.25f, Roof + 2.35f, -3.6f);
        Vector3 c = new(-1.25f, Roof + 1.9f, -1.1f), d = new(1.25f, Roof + 1.95f, -1.1f);
        // The rear edge is higher, so the cloth slopes forward. The same corners in reverse order
        // give the darker underside.
        shape.Quad(a, b, c, d, RaidersCamp.Olive);
        shape.Quad(b, a, d, c, RaidersCamp.Olive * 0.6f);
    }
}
