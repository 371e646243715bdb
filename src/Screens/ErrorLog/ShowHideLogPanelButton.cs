using Emberwold.Engine;

namespace Emberwold;

/// <summary>The button beside it opens or closes the <see cref="LogPanel"/>.</summary>
public sealed class ShowHideLogPanelButton : Component
{
    [Authored] private bool show = true;

    protected override void OnStarted()
    {
        Entity.Get<Button>()!.onClick.Add(() => EventManager.Instance.ChangeLogPanelWindowState(show));
    }
}
