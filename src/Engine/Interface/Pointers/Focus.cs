using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The one control that keys and gamepad work on. Arrows move it to the nearest control in their direction that a pointer
/// could reach, too; Enter, Space or the lower gamepad button press it, unless the focus came by a pointer: whoever has just
/// clicked means something else by these keys. While the cursor is captured, all keys belong to play.
/// Only one control is marked at a time: the one that keys have come to, or the one below the mouse, whichever moved last.
/// </summary>
public sealed class Focus
{
    private static readonly (Key Key, Vector2 Direction)[] s_arrows =
    [
        (Key.Up, new Vector2(0f, 1f)),
        (Key.Down, new Vector2(0f, -1f)),
        (Key.Left, new Vector2(-1f, 0f)),
        (Key.Right, new Vector2(1f, 0f)),
        (Key.GamepadUp, new Vector2(0f, 1f)),
        (Key.GamepadDown, new Vector2(0f, -1f)),
        (Key.GamepadLeft, new Vector2(-1f, 0f)),
        (Key.GamepadRight, new Vector2(1f, 0f)),
    ];

    /// <summary>Seconds until a held arrow moves a slider on, and between its further steps.</summary>
    private const float RepeatDelay = 0.4f;
    private const float RepeatPause = 0.05f;

    private readonly World _world;
    private readonly InterfaceSystem _system;
    private readonly List<Control> _controls = new();
    private int _groupAge;
    private float _untilRepeat;
    private Control? _current;

    /// <summary>What the mouse has moved to since the focus was set: arrows go on from there.</summary>
    private Control? _pointedAt;

    /// <summary>Nothing has shown yet where arrows begin, so the first one does only that.</summary>
    private bool _isToBeShown;

    /// <summary>Before that, keys had the mark.</summary>
    private bool _wasShown;

    internal Focus(World world, InterfaceSystem system)
    {
        _world = world;
        _system = system;
    }

    /// <summary>Off, arrows leave the focus where it is.</summary>
    public bool MovesByKeys { get; set; } = true;

    /// <summary>A window that went with its scene may have given the focus back to what has gone, too.</summary>
    public Control? Current => _current.IfExists();

    /// <summary>Whether the focus came by keys, which therefore press the control.</summary>
    public bool IsShown { get; private set; }

    /// <summary>In this frame a key has pressed the control, which is all that it does.</summary>
    public bool HasPressed { get; private set; }

    /// <summary>An arrow was the last to move the mark, so that what lies below the resting mouse doesn't show it.</summary>
    internal bool IsLedByKeys { get; private set; }

    /// <summary>Keys have the mark, or have it again where the focus is handed to next.</summary>
    private bool IsNextShown => IsShown || _wasShown;

    public void Set(Control? control) => Set(control, showsRing: true);

    /// <summary>Has arrows begin with a control, which doesn't show it before.</summary>
    public void StartAt(Control control)
    {
        bool wasShown = IsNextShown;
        Set(control, showsRing: false);
        (_isToBeShown, _wasShown) = (true, wasShown);
    }

    internal void HandTo(Control control) => Set(control, IsNextShown);

    internal void SetByPointer(Entity? hit)
    {
        LeadByKeys(false);
        Set(FindUsable(hit), showsRing: false);
    }

    /// <summary>The mouse was moved, and takes the mark along to what it meets. Over nothing it leaves it to the keys.</summary>
    internal void FollowPointer(Entity? hit)
    {
        _pointedAt = FindUsable(hit);
        LeadByKeys(_pointedAt is null && IsShown && Current is not null);
        _wasShown &= _pointedAt is null;
        if (IsShown && _pointedAt is { } control && !ReferenceEquals(control, Current))
        {
            Set(Current, showsRing: false);
            _pointedAt = control;
        }
    }

    internal void Add(Control control) => _controls.Add(control);

    internal void Remove(Control control)
    {
        _controls.Remove(control);
        _pointedAt = ReferenceEquals(_pointedAt, control) ? null : _pointedAt;
        if (ReferenceEquals(_current, control))
        {
            Set(null, IsNextShown);
        }
    }

    internal void Update()
    {
        HasPressed = false;
        if (_world.Input.IsCursorCaptured)
        {
            return;
        }

        foreach ((Key key, Vector2 direction) in s_arrows)
        {
            if (_world.Input.WentDown(key))
            {
                bool isTaken = TryPush(direction);
                _untilRepeat = isTaken ? RepeatDelay : float.PositiveInfinity;
                if (!isTaken)
                {
                    Move(direction);
                }
            }
            else if (_world.Input.IsHeld(key) && (_untilRepeat -= _world.Clock.RealFrame) < 0f)
            {
                _untilRepeat = RepeatPause;
                TryPush(direction);
            }
        }

        bool isPressed = _world.Input.WentDown(Key.Return) || _world.Input.WentDown(Key.PadEnter)
            || _world.Input.WentDown(Key.GamepadSouth) || _world.Input.WentDown(Key.Space);
        if (isPressed && IsShown && Current is { Reacts: true } current && IsReachable(current, current))
        {
            HasPressed = true;
            Submit(current.Entity);
        }
    }

    /// <summary>Presses all controls of the entity, as a pointer would.</summary>
    private void Submit(Entity entity)
    {
        for (int i = 0; entity != null && i < entity.Components.Count; i++)
        {
            if (entity.Components[i] is Control control)
            {
                _system.NotePressed(control);
                control.OnSubmit();
            }
        }
    }

    private static Control? FindUsable(Entity? hit)
    {
        for (Entity? entity = hit; entity != null; entity = entity!.Parent)
        {
            if (entity!.Get<Control>() is { TakesFocus: true } control)
            {
                return control.Reacts ? control : null;
            }
        }

        return null;
    }

    private void LeadByKeys(bool isLed)
    {
        if (IsLedByKeys != isLed)
        {
            IsLedByKeys = isLed;
            _system.Pointers.ShowPointedAt();
        }
    }

    private void Set(Control? control, bool showsRing)
    {
        IsShown = showsRing;
        _isToBeShown = _wasShown = false;
        _pointedAt = null;
        Control? former = Current;
        if (ReferenceEquals(former, control))
        {
            control?.SetFocused(true, showsRing);
            return;
        }

        _current = control;
        former?.SetFocused(false, showsRing: false);
        control?.SetFocused(true, showsRing);
    }

    /// <summary>Some controls, such as sliders, take arrows for themselves.</summary>
    private bool TryPush(Vector2 direction) =>
        Current is { } current && IsReachable(current, current) && current.OnArrow(direction);

    private void Move(Vector2 direction)
    {
        bool isFirst = _isToBeShown && _pointedAt is null && Current is { Reacts: true } first && IsReachable(first, first);
        if (MovesByKeys && (isFirst ? Current : FindNext(direction)) is { } next)
        {
            LeadByKeys(true);
            Set(next, showsRing: true);
            next.Entity.GetInParents<ScrollView>()?.Reveal((RectTransform)next.Transform);
        }
    }

    /// <summary>
    /// The nearest one, where way aside counts more than way ahead. Without a focus, or where a window has opened over it,
    /// the one furthest back, where way aside hardly counts.
    /// </summary>
    private Control? FindNext(Vector2 direction)
    {
        const float LastResort = 100000f;
        Control? former = _pointedAt ?? Current;
        Control? from = former is not null && IsReachable(former, former) ? former : null;
        Vector2 start = from is null ? direction * -100000f : from.Center;
        float aside = from is null ? 0.1f : 2f;
        float edge = from is null ? 0f : MathF.Abs(Vector2.Dot(from.HalfSize, direction));
        Control? best = null;
        float shortest = float.MaxValue;
        foreach (Control control in _controls)
        {
            if (ReferenceEquals(control, from) || control.IsPassedBy || !control.Reacts)
            {
                continue;
            }

            Vector2 way = control.Center - start;
            float ahead = Vector2.Dot(way, direction);
            float offset = MathF.Abs(Vector2.Dot(way, new Vector2(direction.Y, -direction.X)));

            // A chosen tab stands out of its column a little, and still isn't beside the others.
            float length = ahead + (offset * aside) + (ahead < edge ? LastResort : 0f);
            if (ahead > 1f && length < shortest && IsReachable(control, from))
            {
                best = control;
                shortest = length;
            }
        }

        return best;
    }

    /// <summary>What the list of the former control hides beyond its edge comes into view with the focus.</summary>
    private static bool IsInSameList(Control control, Control? former)
    {
        return former?.Entity.GetInParents<ScrollView>() is { } list && ReferenceEquals(control.Entity.GetInParents<ScrollView>(), list)
            && list.CanScrollTo(control.Center);
    }

    private static bool IsReachable(Control control, Control? from) => control.IsInReach || IsInSameList(control, from);

    /// <summary>Canvas groups may have switched controls on or off.</summary>
    internal void ShowUsableControls()
    {
        if (_groupAge == CanvasGroup.Age)
        {
            return;
        }

        _groupAge = CanvasGroup.Age;
        foreach (Control control in _controls)
        {
            control.UpdateLook();
        }
    }
}
