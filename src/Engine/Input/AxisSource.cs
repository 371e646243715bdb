namespace Emberwold.Engine;

/// <summary>What moves an axis. Right and up are positive; mouse and wheel give what they moved in a frame.</summary>
public enum AxisSource
{
    Keys,
    MouseX,
    MouseY,
    MouseWheel,
    LeftStickX,
    LeftStickY,
    RightStickX,
    RightStickY,
    LeftTrigger,
    RightTrigger,
}
