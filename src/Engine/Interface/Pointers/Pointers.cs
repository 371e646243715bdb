using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Turns fingers and the mouse with its left button into the events of the interface; other buttons are asked from the input.
/// The order for one press is fixed: down, drag begins once the pointer has left the threshold, drag, up, click, drop, drag
/// ends. A drag that another entity takes than the press ends the press first, so that a button in a list lets go when the list
/// scrolls. While the cursor is captured the mouse is away.
/// </summary>
public sealed class Pointers
{
    private const int MouseId = -1;

    private readonly World _world;
    private readonly InterfaceSystem _system;
    private readonly PointerEvent _mouse = new() { PointerId = MouseId };
    private readonly List<PointerEvent> _fingers = new();
    private readonly List<Entity> _path = new();

    internal Pointers(World world, InterfaceSystem system)
    {
        _world = world;
        _system = system;
    }

    /// <summary>How far a pressed pointer has to go until it drags, in layout units.</summary>
    public float DragThreshold { get; set; } = 10f;

    /// <summary>Keys have taken the mark from what the mouse points at, or it is back.</summary>
    internal void ShowPointedAt()
    {
        foreach (Entity entity in _mouse.Entered)
        {
            if (entity == null)
            {
                continue;
            }

            foreach (Control control in entity.GetAll<Control>())
            {
                control.UpdateLook();
            }
        }
    }

    internal void Update()
    {
        UpdateMouse(_world.Input);
        IReadOnlyList<Touch> touches = _world.Input.Touches;
        for (int i = 0; i < touches.Count; i++)
        {
            // The mouse that acts as a finger has its own events already.
            if (touches[i].Id != 0)
            {
                UpdateFinger(touches[i]);
            }
        }
    }

    private void UpdateMouse(InputState input)
    {
        if (input.IsCursorCaptured)
        {
            Cancel(_mouse);
            return;
        }

        if (_mouse.IsDown && !input.HasFocus)
        {
            Cancel(_mouse); // another window has let the button go, not the player
        }

        Move(_mouse, input.MousePosition);
        if (_mouse.Delta != Vector2.Zero)
        {
            _system.Focus.FollowPointer(_mouse.Hit);
        }

        if (input.WentDown(Key.MouseLeft))
        {
            Press(_mouse);
        }

        Drag(_mouse);
        if (input.WentUp(Key.MouseLeft))
        {
            Release(_mouse);
        }

        if (input.Wheel != 0f)
        {
            _mouse.ScrollDelta = new Vector2(0f, input.Wheel);
            _mouse.Send(PointerEventKind.Scroll, _mouse.Hit);
            _mouse.ScrollDelta = Vector2.Zero;
        }
    }

    private void UpdateFinger(in Touch touch)
    {
        PointerEvent? finger = FindFinger(touch.Id);
        if (touch.Phase == TouchPhase.Began)
        {
            finger = new PointerEvent { PointerId = touch.Id, Position = touch.Position };
            _fingers.Add(finger);
            Move(finger, touch.Position);
            Press(finger);
            return;
        }

        if (finger is null)
        {
            return;
        }

        if (touch.Phase != TouchPhase.Cancelled)
        {
            Move(finger, touch.Position);
            Drag(finger);
        }

        if (touch.Phase == TouchPhase.Ended)
        {
            Release(finger);
        }

        if (touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
        {
            Cancel(finger);
            _fingers.Remove(finger);
        }
    }

    private PointerEvent? FindFinger(int id)
    {
        foreach (PointerEvent finger in _fingers)
        {
            if (finger.PointerId == id)
            {
                return finger;
            }
        }

        return null;
    }

    private void Move(PointerEvent pointer, Vector2 position)
    {
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        FindHit(pointer);
    }

    private void FindHit(PointerEvent pointer)
    {
        pointer.Hit = _system.FindHit(pointer.Position);
        Enter(pointer, pointer.Hit);
    }

    /// <summary>Tells everything from the hit upward that the pointer is within it, and the rest that it has left.</summary>
    private void Enter(PointerEvent pointer, Entity? hit)
    {
        _path.Clear();
        for (Entity? entity = hit; entity != null; entity = entity!.Parent)
        {
            _path.Add(entity!);
        }

        for (int i = 0; i < pointer.Entered.Count; i++)
        {
            Entity left = pointer.Entered[i];
            if (!_path.Contains(left))
            {
                pointer.Entered.RemoveAt(i--);
                PointerCalls.Call(PointerEventKind.Exit, left, pointer);
            }
        }

        for (int i = _path.Count - 1; i >= 0; i--)
        {
            if (!pointer.Entered.Contains(_path[i]))
            {
                pointer.Entered.Insert(0, _path[i]);
                PointerCalls.Call(PointerEventKind.Enter, _path[i], pointer);
            }
        }
    }

    private void Press(PointerEvent pointer)
    {
        pointer.IsDown = true;
        pointer.PressPosition = pointer.Position;
        pointer.IsDragging = false;
        Entity? hit = pointer.Hit;
        _system.Focus.SetByPointer(hit);
        pointer.ClickTarget = PointerCalls.FindTaker(PointerEventKind.Click, hit);
        pointer.Dragged = PointerCalls.FindTaker(PointerEventKind.Drag, hit);
        pointer.Pressed = PointerCalls.FindTaker(PointerEventKind.Down, hit);
        pointer.Send(PointerEventKind.Down, hit);
    }

    private void Drag(PointerEvent pointer)
    {
        if (!pointer.IsDown || pointer.Delta == Vector2.Zero || pointer.Dragged == null)
        {
            return;
        }

        if (!pointer.IsDragging)
        {
            float threshold = DragThreshold * Canvas.GetScale(_world.Window);
            if (Vector2.Distance(pointer.Position, pointer.PressPosition) < threshold)
            {
                return;
            }

            pointer.IsDragging = true;
            pointer.ClickTarget = null;
            if (pointer.Pressed != pointer.Dragged)
            {
                Raise(PointerEventKind.Up, pointer.Pressed, pointer);
                pointer.Pressed = null;
            }

            Raise(PointerEventKind.DragBegin, pointer.Dragged, pointer);
            FindHit(pointer);
        }

        Raise(PointerEventKind.Drag, pointer.Dragged, pointer);
    }

    private void Release(PointerEvent pointer)
    {
        if (!pointer.IsDown)
        {
            return;
        }

        pointer.IsDown = false;
        Raise(PointerEventKind.Up, pointer.Pressed, pointer);
        Entity? clicked = pointer.ClickTarget;
        if (clicked != null && clicked == PointerCalls.FindTaker(PointerEventKind.Click, pointer.Hit))
        {
            Raise(PointerEventKind.Click, clicked, pointer);
        }

        EndDrag(pointer, drops: true);
        pointer.Pressed = null;
        pointer.ClickTarget = null;
    }

    private static void EndDrag(PointerEvent pointer, bool drops)
    {
        Entity? dragged = pointer.Dragged;
        if (pointer.IsDragging)
        {
            pointer.IsDragging = false;
            if (drops)
            {
                pointer.Send(PointerEventKind.Drop, pointer.Hit);
            }

            Raise(PointerEventKind.DragEnd, dragged, pointer);
        }

        pointer.Dragged = null;
    }

    /// <summary>Takes the pointer off the interface: nothing is clicked, and what was dragged lies nowhere.</summary>
    private void Cancel(PointerEvent pointer)
    {
        pointer.Hit = null;
        if (pointer.IsDown)
        {
            pointer.IsDown = false;
            Raise(PointerEventKind.Up, pointer.Pressed, pointer);
            EndDrag(pointer, drops: false);
            pointer.Pressed = null;
            pointer.ClickTarget = null;
        }

        if (pointer.Entered.Count > 0)
        {
            Enter(pointer, null);
        }
    }

    private static void Raise(PointerEventKind kind, Entity? entity, PointerEvent pointer)
    {
        if (entity != null)
        {
            PointerCalls.Call(kind, entity!, pointer);
        }
    }
}
