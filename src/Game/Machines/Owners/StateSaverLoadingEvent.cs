using Emberwold.Engine;

namespace Emberwold;

/// <summary>What a state of an object means for the level, after a load.</summary>
public sealed class StateSaverLoadingEvent
{
    [Authored] private string stateName = "";
    [Authored] private GameEvent onStateLoaded = new();

    public string StateName => stateName;

    public GameEvent OnStateLoaded => onStateLoaded;
}
