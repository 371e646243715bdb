using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Says in every frame whether it is a certain time of day, which may go over midnight. For makers of levels: see PartsYard.
/// </summary>
public sealed class TimedObjectEnabler : Component
{
    [Authored] private GameEvent<bool> state = new();
    [Authored] private float from;
    [Authored] private float to;

    /// <summary>Not in its own frames: it may have switched off the object that it is on.</summary>
    protected override void OnStarted() => UpdateManager.RegisterUpdateHandler(Tell);

    protected override void OnRemoved() => UpdateManager.UnregisterUpdateHandler(Tell);

    private void Tell() => state.Raise(GameClock.IsBetween(from, to));
}
