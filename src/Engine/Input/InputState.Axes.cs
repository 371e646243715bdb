using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class InputState
{
    private const string MapPath = "Input/Controls";
    private const float AxisAsKey = 0.5f;

    private readonly Dictionary<string, NamedAxis> _axes = new();
    private readonly Dictionary<string, InputButton> _buttons = new();
    private readonly float[] _gamepadAxes = new float[(int)AxisSource.RightTrigger + 1];
    private InputMap? _map;
    private Vector3 _nextRotationRate;
    private Key _spentKey;

    /// <summary>The named axes and buttons; unless set it is the one of the content, read when first asked for.</summary>
    public InputMap Map
    {
        get => _map ?? (Map = Assets.Load<InputMap>(MapPath) ?? throw new ContentException($"There is no {MapPath}.asset."));
        set
        {
            _map = value;
            _axes.Clear();
            _buttons.Clear();
            foreach (InputAxis axis in value.axes)
            {
                _axes.TryAdd(axis.name, new NamedAxis());
                _axes[axis.name].Sources.Add(axis);
            }

            foreach (InputButton button in value.buttons)
            {
                _buttons.Add(button.name, button);
            }

            BeginAxes(0f);
        }
    }

    /// <summary>A gamepad with a gyroscope is connected.</summary>
    public bool HasGyroscope { get; internal set; }

    /// <summary>It costs the gamepad's battery: switch it on where it is used.</summary>
    public bool IsGyroscopeOn { get; set; }

    /// <summary>How fast the gamepad turns about its axes, in radians a second: x to its right, y up, z to the player.</summary>
    public Vector3 RotationRate { get; private set; }

    /// <summary>The value of a named axis as keys and sticks give it.</summary>
    public float RawAxis(string name) => FindAxis(name).Raw;

    /// <summary>The value of a named axis as it follows the raw one.</summary>
    public float Axis(string name) => FindAxis(name).Smooth;

    public bool IsButtonHeld(string name)
    {
        InputButton button = FindButton(name);
        if (button.with != Key.None && !GoesWith(button.with))
        {
            return false;
        }

        foreach (Key key in button.keys)
        {
            if (IsHeld(key))
            {
                return true;
            }
        }

        return false;
    }

    public bool ButtonWentDown(string name)
    {
        InputButton button = FindButton(name);
        foreach (Key key in button.keys)
        {
            if (WentDown(key) && (button.with == Key.None ? !IsTaken(key) : GoesWith(button.with)))
            {
                return true;
            }
        }

        return false;
    }

    public bool ButtonWentUp(string name)
    {
        foreach (Key key in FindButton(name).keys)
        {
            if (WentUp(key))
            {
                return true;
            }
        }

        return false;
    }

    internal void MoveStick(AxisSource source, float value)
    {
        _gamepadAxes[(int)source] = value;
        if (Math.Abs(value) >= AxisAsKey)
        {
            IsPlayedByTouch = false;
            NoteGamepad();
        }

        if (source is AxisSource.LeftTrigger or AxisSource.RightTrigger)
        {
            Press(source == AxisSource.LeftTrigger ? Key.GamepadLeftTrigger : Key.GamepadRightTrigger, value > AxisAsKey);
        }
    }

    /// <summary>What a key has done in this frame is all that it does: held on, it makes no other button of its neighbours.</summary>
    public void Spend(Key key) => _spentKey = key;

    internal void TurnGamepad(Vector3 radiansPerSecond) => _nextRotationRate = radiansPerSecond;

    internal float Read(InputAxis axis)
    {
        float value = axis.source switch
        {
            AxisSource.Keys => (IsHeld(axis.positive) ? 1f : 0f) - (IsHeld(axis.negative) ? 1f : 0f),
            AxisSource.MouseX => MouseDelta.X,
            AxisSource.MouseY => MouseDelta.Y,
            AxisSource.MouseWheel => Wheel,
            _ => Shape(_gamepadAxes[(int)axis.source], axis),
        };
        return value * axis.scale;
    }

    private static float Shape(float deflection, InputAxis axis)
    {
        float beyond = Math.Abs(deflection) - axis.deadZone;
        return beyond <= 0f ? 0f : Math.Sign(deflection) * MathF.Pow(beyond / (1f - axis.deadZone), axis.power);
    }

    private void BeginAxes(float realSeconds)
    {
        _spentKey = _isHeld[(int)_spentKey] ? _spentKey : Key.None;
        RotationRate = IsGyroscopeOn ? _nextRotationRate : Vector3.Zero;
        foreach (NamedAxis axis in _axes.Values)
        {
            axis.Update(this, realSeconds);
        }
    }

    private NamedAxis FindAxis(string name)
    {
        _ = Map;
        return _axes.TryGetValue(name, out NamedAxis? axis) ? axis : throw new ArgumentException($"There is no axis '{name}'.");
    }

    private InputButton FindButton(string name)
    {
        _ = Map;
        return _buttons.TryGetValue(name, out InputButton? button) ? button : throw new ArgumentException($"There is no button '{name}'.");
    }

    private bool GoesWith(Key key) => IsHeld(key) && key != _spentKey;

    /// <summary>Together with another key that is held it presses another button.</summary>
    private bool IsTaken(Key key)
    {
        foreach (InputButton other in Map.buttons)
        {
            if (other.with != Key.None && IsHeld(other.with) && other.keys.Contains(key))
            {
                return true;
            }
        }

        return false;
    }
}
