using System.Numerics;

namespace Emberwold.Engine;

/// <summary>What the steps of a frame do to the body: the way in its own space, and the turn about the upright in radians.</summary>
internal readonly record struct RootStep(Vector3 Way, float Turn)
{
    public static RootStep Lerp(in RootStep a, in RootStep b, float share)
    {
        return new RootStep(Vector3.Lerp(a.Way, b.Way, share), float.Lerp(a.Turn, b.Turn, share));
    }
}
