using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells others a value that depends on the hour of the game's day.</summary>
public sealed class TimeDependentCurve : Component
{
    [Authored] private GameEvent<float> onTimeChanged = new();

    /// <summary>Over the hours 0 to 24.</summary>
    [Authored] private Curve curve = Curve.Constant(1f);

    protected override void OnFrame()
    {
        if (TimeCounter.Instance.IfExists() is { } clock)
        {
            onTimeChanged.Raise(curve.Evaluate((float)clock.NormalizedTimeOfDay * 24f));
        }
    }
}
