using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Rotations, ramps and keys by which movements are written down: degrees, seconds, cycles.</summary>
public static class Turn
{
    public const float Radians = MathF.PI / 180f;

    public static Quaternion X(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, degrees * Radians);

    public static Quaternion Y(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * Radians);

    public static Quaternion Z(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, degrees * Radians);

    /// <summary>Pitch, yaw and roll in one vector.</summary>
    public static Quaternion Of(Vector3 angles) => Y(angles.Y) * X(angles.X) * Z(angles.Z);

    /// <summary>The sine of a whole cycle from 0 to 1.</summary>
    public static float Sine(float cycle) => MathF.Sin(cycle * 2f * MathF.PI);

    public static float Cosine(float cycle) => MathF.Cos(cycle * 2f * MathF.PI);

    /// <summary>Rises softly from 0 to 1 between two values.</summary>
    public static float Ramp(float from, float to, float value) => Tones.Smooth(from, to, value);

    /// <summary>0 before its begin, 1 at 1, then softly back.</summary>
    public static float Pulse(float at) => at <= 0f ? 0f : at * MathF.Exp(1f - at);

    /// <summary>What lies at a time between two keys; the last one holds on.</summary>
    public static T At<T>(float time, ReadOnlySpan<(float Time, T Value)> keys, Func<T, T, float, T> blend)
    {
        for (int i = 0; i + 1 < keys.Length; i++)
        {
            if (time <= keys[i + 1].Time)
            {
                return blend(keys[i].Value, keys[i + 1].Value, Ramp(keys[i].Time, keys[i + 1].Time, time));
            }
        }

        return keys[^1].Value;
    }

    public static float Fraction(float value) => value - MathF.Floor(value);

    public static Vector3 Normal(Vector3 vector) => vector.LengthSquared() < 1e-12f ? Vector3.UnitY : Vector3.Normalize(vector);

    /// <summary>The rotation that takes one pair of directions to another; the second ones fix the turn about the first.</summary>
    public static Quaternion Between(Vector3 from, Vector3 fromSide, Vector3 to, Vector3 toSide)
    {
        return Quaternion.Normalize(Frame(to, toSide) * Quaternion.Conjugate(Frame(from, fromSide)));
    }

    private static Quaternion Frame(Vector3 first, Vector3 side)
    {
        first = Normal(first);
        side = Normal(side - (first * Vector3.Dot(side, first)));
        Vector3 third = Vector3.Cross(first, side);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            first.X, first.Y, first.Z, 0f, side.X, side.Y, side.Z, 0f, third.X, third.Y, third.Z, 0f, 0f, 0f, 0f, 1f));
    }
}
