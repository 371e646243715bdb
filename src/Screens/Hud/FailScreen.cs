using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells a living player that his game has failed.</summary>
public sealed class FailScreen : Component
{
    private CanvasGroup group = null!;

    protected override void OnStarted() => group = Entity.Get<CanvasGroup>()!;

    protected override void OnFrame()
    {
        Player? player = Player.Instance;
        group.Alpha = player != null && player.IsGameFailed && player.DamageHandler.IsAlive ? 1f : 0f;
    }
}
