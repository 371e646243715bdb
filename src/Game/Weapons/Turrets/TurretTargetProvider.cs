/*
 * Keeps track of possible targets and settles once a frame which marker, if any, the turret should
 * go for. Candidates come from two lists: the trigger callbacks keep targets up to date, and the
 * Scan routine refills additionalTargets from the register. OnFrame merges both, sorts them by
 * distance and takes the first that passes the checks for being shootable, meant and visible. The
 * result stays in nearestTarget, which StationaryGun and TurretJoint read through
 * GetNearestTarget, so they see the choice of the last OnFrame.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Emberwold.Weaponry;

namespace Emberwold.Turret;

/// <summary>
/// Finds whom a turret shoots at: the nearest enemy in sight. It knows those who enter the volume below it, and asks the level's
/// register for the others. Its own object needs a body, or nobody tells it who enters.
/// </summary>
public sealed class TurretTargetProvider : Component
{
    /// <summary>Seconds from one question to the register to the next.</summary>
    private const float ScanPause = 0.5f;

    [Authored] private GameEvent onInSight = new();
    [Authored] private GameEvent onOutOfSight = new();

    /// <summary>What it doesn't see through.</summary>
    [Authored] private LayerMask visibilityBlockingMask;

    /// <summary>A player who carries one of these is spared.</summary>
    [Authored] private List<ItemReference> passes = new();

    private readonly List<TargetMarker> targets = new();
    private readonly List<TargetMarker> additionalTargets = new();
    /// <summary>
    /// Working list of FindNearest, emptied and filled again at each call; it holds nothing of
    /// worth between frames.
    /// </summary>
    private readonly List<TargetMarker> allTargets = new();
    private readonly List<Target> found = new();
    private readonly Comparison<TargetMarker> byDistance;
    private readonly Predicate<Target> isEnemy;
    private TargetMarker? nearestTarget;
    /// <summary>
    /// The turret's own side, from a TargetScript at or above it. While it is null, Scan ends and
    /// IsMeant accepts only markers without a TargetScript.
    /// </summary>
    private TargetScript? target;
    private SphereCollider? sphereCollider;
    private bool isInSight;

    public TurretTargetProvider()
    {
        // Squares sort like the distances themselves and need no root: 3 m and 4 m compare as 9
        // and 16.
        byDistance = (a, b) => GetDistanceSquared(a).CompareTo(GetDistanceSquared(b));
        // Reads target when it is called, not here, so it can be made before OnStarted sets it.
        // Scan hands it on only after checking that target isn't null.
        isEnemy = other => TargetScript.IsEnemies(target!, other.targetScript);
    }

    public TargetMarker? GetNearestTarget => nearestTarget == null ? null : nearestTarget;

    public GameEvent OnInSight => onInSight;

    public GameEvent OnOutOfSight => onOutOfSight;

    private float Radius
    {
        get
        {
            // Looked up at the first reading and then kept. Without a sphere the radius is 0.
            sphereCollider = sphereCollider == null ? Entity.GetInChildren<SphereCollider>() : sphereCollider;
            return sphereCollider == null ? 0f : sphereCollider.Radius;
        }
    }

    protected override void OnStarted()
    {
        target = Entity.GetInParents<TargetScript>();
        StartRoutine(Scan());
    }

    /// <summary>Forgets all targets; those who are still there are reported again when it is switched on.</summary>
    protected override void OnDisabled()
    {
        targets.Clear();
        // Readers get null from here on, until OnFrame finds someone again.
        nearestTarget = null;
    }

    protected override void OnTriggerEntered(Collider other)
    {
        TargetMarker? marker = other.Entity.Get<TargetMarker>();
        // One entry for each marker, so that the single Remove in OnTriggerLeft takes it out
        // entirely.
        if (marker != null && !targets.Contains(marker))
        {
            targets.Add(marker);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.Get<TargetMarker>() is { } marker)
        {
            targets.Remove(marker);
        }
    }

    protected override void OnFrame()
    {
        nearestTarget = FindNearest();
        bool wasInSight = isInSight;
        isInSight = nearestTarget != null;
        // Raised only on a change between someone and no one. When the nearest goes from one
        // marker straight to another, neither event is raised.
        if (isInSight != wasInSight)
        {
            (isInSight ? onInSight : onOutOfSight).Raise();
        }
    }

    private TargetMarker? FindNearest()
    {
        allTargets.Clear();
        AddLiving(targets);
        AddLiving(additionalTargets);
        // Sorting comes before the checks, so the first marker to pass is the nearest one and
        // those behind it are not checked at all.
        allTargets.Sort(byDistance);
        foreach (TargetMarker marker in allTargets)
        {
            // IsVisible stands last because it casts a ray, which is spared when an earlier check
            // fails.
            if (marker.IsShootable() && IsMeant(marker) && IsVisible(marker))
            {
                return marker;
            }
        }

        return null;
    }

    private void AddLiving(List<TargetMarker> markers)
    {
        foreach (TargetMarker marker in markers)
        {
            // Null entries must stay out, as byDistance reads the Transform of whatever is in the
            // list.
            if (marker != null)
            {
                allTargets.Add(marker);
            }
        }
    }

    private float GetDistanceSquared(TargetMarker marker)
    {
        return Vector3.DistanceSquared(marker.Transform.Position, Transform.Position);
    }

    private bool IsMeant(TargetMarker marker)
    {
        TargetScript? other = marker.Entity.GetInChildren<TargetScript>();
        // A marker without a TargetScript is fair game; one with a TargetScript must be an enemy
        // of the turret's own. A pass spares either kind.
        return (other == null || (target != null && TargetScript.IsEnemies(target, other))) && !HasPass(marker);
    }

    private bool HasPass(TargetMarker marker)
    {
        // Only the player's own marker can be spared, so for others the bag isn't searched.
        if (passes.Count == 0 || Bag.Instance == null || Player.Instance.IfExists()?.Entity != marker.Entity)
        {
            return false;
        }

        foreach (BaseItem item in Bag.Instance.Items)
        {
            if (IsPass(item))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsPass(BaseItem item)
    {
        foreach (ItemReference pass in passes)
        {
            // A reference left unset matches no item.
            if (pass.IsSet && pass.PrefabName == item.PickUpPath)
            {
                return true;
            }
        }

        return false;
    }

    private bool IsVisible(TargetMarker marker)
    {
        Vector3 way = marker.GetShiftedPosition() - Transform.Position;
        // The ray ends at the point aimed at, so a wall behind the target doesn't hide it.
        return !Physics.RayCast(Transform.Position, way, way.Length(), out _, visibilityBlockingMask, TriggerRule.Ignore);
    }

    /// <summary>
    /// Looks for enemies in the register of fighters, for those whose bodies enter no volumes. A turret without a side has none
    /// there.
    /// </summary>
    private IEnumerator<Wait> Scan()
    {
        yield return Wait.Seconds(Chance.Share);
        while (target != null)
        {
            // Emptied before each question, so someone who has left the range drops out at the
            // next scan, up to ScanPause later.
            additionalTargets.Clear();
            ControllerScript? controller = ControllerScript.CurrentController;
            if (controller != null)
            {
                controller.GetCurrentTargetsInRange(null, found, Transform.Position, Radius, isEnemy);
                found.ForEach(Add);
            }

            yield return Wait.Seconds(ScanPause);
        }
    }

    private void Add(Target enemy)
    {
        TargetMarker? marker = enemy.targetScript.Entity.Get<TargetMarker>();
        // Whoever the volume already reports is left out, or the marker would be sorted and
        // checked twice a frame.
        if (marker != null && marker.IsShootable() && !targets.Contains(marker) && !additionalTargets.Contains(marker))
        {
            additionalTargets.Add(marker);
        }
    }
}
