using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Goes from place to place round where the creature began, or in the wander zones there. Blasts make it run away, if it
/// has a <see cref="RunFromSound"/>; shots don't, but a hunter comes for who fired them. Whoever was sent for the player comes to
/// where he is.
/// </summary>
public sealed class MonsterWander : AnimalBehaviour, IInitializableAnimalBehaviour, IContinueAnimalBehaviourHandler,
    ISuspendAnimalBehaviourHandler, IFinishableAnimalBehaviour, IAnimalDeathHandler, IAnimalBehaviourBlastHandler,
    IAnimalBehaviourSoundHandler
{
    private const int TriesAround = 10;
    private const int TriesInZones = 2;

    /// <summary>How long it looks about before it does something else.</summary>
    private const float ShortestLook = 0.6f;

    /// <summary>A pack is no wider than this.</summary>
    private const float PackRadius = 60f;

    /// <summary>It follows a leader who goes so far away, and makes haste when he is there already.</summary>
    private const float LeftBehind = 9f;

    /// <summary>Within this distance a beast that was sent for the player counts as having found him.</summary>
    private const float NearPrey = 14f;

    private static readonly List<MonsterWander> wanderers = new();
    private static readonly NavPath path = new();

    /// <summary>The side of the square in which it walks about.</summary>
    [Authored] private float wanderRadius = 30f;

    /// <summary>Walking and running, in metres a second.</summary>
    [Authored] private RangedFloat wanderSpeed = new(0f, 20f, 1f, 3f);

    /// <summary>How it turns when walking and when running, in degrees a second.</summary>
    [Authored] private RangedFloat wanderAngularSpeed = new(0f, 2000f, 120f, 240f);
    [Authored] private float stoppingDistance = 1f;
    [Authored] private float runChance = 0.5f;
    [Authored] private float minPause;
    [Authored] private float maxPause = 15f;

    /// <summary>How often it goes where the first of its pack goes, rather than its own ways.</summary>
    [Authored] private float company;

    /// <summary>What it may do in a pause.</summary>
    [Authored] private List<IdleAct> acts = new();

    private readonly List<WanderZone> zones = new();
    private readonly Progress progress = new();
    private Vector3 initialPosition;
    private bool hasBegun;
    private AnimalHealth? health;
    private NavigationAgent? agent;
    private Animator? animator;

    public NavigationAgent? Agent => agent == null ? agent = Entity.Get<NavigationAgent>() : agent;

    /// <summary>For the player, who is there.</summary>
    private bool IsSent => health != null && health.IsSent && Player.Instance != null;

    public void InitializeBehaviour(IAnimalBehaviour? previousBehaviour) => BeginAnew();

    public void ContinueBehaviour(IAnimalBehaviour? previousBehaviour) => BeginAnew();

    public void SuspendBehaviour(IAnimalBehaviour? suspendedBy) => StopAllRoutines();

    public void FinishBehaviour() => StopAllRoutines();

    /// <summary>The dead don't walk.</summary>
    public void OnDeath() => Objects.Destroy(Agent);

    public void OnBlast(Vector3 position, float radius)
    {
        if (Entity.Get<RunFromSound>() is { } flight && flight.Hears(position, radius)
            && Animal!.OverrideBehaviour(flight, autoStart: false) != null)
        {
            flight.Initialize(position);
            flight.LunchBehaviour();
        }
    }

    /// <summary>Comes to look for a loud sound, unless the beast has an enemy already.</summary>
    public void OnLoudSound(Vector3 position, float radius)
    {
        Entity.Get<CirclingAttack>().IfExists()?.HearShot();
        if (!Animal!.IsBehaviourOverrided && Entity.Get<MonsterSensors>() is { } sensors)
        {
            sensors.Hear(position, radius);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        wanderers.Add(this);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        wanderers.Remove(this);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!hasBegun)
        {
            hasBegun = true;
            initialPosition = Transform.Position;
            animator = Entity.GetInChildren<Animator>();
            health = Entity.Get<AnimalHealth>();
            WanderZone.FillWithinRadius(initialPosition, wanderRadius, zones);
        }
    }

    private void BeginAnew()
    {
        if (Agent != null && Agent.IsOnMesh)
        {
            Agent.IsStopped = false;
        }

        StopAllRoutines();
        StartRoutine(Wander());
    }

    private IEnumerator<Wait> Wander()
    {
        yield return Wait.NextFrame;
        yield return Wait.NextFrame;
        while (Agent != null)
        {
            MonsterWander? leader = Chance.Share < company ? FindLeader() : null;
            bool runs = Chance.Share < runChance || IsFar(leader) || IsFarFromPrey();
            Agent.Speed = runs ? wanderSpeed.MaxValue : wanderSpeed.MinValue;
            Agent.TurningSpeed = runs ? wanderAngularSpeed.MaxValue : wanderAngularSpeed.MinValue;
            yield return Wait.NextFrame;
            Agent.StoppingDistance = stoppingDistance;
            Agent.Destination = FindDestination(leader);
            progress.Begin(Transform.Position);
            yield return Wait.NextFrame;
            while (!HasArrived())
            {
                yield return Wait.NextFrame;
            }

            float pause = MathF.Max(0f, IsLeftBehind(leader) || IsFarFromPrey() ? minPause : Chance.Between(minPause, maxPause));
            float look = MathF.Min(pause, ShortestLook + Chance.Share);
            yield return Wait.Seconds(look);
            if (Act(pause - look))
            {
                yield return Wait.Seconds(pause - look);
                continue;
            }

            for (double end = Time.Now + pause - look; Time.Now < end && !IsLeftBehind(leader);)
            {
                yield return Wait.NextFrame;
            }
        }
    }

    /// <summary>Also when it gets no farther, be it for others who rest there.</summary>
    private bool HasArrived()
    {
        bool isNear = Agent!.HasPath && Agent.IsOnMesh && Agent.RemainingDistance <= stoppingDistance * 2f;
        return isNear || Agent.IsResting || progress.IsStuck(Transform.Position);
    }

    private bool Act(float seconds)
    {
        const float ShortestAct = 2f;
        if (animator == null || seconds < ShortestAct)
        {
            return false;
        }

        foreach (IdleAct act in acts)
        {
            if (Chance.Share < act.Chance)
            {
                animator.SetTrigger(act.Key.Hash);
                act.OnAct.Raise();
                return true;
            }
        }

        return false;
    }

    /// <summary>The first of its kind hereabouts; none when it is that itself.</summary>
    private MonsterWander? FindLeader()
    {
        foreach (MonsterWander other in wanderers)
        {
            if (other == this)
            {
                return null;
            }

            if (other.Agent != null && other.Entity.IsActive && other.Entity.Name == Entity.Name
                && Vector3.DistanceSquared(other.Transform.Position, Transform.Position) < PackRadius * PackRadius)
            {
                return other;
            }
        }

        return null;
    }

    private bool IsLeftBehind(MonsterWander? leader)
    {
        return leader != null && leader.Agent != null
            && Vector3.DistanceSquared(leader.Agent.Destination, Transform.Position) > LeftBehind * LeftBehind;
    }

    private bool IsFar(MonsterWander? leader)
    {
        return leader != null && Vector3.DistanceSquared(leader.Transform.Position, Transform.Position) > LeftBehind * LeftBehind;
    }

    /// <summary>Whether the beast was sent for the player and hasn't come near him yet.</summary>
    private bool IsFarFromPrey()
    {
        return IsSent && Vector3.DistanceSquared(Player.Instance!.Transform.Position, Transform.Position) > NearPrey * NearPrey;
    }

    private static Vector3 FindPlaceBeside(float nearest, float farthest)
    {
        float angle = Chance.Between(0f, MathF.Tau), far = Chance.Between(nearest, farthest);
        return new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle)) * far;
    }

    private Vector3 FindDestination(MonsterWander? leader)
    {
        if (IsFarFromPrey())
        {
            Vector3 prey = Player.Instance!.Transform.Position;
            for (int i = 0; i < TriesAround; i++)
            {
                if (Ways.TryReach(Agent!, prey + FindPlaceBeside(5f, NearPrey - 2f), path, out Vector3 near))
                {
                    return near;
                }
            }
        }

        if (leader != null && leader.Agent != null && leader.Agent.HasPath)
        {
            if (Ways.TryReach(Agent!, leader.Agent.Destination + FindPlaceBeside(2.5f, 6f), path, out Vector3 place))
            {
                return place;
            }
        }

        // Whoever was sent from afar doesn't go back there.
        bool isSent = IsSent;
        Vector3 middle = isSent ? Player.Instance!.Transform.Position : initialPosition;
        for (int i = 0; i < (zones.Count == 0 ? TriesAround : TriesInZones); i++)
        {
            Vector3 point = zones.Count == 0
                ? middle + (new Vector3(Chance.Share - 0.5f, 0f, Chance.Share - 0.5f) * wanderRadius)
                : zones[Chance.Below(zones.Count)].RandomPosition;
            if (Ways.TryReach(Agent!, point, path, out Vector3 found))
            {
                return found;
            }
        }

        return zones.Count == 0 && !isSent ? initialPosition : Transform.Position;
    }
}
