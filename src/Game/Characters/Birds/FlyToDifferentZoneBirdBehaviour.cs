/*
 * Starting or resuming drops the old goal and takes wing; the next update picks a point on the
 * neighbour's near side, and updates steer there until the bird is close enough to finish.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Flies over to a neighbouring zone, through where the two meet.</summary>
public sealed class FlyToDifferentZoneBirdBehaviour : BirdBehaviour, IInitializableAnimalBehaviour,
    IContinueAnimalBehaviourHandler
{
    /// <summary>Metres from there it has arrived.</summary>
    [Authored] private float stopingDistance = 10f;

    private bool hasGoal;

    public void InitializeBehaviour(IAnimalBehaviour? previousBehaviour) => Begin();

    public void ContinueBehaviour(IAnimalBehaviour? previousBehaviour) => Begin();

    public override float UpdateBehaviour()
    {
        // Chosen once per flight; with no zone or no neighbour the behaviour ends at once.
        hasGoal = hasGoal || ChooseGoal();
        if (!hasGoal || Vector3.DistanceSquared(Place, TargetPosition) < stopingDistance * stopingDistance)
        {
            Animal!.FinishBehaviour();
            return 0f;
        }

        UpdateFlight(canGoOutside: false);
        return 0f;
    }

    private void Begin()
    {
        hasGoal = false;
        BeginFlight();
    }

    private bool ChooseGoal()
    {
        FlyableNavigationZone? zone = CurrentZone, target = zone == null ? null : zone.RandomNearest;
        if (zone == null || target == null)
        {
            return false;
        }

        // Clamped to this zone, then to the other: if this ends at x = 100 and that begins at 110,
        // 150 becomes 100, then 110.
        TargetPosition = target.FlyingBounds.ClosestPoint(zone.FlyingBounds.ClosestPoint(target.GetRandom(0.5f)));
        return true;
    }
}
