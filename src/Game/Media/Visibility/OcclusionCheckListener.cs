/*
 * Holds whether a ball at this object is in the camera's sight, and passes each change on. While
 * enabled it is registered with the OcclusionChecker, which reads Position and Radius and answers
 * through OnStateChanged; that sets IsVisible and raises the events.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Knows whether the player's camera can see it, as a ball of some size.</summary>
public sealed class OcclusionCheckListener : Component
{
    [Authored] private float radius = 1f;

    /// <summary>From its place to the ball's middle, turned with it.</summary>
    [Authored] private Vector3 positionLocalShift;
    [Authored] private GameEvent onBecomeVisible = new();
    [Authored] private GameEvent onBecomeInvisible = new();
    [Authored] private GameEvent<bool> onVisibilityChanged = new();

    public float Radius
    {
        get => radius;
        set => radius = value;
    }

    public Vector3 Position => Transform.Position + Transform.DirectionToWorld(positionLocalShift);

    public bool IsVisible { get; private set; }

    public GameEvent OnBecomeVisible => onBecomeVisible;

    public GameEvent OnBecomeInvisible => onBecomeInvisible;

    public GameEvent<bool> OnVisibilityChanged => onVisibilityChanged;

    public void OnStateChanged(OcclusionChecker.EventType type)
    {
        // Set before any event is raised, so handlers already read the new value. Unknown counts
        // as not visible: it raises neither of the two plain events, yet still sends false through
        // onVisibilityChanged.
        IsVisible = type is OcclusionChecker.EventType.StartVisbile or OcclusionChecker.EventType.BecomeVisible;
        if (type != OcclusionChecker.EventType.Unknown)
        {
            (IsVisible ? onBecomeVisible : onBecomeInvisible).Raise();
        }

        onVisibilityChanged.Raise(IsVisible);
    }

    protected override void OnEnabled() => OcclusionChecker.Checker.IfExists()?.RegisterListener(this);

    protected override void OnDisabled() => OcclusionChecker.Checker.IfExists()?.UnregisterListener(this);
}
