using Emberwold.Engine;

namespace Emberwold;

/// <summary>A panel that has to be answered: the game stands still as long as it is shown.</summary>
public sealed class Panel : Component, ITopWindow
{
    [Authored] private GameEvent onShow = new();
    [Authored] private GameEvent onHide = new();

    /// <summary>What the time scale goes back to.</summary>
    private float openTimescale = 1f;
    private bool isShown;
    private CanvasGroup? group;

    private CanvasGroup? Group => group == null ? group = Entity.Get<CanvasGroup>() : group;

    public void Show() => ChangeVisibilityState(true);

    public void Hide() => ChangeVisibilityState(false);

    public void GoBack() => Hide();

    public void ChangeVisibilityState(bool state)
    {
        if (Group.IfExists() is { } view)
        {
            view.Show(state);
        }

        if (state)
        {
            // Shown twice, it would take its own standstill for the time scale of the game.
            openTimescale = isShown ? openTimescale : Time.Scale;
            isShown = true;
            Time.Scale = 0f;
            WindowStack.Add(this); // before it takes the focus
            onShow.Raise();
        }
        else
        {
            isShown = false;
            Time.Scale = openTimescale;
            onHide.Raise();
            WindowStack.Remove(this);
        }

        SetState(state);
    }

    public void SetState(bool enable) => Disabler.SetState(Entity, enable);

    protected override void OnStarted()
    {
        if (!isShown)
        {
            openTimescale = Time.Scale;
        }
    }
}
