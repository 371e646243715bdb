using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.Weaponry;

/// <summary>Whom a blast reaches and whom it has served already, so that nobody is hurt once for each of his colliders.</summary>
internal sealed class BlastNotes
{
    private const int MostColliders = 3000;

    public readonly List<Collider> Reached = new();
    public readonly HashSet<IDestroyable> Served = new();
    public readonly HashSet<IDamagable> Hurt = new();
    public readonly HashSet<RigidBody> Pushed = new();
    public readonly List<Target> Targets = new();
    private readonly Collider[] found = new Collider[MostColliders];

    public void Gather(Vector3 center, float radius, LayerMask layers)
    {
        int count = Physics.OverlapSphere(center, radius, found, layers, TriggerRule.Ignore);
        Reached.AddRange(found.AsSpan(0, count));
        Array.Clear(found, 0, count);
    }

    public void Clear()
    {
        Reached.Clear();
        Served.Clear();
        Hurt.Clear();
        Pushed.Clear();
        Targets.Clear();
    }
}
