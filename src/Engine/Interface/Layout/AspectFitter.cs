/*
 * Sizes a rectangle from its parent's size and a ratio, then centres it. Enabling registers the
 * component with the InterfaceSystem and disabling takes it out. Sizes change only in Apply, so a
 * new ratio shows from its next call.
 */
using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Keeps the rectangle at one ratio of width to height, in the middle of its parent.</summary>
public sealed class AspectFitter : Component
{
    [Authored] private float _ratio = 1f;
    [Authored] private AspectFit _fit;

    public float Ratio
    {
        get => _ratio;
        set => _ratio = value;
    }

    internal void Apply()
    {
        var rectangle = (RectTransform)Transform;
        if (_ratio <= 0f || rectangle.Parent is not RectTransform { Size: { X: > 0f, Y: > 0f } room })
        {
            return;
        }

        // Whichever width is chosen, the height follows from the ratio: a 200 by 100 room with
        // ratio 1 gives 200 by 200 to cover it, 100 by 100 inside.
        float width = _fit == AspectFit.CoverParent ? MathF.Max(room.X, room.Y * _ratio) : MathF.Min(room.X, room.Y * _ratio);
        rectangle.AnchorMin = rectangle.AnchorMax = rectangle.Pivot = new Vector2(0.5f);
        rectangle.AnchoredPosition = Vector2.Zero;
        rectangle.SizeDelta = new Vector2(width, width / _ratio);
    }

    protected internal override void OnEnabled() => Entity.World.GetSystem<InterfaceSystem>().Add(this);

    protected internal override void OnDisabled() => Entity.World.GetSystem<InterfaceSystem>().Remove(this);
}
