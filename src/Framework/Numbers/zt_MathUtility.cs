/*
 * Small stateless helpers for floats, vectors and quaternions: replacing NaN, snapping and
 * rounding, a parity test, a wave over game time and a tolerant comparison. The vector and
 * quaternion versions apply the float version to each component on its own, so one result can mix
 * new and previous components.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public static class zt_MathUtility
{
    /// <summary>
    /// Compared with a squared distance, which saves the root; it allows points to be about 0.00001
    /// apart.
    /// </summary>
    private const float SameDistanceSquared = 9.9999994e-11f;

    /// <summary>Replaces what isn't a number by the value of before.</summary>
    public static float NaNSafeFloat(float value, float prevValue = 0f) => float.IsNaN(value) ? prevValue : value;

    public static Vector2 NaNSafeVector2(Vector2 vector, Vector2 prevVector = default)
    {
        return new Vector2(NaNSafeFloat(vector.X, prevVector.X), NaNSafeFloat(vector.Y, prevVector.Y));
    }

    public static Vector3 NaNSafeVector3(Vector3 vector, Vector3 prevVector = default)
    {
        return new Vector3(
            NaNSafeFloat(vector.X, prevVector.X), NaNSafeFloat(vector.Y, prevVector.Y), NaNSafeFloat(vector.Z, prevVector.Z));
    }

    /// <summary>
    /// Without a previous value, NaN components become 0, W included, since the default quaternion
    /// is all zeros and not the identity. The result isn't normalized again.
    /// </summary>
    public static Quaternion NaNSafeQuaternion(Quaternion quaternion, Quaternion prevQuaternion = default)
    {
        return new Quaternion(
            NaNSafeFloat(quaternion.X, prevQuaternion.X),
            NaNSafeFloat(quaternion.Y, prevQuaternion.Y),
            NaNSafeFloat(quaternion.Z, prevQuaternion.Z),
            NaNSafeFloat(quaternion.W, prevQuaternion.W));
    }

    /// <summary>
    /// The comparison is strict, so a value of exactly epsilon stays. NaN stays too, as it compares
    /// false.
    /// </summary>
    public static float SnapToZero(float value, float epsilon = 0.0001f) => MathF.Abs(value) < epsilon ? 0f : value;

    public static Vector3 SnapToZero(Vector3 value, float epsilon = 0.0001f)
    {
        return new Vector3(SnapToZero(value.X, epsilon), SnapToZero(value.Y, epsilon), SnapToZero(value.Z, epsilon));
    }

    /// <summary>Rounds to steps of 1 / factor, halves to the even neighbour.</summary>
    public static float ReduceDecimals(float value, float factor = 1000f) => MathF.Round(value * factor) / factor;

    /// <summary>
    /// Testing the lowest bit also works for negative numbers, where val % 2 would give -1 for -3.
    /// </summary>
    public static bool IsOdd(int val) => (val & 1) != 0;

    /// <summary>A wave of game time.</summary>
    public static float Sinus(float rate, float amp, float offset = 0f) => amp * MathF.Cos(((float)Time.Now + offset) * rate);

    /// <summary>Equal but for rounding errors.</summary>
    public static bool IsSame(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < SameDistanceSquared;
}
