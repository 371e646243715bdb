/*
 * Supplies the colour of bowstrings and a method that adds an arrow or bolt to a Shape. Arrow
 * builds forward along z from the nock: shaft, head, red nock, then three feathers.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What bow and crossbow are built with.</summary>
internal static class Bowmanship
{
    public static Vector3 Cord => Tones.Hex(0xCFC6AE);

    /// <summary>An arrow or bolt along z, its nock at a place. The uppermost of its three feathers is red.</summary>
    public static void Arrow(this Shape shape, Vector3 nock, float length, float radius, float feather, Vector3 color)
    {
        (float x, float y, float z) = (nock.X, nock.Y, nock.Z);
        shape.Tube(nock, nock with { Z = z + length - 0.045f }, radius, radius, 7, color, closeFrom: true);
        // Starts 0.003 before the shaft ends, which hides the joint. For a length of 0.34 the
        // shaft stops at 0.295 and the head runs from 0.292 to 0.34.
        shape.Tube(nock with { Z = z + length - 0.048f }, nock with { Z = z + length }, radius * 2.3f, 0.0005f, 4,
            Smithing.Worn(Smithing.Steel), closeFrom: true);
        shape.Bar(x, y, z - 0.004f, z + 0.010f, radius * 1.25f, Smithing.Red, 7);
        for (int i = 0; i < 3; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * MathF.Tau / 3f) + (MathF.PI / 2f));
            // The first angle is a quarter turn, so feather 0 points straight up. Its root lies at
            // 0.9 of the radius, sunk into the shaft.
            Vector3 outward = new(cosine, sine, 0f), a = nock + (outward * radius * 0.9f) + new Vector3(0f, 0f, 0.020f);
            Vector3 b = a + new Vector3(0f, 0f, feather), d = a + (outward * 0.013f);
            Vector3 c = a + (outward * 0.015f) + new Vector3(0f, 0f, feather * 0.24f);
            Vector3 tone = i == 0 ? Smithing.Red : Tones.Hex(0xC9BFA6);
            shape.Triangle(a, b, c, tone);
            // Each triangle is given again in reverse order, so the flat feather shows from both
            // sides.
            shape.Triangle(a, c, b, tone);
            shape.Triangle(a, c, d, tone);
            shape.Triangle(a, d, c, tone);
        }
    }
}
