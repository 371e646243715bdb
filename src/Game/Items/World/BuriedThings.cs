using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// In old saves, some of what was thrown away is stuck in the land or behind a rock face, where nobody sees it. What lies in a
/// cave or under a ledge has the lower side of that over it, and isn't buried.
/// </summary>
public static class BuriedThings
{
    /// <summary>Metres: the highest rock face.</summary>
    private const int Deepest = 12;

    /// <summary>What lies on the ground may sink into it a little.</summary>
    private const float Least = 0.1f;

    private static readonly LayerMask s_scenery = LayerMask.Of(zt_Layer.Default);

    /// <summary>A place a little above all that covers a thing; its own if it isn't buried.</summary>
    public static Vector3 Raise(Vector3 place)
    {
        // Not all at once: in a mine, the nearest ground above counts, and not that of a gallery further up.
        for (int height = 1; height <= Deepest; height++)
        {
            if (FindGround(place + (Vector3.UnitY * height), -Vector3.UnitY, height - Least) is { } surface)
            {
                bool isCave = FindGround(place, Vector3.UnitY, surface.Y - place.Y) is not null;
                return isCave ? place : Raise(FindTop(surface) + (Vector3.UnitY * Least));
            }
        }

        return place;
    }

    private static Vector3? FindGround(Vector3 from, Vector3 direction, float length)
    {
        var hits = new CastHit[8];
        int count = Physics.RayCastAll(from, direction, length, hits, s_scenery, TriggerRule.Ignore);
        for (int i = 0; i < count; i++)
        {
            if (hits[i].Collider.IfExists() is TerrainCollider or MeshCollider { IsGround: true })
            {
                return hits[i].Point;
            }
        }

        return null;
    }

    /// <summary>Boards, floors and crates may stand on that ground, and a little in it.</summary>
    private static Vector3 FindTop(Vector3 ground)
    {
        return Physics.RayCast(ground + Vector3.UnitY, -Vector3.UnitY, 1f, out CastHit top, s_scenery, TriggerRule.Ignore)
            ? top.Point : ground;
    }
}
