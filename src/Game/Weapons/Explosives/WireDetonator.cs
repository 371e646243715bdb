using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Weaponry;

/// <summary>A wire from here to a second post. Whoever walks through it sets it off.</summary>
public sealed class WireDetonator : TriggerDetonator
{
    [Authored] private float triggerRadius = 0.5f;

    /// <summary>The far end.</summary>
    [Authored] private Transform target = null!;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (Entity.Get<RigidBody>() == null)
        {
            // With a body of its own, this object hears of what enters the volumes below it.
            Entity.Add<RigidBody>().IsKinematic = true;
        }

        Vector3 middle = (Transform.Position + target.Position) / 2f;
        var trigger = new Entity("Trigger") { Layer = Entity.Layer };
        trigger.Transform.SetParent(Transform);
        trigger.Transform.Position = middle;
        trigger.Transform.LookAt(Transform.Position);
        CapsuleCollider volume = trigger.Add<CapsuleCollider>();
        volume.Axis = Axis.Z;
        volume.Height = Vector3.Distance(Transform.Position, middle) * 2f;
        volume.Radius = triggerRadius;
        volume.IsTrigger = true;
        ShowWire();
    }

    private void ShowWire()
    {
        Streak? wire = Entity.Get<Streak>();
        if (wire != null)
        {
            wire.Points = [Vector3.Zero, Transform.PointToLocal(target.Position)];
        }
    }
}
