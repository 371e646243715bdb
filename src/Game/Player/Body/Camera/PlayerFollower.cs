using Emberwold.Engine;

namespace Emberwold;

/// <summary>Keeps its object where the player's eyes are. For makers of levels: see PartsYard.</summary>
public sealed class PlayerFollower : Component
{
    protected override void OnEnabled() => UpdateManager.RegisterLateUpdateHandler(Follow);

    protected override void OnDisabled() => UpdateManager.UnregisterLateUpdateHandler(Follow);

    private void Follow()
    {
        if (Player.Instance.IfExists() is { } player)
        {
            Transform.Position = player.FPCamera.Transform.Position;
        }
    }
}
