using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Passes on that the HUD is shown or hidden, for what hangs elsewhere but goes with it. For makers of levels: see PartsYard.
/// </summary>
public sealed class UIVisibilityStateListener : Component
{
    [Authored] private GameEvent onBecomeVisible = new();
    [Authored] private GameEvent onBecomeInvisible = new();

    private UIManager? hud;

    protected override void OnStarted()
    {
        hud = UIManager.Instance!;
        hud.OnBecomeVisible.Add(onBecomeVisible.Raise);
        hud.OnBecomeInvisible.Add(onBecomeInvisible.Raise);
    }

    protected override void OnRemoved()
    {
        if (hud != null)
        {
            hud.OnBecomeVisible.Remove(onBecomeVisible.Raise);
            hud.OnBecomeInvisible.Remove(onBecomeInvisible.Raise);
        }
    }
}
