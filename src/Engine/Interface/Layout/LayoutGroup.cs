using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Places the active children of its rectangle. A child's size is what its <see cref="LayoutElement"/> says, else what its
/// text or layout needs, else the size it has. The result is final before start hooks run; <see cref="Apply"/> gives it at once.
/// </summary>
public abstract class LayoutGroup : Component, IMeasured
{
    /// <summary>Room at the left, below, at the right and above.</summary>
    [Authored] private Vector4 _padding;

    /// <summary>Where the children lie when there is more room than they need.</summary>
    [Authored] private Align _align;

    /// <summary>Makes its own rectangle as wide as the children need, or asks the layout above for so much room.</summary>
    [Authored] private bool _fitsWidth;
    [Authored] private bool _fitsHeight;

    private readonly List<RectTransform> _children = new();
    private Vector2 _arrangedSize;

    public Vector4 Padding
    {
        get => _padding;
        set
        {
            _padding = value;
            IsStale = true;
        }
    }

    internal bool IsStale { get; set; } = true;

    internal bool NeedsWork => IsStale || _arrangedSize != Rectangle.Size;

    protected RectTransform Rectangle => RectTransform.Of(this);

    protected Align Align => _align;

    /// <summary>Places the children now, those of layouts below included.</summary>
    public void Apply()
    {
        // Widths first: how high a text is depends on how wide it may be.
        Arrange(LayoutAxis.Horizontal);
        Arrange(LayoutAxis.Vertical);
    }

    public float GetPreferredSize(LayoutAxis axis)
    {
        CollectChildren();
        return Measure(_children, axis) + GetPadding(axis);
    }

    /// <summary>The room that the children need along an axis, without the padding.</summary>
    protected abstract float Measure(IReadOnlyList<RectTransform> children, LayoutAxis axis);

    /// <summary>Gives each child its place and size along an axis by <see cref="Place"/>.</summary>
    protected abstract void Arrange(IReadOnlyList<RectTransform> children, LayoutAxis axis, float room);

    protected internal static float GetPreferred(RectTransform child, LayoutAxis axis)
    {
        float measured = -1f;
        float least = 0f;
        IReadOnlyList<Component> components = child.Entity.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].ComponentEnabled)
            {
                continue;
            }

            if (components[i] is LayoutElement element)
            {
                least = MathF.Max(least, element.GetMin(axis));
                if (element.GetPreferred(axis) >= 0f)
                {
                    return MathF.Max(least, element.GetPreferred(axis));
                }
            }
            else if (components[i] is IMeasured subject && (subject is not LayoutGroup layout || layout.Fits(axis)))
            {
                measured = MathF.Max(measured, subject.GetPreferredSize(axis));
            }
        }

        return MathF.Max(least, measured >= 0f ? measured : GetPart(child.Size, axis));
    }

    protected static float GetFlexible(RectTransform child, LayoutAxis axis)
    {
        return child.Entity.Get<LayoutElement>() is { ComponentEnabled: true } element ? element.GetFlexible(axis) : 0f;
    }

    protected static float GetPart(Vector2 size, LayoutAxis axis) => axis == LayoutAxis.Horizontal ? size.X : size.Y;

    /// <summary>The share of free room before the first child: at the left or above.</summary>
    protected float GetAlignShare(LayoutAxis axis)
    {
        Vector2 share = _align.ToShare();
        return axis == LayoutAxis.Horizontal ? share.X : 1f - share.Y;
    }

    /// <summary>Puts a child at a distance from the left or upper padding.</summary>
    protected void Place(RectTransform child, LayoutAxis axis, float distance, float size)
    {
        child.PlaceByLayout(axis, distance + (axis == LayoutAxis.Horizontal ? _padding.X : _padding.W), size);
    }

    protected internal override void OnEnabled()
    {
        Rectangle.Layout = this;
        Rectangle.NoteLayout();
        Entity.World.GetSystem<InterfaceSystem>().Add(this);
    }

    protected internal override void OnDisabled()
    {
        Rectangle.NoteLayout();
        Rectangle.Layout = null;
        Entity.World.GetSystem<InterfaceSystem>().Remove(this);
    }

    private bool Fits(LayoutAxis axis) => axis == LayoutAxis.Horizontal ? _fitsWidth : _fitsHeight;

    private float GetPadding(LayoutAxis axis) => axis == LayoutAxis.Horizontal ? _padding.X + _padding.Z : _padding.Y + _padding.W;

    private void Arrange(LayoutAxis axis)
    {
        CollectChildren();
        RectTransform own = Rectangle;
        if (Fits(axis) && own.Parent is not RectTransform { Layout: not null })
        {
            own.ResizeByLayout(axis, Measure(_children, axis) + GetPadding(axis));
        }

        Arrange(_children, axis, MathF.Max(0f, GetPart(own.Size, axis) - GetPadding(axis)));
        IsStale = false;
        _arrangedSize = own.Size;
        for (int i = 0; i < _children.Count; i++)
        {
            _children[i].Layout?.Arrange(axis);
        }
    }

    private void CollectChildren()
    {
        _children.Clear();
        Transform own = Transform;
        for (int i = 0; i < own.ChildCount; i++)
        {
            if (own.GetChild(i) is RectTransform child && child.Entity.IsSelfActive
                && child.Entity.Get<LayoutElement>() is not { IgnoresLayout: true })
            {
                _children.Add(child);
            }
        }
    }
}
