/*
 * Tests world points against a turned box by taking them into its own space, and keeps the
 * world-aligned bounds of its eight corners.
 */
using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A turned box that gives the ground in it to a zone.</summary>
internal readonly record struct NavigationBox(Matrix4x4 ToLocal, Vector3 Half, Vector3 Low, Vector3 High, ushort Zone)
{
    public static NavigationBox From(Matrix4x4 toWorld, Vector3 center, Vector3 size, ushort zone)
    {
        Vector3 half = Vector3.Abs(size) / 2f;
        // Row vectors: the shift by center comes first, in local units, then toWorld.
        Matrix4x4 shifted = Matrix4x4.CreateTranslation(center) * toWorld;
        if (!Matrix4x4.Invert(shifted, out Matrix4x4 toLocal))
        {
            // Depends on toWorld alone, such as a scale of 0 on one axis; size isn't in the
            // matrix.
            throw new ArgumentException("The box is flat.");
        }

        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        for (int i = 0; i < 8; i++)
        {
            // Each bit of i picks a side: 5 gives +X, -Y, +Z.
            var corner = new Vector3((i & 1) == 0 ? -half.X : half.X, (i & 2) == 0 ? -half.Y : half.Y, (i & 4) == 0 ? -half.Z : half.Z);
            corner = Vector3.Transform(corner, shifted);
            low = Vector3.Min(low, corner);
            high = Vector3.Max(high, corner);
        }

        return new NavigationBox(toLocal, half, low, high, zone);
    }

    public bool Contains(Vector3 point)
    {
        // Abs lets one comparison per axis cover both faces; points on a face count as inside.
        Vector3 local = Vector3.Abs(Vector3.Transform(point, ToLocal));
        return local.X <= Half.X && local.Y <= Half.Y && local.Z <= Half.Z;
    }
}
