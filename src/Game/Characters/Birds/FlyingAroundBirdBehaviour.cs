using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What a bird does by itself: it flies about in its zone, and now and then goes to another one or to a perch. At night it only
/// looks for a perch. A loud sound by day has it leave the perch.
/// </summary>
public sealed class FlyingAroundBirdBehaviour : BirdBehaviour, IInitializableAnimalBehaviour, IContinueAnimalBehaviourHandler,
    IAnimalBehaviourSoundHandler
{
    /// <summary>Seconds until it wants to go elsewhere.</summary>
    [Authored] private float minDelay = 4f;
    [Authored] private float maxDelay = 15f;

    /// <summary>The bird has reached its target within this distance, squared.</summary>
    [Authored] private float minDistance = 2f;
    [Authored] private float changeZoneChance = 0.3f;
    [Authored] private float chanceToCheckPlace = 0.5f;

    /// <summary>The bird has flown about long enough to do something else.</summary>
    private bool canChangeBehaviour;

    private bool IsInsideFlyZone
    {
        get
        {
            FlyableNavigationZone? zone = CurrentZone;
            return zone != null && zone.FlyingBounds.ClosestPoint(Place) == Place;
        }
    }

    public void InitializeBehaviour(IAnimalBehaviour? previousBehaviour) => Begin();

    public void ContinueBehaviour(IAnimalBehaviour? previousBehaviour) => Begin();

    public override float UpdateBehaviour()
    {
        UpdateFlight(canGoOutside: false);
        if (Vector3.DistanceSquared(Place, TargetPosition) <= minDistance)
        {
            UpdateTarget();
        }

        return 0f;
    }

    public void OnLoudSound(Vector3 position, float radius)
    {
        if (Animal != null && Animal.CurrentOverrideBehaviour is FlyToPlace perching)
        {
            perching.OnLoudSound(position, radius);
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        CancelCalls();
    }

    private void Begin()
    {
        canChangeBehaviour = false;
        BeginFlight();
        UpdateTarget();
    }

    private void UpdateTarget()
    {
        FlyableNavigationZone? zone = CurrentZone;
        CancelCalls();
        CallLater(nameof(UpdateTarget), Chance.Between(minDelay, maxDelay));
        if (zone == null)
        {
            TargetPosition = Place;
            return;
        }

        Vector3 target = zone.GetRandom(0.5f) with { Y = Place.Y + Chance.Between(-3, 3) };
        TargetPosition = zone.FlyingBounds.ClosestPoint(target);
        if (!canChangeBehaviour)
        {
            canChangeBehaviour = true;
            return;
        }

        bool isNight = TimeCounter.Instance.IfExists() is { IsNight: true };
        if (isNight || (Chance.Share < chanceToCheckPlace && IsInsideFlyZone))
        {
            Animal!.OverrideBehaviour<FlyToPlace>(autoStart: true);
        }
        else if (Chance.Share < changeZoneChance)
        {
            Animal!.OverrideBehaviour<FlyToDifferentZoneBirdBehaviour>(autoStart: true);
        }
    }
}
