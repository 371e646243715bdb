/*
 * Pairs a place with a rotation; blending runs from the first at share 0 to the second at 1,
 * rotation spherically.
 */
using System.Numerics;

namespace Emberwold.Engine;

internal readonly record struct Pose(Vector3 Position, Quaternion Rotation)
{
    public static Pose Of(Transform transform) => new(transform.Position, transform.Rotation);

    public static Pose Between(in Pose a, in Pose b, float share)
    {
        return new Pose(Vector3.Lerp(a.Position, b.Position, share), Quaternion.Slerp(a.Rotation, b.Rotation, share));
    }
}
