/*
 * Keeps each mark as strokes without size or place, which Draw scales by half, moves to middle and
 * turns into one flat quad per stroke. An array is built anew at each reading, so a caller that
 * changes one changes only its own.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What people of the valley paint on boards, so that everybody can read them: strokes from X, Y to Z, W within a square of −1
/// to 1.
/// </summary>
internal static class SignMarks
{
    public static Vector4[] House =>
    [
        new(-0.9f, 0.1f, 0f, 0.9f), new(0f, 0.9f, 0.9f, 0.1f), new(-0.65f, 0.2f, -0.65f, -0.8f), new(0.65f, 0.2f, 0.65f, -0.8f),
        new(-0.65f, -0.8f, 0.65f, -0.8f), new(0f, -0.8f, 0f, -0.25f),
    ];

    public static Vector4[] Barn =>
    [
        new(-1f, 0f, -0.6f, 0.7f), new(-0.6f, 0.7f, 0.6f, 0.7f), new(0.6f, 0.7f, 1f, 0f), new(-0.9f, 0f, -0.9f, -0.8f),
        new(0.9f, 0f, 0.9f, -0.8f), new(-0.9f, -0.8f, 0.9f, 0f), new(-0.9f, 0f, 0.9f, -0.8f), new(-0.9f, 0f, 0.9f, 0f),
    ];

    public static Vector4[] Pond =>
    [
        new(-1f, 0.2f, -0.5f, 0.5f), new(-0.5f, 0.5f, 0f, 0.2f), new(0f, 0.2f, 0.5f, 0.5f), new(0.5f, 0.5f, 1f, 0.2f),
        new(-1f, -0.5f, -0.5f, -0.2f), new(-0.5f, -0.2f, 0f, -0.5f), new(0f, -0.5f, 0.5f, -0.2f), new(0.5f, -0.2f, 1f, -0.5f),
    ];

    /// <summary>
    /// The slopes cross at (0, 0.65) and run on a little; the pole begins just below the crossing.
    /// </summary>
    public static Vector4[] Tent =>
    [
        new(-0.9f, -0.7f, 0.1f, 0.8f), new(-0.1f, 0.8f, 0.9f, -0.7f), new(-0.9f, -0.7f, 0.9f, -0.7f), new(0f, 0.6f, 0f, -0.7f),
    ];

    public static Vector4[] Mast =>
    [
        new(-0.5f, -0.9f, 0f, 0.6f), new(0f, 0.6f, 0.5f, -0.9f), new(-0.3f, -0.3f, 0.3f, -0.3f), new(-0.9f, 0.9f, -0.45f, 0.4f),
        new(0.9f, 0.9f, 0.45f, 0.4f),
    ];

    public static Vector4[] Pick =>
    [
        new(-0.7f, -0.9f, 0.45f, 0.6f), new(-0.45f, 0.75f, 0.2f, 0.8f), new(0.2f, 0.8f, 0.65f, 0.45f), new(0.65f, 0.45f, 0.8f, -0.2f),
    ];

    /// <summary>On an upright face that looks along z.</summary>
    public static void Draw(Shape shape, ReadOnlySpan<Vector4> strokes, Vector3 middle, float half, float width, Vector3 color)
    {
        foreach (Vector4 stroke in strokes)
        {
            Vector3 from = middle + new Vector3(stroke.X * half, stroke.Y * half, 0f),
                to = middle + new Vector3(stroke.Z * half, stroke.W * half, 0f);
            // Both are half the stroke's width long, and across is along after a quarter turn.
            // Adding along at both ends lets strokes that meet overlap at the corner: with a width
            // of 0.1, a level stroke from 0 to 1 covers −0.05 to 1.05. The two ends must differ,
            // since a zero length has no direction.
            Vector3 along = Vector3.Normalize(to - from) * (width / 2f), across = new(-along.Y, along.X, 0f);
            shape.Quad(from - along - across, to + along - across, to + along + across, from - along + across, color);
        }
    }
}
