using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public static partial class zt_3DUtility
{
    public static Vector3 HorizontalVector(Vector3 value) => value with { Y = 0f };

    /// <summary>Any direction, also up or down.</summary>
    public static Vector3 RandomHorizontalDirection() => Vector3.Normalize(Vector3.Transform(Vector3.UnitY, Chance.Rotation));

    public static bool WithinRange(Vector3 from, Vector3 to, float range, out float distance)
    {
        distance = Vector3.Distance(from, to);
        return distance <= range;
    }

    /// <summary>The distance of a point from the line through an origin; the direction has length 1.</summary>
    public static float DistanceToRay(Vector3 origin, Vector3 direction, Vector3 point)
    {
        return Vector3.Cross(direction, point - origin).Length();
    }

    /// <summary>How far one has to turn to face a point: −180 to 180, positive to the right.</summary>
    public static float LookAtAngle(Vector3 fromPosition, Vector3 fromForward, Vector3 toPosition)
    {
        Vector3 direction = toPosition - fromPosition;
        float angle = Angles.Between(fromForward, direction);
        return Vector3.Cross(fromForward, direction).Y < 0f ? -angle : angle;
    }

    public static float LookAtAngleHorizontal(Vector3 fromPosition, Vector3 fromForward, Vector3 toPosition)
    {
        return LookAtAngle(HorizontalVector(fromPosition), HorizontalVector(fromForward), HorizontalVector(toPosition));
    }

    /// <summary>The turn about an axis that brings one direction over the other.</summary>
    public static float AngleAroundAxis(Vector3 dirA, Vector3 dirB, Vector3 axis)
    {
        Vector3 a = Flatten(dirA, axis);
        Vector3 b = Flatten(dirB, axis);
        float angle = Angles.Between(a, b);
        return Vector3.Dot(axis, Vector3.Cross(a, b)) < 0f ? -angle : angle;
    }

    /// <summary>
    /// Turns a bone towards a direction of the world, as far as the amount (0 to 1) says. The reference directions are what
    /// the bone's parent calls forward and up.
    /// </summary>
    public static Quaternion GetBoneLookRotationInWorldSpace(
        Quaternion originalRotation,
        Quaternion parentRotation,
        Vector3 worldLookDir,
        float amount,
        Vector3 referenceLookDir,
        Vector3 referenceUpDir,
        Quaternion relativeWorldSpaceDifference)
    {
        Vector3 lookDir = Vector3.Transform(Vector3.Normalize(worldLookDir), Quaternion.Inverse(parentRotation));
        float horizontal = AngleAroundAxis(referenceLookDir, lookDir, referenceUpDir);
        Vector3 rightOfTarget = Vector3.Cross(referenceUpDir, lookDir);
        float vertical = AngleAroundAxis(Flatten(lookDir, referenceUpDir), lookDir, rightOfTarget);
        Vector3 referenceRight = Vector3.Cross(referenceUpDir, referenceLookDir);
        Quaternion turn = Turn(horizontal, referenceUpDir) * Turn(vertical, referenceRight);
        Vector3 lookGoal = Vector3.Transform(referenceLookDir, turn);
        Quaternion goal = parentRotation * Angles.Look(lookGoal, referenceUpDir);
        Quaternion reference = parentRotation * Angles.Look(referenceLookDir, referenceUpDir);
        Quaternion delta = goal * Quaternion.Inverse(reference);
        Quaternion blended = Quaternion.Lerp(Quaternion.Identity, delta, Math.Clamp(amount, 0f, 1f));
        return blended * originalRotation * relativeWorldSpaceDifference;
    }

    /// <summary>Turns one vector towards another while its length changes evenly.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        share = Math.Clamp(share, 0f, 1f);
        float fromLength = from.Length();
        float toLength = to.Length();
        float angle = Angles.Between(from, to) * Angles.ToRadians;
        float sine = MathF.Sin(angle);
        if (fromLength == 0f || toLength == 0f || sine < 1e-5f)
        {
            return Vector3.Lerp(from, to, share);
        }

        Vector3 direction = (from / fromLength * MathF.Sin((1f - share) * angle)) + (to / toLength * MathF.Sin(share * angle));
        return direction / sine * (fromLength + ((toLength - fromLength) * share));
    }

    private static Quaternion Turn(float degrees, Vector3 axis)
    {
        return axis.LengthSquared() < 1e-12f
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * Angles.ToRadians);
    }

    private static Vector3 Flatten(Vector3 vector, Vector3 axis)
    {
        float length = axis.LengthSquared();
        return length < 1e-12f ? vector : vector - (axis * (Vector3.Dot(vector, axis) / length));
    }
}
