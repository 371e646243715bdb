/*
 * Show fills in the text, makes the group visible and binds one answer to each button, along with
 * hiding the window. Declining and going back click the cancel button, so both take the same path
 * as the player's own no. Hiding alone, as on the player's death, runs neither answer.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Asks on the world map whether to enter a place.</summary>
public sealed class GlobalMapTransferDialogue : Component, ITopWindow
{
    [Authored] private Text? descriptionText;
    [Authored] private Button? goButton;
    [Authored] private Button? cancelButton;

    private CanvasGroup group = null!;

    public void Show(GlobalMapEntryPoint point, Action onSuccess, Action onCancel)
    {
        if (descriptionText != null)
        {
            descriptionText.Content = point.Description;
        }

        ChangeVisibilityState(true);
        Bind(goButton, onSuccess);
        Bind(cancelButton, onCancel);
        goButton.IfExists()?.InheritFocus();
    }

    /// <summary>Says no, if there is a question.</summary>
    public void Decline() => cancelButton.IfExists()?.Click();

    public void GoBack() => Decline();

    public void Hide() => ChangeVisibilityState(false);

    public void ChangeVisibilityState(bool state)
    {
        group.Alpha = state ? 1f : 0f;
        group.Interactable = state;
        group.BlocksPointer = state;
        WindowStack.Set(this, state);
    }

    protected override void OnCreated()
    {
        group = Entity.Get<CanvasGroup>()!;
        // Needs the group found above, since hiding writes to it.
        Hide();
    }

    protected override void OnEnabled() => EventManager.Instance.OnPlayerDie += HideFromDead;

    protected override void OnDisabled()
    {
        EventManager.Instance.OnPlayerDie -= HideFromDead;
        // Disabling doesn't pass through Hide, so an open window is taken off the stack here.
        WindowStack.Remove(this);
    }

    private void HideFromDead(Player player) => Hide();

    private void Bind(Button? button, Action answer)
    {
        if (button != null)
        {
            // Drops the listeners of the previous question; otherwise a click would also answer
            // for the place asked about before.
            button.onClick.RemoveAll();
            button.onClick.Add(Hide);
            button.onClick.Add(answer);
        }
    }
}
