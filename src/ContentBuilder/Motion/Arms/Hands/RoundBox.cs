using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A box with round edges that fingers close on.</summary>
internal readonly record struct RoundBox(Vector3 Middle, Vector3 Half, float Round, float Pitch = 0f)
{
    /// <summary>From a point to the surface; below 0 inside.</summary>
    public float Distance(Vector3 point)
    {
        Vector3 local = Vector3.Transform(point - Middle, Turn.X(-Pitch));
        Vector3 outside = Vector3.Abs(local) - (Half - new Vector3(Round));
        float inside = MathF.Min(MathF.Max(outside.X, MathF.Max(outside.Y, outside.Z)), 0f);
        return Vector3.Max(outside, Vector3.Zero).Length() + inside - Round;
    }
}
