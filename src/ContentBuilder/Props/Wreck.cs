/*
 * Builds the mesh and collision boxes of one wrecked car. MakeAll opens a single shape and passes
 * it to AddBody, AddCabin and AddWheels, which draw in the car's own axes: x to the front, y up, z
 * across. The pose around them tilts, turns and lowers everything together. Material and Variety
 * belong to the shape and hold for what is added next, so each helper leaves them at "Metal" and
 * 0.12 for the one after it.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>An old car that won't drive again: no glass in the doors, one wheel gone, rust all over. It looks along z.</summary>
internal sealed class Wreck : PropFamily
{
    /// <summary>
    /// Both the depth of the extruded body and the place of the doors and handles follow from this
    /// half width.
    /// </summary>
    private const float Half = 0.82f;

    protected override string[] Lying => ["CarWreck"];

    protected override Part[] MakeAll()
    {
        var shape = new Shape(80) { Variety = 0.12f, Material = "Metal" };
        Vector3 paint = Tones.Hex(0x6F8078), rust = Tones.Hex(0x7A5240);

        // Built along x, then turned, and lowered where the wheel is missing.
        Matrix4x4 pose = Matrix4x4.CreateRotationX(-0.035f) * Matrix4x4.CreateRotationZ(-0.03f)
            * Matrix4x4.CreateRotationY(MathF.PI / -2f)
            * Matrix4x4.CreateTranslation(0f, -0.05f, 0f);
        // The matrices work from left to right: tilt, quarter turn from +x to +z, drop of 5 cm.
        // The collision boxes below stand outside this pose and use turned axes, so the roof's x
        // from -0.98 to 0.22 is their z.
        shape.Within(pose, () =>
        {
            AddBody(shape, paint, rust);
            AddCabin(shape, paint, rust);
            AddWheels(shape);
        });
        shape.BakeSky(new SkyRays { Count = 40, Reach = 1.2f, Ground = 0f });
        return
        [
            new Part("CarWreck", shape)
                .Solid(new Vector3(-0.88f, 0f, -2.15f), new Vector3(0.88f, 0.95f, 2.15f))
                .Solid(new Vector3(-0.6f, 1.37f, -0.98f), new Vector3(0.6f, 1.45f, 0.22f))
                .Solid(new Vector3(-0.66f, 0.95f, -1.2f), new Vector3(0.66f, 1.37f, -1.06f))
                .Bars(new Vector3(-0.75f, 0.95f, -1.3f), new Vector3(0.75f, 1.44f, 0.75f)),
        ];
    }

    private static void AddBody(Shape shape, Vector3 paint, Vector3 rust)
    {
        // The outline goes counterclockwise, first along the underside. Its two notches are the
        // wheel arches, with middles at (-1.7 - 0.86) / 2 = -1.28 and (0.9 + 1.74) / 2 = 1.32, the
        // same x as the wheels in AddWheels.
        shape.Extrude(
            [
                new(-2.1f, 0.4f), new(-1.7f, 0.36f), new(-1.64f, 0.6f), new(-1.43f, 0.75f), new(-1.13f, 0.75f), new(-0.92f, 0.6f),
                new(-0.86f, 0.34f),
                new(0.9f, 0.34f), new(0.96f, 0.6f), new(1.17f, 0.75f), new(1.47f, 0.75f), new(1.68f, 0.6f), new(1.74f, 0.36f),
                new(2.1f, 0.4f),
                new(2.14f, 0.7f), new(2.02f, 0.85f), new(0.9f, 0.96f), new(-1.35f, 0.99f), new(-2.06f, 0.92f), new(-2.15f, 0.7f),
            ],
            Half * 2f, paint, 0.05f);

        // The bonnet stands open; below it is the dark of the engine.
        shape.Variety = 0.05f;
        // The body's top slopes from 0.96 down to 0.85 here, so a lid at 0.965 just covers the
        // paint.
        shape.Box(new Vector3(0.98f, 0.9f, -0.68f), new Vector3(1.95f, 0.965f, 0.68f), Tones.Hex(0x23282A), Sides.Bottom);
        shape.Box(new Vector3(1.2f, 0.9f, -0.3f), new Vector3(1.75f, 1.05f, 0.3f), Palette.Iron, Sides.Bottom);
        shape.Board(new Vector3(0.95f, 1f, 0f), new Vector3(1.62f, 1.75f, 0f), 1.42f, 0.035f, rust * 1.1f);
        // At x 1.42 the bonnet's middle line is 1 + 0.75 * 0.47 / 0.67 = 1.53 high, so this rod
        // ends just below it. Move both together.
        shape.Board(new Vector3(1.3f, 0.95f, 0.6f), new Vector3(1.42f, 1.48f, 0.6f), 0.015f, 0.015f, Palette.Iron);

        // Bumpers, lamps and a door that has seen another colour.
        foreach (int end in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Block(new Vector3(end * 2.16f, 0.48f, 0f), new Vector3(0.1f, 0.13f, 1.66f), Tones.Hex(0x8C9492) * 0.8f);
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Block(new Vector3(end * 2.1f, 0.7f, side * 0.62f), new Vector3(0.08f, 0.13f, 0.24f),
                    end > 0 ? Tones.Hex(0xB8B4A0) : Tones.Hex(0x8A3A30));
            }
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Box(new Vector3(-0.78f, 0.42f, (side * Half) - 0.012f), new Vector3(0f, 0.95f, (side * Half) + 0.012f),
                side > 0 ? paint * 0.92f : rust);
            shape.Box(new Vector3(0.03f, 0.42f, (side * Half) - 0.012f), new Vector3(0.82f, 0.95f, (side * Half) + 0.012f),
                paint * 0.96f);
            shape.Block(new Vector3(0.12f, 0.82f, side * (Half + 0.02f)), new Vector3(0.12f, 0.03f, 0.03f), Palette.Iron);
        }

        shape.Variety = 0.12f;
    }

    private static void AddCabin(Shape shape, Vector3 paint, Vector3 rust)
    {
        shape.Variety = 0.06f;
        Vector3 dark = Tones.Hex(0x2B3234);
        // Low and High are the heights where the windows begin and end, Foot and Top the half
        // widths there, so the cabin narrows upwards.
        const float Low = 0.97f, High = 1.42f, Foot = 0.74f, Top = 0.58f;

        // What is seen through the windows: seats in the dark.
        shape.Box(new Vector3(-1.2f, 0.9f, -0.66f), new Vector3(0.7f, 0.985f, 0.66f), dark * 0.8f, Sides.Bottom);
        foreach (float x in (ReadOnlySpan<float>)[-0.85f, 0.02f])
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Board(new Vector3(x, 0.95f, side * 0.32f), new Vector3(x - 0.12f, 1.26f, side * 0.32f), 0.46f, 0.1f,
                    Tones.Hex(0x6A4A3A));
            }
        }

        shape.Box(new Vector3(-0.98f, High, -Top - 0.02f), new Vector3(0.22f, High + 0.05f, Top + 0.02f),
            Vector3.Lerp(paint, rust, 0.35f));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Feet start 2 cm below Low and tops end 2 cm above High, inside the roof slab, so no
            // gap shows at either end.
            Pillar(0.88f, 0.2f);
            Pillar(-0.12f, -0.16f);
            Pillar(-1.36f, -0.95f);
            void Pillar(float foot, float top) => shape.Board(
                new Vector3(foot, Low - 0.02f, side * Foot), new Vector3(top, High + 0.02f, side * Top), 0.07f, 0.06f,
                    paint * 0.9f);
        }

        // The rear window is still there, dull with dirt.
        shape.Quad(new Vector3(-1.33f, Low, -Foot), new Vector3(-1.33f, Low, Foot), new Vector3(-0.96f, High, Top),
            new Vector3(-0.96f, High, -Top), Tones.Hex(0x55605E));
        // The same pane with its corners in reverse order and 1 cm further in, to be seen from
        // inside the cabin.
        shape.Quad(new Vector3(-1.32f, Low, Foot), new Vector3(-1.32f, Low, -Foot), new Vector3(-0.95f, High, -Top),
            new Vector3(-0.95f, High, Top), Tones.Hex(0x6A7674));
        shape.Variety = 0.12f;
    }

    private static void AddWheels(Shape shape)
    {
        shape.Variety = 0.05f;
        // Side is the sign of z. The corner at x 1.32 and side 1 is left out and gets the hub
        // below.
        foreach ((float x, int side) in (ReadOnlySpan<(float, int)>)[(-1.28f, -1), (-1.28f, 1), (1.32f, -1)])
        {
            var inner = new Vector3(x, 0.33f, side * 0.6f);
            var outer = new Vector3(x, 0.33f, side * 0.8f);
            shape.Material = "Solid";
            shape.Tube(inner, outer, 0.32f, 0.32f, 10, Tones.Hex(0x2E3030), true, true, Tones.Hex(0x343737));
            shape.Material = "Metal";
            shape.Tube(outer, outer + new Vector3(0f, 0f, side * 0.015f), 0.17f, 0.14f, 8, Palette.Rust, false, true);
        }

        // The fourth one is gone; a block of wood holds the hub.
        shape.Tube(new Vector3(1.32f, 0.33f, 0.4f), new Vector3(1.32f, 0.33f, 0.72f), 0.1f, 0.1f, 6, Palette.Rust, false, true);
        shape.Material = "Wood";
        // The hub's underside is at 0.33 - 0.1 = 0.23, so a top at 0.24 holds it without a gap;
        // the foot goes below the ground to hide the tilt.
        shape.Box(new Vector3(1.14f, -0.15f, 0.4f), new Vector3(1.5f, 0.24f, 0.68f), Palette.Boards, Sides.Bottom);
        shape.Material = "Metal";
        shape.Variety = 0.12f;
    }
}
