using Emberwold.Engine;

namespace Emberwold;

/// <summary>Draws the eye to the skills while there are points to spend.</summary>
public sealed class FreePointsBlinker : Component
{
    [Authored] private float speed = 3f;

    /// <summary>How clearly it is seen over time.</summary>
    [Authored] private Curve blink = Curve.Constant(1f);

    private CanvasGroup group = null!;

    protected override void OnCreated() => group = Entity.Get<CanvasGroup>()!;

    protected override void OnFrame()
    {
        bool hasPoints = StatStateHolder.Instance.IfExists() is { StatsPoints: >= 1 };
        group.Alpha = hasPoints ? blink.Evaluate((float)Time.RealNow * speed) : 0f;
    }
}
