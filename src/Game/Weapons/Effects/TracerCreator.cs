using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>At the muzzle of a gun: sends a tracer along the way of each shot. It is wired to who reports them.</summary>
public sealed class TracerCreator : Component
{
    [Authored] private Entity? tracerPrefab;

    /// <summary>How many degrees a tracer strays from its shot at most.</summary>
    [Authored] private float randomAngle = 10f;

    /// <summary>The gun is in the player's hands, which are seen otherwise than the world.</summary>
    [Authored] private bool isHeld;

    private readonly Stack<Tracer> tracersPool = new();

    private Vector3 Muzzle => isHeld && WeaponCamera.Instance.IfExists() is { } hands
        ? hands.FindInWorld(Transform.Position)
        : Transform.Position;

    /// <summary>The first piece of a way begins at the muzzle, though the shot came from the eye.</summary>
    public void CreateTracer(ShotSegment segment)
    {
        if (tracerPrefab == null)
        {
            return;
        }

        Tracer tracer = tracersPool.TryPop(out Tracer? waiting) && waiting != null
            ? waiting
            : tracerPrefab.Copy(Transform.Position, Transform.Rotation).Get<Tracer>()!;
        Vector3 start = segment.IsSecondary ? segment.Origin : Muzzle;
        tracer.Init(this, start, segment.Direction, segment.Distance, randomAngle);
    }

    public void ReleaseTracer(Tracer tracer)
    {
        tracer.Transform.SetParent(Transform);
        tracersPool.Push(tracer);
        tracer.Entity.SetActive(false);
    }
}
