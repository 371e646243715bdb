/*
 * Fades a two-button question in and out and hands the answer to the callback of the latest Show.
 * An answer leaves the window up until Hide is called.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Asks a question with two answers. Whoever asked hides it.</summary>
public sealed class BivariantWindow : Component, ITopWindow
{
    private const float FadeTime = 0.5f;

    [Authored] private CanvasGroup? group;
    [Authored] private Button? yesButton;
    [Authored] private Button? noButton;

    /// <summary>
    /// Null until the first Show; an answer before that does nothing.
    /// </summary>
    private Action<bool>? onComplete;

    /// <summary>The callback gets true for yes. The focus goes to "no".</summary>
    public void Show(Action<bool> onComplete)
    {
        this.onComplete = onComplete;
        Fade(1f);
        WindowStack.Add(this);
        noButton.IfExists()?.InheritFocus();
    }

    public void Hide()
    {
        WindowStack.Remove(this);
        Fade(0f);
    }

    /// <summary>Means no.</summary>
    public void GoBack() => OnNo();

    public void OnYes() => onComplete?.Invoke(true);

    public void OnNo() => onComplete?.Invoke(false);

    protected override void OnStarted()
    {
        yesButton.IfExists()?.onClick.Add(OnYes);
        noButton.IfExists()?.onClick.Add(OnNo);
    }

    /// <summary>
    /// Takes the window off the stack even when it is disabled without Hide.
    /// </summary>
    protected override void OnDisabled() => WindowStack.Remove(this);

    private void Fade(float alpha)
    {
        if (group.IfExists() is { } view)
        {
            // Ends a fade still running, so that two don't write the same alpha.
            Tweens.Complete(view);
            Tweens.Change(view, () => view.Alpha, value => view.Alpha = value, alpha, FadeTime).OnRealTime();
            // Switches at once: after Hide, clicks pass through during the 0.5 seconds of fading.
            view.BlocksPointer = alpha > 0f;
        }
    }
}
