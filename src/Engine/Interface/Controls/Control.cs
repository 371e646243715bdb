using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Something that players point at, press and focus. It reacts while it is interactable and so are all canvas groups above.
/// </summary>
public abstract class Control : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp
{
    private const float TimeIn = 0.08f;
    private const float TimeOut = 0.12f;

    [Authored] private bool _interactable = true;
    [Authored] private List<ControlLook> _looks = new();

    /// <summary>Shown while keys or a gamepad have the focus here.</summary>
    [Authored] private Graphic? _focusRing;

    /// <summary>Arrows pass it by: it has a key of its own, or is there for fingers.</summary>
    [Authored] private bool _isPassedBy;

    private int _pointersWithin;
    private int _groupAge = -1;
    private bool _isAllowed = true;

    /// <summary>Keys have brought the focus here.</summary>
    private bool _isMarked;
    private bool _looksUsable;

    /// <summary>The control's own switch; see <see cref="Reacts"/>.</summary>
    public bool Interactable
    {
        get => _interactable;
        set
        {
            _interactable = value;
            UpdateLook();
        }
    }

    /// <summary>Interactable, and not switched off by a canvas group.</summary>
    public bool Reacts
    {
        get
        {
            if (_groupAge != CanvasGroup.Age)
            {
                _groupAge = CanvasGroup.Age;
                _isAllowed = CanvasGroup.AllowsUse(Entity);
            }

            return _interactable && _isAllowed;
        }
    }

    /// <summary>A pointer could press it where it is: nothing lies over its middle.</summary>
    public bool IsInReach => Interface.FindHit(Center) is { } hit && hit.Transform.IsChildOf(Transform);

    public bool IsPointedAt => _pointersWithin > 0;

    /// <summary>It is pointed at, and shows so: keys haven't taken the mark elsewhere since.</summary>
    public bool IsMarkedByPointer => IsPointedAt && !Interface.Focus.IsLedByKeys;

    public bool IsPressed { get; private set; }

    public bool IsFocused { get; private set; }

    /// <summary>Whether it can have the focus. What is only a part of something else leaves it to that.</summary>
    protected internal virtual bool TakesFocus => true;

    internal bool IsPassedBy => _isPassedBy;

    /// <summary>Shows that it has the focus also while the mouse has the mark.</summary>
    protected virtual bool IsInUse => false;

    /// <summary>Shows the colours for "chosen".</summary>
    protected virtual bool IsChosen => false;

    /// <summary>On the screen, in pixels.</summary>
    internal Vector2 Center => ToScreen(((RectTransform)Transform).Rect.Center);

    /// <summary>From the middle to the upper right corner, in pixels.</summary>
    internal Vector2 HalfSize => ToScreen(((RectTransform)Transform).Rect.Max) - Center;

    protected InterfaceSystem Interface => Entity.World.GetSystem<InterfaceSystem>();

    public void Focus() => Interface.Focus.Set(this);

    /// <summary>The focus goes on here from what this belongs to or has opened over, shown as before.</summary>
    public void InheritFocus() => Interface.Focus.HandTo(this);

    public void OnPointerEnter(PointerEvent pointer)
    {
        _pointersWithin++;
        UpdateLook();
        Interface.NotePointedAt(this);
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        _pointersWithin = int.Max(0, _pointersWithin - 1);
        UpdateLook();
    }

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        IsPressed = Reacts;
        UpdateLook();
        Interface.NotePressed(this);
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        IsPressed = false;
        UpdateLook();
    }

    /// <summary>The focus has come here, by keys or by a pointer, or has gone.</summary>
    internal void SetFocused(bool isFocused, bool showsRing)
    {
        bool hasChanged = IsFocused != isFocused;
        IsFocused = isFocused;
        _isMarked = isFocused && showsRing;
        if (_focusRing != null)
        {
            _focusRing.ComponentEnabled = _isMarked;
        }

        UpdateLook();
        if (hasChanged)
        {
            OnFocusChanged();
            if (isFocused && showsRing)
            {
                Interface.NotePointedAt(this);
            }
        }
    }

    /// <summary>The key or button for "yes" was pressed while the focus is here.</summary>
    protected internal virtual void OnSubmit()
    {
    }

    /// <summary>An arrow was pressed while the focus is here; false lets the focus move on.</summary>
    protected internal virtual bool OnArrow(Vector2 direction) => false;

    protected virtual void OnFocusChanged()
    {
    }

    /// <summary>Shows the state that the control is in.</summary>
    protected internal void UpdateLook(bool atOnce = false)
    {
        if (!IsCreated || IsDead)
        {
            return;
        }

        bool reacts = Reacts;
        bool isFocusShown = _isMarked || (IsFocused && IsInUse);
        bool isPointedAt = IsMarkedByPointer;

        // It has mostly come into view just now, with its window.
        atOnce |= reacts && !_looksUsable;
        _looksUsable = reacts;
        foreach (ControlLook look in _looks)
        {
            if (look.graphic == null)
            {
                continue;
            }

            Color? color = IsChosen ? look.chosen : null;
            color = isFocusShown ? look.focused ?? color : color;
            if (!reacts)
            {
                color = look.disabled ?? color;
            }
            else if (IsPressed)
            {
                color = look.pressed ?? look.pointedAt ?? color;
            }
            else if (isPointedAt)
            {
                color = look.pointedAt ?? color;
            }

            float time = atOnce || IsPressed ? 0f : isPointedAt ? TimeIn : TimeOut;
            look.graphic!.Tint(color, IsPressed ? look.pressedShift : Vector2.Zero, time);
        }
    }

    protected internal override void OnEnabled()
    {
        UpdateLook(atOnce: true);
        if (TakesFocus)
        {
            Interface.Focus.Add(this);
        }
    }

    protected internal override void OnDisabled()
    {
        _pointersWithin = 0;
        IsPressed = false;
        Interface.Focus.Remove(this);
    }

    private Vector2 ToScreen(Vector2 point)
    {
        Vector3 place = ((RectTransform)Transform).PointToWorld(new Vector3(point, 0f));
        return new Vector2(place.X, place.Y);
    }
}
