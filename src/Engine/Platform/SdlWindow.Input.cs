/*
 * Turns SDL's events into calls on an InputState and carries the wishes held by that state back to
 * SDL. ReadInput takes one event at a time and hands what it has no case for to ReadGamepad, which
 * opens and closes gamepads and keeps their handles. GrantWishes goes the other way: it compares
 * the wishes for cursor, text and gyroscope with those last passed on, and calls SDL only where
 * they differ. FindGyroscope serves both ways, as the sensor depends on the wish and on the
 * gamepads present. Positions leave here in pixels from the lower left corner, with up as
 * positive.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using SDL;

namespace Emberwold.Engine;

public sealed unsafe partial class SdlWindow
{
    /// <summary>
    /// The upper end of SDL's signed 16-bit axis values. The lower end is -32768, so a full push
    /// that way gives slightly less than -1.
    /// </summary>
    private const float FullStick = 32767f;

    /// <summary>
    /// Open handles, owned here until the gamepad is removed or CloseGamepads runs. They are kept
    /// as nint because a pointer can't be a type argument.
    /// </summary>
    private readonly Dictionary<SDL_JoystickID, nint> _gamepads = new();
    private readonly Dictionary<Key, string> _keyNames = new();
    /// <summary>
    /// This and the next two are what was last asked of SDL, whatever it answered.
    /// </summary>
    private bool _isCursorCaptured;
    private bool _takesText;
    private bool _isGyroscopeOn;

    /// <summary>
    /// Latin letters also where the layout has others: such keyboards bear both, and some of the others look like them. A comma
    /// alone would be a speck, so what isn't a letter comes with the sign above it.
    /// </summary>
    public string NameKey(Key key)
    {
        if (!_keyNames.TryGetValue(key, out string? name))
        {
            var place = (SDL_Scancode)key;
            // With true, SDL gives the code that a key event would carry, which is Latin by
            // default even on a Cyrillic layout.
            name = Name(SDL3.SDL_GetKeyFromScancode(place, SDL_Keymod.SDL_KMOD_NONE, true));
            // Only a name of exactly one character gets a second sign: on a US layout "," becomes
            // ", <", while "A", "1" and "Space" stay as they are.
            if (name is [var sign] && !char.IsLetterOrDigit(sign))
            {
                name += " " + Name(SDL3.SDL_GetKeyFromScancode(place, SDL_Keymod.SDL_KMOD_SHIFT, false));
            }

            _keyNames.Add(key, name);
        }

        return name;
    }

    private static string Name(SDL_Keycode printed) => SDL3.SDL_GetKeyName(printed) ?? "";

    private void ReadInput(in SDL_Event e, InputState input)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                // The text is empty here because written characters come as events of their own.
                // Type gets the key by its printed letter, Press by its place.
                input.Type("", FindWritten(in e.key));
                input.Press((Key)e.key.scancode, down: true);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                input.Press((Key)e.key.scancode, down: false);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                input.Type(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                // Only the position is scaled to pixels; the movement stays in the desktop's
                // units.
                input.MoveMouse(ToPixels(e.motion.x, e.motion.y), new Vector2(e.motion.xrel, -e.motion.yrel));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                input.MoveMouse(ToPixels(e.button.x, e.button.y), Vector2.Zero);
                // SDL counts mouse buttons from 1, so button 1 is MouseLeft itself. The values up
                // to MouseForward have to follow SDL's order.
                PressButton(Key.MouseLeft + e.button.button - 1, Key.MouseForward, e.button.down, input);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                input.TurnWheel(e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                input.PutFinger((long)e.tfinger.fingerID, ToPixels(in e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                input.MoveFinger((long)e.tfinger.fingerID, ToPixels(in e.tfinger));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
                input.MoveFinger((long)e.tfinger.fingerID, ToPixels(in e.tfinger), TouchPhase.Ended);
                break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                input.MoveFinger((long)e.tfinger.fingerID, ToPixels(in e.tfinger), TouchPhase.Cancelled);
                break;
            default:
                ReadGamepad(in e, input);
                break;
        }
    }

    /// <summary>"Select all", "copy" and the like go by the letter that the layout prints on a key, not by its place.</summary>
    private static Key FindWritten(in SDL_KeyboardEvent e)
    {
        // Codes of letters are their lower-case characters: "c" is 99 - 97 = 2, thus Key.A + 2. On
        // a French layout the key in the place of Q prints "a" and gives Key.A.
        int letter = (int)e.key - 'a';
        return letter is >= 0 and < 26 ? Key.A + letter : (Key)e.scancode;
    }

    private void ReadGamepad(in SDL_Event e, InputState input)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                // SDL reports buttons and axes only of gamepads that have been opened.
                _gamepads[e.gdevice.which] = (nint)SDL3.SDL_OpenGamepad(e.gdevice.which);
                FindGyroscope(input);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                if (_gamepads.Remove(e.gdevice.which, out nint gone))
                {
                    SDL3.SDL_CloseGamepad((SDL_Gamepad*)gone);
                }

                // Counted after the removal above, so zero means that no gamepad is left.
                input.ForgetGamepad(isLast: _gamepads.Count == 0);

                FindGyroscope(input);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                // Gamepad buttons count from 0, so nothing is subtracted here, unlike for the
                // mouse.
                PressButton(Key.GamepadSouth + e.gbutton.button, Key.GamepadRight, e.gbutton.down, input);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                MoveStick(e.gaxis.Axis, FindFarthest(in e.gaxis) / FullStick, input);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_SENSOR_UPDATE when e.gsensor.sensor == (int)SDL_SensorType.SDL_SENSOR_GYRO:
                input.TurnGamepad(new Vector3(e.gsensor.data[0], e.gsensor.data[1], e.gsensor.data[2]));
                break;
        }
    }

    /// <summary>Leaves out the further buttons that some devices have.</summary>
    private static void PressButton(Key key, Key last, bool down, InputState input)
    {
        // A number beyond the block would otherwise be pressed as whatever key has that value.
        if (key <= last)
        {
            input.Press(key, down);
        }
    }

    /// <summary>Of several gamepads, the one whose stick is pushed farthest leads.</summary>
    private int FindFarthest(in SDL_GamepadAxisEvent moved)
    {
        int farthest = moved.value;
        foreach ((SDL_JoystickID id, nint gamepad) in _gamepads)
        {
            // The event's own value is used for the gamepad that moved; the others are asked for
            // their present one. If one stick returns to 0 while another is at -20000, the result
            // is -20000, so letting go of one doesn't stop the other.
            int value = id == moved.which ? moved.value : SDL3.SDL_GetGamepadAxis((SDL_Gamepad*)gamepad, moved.Axis);
            // These are int, as the absolute value of -32768 doesn't fit into a short.
            farthest = Math.Abs(value) > Math.Abs(farthest) ? value : farthest;
        }

        return farthest;
    }

    private static void MoveStick(SDL_GamepadAxis axis, float value, InputState input)
    {
        switch (axis)
        {
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX:
                input.MoveStick(AxisSource.LeftStickX, value);
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY:
                // SDL counts a stick pushed down as positive.
                input.MoveStick(AxisSource.LeftStickY, -value);
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX:
                input.MoveStick(AxisSource.RightStickX, value);
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTY:
                input.MoveStick(AxisSource.RightStickY, -value);
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER:
                input.MoveStick(AxisSource.LeftTrigger, value);
                break;
            case SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER:
                input.MoveStick(AxisSource.RightTrigger, value);
                break;
        }
    }

    /// <summary>The desktop counts its units from the upper left corner.</summary>
    private Vector2 ToPixels(float x, float y) => new(x * _pixelDensity, Height - (y * _pixelDensity));

    /// <summary>
    /// Fingers come as fractions of the window, so the pixel density plays no part: (0.25, 0.25) in
    /// 1280 x 720 is (320, 540).
    /// </summary>
    private Vector2 ToPixels(in SDL_TouchFingerEvent finger) => new(finger.x * Width, (1f - finger.y) * Height);

    private void GrantWishes(InputState input)
    {
        if (input.IsCursorCaptured != _isCursorCaptured)
        {
            _isCursorCaptured = input.IsCursorCaptured;
            if (_isCursorCaptured && SDL3.SDL_GetMouseFocus() != _window)
            {
                // From outside it wouldn't turn the view until it comes back.
                SDL3.SDL_WarpMouseInWindow(_window, Width / _pixelDensity / 2f, Height / _pixelDensity / 2f);
            }

            SDL3.SDL_SetWindowRelativeMouseMode(_window, _isCursorCaptured);
        }

        if (input.TakesText != _takesText)
        {
            _takesText = input.TakesText;
            // Text events arrive only between these two calls.
            _ = _takesText ? SDL3.SDL_StartTextInput(_window) : SDL3.SDL_StopTextInput(_window);
        }

        if (input.IsGyroscopeOn != _isGyroscopeOn)
        {
            // Has to be set before the call, which passes this field on to the sensors.
            _isGyroscopeOn = input.IsGyroscopeOn;
            FindGyroscope(input);
        }
    }

    private void FindGyroscope(InputState input)
    {
        input.HasGyroscope = false;
        // A sensor that is gone or switched off sends no further update, so its last turn would go
        // on without this.
        input.TurnGamepad(Vector3.Zero);
        foreach (nint gamepad in _gamepads.Values)
        {
            if (SDL3.SDL_GamepadHasSensor((SDL_Gamepad*)gamepad, SDL_SensorType.SDL_SENSOR_GYRO))
            {
                input.HasGyroscope = true;
                // Also runs for a gamepad just plugged in, which thereby gets the present wish.
                SDL3.SDL_SetGamepadSensorEnabled((SDL_Gamepad*)gamepad, SDL_SensorType.SDL_SENSOR_GYRO, _isGyroscopeOn);
            }
        }
    }

    /// <summary>
    /// The closed handles stay in the dictionary, so no event may be read and no wish granted
    /// afterwards.
    /// </summary>
    private void CloseGamepads()
    {
        foreach (nint gamepad in _gamepads.Values)
        {
            SDL3.SDL_CloseGamepad((SDL_Gamepad*)gamepad);
        }
    }
}
