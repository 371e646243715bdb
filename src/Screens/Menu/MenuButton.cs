using Emberwold.Engine;
using R3;

namespace Emberwold;

/// <summary>
/// A button that leads from one screen of a menu to another. Of all such buttons one at a time is selected, and a <see
/// cref="MenuSelector"/> marks it. For makers of levels: see MenuYard.
/// </summary>
public sealed class MenuButton : Component
{
    /// <summary>The marker needs this long to get here.</summary>
    public const float TransitionTime = 0.5f;

    [Authored] private Entity? objectToEnable;
    [Authored] private Entity? objectToDisable;

    /// <summary>Takes no clicks until the new screen is there.</summary>
    [Authored] private CanvasGroup? group;

    /// <summary>Selected as soon as it appears, unless another one is.</summary>
    [Authored] private bool isDefault;

    public static ReactiveProperty<MenuButton?> SelectedButton { get; } = new(null);

    protected override void OnEnabled()
    {
        if (isDefault && SelectedButton.Value == null)
        {
            SelectedButton.Value = this;
        }
    }

    protected override void OnStarted() => Entity.Get<Button>()!.onClick.Add(Select);

    protected override void OnDisabled()
    {
        if (SelectedButton.Value == this)
        {
            SelectedButton.Value = null;
        }
    }

    private void Select()
    {
        SetClickable(false);
        SelectedButton.Value = this;
        Tweens.Call(this, TransitionTime, Go).OnRealTime();
    }

    private void Go()
    {
        objectToDisable.IfExists()?.SetActive(false);
        objectToEnable.IfExists()?.SetActive(true);
        SetClickable(true);
    }

    private void SetClickable(bool isClickable)
    {
        if (group != null)
        {
            group.BlocksPointer = isClickable;
        }
    }
}
