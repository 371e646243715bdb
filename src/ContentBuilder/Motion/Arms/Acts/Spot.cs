using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Where something is, seen from a bone, or from the eye when none is named: x right, y up, z ahead, then pitch, yaw and roll in
/// degrees. A pitch below 0 lifts the muzzle. A hand also has the shape of its fingers.
/// </summary>
internal sealed record Spot(string On, Vector3 At, Quaternion Turned, HandShape? Shape = null)
{
    public static Spot Eye(float x, float y, float z, float pitch = 0f, float yaw = 0f, float roll = 0f)
    {
        return new Spot("", new Vector3(x, y, z), Turn.Of(new Vector3(pitch, yaw, roll)));
    }

    public Spot Moved(float x, float y, float z, float pitch = 0f, float yaw = 0f, float roll = 0f)
    {
        return this with
        {
            At = At + new Vector3(x, y, z),
            Turned = Quaternion.Normalize(Turned * Turn.Of(new Vector3(pitch, yaw, roll))),
        };
    }

    /// <summary>Where something has to be, seen from this, that lies at another place in the same space.</summary>
    public Spot Carrying(string hand, Vector3 thing)
    {
        Quaternion back = Quaternion.Conjugate(Turned);
        return new Spot(hand, Vector3.Transform(thing - At, back), back);
    }

    public (Vector3 At, Quaternion Turned) Find(RigPose pose)
    {
        if (On.Length == 0)
        {
            return (At, Turned);
        }

        Quaternion rotation = pose.GetRotation(On);
        return (pose.GetPosition(On) + Vector3.Transform(At, rotation), Quaternion.Normalize(rotation * Turned));
    }
}
