using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The room between a floor and the ground, which nobody can reach. Things once fell through floors, and lie there in old saves:
/// they come up to where this object stands.
/// </summary>
public sealed class Crawlspace : Component
{
    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.GetInParents<PickUpItem>() is { } thing)
        {
            thing.Transform.Position = Transform.Position;
            if (thing.Body != null)
            {
                thing.Body.Velocity = Vector3.Zero;
            }
        }
    }
}
