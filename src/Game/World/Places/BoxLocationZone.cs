/*
 * Gives random walkable points in a box that may be turned, and its bounds along the world's axes.
 * Both take the scale as the distance from centre to side.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A box whose scale is half its size.</summary>
public sealed class BoxLocationZone : LocationZone
{
    /// <summary>The ways that count are those of people.</summary>
    private const string Walker = "Person";

    public override Vector3? GetRandomZonePoint(int layerMask)
    {
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(Walker);
        // The height is halfway from centre to floor: 1 below the centre at a Y scale of 2.
        Vector3 point = GetPoint(new Vector3(Chance.Between(-1f, 1f), -0.5f, Chance.Between(-1f, 1f)));
        return mesh is not null && mesh.FindNearest(point, Transform.LocalScale.Y, layerMask, out Vector3 ground) ? ground : null;
    }

    public override (Vector3 Low, Vector3 High) GetBounds()
    {
        Vector3 size = Transform.LocalScale;
        // Absolute values add up what each turned axis covers: half sizes of 1, turned 45 degrees
        // about Y, reach about 1.41 along X.
        Vector3 half = Vector3.Abs(Transform.Right * size.X) + Vector3.Abs(Transform.Up * size.Y)
            + Vector3.Abs(Transform.Forward * size.Z);
        return (Transform.Position - half, Transform.Position + half);
    }

    private Vector3 GetPoint(Vector3 share)
    {
        return Transform.Position + Vector3.Transform(share * Transform.LocalScale, Transform.Rotation);
    }
}
