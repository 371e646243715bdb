namespace Emberwold;

/// <summary>How far a <see cref="LevelChange"/> is.</summary>
public enum LevelPhase
{
    /// <summary>No level is on its way.</summary>
    None,

    /// <summary>The new level isn't there yet, or isn't whole. Nobody in it thinks, acts or is hurt.</summary>
    Loading,

    /// <summary>Those who live in the new level are awake. The loading screen is still up.</summary>
    Awake,

    /// <summary>The loading screen has gone. Only who leads the change has something left to do.</summary>
    Open,
}
