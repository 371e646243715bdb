using System.Numerics;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.Vantrel;

/// <summary>Goes where he is sent and stays there, until he is told something else.</summary>
public sealed class MoveToPoint : SubBehaviour
{
    /// <summary>The kinds of ground that he crosses on his way, as a mask of areas.</summary>
    public int areaToMoveOn = -1;

    /// <summary>Metres.</summary>
    public float reachDistance = 1f;

    /// <summary>Raised in every frame in which he stands at his goal, not only once.</summary>
    [Authored] private GameEvent onTargetReached = new();

    private Destination state = new();
    private bool isReached;

    public Entity? Point => state.point.Object;

    public bool ShouldRun => state.shouldRun;

    /// <summary>He looks where the point looks.</summary>
    public bool KeepRotation => state.keepRotation;

    public override string? State => RecordJson.Write(state);

    public void SetPoint(SceneObjectReference point, bool shouldRun, bool keepRotation)
    {
        state = new Destination { point = point, shouldRun = shouldRun, keepRotation = keepRotation };
    }

    public override void Init()
    {
        isReached = Point == null;
        if (isReached)
        {
            Log.Warning("No target point was set", behaviour);
            onTargetReached.Raise();
        }

        Ways.SetAreaMask(areaToMoveOn);
        Mind.SetOrigStoppingDistance();
    }

    public override void Update()
    {
        Entity? point = Point;
        if (point == null)
        {
            return;
        }

        Vector3 goal = point.Transform.Position;
        isReached = IsAt(goal);
        if (isReached)
        {
            if (KeepRotation)
            {
                Mind.animationScript.SetDirectionToFace(point.Transform.Forward);
            }

            onTargetReached.Raise();
            return;
        }

        behaviour.TargetVector = goal;
        Mind.animationScript.StopFacing();
        if (ShouldRun)
        {
            Mind.SetRunSpeed();
        }
        else
        {
            Mind.SetProperSpeed();
        }
    }

    public override void Finish() => Mind.animationScript.StopFacing();

    public override void Load(string state) => this.state = RecordJson.Read<Destination>(state) ?? this.state;

    /// <summary>Who stands there already keeps others a little off.</summary>
    private bool IsAt(Vector3 goal)
    {
        const float Crowded = 2.5f;
        float distance = Vector3.Distance(Here, goal);
        return distance <= reachDistance
            || (distance < Crowded && Ways.agent.IsResting && Vector3.Distance(Ways.GetDestination(), goal) < reachDistance);
    }

    private sealed class Destination
    {
        public SceneObjectReference point = new();
        public bool shouldRun;
        public bool keepRotation;
    }
}
