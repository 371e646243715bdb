/*
 * Adds a pistol to a shape that may already hold other solids, each piece tied to one of four
 * bones of the rig: weapon, slide, magazine or trigger. Larger pieces are side outlines pushed out
 * across the gun, small ones are plain blocks. Both are placed from the weapon bone, whichever
 * bone moves them, so that bone must have its place in the rig beforehand.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The pistol in the player's hands, with a slide, magazine and trigger that move.</summary>
internal static class Pistol
{
    /// <summary>Outlines are drawn in units of this many metres.</summary>
    private const float Unit = 0.085f;

    public static void Add(Shape shape, Rig rig)
    {
        // This stays 0 for whatever the caller adds to the shape later.
        shape.Variety = 0f;
        Vector3 origin = rig.At("weapon");
        SkinWeight frame = SkinWeight.Of(rig["weapon"]), slide = SkinWeight.Of(rig["slide"]);
        SkinWeight magazine = SkinWeight.Of(rig["magazine"]), trigger = SkinWeight.Of(rig["trigger"]);

        // Outlines are seen from the side: z and y.
        void Outline(ReadOnlySpan<float> outline, float width, SkinWeight weight, Vector3 color, float rim = 0f, float shade = 1f,
            float x = 0f)
        {
            // Two numbers make a point, so an odd last one would be dropped.
            var points = new Vector2[outline.Length / 2];
            for (int i = 0; i < points.Length; i++)
            {
                points[i] = new Vector2(outline[i * 2], outline[(i * 2) + 1]) * Unit;
            }

            shape.Bones = weight;
            // The quarter turn brings the outline's first axis onto z, so 1.25 ends 0.106 m ahead
            // of the origin. Turning must come before moving, or the origin itself would be swung
            // round.
            shape.Within(Matrix4x4.CreateRotationY(MathF.PI / -2f) * Matrix4x4.CreateTranslation(origin + new Vector3(x, 0f, 0f)),
                () => shape.Extrude(points, width, color * shade, rim));
        }

        void Box(float x, float y, float z, float width, float height, float length, SkinWeight weight, Vector3 color,
            float shade = 1f)
        {
            shape.Block(origin + new Vector3(x, y, z), new Vector3(width, height, length), weight, color, 1f, null, shade);
        }

        Outline([-1f, 0.24f, -1f, 0.62f, 1.25f, 0.62f, 1.25f, 0.24f], 0.027f, slide, Palette.Steel, 0.004f);
        // Four ribs, 8.5 mm apart and 2 mm wider than the slide, or they would vanish inside it.
        for (int i = 0; i < 4; i++)
        {
            Box(0f, 0.44f * Unit, (-0.9f + (i * 0.1f)) * Unit, 0.029f, 0.026f, 0.004f, slide, Palette.Dark);
        }

        Box(0.0135f, 0.46f * Unit, 0.15f * Unit, 0.002f, 0.012f, 0.034f, slide, Palette.Dark);
        Box(0f, 0.66f * Unit, 1.1f * Unit, 0.004f, 0.009f, 0.008f, slide, Palette.Brass);
        Box(-0.006f, 0.66f * Unit, -0.88f * Unit, 0.006f, 0.009f, 0.008f, slide, Palette.Dark);
        Box(0.006f, 0.66f * Unit, -0.88f * Unit, 0.006f, 0.009f, 0.008f, slide, Palette.Dark);
        Box(0f, 0.43f * Unit, 1.27f * Unit, 0.012f, 0.012f, 0.006f, slide, Palette.Dark, 0.5f);

        // The frame reaches into the slide: faces in one plane would flicker.
        Outline([-1f, 0.06f, -1f, 0.29f, 1.18f, 0.29f, 1.15f, 0.04f], 0.026f, frame, Palette.Dark, 0.002f);
        Outline([-0.95f, 0.1f, -0.2f, 0.1f, -0.55f, -1.05f, -1.2f, -0.95f], 0.025f, frame, Palette.Dark, 0.003f);
        foreach (float x in new[] { -0.0135f, 0.0135f })
        {
            Outline([-0.93f, -0.1f, -0.38f, -0.12f, -0.62f, -0.92f, -1.1f, -0.85f], 0.004f, frame, Palette.DarkWalnut, 0.001f, 1f,
                x);
        }

        Outline([-0.2f, -0.36f, -0.2f, -0.44f, 0.34f, -0.44f, 0.34f, -0.36f], 0.009f, frame, Palette.Dark);
        Outline([0.28f, 0.08f, 0.28f, -0.44f, 0.36f, -0.44f, 0.36f, 0.08f], 0.009f, frame, Palette.Dark);
        // Its lower end at -0.32 clears the bar below, whose top is at -0.36, by 3.4 mm.
        Outline([0.04f, 0.06f, 0.10f, -0.3f, 0.04f, -0.32f, -0.05f, 0.06f], 0.006f, trigger, Palette.Steel);
        // Narrower than the grip and within its outline, so it is hidden until its bone moves;
        // only the plate at its foot shows.
        Outline([-0.82f, 0f, -0.40f, 0f, -0.62f, -1f, -1.08f, -0.93f], 0.017f, magazine, Palette.Dark, 0.001f, 0.85f);
        Outline([-1.16f, -0.94f, -0.55f, -1.04f, -0.56f, -1.13f, -1.18f, -1.03f], 0.024f, magazine, Palette.Dark, 0.002f, 1.2f);
        Box(0f, 0.015f * Unit, -0.58f * Unit, 0.010f, 0.010f, 0.024f, magazine, Palette.Brass);
    }
}
