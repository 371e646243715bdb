using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Replaces a part of the player by a fresh copy whenever a game is loaded, so that nothing of the former one stays. For
/// makers of levels: see PartsYard.
/// </summary>
public sealed class PlayerRestarter : Component
{
    [Authored] private Entity? resetable;

    private Entity? currentResetable;

    protected override void OnStarted() => EventManager.Instance.OnLoadGame += Restart;

    protected override void OnRemoved() => EventManager.Instance.OnLoadGame -= Restart;

    private void Restart()
    {
        Objects.Destroy(currentResetable);
        currentResetable = resetable.IfExists()?.Copy(Entity);
    }
}
