using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Degrees, Euler angles and the rotations that belong to them. Positive pitch looks down.</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180f;
    public const float ToDegrees = 180f / MathF.PI;

    public static Quaternion ToRotation(Vector3 euler)
    {
        return Quaternion.CreateFromYawPitchRoll(euler.Y * ToRadians, euler.X * ToRadians, euler.Z * ToRadians);
    }

    public static Quaternion ToRotation(float pitch, float yaw, float roll) => ToRotation(new Vector3(pitch, yaw, roll));

    /// <summary>Pitch, yaw and roll, each in 0 to 360.</summary>
    public static Vector3 FromRotation(Quaternion q)
    {
        float sine = 2f * ((q.W * q.X) - (q.Y * q.Z));
        float pitch, yaw, roll;
        if (MathF.Abs(sine) > 0.99999f)
        {
            pitch = MathF.CopySign(MathF.PI / 2f, sine);
            yaw = 2f * MathF.Atan2(q.Y, q.W);
            roll = 0f;
        }
        else
        {
            pitch = MathF.Asin(sine);
            yaw = MathF.Atan2(2f * ((q.X * q.Z) + (q.W * q.Y)), 1f - (2f * ((q.X * q.X) + (q.Y * q.Y))));
            roll = MathF.Atan2(2f * ((q.X * q.Y) + (q.W * q.Z)), 1f - (2f * ((q.X * q.X) + (q.Z * q.Z))));
        }

        return new Vector3(Positive(pitch * ToDegrees), Positive(yaw * ToDegrees), Positive(roll * ToDegrees));
    }

    /// <summary>The rotation whose forward axis is the direction, as upright as it can be.</summary>
    public static Quaternion Look(Vector3 direction, Vector3 up)
    {
        if (direction.LengthSquared() < 1e-12f)
        {
            return Quaternion.Identity;
        }

        Vector3 forward = Vector3.Normalize(direction);
        Vector3 right = Vector3.Cross(up, forward);
        if (right.LengthSquared() < 1e-10f)
        {
            right = Vector3.Cross(MathF.Abs(forward.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, forward);
            if (forward.Y > 0f)
            {
                right = -right;
            }
        }

        right = Vector3.Normalize(right);
        Vector3 top = Vector3.Cross(forward, right);
        var matrix = new Matrix4x4(
            right.X, right.Y, right.Z, 0f, top.X, top.Y, top.Z, 0f, forward.X, forward.Y, forward.Z, 0f, 0f, 0f, 0f, 1f);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(matrix));
    }

    public static Quaternion Look(Vector3 direction) => Look(direction, Vector3.UnitY);

    /// <summary>The shortest way from one angle to another, in −180 to 180.</summary>
    public static float Difference(float from, float to)
    {
        float difference = Repeat(to - from, 360f);
        return difference > 180f ? difference - 360f : difference;
    }

    /// <summary>Interpolates the shortest way round; the share is held within 0 to 1.</summary>
    public static float Lerp(float from, float to, float share)
    {
        return from + (Difference(from, to) * Math.Clamp(share, 0f, 1f));
    }

    public static float MoveTowards(float from, float to, float step)
    {
        float difference = Difference(from, to);
        return MathF.Abs(difference) <= step ? to : from + MathF.CopySign(step, difference);
    }

    /// <summary>The angle between two directions, in 0 to 180.</summary>
    public static float Between(Vector3 a, Vector3 b)
    {
        float length = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return length < 1e-15f ? 0f : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / length, -1f, 1f)) * ToDegrees;
    }

    public static float Between(Quaternion a, Quaternion b)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1f);
        return dot > 0.999999f ? 0f : MathF.Acos(dot) * 2f * ToDegrees;
    }

    /// <summary>The shortest rotation from one direction to another, both of length 1.</summary>
    public static Quaternion Arc(Vector3 from, Vector3 to)
    {
        float dot = Vector3.Dot(from, to);
        if (dot < -0.9999f)
        {
            Vector3 axis = MathF.Abs(from.X) < 0.8f ? Vector3.Cross(from, Vector3.UnitX) : Vector3.Cross(from, Vector3.UnitY);
            return new Quaternion(Vector3.Normalize(axis), 0f);
        }

        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1f + dot));
    }

    /// <summary>Wraps a value into 0 to the length, also a negative one.</summary>
    public static float Repeat(float value, float length)
    {
        return Math.Clamp(value - (MathF.Floor(value / length) * length), 0f, length);
    }

    private static float Positive(float degrees)
    {
        // Rounding errors just below 0 would read back as 360.
        return degrees < -0.0001f ? degrees + 360f : MathF.Max(degrees, 0f);
    }
}
