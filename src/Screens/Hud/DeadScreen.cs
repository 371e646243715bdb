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

    /// <summary>None where there is no HUD.</summary>
    public static DeadScreen? Instance => instance == null ? instance = Objects.FindFirst<DeadScreen>() : instance;

    /// <summary>The dead have no use for the HUD.</summary>
    public override void SetActive(bool enable)
    {
        base.SetActive(enable);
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

    private void Appear()
    {
        content!.Show(true);
        content.Alpha = 0f;
        Tweens.Change(content, () => content.Alpha, alpha => content.Alpha = alpha, 1f, FadeTime).OnRealTime();
    }
}
