using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Items and crates that lie about on streamed land. They belong to the level and are always there, so that none is lost with a
/// sector or saved under another's name. But what one lies on may go with its sector: until that is back, it is held where it is.
/// </summary>
internal sealed class LooseThings(TerrainManager land)
{
    /// <summary>Squared. What still flies or rolls may come to rest first.</summary>
    private const float Slow = 0.1f;

    private readonly List<RigidBody> held = new();

    /// <param name="isLandGoing">
    /// Holds what still moves as well, where no land is left. It would fall to a place that a crate may take again.
    /// </param>
    public void Update(bool isLandGoing = false)
    {
        for (int i = held.Count - 1; i >= 0; i--)
        {
            if (held[i] == null)
            {
                held.RemoveAt(i);
            }
            else if (land.IsComplete(held[i].Transform.Position))
            {
                held[i].IsKinematic = false;
                held.RemoveAt(i);
            }
        }

        IReadOnlyList<RigidBody> bodies = World.Current.GetSystem<PhysicsWorld>().Bodies;
        for (int i = 0; i < bodies.Count; i++)
        {
            RigidBody body = bodies[i];
            Vector3 place = body.Transform.Position;
            if (!body.IsKinematic && !land.IsComplete(place)
                && (body.Velocity.LengthSquared() < Slow || (isLandGoing && land.FindSector(place) == null)) && IsLoose(body))
            {
                body.IsKinematic = true;
                held.Add(body);
            }
        }
    }

    private static bool IsLoose(RigidBody body)
    {
        return body.Entity.Get<PickUpItem>() is not null || body.Entity.Get<PositionSaver>() is not null;
    }
}
