using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Brings the controls for fingers to the screen when the player touches it, and takes them away when he uses keys, mouse or
/// gamepad again.
/// </summary>
public sealed class TouchSwitch : Component
{
    [Authored] private GameEvent onTouch = new();
    [Authored] private GameEvent onKeys = new();

    private bool isTouched;

    protected override void OnFrame()
    {
        bool isTouchedNow = Entity.World.Input.IsPlayedByTouch || zt_Input.IsMouseAFinger;
        if (isTouched != isTouchedNow)
        {
            isTouched = isTouchedNow;
            (isTouched ? onTouch : onKeys).Raise();
        }
    }
}
