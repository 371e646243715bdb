using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Something that a bird does in the air or on a perch. It flies in bends: along its own heading, which turns towards the goal
/// fast enough to get there.
/// </summary>
public abstract class BirdBehaviour : AnimalBehaviour, IUpdatableAnimalBehaviour
{
    private const float PerchedSpeed = 0.8f;

    private static readonly int s_direction = AnimatorController.Hash("Direction");
    private static readonly int s_speed = AnimatorController.Hash("Speed");
    private static readonly int s_isFlying = AnimatorController.Hash("Is flying");

    /// <summary>Metres a second.</summary>
    [Authored] private float flySpeed = 5f;

    /// <summary>Degrees a second, at least.</summary>
    [Authored] private float flyRotationSpeed = 40f;

    /// <summary>Seconds in which its wings follow another speed, and another direction.</summary>
    [Authored] private float speedDumpSpeed = 0.4f;
    [Authored] private float directionDumpSpeed = 0.4f;

    private Animator? animator;
    private ZoneFinder? finder;
    private Vector3 heading;
    private float speed;

    public Animator Animator => animator == null ? animator = Entity.Get<Animator>()! : animator;

    public ZoneFinder Finder => finder == null ? finder = Entity.Get<ZoneFinder>()! : finder;

    public FlyableNavigationZone? CurrentZone => Finder.Zone;

    protected Vector3 Place => Transform.Position;

    /// <summary>Where the bird flies to.</summary>
    protected Vector3 TargetPosition { get; set; }

    protected bool IsFlying
    {
        get => Animator.GetBool(s_isFlying);
        set => Animator.SetBool(s_isFlying, value);
    }

    public abstract float UpdateBehaviour();

    /// <summary>From a perch it rises slowly at first.</summary>
    protected void BeginFlight()
    {
        speed = IsFlying ? flySpeed : PerchedSpeed;
        heading = IsFlying ? Transform.Forward : Vector3.Normalize(Transform.Forward + Vector3.UnitY);
        IsFlying = true;
        Animator.SetFloat(s_speed, 0f);
    }

    protected void UpdateFlight(bool canGoOutside)
    {
        const float Acceleration = 5f, Haste = 1.3f, ClimbShare = 3f;
        FlyableNavigationZone? zone = CurrentZone;
        if (zone == null)
        {
            return;
        }

        Bounds room = zone.FlyingBounds;
        Vector3 way = FindWay(canGoOutside ? TargetPosition : room.ClosestPoint(TargetPosition), room.Min.Y);
        float distance = way.Length();
        if (distance < 0.01f)
        {
            return;
        }

        // A bend that ends at the goal, and no wider one than it likes.
        way /= distance;
        speed = MathF.Min(speed + (Acceleration * Time.Frame), flySpeed);
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(heading, way), -1f, 1f));
        float needed = Haste * 2f * speed * MathF.Sin(MathF.Min(angle, MathF.PI / 2f)) / distance;
        float side = Vector3.Cross(heading, way).Y;
        heading = Bend(heading, way, angle, MathF.Max(needed, flyRotationSpeed / Angles.ToDegrees) * Time.Frame);
        float climb = heading.Y + ((way.Y - heading.Y) * MathF.Min(1f, ClimbShare * Time.Frame));
        heading = Vector3.Normalize(heading with { Y = climb });
        Transform.Position += heading * MathF.Min(speed * Time.Frame, distance);
        Face(heading);
        Animator.SetFloat(s_direction, Math.Clamp(side * 1.5f, -1f, 1f), directionDumpSpeed, Time.Frame);
        Animator.SetFloat(s_speed, 0f, speedDumpSpeed, Time.Frame);
    }

    /// <summary>Comes down on a point with spread wings, and looks along a direction in the end. True when it is there.</summary>
    protected bool Land(
        Vector3 place, Vector3 forward, float landingSpeed, float alignDistance, float rotationSpeed, float damping)
    {
        const float Near = 0.02f, Braking = 2.2f, Slowest = 0.5f;
        Vector3 way = place - Place;
        float distance = way.Length();
        if (distance < Near)
        {
            Transform.SetPose(place, Angles.Look(forward));
            IsFlying = false;
            return true;
        }

        float pace = Math.Clamp(distance * Braking, Slowest, landingSpeed) * Time.Frame;
        Transform.Position += way * MathF.Min(1f, pace / distance);
        Vector3 gaze = distance > alignDistance ? way with { Y = way.Y * 0.3f } : forward;
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Angles.Look(gaze), MathF.Min(1f, rotationSpeed * Time.Frame));
        Animator.SetFloat(s_direction, 0f, damping, Time.Frame);
        Animator.SetFloat(s_speed, 1f, damping, Time.Frame);
        return false;
    }

    private static Vector3 Bend(Vector3 from, Vector3 to, float angle, float most)
    {
        if (angle <= most)
        {
            return to;
        }

        // A bird that has to turn about does so in the level, without a loop.
        Vector3 axis = angle > 2.8f ? Vector3.UnitY : Vector3.Normalize(Vector3.Cross(from, to));
        return Vector3.Normalize(Vector3.Transform(from, Quaternion.CreateFromAxisAngle(axis, most)));
    }

    /// <summary>Below the air where it flies stand houses, so it goes up and down there steeply.</summary>
    private Vector3 FindWay(Vector3 goal, float leastHeight)
    {
        const float Steepness = 1.5f;
        Vector3 way = goal - Place;
        float rise = Steepness * new Vector2(way.X, way.Z).Length();
        if (goal.Y < leastHeight)
        {
            way.Y = MathF.Min(leastHeight, goal.Y + rise) - Place.Y;
        }
        else if (Place.Y < leastHeight)
        {
            way.Y = MathF.Max(way.Y, rise);
        }

        return way;
    }

    /// <summary>Its body rises less steeply than it flies, and needs a moment to turn about.</summary>
    private void Face(Vector3 direction)
    {
        const float TurnShare = 12f;
        float level = MathF.Max(0.01f, new Vector2(direction.X, direction.Z).Length());
        Quaternion gaze = Angles.Look(direction with { Y = Math.Clamp(direction.Y, -0.5f * level, 0.6f * level) });
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, gaze, MathF.Min(1f, TurnShare * Time.Frame));
    }
}
