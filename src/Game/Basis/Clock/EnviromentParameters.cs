namespace Emberwold;

/// <summary>What the game clock saves: seconds of game time since midnight of the first day.</summary>
public sealed class EnviromentParameters
{
    /// <summary>Before the last frame's step.</summary>
    public double previousTime;
    public double timeSinceStart;

    public double Delta => timeSinceStart - previousTime;
}
