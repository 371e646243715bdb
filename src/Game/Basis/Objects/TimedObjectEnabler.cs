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

    protected override void OnFrame() => state.Raise(GameClock.IsBetween(from, to));
}
