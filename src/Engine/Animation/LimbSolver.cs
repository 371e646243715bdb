using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Inverse kinematics for arms and legs, done on the bones' transforms.</summary>
internal static class LimbSolver
{
    /// <summary>The limb never stretches fully: the joint would snap.</summary>
    private const float LongestStretch = 0.999f;

    /// <summary>
    /// Brings the end of a two-bone limb to a place. The joint stays in its present plane, or turns towards the hint; the end
    /// keeps its rotation in the world.
    /// </summary>
    public static void Reach(Transform end, Vector3 target, float weight, Vector3 hint = default, float hintWeight = 0f)
    {
        Transform lower = end.Parent!;
        Transform upper = lower.Parent!;
        Vector3 top = upper.Position;
        Vector3 joint = lower.Position;
        Vector3 tip = end.Position;
        Quaternion endRotation = end.Rotation;
        target = Vector3.Lerp(tip, target, weight);
        float upperLength = Vector3.Distance(top, joint);
        float lowerLength = Vector3.Distance(joint, tip);
        Vector3 way = target - top;
        float least = MathF.Abs(upperLength - lowerLength) + 0.01f;
        float distance = Math.Clamp(way.Length(), least, MathF.Max(least, (upperLength + lowerLength) * LongestStretch));
        Vector3 direction = Normalize(way, Vector3.UnitY);
        Vector3 present = Normalize(tip - top, direction);
        Vector3 pole = Vector3.Transform(joint - top - (present * Vector3.Dot(joint - top, present)), Angles.Arc(present, direction));
        if (hintWeight > 0f)
        {
            pole = Vector3.Lerp(Normalize(pole, Vector3.UnitZ), Normalize(Across(hint - top, direction), pole), hintWeight);
        }

        pole = Normalize(Across(pole, direction), Vector3.UnitZ);
        float cosine = ((upperLength * upperLength) + (distance * distance) - (lowerLength * lowerLength)) / (2f * upperLength * distance);
        cosine = Math.Clamp(cosine, -1f, 1f);
        Vector3 newJoint = top + (direction * (upperLength * cosine)) + (pole * (upperLength * MathF.Sqrt(1f - (cosine * cosine))));
        upper.Rotation = Quaternion.Normalize(Angles.Arc(Normalize(joint - top, direction), Normalize(newJoint - top, direction)) * upper.Rotation);
        Vector3 swung = end.Position - lower.Position;
        Vector3 wanted = top + (direction * distance) - lower.Position;
        lower.Rotation = Quaternion.Normalize(Angles.Arc(Normalize(swung, direction), Normalize(wanted, direction)) * lower.Rotation);
        end.Rotation = endRotation;
    }

    private static Vector3 Across(Vector3 vector, Vector3 axis) => vector - (axis * Vector3.Dot(vector, axis));

    private static Vector3 Normalize(Vector3 vector, Vector3 otherwise)
    {
        return vector.LengthSquared() < 1e-12f ? otherwise : Vector3.Normalize(vector);
    }
}
