using Emberwold.Engine;

namespace Emberwold;

/// <summary>The window of the dead, from which a save leads back to life.</summary>
public sealed class DeadScreen : BaseUIWindow
{
    private const float FadeTime = 0.5f;

    private static DeadScreen? instance;

    /// <summary>What the screen says. It comes once the player has fallen; until then nobody clicks there by chance.</summary>
    [Authored] private CanvasGroup? content;

    /// <summary>Seconds.</summary>
    [Authored] private float delay = 0.7f;

    /// <summary>The title and the ways back. They make room for the saves.</summary>
    [Authored] private CanvasGroup? ways;

    /// <summary>The window of the saves, which end with this one: they would lie over that of the next death.</summary>
    [Authored] private Entity? saves;

    /// <summary>None where there is no HUD.</summary>
    public static DeadScreen? Instance => instance == null ? instance = Objects.FindFirst<DeadScreen>() : instance;

    /// <summary>The dead have no use for the HUD.</summary>
    public override void SetActive(bool enable)
    {
        base.SetActive(enable);
        saves.IfExists()?.SetActive(false);
        UIManager.Instance!.IsVisible = !enable;
        if (content == null)
        {
            return;
        }

        Tweens.Kill(content);
        content.Show(false);
        if (enable)
        {
            Tweens.Call(content, delay, Appear).OnRealTime();
        }
    }

    protected override void OnFrame()
    {
        if (ways != null)
        {
            ways.Alpha = saves.IfExists() is { IsActive: true } ? 0f : 1f;
        }
    }

    private void Appear()
    {
        content!.Show(true);
        content.Alpha = 0f;
        Tweens.Change(content, () => content.Alpha, alpha => content.Alpha = alpha, 1f, FadeTime).OnRealTime();
    }
}
