using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public static partial class zt_3DUtility
{
    /// <summary>
    /// Where a camera shows a place, in pixels, with the depth in z. False behind the camera, and for a renderer that no
    /// camera sees.
    /// </summary>
    public static bool OnScreen(Camera? camera, Renderer? renderer, Vector3 worldPosition, out Vector3 screenPosition)
    {
        screenPosition = Vector3.Zero;
        if (camera == null || renderer == null || !renderer.IsVisible)
        {
            return false;
        }

        screenPosition = camera.WorldToScreen(worldPosition);
        return screenPosition.Z >= 0f;
    }

    /// <summary>
    /// Nothing stands between a point and a target, or only the target itself, which has to be the root of its hierarchy.
    /// </summary>
    public static bool InLineOfSight(Vector3 from, Transform target, Vector3 targetOffset, LayerMask layerMask)
    {
        return !Physics.LineCast(from, target.Position + targetOffset, out CastHit hit, layerMask)
            || ReferenceEquals(hit.Collider.Transform.Root, target);
    }
}
