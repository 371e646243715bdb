/*
 * Turns a press into a throw signal that is up for a single frame, and shows or hides the button
 * as the thrower, the map and the safe zone demand. The pointer handlers keep the frame of the
 * press in pushedFrame, from which StartThrow and Wait are worked out when asked.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The thrower's button for fingers. It also knows whether the place allows throwing, for the key.</summary>
public sealed class ThrowButton : Component, IThrowButton, IPointerDown, IPointerUp
{
    private const int NotPushed = -1;

    /// <summary>Frames that a press has to last.</summary>
    private const int ShortestPress = 2;

    private Thrower? thrower;
    private CanvasGroup group = null!;
    private FPPlayerEventHandler? player;
    private int pushedFrame = NotPushed;

    public bool IsInSafeZone { get; private set; }

    /// <summary>
    /// Pressed in frame 100, this is true in frame 102 only, and not at all if the finger lifts
    /// before.
    /// </summary>
    public bool StartThrow => !IsInSafeZone && pushedFrame != NotPushed && Time.FrameNumber == pushedFrame + ShortestPress;

    public bool Wait => pushedFrame > 0;

    public void SetSafeZoneState(bool state) => IsInSafeZone = state;

    public void Disable() => Entity.SetActive(false);

    public void Enable() => Entity.SetActive(true);

    /// <summary>A telescope leaves no room for it.</summary>
    public void DisableIfShiper() => Entity.SetActive(player!.IsSniper?.Invoke() != true);

    public void OnPointerDown(PointerEvent pointer) => pushedFrame = Time.FrameNumber;

    public void OnPointerUp(PointerEvent pointer) => pushedFrame = NotPushed;

    protected override void OnStarted()
    {
        group = Entity.Get<CanvasGroup>()!;
        thrower = Objects.FindFirst<Thrower>(includeInactive: true);
        player = Player.Instance.IfExists()?.FPPlayer;
        // Enable has to arrive while the entity is inactive, so these handlers stay until removal
        // and aren't dropped in OnDisabled.
        if (player != null)
        {
            player.Binoculars.StartCallbacks += Disable;
            player.Binoculars.StopCallbacks += Enable;
            player.Zoom.StartCallbacks += DisableIfShiper;
            player.Zoom.StopCallbacks += Enable;
        }
    }

    /// <summary>The finger that is still on it hasn't let go, so nothing flies.</summary>
    protected override void OnDisabled()
    {
        // Has to come before the reset below, which makes Wait false.
        if (Wait)
        {
            thrower.IfExists()?.CancelThrow();
        }

        pushedFrame = NotPushed;
    }

    protected override void OnRemoved()
    {
        if (player != null)
        {
            // Taking away the last handler leaves null, hence the null-forgiving mark.
            player.Binoculars.StartCallbacks = (player.Binoculars.StartCallbacks - Disable)!;
            player.Binoculars.StopCallbacks = (player.Binoculars.StopCallbacks - Enable)!;
            player.Zoom.StartCallbacks = (player.Zoom.StartCallbacks - DisableIfShiper)!;
            player.Zoom.StopCallbacks = (player.Zoom.StopCallbacks - Enable)!;
        }
    }

    protected override void OnFrame()
    {
        bool isUsable = thrower != null && thrower.Active && !GlobalMapController.IsGlobalMapLevel;
        group.Interactable = isUsable && !IsInSafeZone;
        // In a safe zone the button is dimmed but still catches the finger; when unusable it is
        // invisible and lets touches through.
        group.BlocksPointer = isUsable;
        group.Alpha = !isUsable ? 0f : IsInSafeZone ? 0.5f : 1f;
    }
}
