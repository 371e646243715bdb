using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public static partial class zt_3DUtility
{
    /// <summary>
    /// Nothing stands between a point and a target, or only the target itself, which has to be the root of its hierarchy.
    /// </summary>
    public static bool InLineOfSight(Vector3 from, Transform target, Vector3 targetOffset, LayerMask layerMask)
    {
        return !Physics.LineCast(from, target.Position + targetOffset, out CastHit hit, layerMask)
            || ReferenceEquals(hit.Collider.Transform.Root, target);
    }
}
