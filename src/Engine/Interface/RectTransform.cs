using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The transform of an interface element: a rectangle that hangs on anchors of its parent's rectangle. Place and size can be
/// read and written in several ways, as local position or as offsets, say; all describe the same five values, and the later
/// write wins. Content has two short forms beside the fields: <c>anchor: "TopLeft"</c> and <c>fill: 8</c>; see
/// <see cref="HangOn"/> and <see cref="Fill"/>.
/// </summary>
public sealed class RectTransform : Transform
{
    /// <summary>The corners between which the rectangle hangs, as shares of the parent: (0, 0) is its lower left one.</summary>
    [Authored] private Vector2 _anchorMin = new(0.5f);
    [Authored] private Vector2 _anchorMax = new(0.5f);

    /// <summary>The point of this rectangle that is placed and about which it turns, as a share of its size.</summary>
    [Authored] private Vector2 _pivot = new(0.5f);

    /// <summary>From the anchors to the pivot.</summary>
    [Authored] private Vector2 _anchoredPosition;

    /// <summary>How much larger the rectangle is than the space between its anchors.</summary>
    [Authored] private Vector2 _sizeDelta = new(100f);

    private Vector2 _size;
    private bool _isHeldByOffsets;

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Set(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Set(ref _anchorMax, value);
    }

    /// <summary>Moving the pivot keeps the anchored position, or the offsets where those were written last.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set
        {
            if (_isHeldByOffsets)
            {
                _anchoredPosition += _sizeDelta * (value - _pivot);
            }

            Set(ref _pivot, value);
        }
    }

    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set
        {
            _isHeldByOffsets = false;
            Set(ref _anchoredPosition, value);
        }
    }

    /// <summary>The anchored position with the depth of the local position.</summary>
    public Vector3 AnchoredPosition3D
    {
        get => new(_anchoredPosition, LocalPosition.Z);
        set
        {
            base.LocalPosition = new Vector3(0f, 0f, value.Z);
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set
        {
            _isHeldByOffsets = false;
            SetSizeDelta(value);
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - (_sizeDelta * _pivot);
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + (_sizeDelta * (Vector2.One - _pivot));
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get
        {
            Refresh();
            return _size;
        }
    }

    /// <summary>Setting it keeps the anchors.</summary>
    public float Width
    {
        get => Size.X;
        set => SizeDelta = new Vector2(value - (ParentSize.X * (_anchorMax.X - _anchorMin.X)), _sizeDelta.Y);
    }

    /// <inheritdoc cref="Width"/>
    public float Height
    {
        get => Size.Y;
        set => SizeDelta = new Vector2(_sizeDelta.X, value - (ParentSize.Y * (_anchorMax.Y - _anchorMin.Y)));
    }

    /// <summary>The rectangle as seen from its own pivot.</summary>
    public Rect Rect
    {
        get
        {
            Vector2 size = Size;
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    public override Vector3 LocalPosition
    {
        get
        {
            Refresh();
            return base.LocalPosition;
        }

        set
        {
            _isHeldByOffsets = false;
            _anchoredPosition = new Vector2(value.X, value.Y) - FindAnchor();
            base.LocalPosition = value;
        }
    }

    /// <summary>Set on the root of a canvas.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>The layout that places the children, while it is live.</summary>
    internal LayoutGroup? Layout { get; set; }

    private Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    /// <summary>The rectangle of a component that can't do without.</summary>
    internal static RectTransform Of(Component component)
    {
        return component.Transform as RectTransform
            ?? throw new InvalidOperationException($"A {component.GetType().Name} needs a rectangle: give '{component.Entity.Name}' a 'rect'.");
    }

    /// <summary>True where a point of the screen, in pixels from its lower left corner, lies in the rectangle.</summary>
    public bool ContainsScreenPoint(Vector2 point) => TryScreenToLocal(point, out Vector2 local) && Rect.Contains(local);

    /// <summary>Where a point of the screen lies as seen from the pivot.</summary>
    public Vector2 ScreenToLocal(Vector2 point) => TryScreenToLocal(point, out Vector2 local) ? local : Vector2.Zero;

    /// <summary>Hangs with one of its corners, edges or its middle on the same place of the parent.</summary>
    public void HangOn(Align place) => AnchorMin = AnchorMax = Pivot = place.ToShare();

    /// <summary>Fills the parent but for a margin on all sides.</summary>
    public void Fill(float margin = 0f)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        SetOffsets(new Vector2(margin), new Vector2(-margin));
    }

    /// <summary>The size or a wish for it has changed, so the layouts above have to place their children anew.</summary>
    internal void NoteLayout()
    {
        for (Transform? node = this; node is RectTransform rectangle; node = node.Parent)
        {
            if (rectangle.Layout is { } layout)
            {
                layout.IsStale = true;
            }
        }
    }

    /// <summary>Tells the canvas above that it draws other things, or in another order.</summary>
    internal void NoteStructure()
    {
        for (Transform? node = this; node is not null; node = node.Parent)
        {
            if (node is RectTransform { Canvas: { } canvas })
            {
                canvas.IsStructureStale = true;
            }
        }
    }

    /// <summary>Takes a place from the layout above, as a distance from the parent's left or upper edge.</summary>
    internal void PlaceByLayout(LayoutAxis axis, float distance, float size)
    {
        _isHeldByOffsets = false;
        if (axis == LayoutAxis.Horizontal)
        {
            Set(ref _anchorMin, _anchorMin with { X = 0f });
            Set(ref _anchorMax, _anchorMax with { X = 0f });
            Set(ref _sizeDelta, _sizeDelta with { X = size });
            Set(ref _anchoredPosition, _anchoredPosition with { X = distance + (size * _pivot.X) });
        }
        else
        {
            Set(ref _anchorMin, _anchorMin with { Y = 1f });
            Set(ref _anchorMax, _anchorMax with { Y = 1f });
            Set(ref _sizeDelta, _sizeDelta with { Y = size });
            Set(ref _anchoredPosition, _anchoredPosition with { Y = -distance - (size * (1f - _pivot.Y)) });
        }
    }

    /// <summary>Takes a size from its own layout, which doesn't have to be told of it.</summary>
    internal void ResizeByLayout(LayoutAxis axis, float size)
    {
        Vector2 between = ParentSize * (_anchorMax - _anchorMin);
        Set(ref _sizeDelta, axis == LayoutAxis.Horizontal ? _sizeDelta with { X = size - between.X } : _sizeDelta with { Y = size - between.Y });
    }

    internal override void CopyTo(Transform copy)
    {
        base.CopyTo(copy);
        var rectangle = (RectTransform)copy;
        rectangle._anchorMin = _anchorMin;
        rectangle._anchorMax = _anchorMax;
        rectangle._pivot = _pivot;
        rectangle._anchoredPosition = _anchoredPosition;
        rectangle._sizeDelta = _sizeDelta;
        rectangle._isHeldByOffsets = _isHeldByOffsets;
    }

    /// <summary>Two short forms for what most rectangles are.</summary>
    internal override bool TryReadShortForm(ContentReader reader, string name)
    {
        switch (name)
        {
            case "anchor":
                HangOn(reader.Read<Align>());
                return true;
            case "fill":
                Fill(reader.Read<float>());
                return true;
            default:
                return false;
        }
    }

    protected internal override void OnChildrenChanged()
    {
        NoteStructure();
        NoteLayout();
    }

    protected override Vector3 FindPlace(Vector3 localPosition)
    {
        _size = (ParentSize * (_anchorMax - _anchorMin)) + _sizeDelta;
        return new Vector3(FindAnchor() + _anchoredPosition, localPosition.Z);
    }

    /// <summary>The screen is flat: what has no depth is there all the same. What is scaled to nothing isn't.</summary>
    private bool TryScreenToLocal(Vector2 point, out Vector2 local)
    {
        Matrix4x4 matrix = LocalToWorld;
        var flat = new Matrix3x2(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);
        bool hasArea = Matrix3x2.Invert(flat, out Matrix3x2 inverse);
        local = Vector2.Transform(point, inverse);
        return hasArea;
    }

    /// <summary>The point of the parent, as seen from its pivot, from which the anchored position counts.</summary>
    private Vector2 FindAnchor()
    {
        if (Parent is not RectTransform parent)
        {
            return Vector2.Zero;
        }

        Vector2 share = _anchorMin + ((_anchorMax - _anchorMin) * _pivot);
        return parent.Size * (share - parent._pivot);
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field != value)
        {
            field = value;
            MarkStale();
        }
    }

    private void SetSizeDelta(Vector2 value)
    {
        if (_sizeDelta != value)
        {
            _sizeDelta = value;
            MarkStale();
            (Parent as RectTransform)?.NoteLayout();
        }
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SetSizeDelta(max - min);
        _anchoredPosition = min + (_sizeDelta * _pivot);
        _isHeldByOffsets = true;
        MarkStale();
    }
}
