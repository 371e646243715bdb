using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Lands on a perch and sits there for a while, at night until morning. It leaves when a <see cref="BirdRepeller"/> comes near,
/// and by day after a loud sound.
/// </summary>
public sealed class FlyToPlace : BirdBehaviour, IInitializableAnimalBehaviour, IContinueAnimalBehaviourHandler,
    ISuspendAnimalBehaviourHandler, IFinishableAnimalBehaviour, IAnimalBehaviourSoundHandler
{
    private static readonly int s_peck = AnimatorController.Hash("Peck");

    [Authored] private float landingSpeed = 5f;

    /// <summary>How fast it turns as it comes down: the share of the way round in a second.</summary>
    [Authored] private float landingRotationSpeed = 5f;

    /// <summary>Seconds in which it spreads its wings for that.</summary>
    [Authored] private float landAnimationDamp = 3f;

    /// <summary>Metres from the perch it comes down, and turns as it will sit.</summary>
    [Authored] private float minDistanceToLand = 3f;
    [Authored] private float minDistanceToAlign = 1.5f;

    /// <summary>Seconds between a loud sound and its flight.</summary>
    [Authored] private float flyAwayDelay = 0.5f;

    /// <summary>The bird is frightened by a shot from this many times as far as the shot's own radius.</summary>
    [Authored] private float hearing = 1f;

    /// <summary>Seconds on the perch.</summary>
    [Authored] private float minTimeInPlace = 5f;
    [Authored] private float maxTimeInPlace = 15f;

    /// <summary>Seconds between two pecks while it sits.</summary>
    [Authored] private float peckPause = 7f;

    private readonly List<FlyableNavigationZone> zones = new();
    private BirdTarget? target;
    private State state;
    private double nextPeck;

    private enum State
    {
        Normal,
        Landing,
        Finished,
    }

    private static bool IsNight => TimeCounter.Instance.IfExists() is { IsNight: true };

    public void InitializeBehaviour(IAnimalBehaviour? previousBehaviour) => Begin();

    public void ContinueBehaviour(IAnimalBehaviour? previousBehaviour) => Begin();

    public void SuspendBehaviour(IAnimalBehaviour? suspendedBy) => Release();

    public void FinishBehaviour() => Release();

    public override float UpdateBehaviour()
    {
        if (target == null && state == State.Normal && !TakePerch())
        {
            // No perch is free in this zone. If there is no other zone either, the bird flies on as before.
            if (Animal!.OverrideBehaviour<FlyToDifferentZoneBirdBehaviour>(autoStart: true) == null)
            {
                Animal.FinishBehaviour();
            }

            return 0f;
        }

        if (target == null || target.HasRepellerNearby)
        {
            FlyAway();
            return 0f;
        }

        switch (state)
        {
            case State.Normal:
                UpdateFlight(canGoOutside: true);
                state = Vector3.Distance(Place, TargetPosition) < minDistanceToLand ? State.Landing : State.Normal;
                break;
            case State.Landing:
                Land(target.Transform);
                break;
            default:
                Sit();
                break;
        }

        return 0f;
    }

    public void OnLoudSound(Vector3 position, float radius)
    {
        float reach = radius * hearing;
        if (Vector3.DistanceSquared(Place, position) <= reach * reach)
        {
            CallLater(nameof(FlyAwayDueTime), flyAwayDelay * Chance.Between(0.2f, 1f));
        }
    }

    public void FlyAway()
    {
        Animal!.FinishBehaviour();
        Entity.Get<BirdAudioPlayer>().IfExists()?.PlaySong();
    }

    /// <summary>Nobody flies at night.</summary>
    private void FlyAwayDueTime()
    {
        if (IsNight)
        {
            StayForAWhile();
        }
        else if (ComponentEnabled)
        {
            FlyAway();
        }
    }

    private void StayForAWhile() => CallLater(nameof(FlyAwayDueTime), Chance.Between(minTimeInPlace, maxTimeInPlace));

    private void Begin()
    {
        state = State.Normal;
        Release();
        BeginFlight();
    }

    private void Release()
    {
        CancelCalls();
        if (target != null)
        {
            target.UsedBy = null;
        }

        target = null;
    }

    private bool TakePerch()
    {
        Finder.CopyZones(zones);
        foreach (FlyableNavigationZone zone in zones)
        {
            target = zone.RandomTarget;
            if (target != null)
            {
                target.UsedBy = Animal;
                TargetPosition = target.Transform.Position;
                return true;
            }
        }

        return false;
    }

    private void Land(Transform perch)
    {
        Vector3 forward = perch.Forward * (Vector3.Dot(perch.Forward, Transform.Forward) < 0f ? -1f : 1f);
        if (Land(perch.Position, forward, landingSpeed, minDistanceToAlign, landingRotationSpeed, landAnimationDamp))
        {
            state = State.Finished;
            StayForAWhile();
        }
    }

    private void Sit()
    {
        if (Time.Now >= nextPeck && !IsNight)
        {
            bool isFirst = nextPeck == 0d;
            nextPeck = Time.Now + (peckPause * Chance.Effects.Between(0.5f, 1.5f));
            if (!isFirst)
            {
                Animator.SetTrigger(s_peck);
            }
        }
    }
}
