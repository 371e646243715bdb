using Emberwold.Engine;

namespace Emberwold;

/// <summary>Captures the cursor while the mouse turns the view, and shows it for menus and the world map.</summary>
public sealed class CursorLocker : Component
{
    /// <summary>The player's own choice, which the button below changes. It ends with the next window.</summary>
    [RunTimeOnly] public bool isMouseLocked = true;
    public Key cursorLockButton = Key.Z;

    private bool onGlobalMap;
    private UIManager? uiManager;

    /// <summary>A dead player has nothing to look round for, but a window to click in.</summary>
    private bool IsDead => Player.Instance.IfExists() is { } player && player.FPPlayer.Dead.Active;

    protected override void OnEnabled()
    {
        EventManager.Instance.OnEnterToGlobalMap += NoteArrival;
        EventManager.Instance.OnExitFromGlobalMap += NoteDeparture;
    }

    protected override void OnStarted() => uiManager = UIManager.Instance;

    protected override void OnLate()
    {
        if (uiManager == null)
        {
            return;
        }

        bool isPlaying = !EventManager.Instance.IsInputFreezed && !zt_TimeUtility.Paused;
        zt_Utility.LockCursor = isMouseLocked && !uiManager.SimulateTouchWithMouse && isPlaying && !onGlobalMap && !IsDead;
        if (!isPlaying)
        {
            // Whoever pressed the button by chance, or in a window, has the mouse turn the view again afterwards.
            isMouseLocked = true;
        }
        else if (Input.WentDown(cursorLockButton))
        {
            isMouseLocked = !isMouseLocked;
        }
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnEnterToGlobalMap -= NoteArrival;
        EventManager.Instance.OnExitFromGlobalMap -= NoteDeparture;
        zt_Utility.LockCursor = false;
    }

    private void NoteArrival() => onGlobalMap = true;

    private void NoteDeparture() => onGlobalMap = false;
}
