using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Vantrel;

/// <summary>
/// Goes about near his home, from place to place with pauses, and now and then does something there or talks to somebody. Where
/// the home lies in a <see cref="Location"/>, he keeps to that one's zones.
/// </summary>
public class WanderBehaviour : SubBehaviour
{
    /// <summary>The kinds of ground that he walks on, as a mask of areas.</summary>
    public int areaToWander = -1;

    /// <summary>The zones that are his; none means all.</summary>
    [UsesName("zone")] public List<string> allowedZoneIds = new();

    /// <summary>How likely he leaves wandering for a place or a talk when it is time for one, and for a talk if so.</summary>
    public float useDynamicObjectChance = 0.65f;
    public float chanceToTalk = 0.35f;

    /// <summary>How likely he goes to one of his mind's patrol nodes instead, if it has any.</summary>
    public float patroolPointChance = 0.3f;

    /// <summary>The side of the square about his home in which he walks where there are no zones.</summary>
    public float wanderRadius = 20f;

    /// <summary>Seconds from one way to the next, and the length of a longer pause.</summary>
    public float minDelay = 7f;
    public float maxDelay = 24f;

    /// <summary>Seconds between two longer pauses; without end there are none.</summary>
    public float minPathDelayInterval = float.PositiveInfinity;
    public float maxPathDelayInterval = float.PositiveInfinity;

    /// <summary>Metres before a point at which he has been there, and at which he stops.</summary>
    public float distanceToChooseWanderPoint = 0.8f;
    public float wanderStoppingDistance = 0.3f;

    /// <summary>A way isn't worth going that is shorter.</summary>
    public float shortestWay = 2.5f;

    /// <summary>Seconds between two thoughts of a place or a talk.</summary>
    public float minTimeToAttemtToUseDynamicObject = 8f;
    public float maxTimeToAttemptToUseDynamicObject = 20f;

    /// <summary>How likely he has his weapon out of his hands on a way.</summary>
    public float relaxChance = 0.5f;

    /// <summary>People don't march in step.</summary>
    private const float SlowestPace = 0.8f;

    private static readonly NavPath path = new();

    private readonly Progress progress = new();
    private WanderState state = new();
    private bool haveCurrentWanderPoint;
    private double nextDelayTime = double.PositiveInfinity;
    private double endDelayTime;
    private double timeToUseDynamicObject = -1.0;
    private double timeToUpdatePoint;
    private float pace = 1f;

    /// <summary>The middle of where he lives. Only his first place and an anchor set it, or it would go with him.</summary>
    public Vector3 Home
    {
        get => state.home;
        private set => state.home = value;
    }

    public override string? State => RecordJson.Write(state);

    protected virtual bool IsAtLeisure => true;

    protected virtual float Speed => Mind.idleSpeed * pace;

    public override void Awake()
    {
        Home = Here;
        pace = Chance.Between(SlowestPace, 1f);
    }

    public override void Init()
    {
        timeToUpdatePoint = Time.Now;
        haveCurrentWanderPoint = false;
        nextDelayTime = Time.Now + Chance.Between(minPathDelayInterval, maxPathDelayInterval);
        if (timeToUseDynamicObject < 0.0)
        {
            timeToUseDynamicObject = Time.Now + Chance.Between(0f, maxTimeToAttemptToUseDynamicObject);
        }

        Ways.SetSpeed(Speed);
    }

    /// <summary>The behaviour that follows sets how near he goes to his goals.</summary>
    public override void Finish() => Mind.SetOrigStoppingDistance();

    public override void AICycle()
    {
        Ways.SetAreaMask(areaToWander);
        Ways.SetStoppingDistance(wanderStoppingDistance);
        if (haveCurrentWanderPoint)
        {
            // Others may stand at his goal: then he has come as near as he will.
            bool isThere = Ways.GetRemainingDistance() < distanceToChooseWanderPoint || Ways.agent.IsResting;
            if (isThere || progress.IsStuck(Here))
            {
                StopHere(isThere);
            }
        }
        else if (Time.Now > timeToUpdatePoint && !FindSomethingToDo())
        {
            GoOn();
        }
    }

    /// <summary>Somewhere about his home.</summary>
    public override void BeThere()
    {
        if (Mind.currentBehaviour == behaviour)
        {
            endDelayTime = 0.0;
            Mind.PutAt(ChoosePoint(), behaviour.Transform.Rotation);
            Init();
        }
    }

    public override void Load(string state)
    {
        this.state = RecordJson.Read<WanderState>(state) ?? this.state;
        GoHomeToAnchor();
    }

    /// <summary>He lives about an object of the level from now on.</summary>
    public void SetNewWanterTarget(SceneObjectReference reference)
    {
        state.idlePosition = reference;
        GoHomeToAnchor();
        haveCurrentWanderPoint = false;
        timeToUpdatePoint = Time.Now;
    }

    /// <summary>Who has got up from a bench first walks a little, or people would go from seat to seat.</summary>
    public void Rest()
    {
        timeToUseDynamicObject = Time.Now
            + Chance.Between(minTimeToAttemtToUseDynamicObject, maxTimeToAttemptToUseDynamicObject);
    }

    private void GoHomeToAnchor()
    {
        Entity? anchor = state.idlePosition.Object;
        if (anchor != null)
        {
            Home = anchor.Transform.Position;
        }
    }

    private bool FindSomethingToDo()
    {
        if (!IsAtLeisure || Time.Now <= timeToUseDynamicObject)
        {
            return false;
        }

        Rest();
        if (Chance.Share >= useDynamicObjectChance)
        {
            return false;
        }

        PeacefulBehaviour.BehaviourType next = Chance.Share <= chanceToTalk
            ? PeacefulBehaviour.BehaviourType.Talk : PeacefulBehaviour.BehaviourType.UseDynamicObject;
        if (behaviour.GetBehaviour(next) is null)
        {
            return false; // he would wait there for ever
        }

        behaviour.TypeOfBehaviour = next;
        return true;
    }

    /// <summary>If somebody stands in his way, he soon goes elsewhere.</summary>
    private void StopHere(bool isThere)
    {
        behaviour.TargetVector = Here;
        haveCurrentWanderPoint = false;
        timeToUpdatePoint = isThere ? timeToUpdatePoint : Time.Now + Chance.Between(0.5f, 2f);
    }

    private void GoOn()
    {
        if (nextDelayTime < Time.Now)
        {
            nextDelayTime = Time.Now + Chance.Between(minPathDelayInterval, maxPathDelayInterval);
            endDelayTime = Time.Now + Chance.Between(minDelay, maxDelay);
        }

        behaviour.TargetVector = ChoosePoint();
        haveCurrentWanderPoint = true;
        progress.Begin(Here);
        timeToUpdatePoint = Time.Now + Chance.Between(minDelay, maxDelay);
        if (Mind.gunScript != null)
        {
            Mind.gunScript.Relaxing = Chance.Share <= relaxChance;
        }
    }

    private Vector3 ChoosePoint()
    {
        Transform[] nodes = Mind.patrolNodes;
        if (nodes.Length > 0 && Chance.Share <= patroolPointChance)
        {
            return nodes[Chance.Below(nodes.Length)].Position;
        }

        if (Time.Now <= endDelayTime)
        {
            return Here;
        }

        Location? location = Location.GetLocationForPoint(Home);
        LocationZone? zone = location == null ? null : location.GetRandomZone(allowedZoneIds);
        Vector3? point = zone != null ? zone.GetRandomZonePoint(areaToWander)
            : Home + (new Vector3(Chance.Share - 0.5f, 0f, Chance.Share - 0.5f) * wanderRadius);
        return point is { } found ? GetTargetPoint(found) ?? Here : Here;
    }

    /// <summary>How far one gets towards a point, if that is worth the way.</summary>
    private Vector3? GetTargetPoint(Vector3 point)
    {
        const float Reach = 1f;
        NavigationAgent agent = Ways.agent;
        NavMesh? mesh = agent.Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        return mesh is not null && Vector3.DistanceSquared(Here, point) >= shortestWay * shortestWay
            && mesh.FindNearest(point, Reach, areaToWander, out Vector3 ground)
            && mesh.FindPath(Here, ground, areaToWander, path) && path.Corners.Count > 0 ? path.Corners[^1] : null;
    }

    private sealed class WanderState
    {
        /// <summary>The object about which he lives, if he has been told to.</summary>
        public SceneObjectReference idlePosition = new();
        public Vector3 home;
    }
}
