using System;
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

    /// <summary>How fast he turns to where the point looks: the share of the way round in a second.</summary>
    public float rotationSpeed = 80f;

    /// <summary>Raised in every frame in which he stands at his goal, not only once.</summary>
    [Authored] private GameEvent onTargetReached = new();

    private Destination state = new();
    private bool isReached;

    /// <summary>Where he looks there, beginning with where he has looked on his way.</summary>
    private Quaternion gaze;

    /// <summary>Tells where he has to go, whenever he sets off. Nobody asks for it yet.</summary>
    public GameEvent<Vector3> PointChanged { get; } = new();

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
        Entity? point = Point;
        isReached = point == null;
        if (point != null)
        {
            PointChanged.Raise(point.Transform.Position);
        }
        else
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
        gaze = isReached ? gaze : behaviour.Transform.Rotation;
        isReached = IsAt(goal);
        if (isReached)
        {
            if (KeepRotation)
            {
                gaze = Quaternion.Slerp(gaze, point.Transform.Rotation, MathF.Min(1f, rotationSpeed * Time.Frame));
                Mind.animationScript.SetDirectionToFace(Vector3.Transform(Vector3.UnitZ, gaze));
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
