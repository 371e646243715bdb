using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A switch for fingers: while it is on, the weapon fires by itself at enemies in the middle of the screen.</summary>
public sealed class AutoShootButton : Singleton<AutoShootButton>, IPointerDown
{
    private static readonly Color s_off = new(1f, 1f, 1f, 0.35f);

    [Authored] private Image image = null!;

    private CanvasGroup visibility = null!;

    /// <summary>Raised when the button was switched off.</summary>
    public static event Action? BecomeInactive;

    [field: RunTimeOnly]
    public bool IsEnabled { get; private set; }

    public void ChangeVisibilityState(bool isVisible)
    {
        visibility.Alpha = isVisible ? 1f : 0f;
        visibility.BlocksPointer = visibility.Interactable = isVisible;
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        IsEnabled = !IsEnabled;
        if (!IsEnabled)
        {
            BecomeInactive?.Invoke();
        }

        ShowState();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        visibility = Entity.Get<CanvasGroup>()!;
    }

    protected override void OnStarted() => ShowState();

    private void ShowState() => image.Color = IsEnabled ? Color.White : s_off;
}
