using Emberwold.Engine;

namespace Emberwold;

/// <summary>A bar that fills while the arm is drawn back.</summary>
public sealed class ThrowerIndicator : Component
{
    private Thrower? thrower;
    private Image image = null!;

    protected override void OnStarted()
    {
        image = Entity.Get<Image>()!;
        thrower = Objects.FindFirst<Thrower>(includeInactive: true);
    }

    protected override void OnFrame() => image.FillAmount = thrower == null ? 0f : thrower.CurrentThrowSpeed / thrower.Max;
}
