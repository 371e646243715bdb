using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The one control that keys and gamepad work on. Arrows move it to the nearest control in their direction that a pointer
/// could reach, too; Enter, Space or the lower gamepad button press it, unless the focus came by a pointer: whoever has just
/// clicked means something else by these keys. While the cursor is captured, all keys belong to play.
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

    private readonly World _world;
    private readonly InterfaceSystem _system;
    private readonly List<Control> _controls = new();
    private int _groupAge;

    internal Focus(World world, InterfaceSystem system)
    {
        _world = world;
        _system = system;
    }

    /// <summary>Off, arrows leave the focus where it is.</summary>
    public bool MovesByKeys { get; set; } = true;

    public Control? Current { get; private set; }

    /// <summary>It came by keys, which therefore press the control.</summary>
    public bool IsShown { get; private set; }

    public void Set(Control? control) => Set(control, showsRing: true);

    /// <summary>Has arrows go on from a control, which doesn't show it.</summary>
    public void StartAt(Control control) => Set(control, showsRing: false);

    /// <summary>Goes on from a control to another one that belongs to it, shown as before.</summary>
    internal void HandTo(Control control) => Set(control, IsShown);

    internal void SetByPointer(Entity? hit)
    {
        Control? control = null;
        for (Entity? entity = hit; entity != null && control is null; entity = entity!.Parent)
        {
            control = entity!.Get<Control>() is { TakesFocus: true } found ? found : null;
        }

        Set(control is { Reacts: true } ? control : null, showsRing: false);
    }

    internal void Add(Control control) => _controls.Add(control);

    internal void Remove(Control control)
    {
        _controls.Remove(control);
        if (ReferenceEquals(Current, control))
        {
            Set(null, showsRing: false);
        }
    }

    internal void Update()
    {
        ShowUsableControls();
        if (_world.Input.IsCursorCaptured)
        {
            return;
        }

        foreach ((Key key, Vector2 direction) in s_arrows)
        {
            if (_world.Input.WentDown(key))
            {
                Move(direction);
            }
        }

        bool isPressed = _world.Input.WentDown(Key.Return) || _world.Input.WentDown(Key.PadEnter)
            || _world.Input.WentDown(Key.GamepadSouth) || _world.Input.WentDown(Key.Space);
        if (isPressed && IsShown && Current is { Reacts: true } current)
        {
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

    private void Set(Control? control, bool showsRing)
    {
        IsShown = showsRing;
        Control? former = Current;
        if (ReferenceEquals(former, control))
        {
            control?.SetFocused(true, showsRing);
            return;
        }

        Current = control;
        former?.SetFocused(false, showsRing: false);
        control?.SetFocused(true, showsRing);
    }

    private void Move(Vector2 direction)
    {
        if (Current is { } current && current.OnArrow(direction))
        {
            return;
        }

        if (MovesByKeys && FindNext(direction) is { } next)
        {
            Set(next, showsRing: true);
            next.Entity.GetInParents<ScrollView>()?.Reveal((RectTransform)next.Transform);
        }
    }

    /// <summary>
    /// The nearest one, where way aside counts more than way ahead. Without a focus, or where a window has opened over it, the one
    /// furthest back, where way aside hardly counts.
    /// </summary>
    private Control? FindNext(Vector2 direction)
    {
        Control? from = Current is { } current && IsReachable(current) ? current : null;
        Vector2 start = from is null ? direction * -100000f : GetCenter(from);
        float aside = from is null ? 0.1f : 2f;
        Control? best = null;
        float shortest = float.MaxValue;
        foreach (Control control in _controls)
        {
            if (ReferenceEquals(control, Current) || !control.Reacts)
            {
                continue;
            }

            Vector2 way = GetCenter(control) - start;
            float ahead = Vector2.Dot(way, direction);
            float length = ahead + (MathF.Abs(Vector2.Dot(way, new Vector2(direction.Y, -direction.X))) * aside);
            if (ahead > 1f && length < shortest && IsReachable(control))
            {
                best = control;
                shortest = length;
            }
        }

        return best;
    }

    private static Vector2 GetCenter(Control control)
    {
        var rectangle = (RectTransform)control.Transform;
        Vector3 center = rectangle.PointToWorld(new Vector3(rectangle.Rect.Center, 0f));
        return new Vector2(center.X, center.Y);
    }

    private bool IsReachable(Control control)
    {
        // What the own list hides beyond its edge comes into view with the focus.
        ScrollView? list = Current?.Entity.GetInParents<ScrollView>();
        return (list is not null && ReferenceEquals(control.Entity.GetInParents<ScrollView>(), list))
            || (_system.FindHit(GetCenter(control)) is { } hit && hit.Transform.IsChildOf(control.Transform));
    }

    /// <summary>Canvas groups may have switched controls on or off.</summary>
    private void ShowUsableControls()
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
