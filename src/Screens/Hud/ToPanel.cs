using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The panel at the top of the HUD. What the player's hands do can forbid its buttons: see <see cref="ChangeTopPanelState"/>.
/// </summary>
public sealed class ToPanel : Component
{
    private CanvasGroup group = null!;

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        EventManager.Instance.OnTopPanelStateChanged += Allow;
    }

    protected override void OnRemoved() => EventManager.Instance.OnTopPanelStateChanged -= Allow;

    private void Allow(bool isAllowed) => group.Interactable = isAllowed;
}
