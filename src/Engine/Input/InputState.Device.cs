using System;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class InputState
{
    /// <summary>A mouse that moves slower than this, in units a second, lies on a table that shakes.</summary>
    private const float SlowestMouse = 60f;

    /// <summary>How quickly the mouse's way is forgotten: what goes to and fro leads nowhere.</summary>
    private const float Forgetting = 5f;

    private Vector2 _mouseWay;
    private bool _hasLostGamepad;

    /// <summary>The player uses a gamepad: since its last button or stick neither key, mouse nor finger has done anything.</summary>
    public bool IsPlayedByGamepad { get; private set; }

    /// <summary>In this frame a gamepad is gone. Its buttons go up, though nobody has let them go.</summary>
    public bool HasLostGamepad { get; private set; }

    /// <summary>What presses a named button on the gamepad, or which stick moves a named axis, for a text to show.</summary>
    public string WriteGamepadSigns(string name)
    {
        _ = Map;
        if (_axes.TryGetValue(name, out NamedAxis? axis))
        {
            bool isRight = axis.Sources.Exists(static source => source.source is AxisSource.RightStickX or AxisSource.RightStickY);
            return (isRight ? GamepadSigns.RightStickMoved : GamepadSigns.LeftStickMoved).ToString();
        }

        InputButton button = FindButton(name);
        string signs = GamepadSigns.Write(button.keys.Find(static key => key >= Key.GamepadSouth));
        return button.with == Key.None ? signs : $"{GamepadSigns.Write(button.with)}+{signs}";
    }

    /// <summary>A gamepad was taken away.</summary>
    internal void ForgetGamepad(bool isLast)
    {
        IsPlayedByGamepad &= !isLast;
        _hasLostGamepad = true;
    }

    private void NoteGamepad()
    {
        IsPlayedByGamepad = true;
        _mouseWay = Vector2.Zero;
    }

    private void NoteMouse(float realSeconds)
    {
        _mouseWay = (_mouseWay + MouseDelta) * MathF.Exp(-Forgetting * realSeconds);
        IsPlayedByGamepad &= Wheel == 0f && _mouseWay.Length() < SlowestMouse / Forgetting;
    }
}
