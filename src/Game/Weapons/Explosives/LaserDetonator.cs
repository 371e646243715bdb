using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Weaponry;

/// <summary>
/// A beam that goes off when its length changes: when somebody enters it, or when what it ends on moves nearer or away.
/// </summary>
public sealed class LaserDetonator : Detonator
{
    private const float Nothing = -1f;

    /// <summary>Seconds until it measures its beam and is armed.</summary>
    [Authored] private float delay = 1f;

    /// <summary>By how many metres the beam has to change.</summary>
    [Authored] private float threshold = 0.1f;
    [Authored] private float width = 0.1f;
    [Authored] private float maxDistance = 20f;
    [Authored] private LayerMask hitMask;

    private readonly Vector3[] points = new Vector3[2];
    private Streak? beam;
    private double startTime;
    private bool isReady;
    private float previousDistance;

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(Watch);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(Watch);

    protected override void OnStarted()
    {
        startTime = Time.Now;
        beam = Entity.Get<Streak>().IfExists() ?? Entity.Add<Streak>();
        beam.Points = points;
        beam.Width = 0f;
    }

    protected override void OnTriggerEntered(Collider other)
    {
        if (IsTarget(other))
        {
            Trigger();
        }
    }

    private void Watch()
    {
        if (beam == null || (!isReady && Time.Now - startTime < delay))
        {
            return;
        }

        bool isHit = Physics.RayCast(
            Transform.Position, Transform.Forward, maxDistance, out CastHit hit, hitMask, TriggerRule.Ignore);
        points[1] = new Vector3(0f, 0f, isHit ? hit.Distance : maxDistance);
        if (!isReady)
        {
            isReady = true;
            beam.Width = width / 2f;
            previousDistance = isHit ? hit.Distance : Nothing;
        }
        else if (isHit && MathF.Abs(hit.Distance - previousDistance) > threshold)
        {
            Trigger();
        }
    }
}
