using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Moves a content that is larger than the view: by wheel, by dragging, with some way to run out, and by its bar. The view is
/// the rectangle above the content, which usually carries a <see cref="Mask"/>.
/// </summary>
public sealed class ScrollView : Component, IDragBegin, IDrag, IDragEnd, IScroll
{
    /// <summary>Layout units for each notch of the wheel.</summary>
    private const float WheelStep = 64f;

    /// <summary>Layout units a second with the stick pushed fully.</summary>
    private const float StickSpeed = 900f;

    /// <summary>The share of its speed that a released content keeps after a second.</summary>
    private const float KeptSpeed = 0.02f;

    public GameEvent<Vector2> onScrolled = new();

    [Authored] private RectTransform? _content;
    [Authored] private bool _vertical = true;
    [Authored] private bool _horizontal;
    [Authored] private ScrollBar? _bar;

    private static readonly InputAxis s_stick = new() { source = AxisSource.RightStickY, deadZone = 0.15f };

    private Vector2 _speed;
    private Vector2 _position = new(float.NaN);
    private Vector2 _dragStart;
    private Vector2 _contentStart;
    private bool _isDragged;

    public RectTransform? Content
    {
        get => _content;
        set => _content = value;
    }

    /// <summary>1 shows the top of the content, 0 its bottom.</summary>
    public float VerticalPosition
    {
        get => Position.Y;
        set => Position = Position with { Y = value };
    }

    /// <summary>Both positions; x is 0 at the left end. A layout that has yet to fit the content does so first.</summary>
    public Vector2 Position
    {
        get
        {
            FinishLayout();
            Vector2 free = FreeWay;
            Vector2 offset = GetOffset();
            return new Vector2(free.X > 0f ? offset.X / free.X : 0f, free.Y > 0f ? 1f - (offset.Y / free.Y) : 1f);
        }

        set
        {
            FinishLayout();
            _speed = Vector2.Zero;
            Vector2 free = FreeWay;
            SetOffset(new Vector2(value.X * free.X, (1f - value.Y) * free.Y));
        }
    }

    private RectTransform View => _content!.Parent as RectTransform ?? (RectTransform)Transform;

    /// <summary>How far the content can move.</summary>
    private Vector2 FreeWay => _content == null ? Vector2.Zero : Vector2.Max(Vector2.Zero, _content!.Size - View.Size);

    /// <summary>Scrolls just as far as it takes to show the whole of something in the content.</summary>
    public void Reveal(RectTransform part)
    {
        if (_content == null)
        {
            return;
        }

        Rect area = part.Rect;
        RectTransform view = View;
        Vector3 min = view.PointToLocal(part.PointToWorld(new Vector3(area.Min, 0f)));
        Vector3 max = view.PointToLocal(part.PointToWorld(new Vector3(area.Max, 0f)));
        Rect room = view.Rect;
        float left = MathF.Min(0f, min.X - room.X);
        float above = MathF.Max(0f, max.Y - room.Max.Y);
        float right = MathF.Max(0f, max.X - room.Max.X);
        float below = MathF.Max(0f, room.Y - min.Y);
        _speed = Vector2.Zero;
        SetOffset(GetOffset() + new Vector2(left + right, below - above));
    }

    /// <summary>A point of the screen lies beyond the edge of the view, at a side where nothing covers that.</summary>
    internal bool CanScrollTo(Vector2 point)
    {
        RectTransform view = View;
        Rect room = view.Rect;
        Vector2 place = view.ScreenToLocal(point);
        Vector3 edge = view.PointToWorld(new Vector3(Vector2.Clamp(place, room.Min + Vector2.One, room.Max - Vector2.One), 0f));
        return !room.Contains(place) && Entity.World.GetSystem<InterfaceSystem>().FindHit(new Vector2(edge.X, edge.Y)) is { } hit
            && hit.Transform.IsChildOf(Transform);
    }

    public void OnDragBegin(PointerEvent pointer)
    {
        _isDragged = _content != null;
        _dragStart = _isDragged ? View.ScreenToLocal(pointer.Position) : default;
        _contentStart = GetOffset();
        _speed = Vector2.Zero;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!_isDragged)
        {
            return;
        }

        Vector2 before = GetOffset();
        Vector2 way = View.ScreenToLocal(pointer.Position) - _dragStart;
        SetOffset(_contentStart + new Vector2(-way.X, way.Y));
        if (Time.RealFrame > 0f)
        {
            _speed = Vector2.Lerp(_speed, (GetOffset() - before) / Time.RealFrame, 0.5f);
        }
    }

    public void OnDragEnd(PointerEvent pointer) => _isDragged = false;

    public void OnScroll(PointerEvent pointer)
    {
        _speed = Vector2.Zero;
        Vector2 notches = pointer.ScrollDelta;
        SetOffset(GetOffset() - (_vertical ? notches with { X = 0f } : new Vector2(notches.Y, 0f)) * WheelStep);
    }

    protected internal override void OnEnabled()
    {
        if (_bar != null)
        {
            _bar!.View = this;
        }
    }

    protected internal override void OnLate()
    {
        if (_content == null)
        {
            return;
        }

        float stick = Entity.World.Input.Read(s_stick);
        if (stick != 0f && _vertical && IsLedByStick())
        {
            SetOffset(GetOffset() - new Vector2(0f, stick * StickSpeed * Time.RealFrame));
        }

        if (!_isDragged && _speed != Vector2.Zero)
        {
            SetOffset(GetOffset() + (_speed * Time.RealFrame));
            _speed *= MathF.Pow(KeptSpeed, Time.RealFrame);
            if (_speed.LengthSquared() < 25f)
            {
                _speed = Vector2.Zero;
            }
        }

        // The content may have shrunk.
        SetOffset(GetOffset());
        Vector2 position = Position;
        if (_bar != null)
        {
            float height = _content!.Height;
            _bar!.Show(height > 0f ? MathF.Min(1f, View.Height / height) : 1f, position.Y);
        }

        if (position != _position)
        {
            _position = position;
            onScrolled.Raise(position);
        }
    }

    /// <summary>A gamepad scrolls the list in which the focus is, or else whatever lies open to view.</summary>
    private bool IsLedByStick()
    {
        InterfaceSystem screen = Entity.World.GetSystem<InterfaceSystem>();
        ScrollView? led = screen.Focus.Current is { IsInReach: true } focused ? focused.Entity.GetInParents<ScrollView>() : null;
        RectTransform view = View;
        Vector3 middle = view.PointToWorld(new Vector3(view.Rect.Center, 0f));
        return !Entity.World.Input.IsCursorCaptured && (led is null || ReferenceEquals(led, this))
            && screen.FindHit(new Vector2(middle.X, middle.Y)) is { } hit && hit.Transform.IsChildOf(Transform);
    }

    private void FinishLayout()
    {
        if (_content != null && _content!.Layout is { NeedsWork: true } layout)
        {
            layout.Apply();
        }
    }

    /// <summary>How far the content's upper left corner has gone beyond that of the view: to the left and up.</summary>
    private Vector2 GetOffset()
    {
        if (_content == null)
        {
            return Vector2.Zero;
        }

        (Vector2 content, Vector2 view) = FindCorners();
        return new Vector2(view.X - content.X, content.Y - view.Y);
    }

    private void SetOffset(Vector2 offset)
    {
        if (_content == null)
        {
            return;
        }

        Vector2 now = GetOffset();
        offset = Vector2.Clamp(offset, Vector2.Zero, FreeWay);
        Vector2 way = new(_horizontal ? now.X - offset.X : 0f, _vertical ? offset.Y - now.Y : 0f);
        if (way.LengthSquared() > 1e-6f)
        {
            _content!.AnchoredPosition += way;
        }
    }

    private (Vector2 Content, Vector2 View) FindCorners()
    {
        Rect content = _content!.Rect;
        Rect view = View.Rect;
        Vector3 place = _content.LocalPosition;
        return (new Vector2(place.X + content.X, place.Y + content.Y + content.Height), new Vector2(view.X, view.Y + view.Height));
    }
}
