using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A window that players see once and, when they have closed it, never again. For makers of levels: see MenuYard.
/// </summary>
public sealed class SingleTimeWindow : Component
{
    /// <summary>Also the key under which the preferences remember it.</summary>
    [Authored] private string id = "";
    [Authored] private CanvasGroup? group;
    [Authored] private bool isVisibleByDefault = true;
    [Authored] private GameEvent onWindowHidden = new();

    public void Show() => SetVisible(true);

    public void Hide()
    {
        SetVisible(false);
        MarkAsShown();
        onWindowHidden.Raise();
    }

    public void MarkAsShown() => Preferences.SetInt(id, 0);

    protected override void OnStarted()
    {
        if (isVisibleByDefault && !Preferences.HasKey(id))
        {
            Show();
        }
    }

    private void SetVisible(bool state)
    {
        if (group != null)
        {
            group.Alpha = state ? 1f : 0f;
            group.BlocksPointer = state;
        }
    }
}
