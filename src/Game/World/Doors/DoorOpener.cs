using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>
/// The room before and behind a door. While somebody with a <see cref="DoorOpenMarker"/> is in it, the door is open.
/// </summary>
public sealed class DoorOpener : Component
{
    private readonly List<Collider> inside = new();
    private readonly ReactiveProperty<int> count = new(0);
    private Door? door;

    /// <summary>Belongs to a door from now on, and goes with it.</summary>
    public void Init(float radius, Vector3 center, float height, Door owner)
    {
        door = owner;
        Entity.Layer = Layers.Find("NPC collider trigger");
        CapsuleCollider volume = Entity.Add<CapsuleCollider>();
        (volume.IsTrigger, volume.Radius, volume.Center, volume.Height) = (true, radius, center, height);
        count.Subscribe(_ => Tell());
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (!other.IsTrigger && other.Entity.GetInParents<DoorOpenMarker>() != null)
        {
            inside.Add(other);
            count.Value = inside.Count;
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (inside.Remove(other))
        {
            count.Value = inside.Count;
        }
    }

    /// <summary>Looks for people who have died or were removed in the doorway: they never leave its volume.</summary>
    protected override void OnStep()
    {
        if (door == null)
        {
            Objects.Destroy(Entity);
        }
        else if (inside.Count > 0)
        {
            inside.RemoveAll(static one => one == null || !one.IsLive);
            count.Value = inside.Count;
        }
    }

    protected override void OnRemoved() => count.Dispose();

    private void Tell()
    {
        if (door != null)
        {
            door.SetState(count.Value != 0 && door.IsOpen);
        }
    }
}
