using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One of the four things that can be done with an item. Without an action only its plate is there.</summary>
public sealed class ActionButton : Component
{
    [Authored] private Button button = null!;
    [Authored] private Text text = null!;
    [Authored] private Image icon = null!;

    private Action? action;

    public bool IsSet => action is not null;

    public Button Button => button;

    public void SetupButton(ActionPopUp.ButtonDescription description, Action action)
    {
        this.action = action;
        Show(description);
        button.Entity.SetActive(true);
    }

    /// <summary>Says why nothing can be done.</summary>
    public void SetupRefusal(ActionPopUp.ButtonDescription reason)
    {
        Show(reason);
        button.Interactable = false;
        button.Entity.SetActive(true);
    }

    public void ResetButton()
    {
        button.Interactable = true;
        action = null;
        button.Entity.SetActive(false);
    }

    protected override void OnCreated() => button.onClick.Add(() => action?.Invoke());

    private void Show(ActionPopUp.ButtonDescription description)
    {
        text.Content = description.name;
        icon.Sprite = description.icon;
        description.rectData.SetupRect(icon.Rectangle);
    }
}
