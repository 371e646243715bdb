using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Shows which part of a scroll view is to be seen, and scrolls it. Without anything to scroll it hides its handle.</summary>
public sealed class ScrollBar : Control, IDrag
{
    [Authored] private RectTransform? _handle;

    private float _share = float.NaN;
    private float _position = float.NaN;
    private float _grip;

    /// <summary>The scroll view that has taken this bar.</summary>
    internal ScrollView? View { get; set; }

    /// <summary>Keys scroll a list by going through what is in it.</summary>
    protected internal override bool TakesFocus => false;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!Reacts || _handle == null)
        {
            return;
        }

        // A press beside the handle brings it there, one on it keeps the place where it was gripped.
        Vector2 point = _handle!.ScreenToLocal(pointer.Position);
        _grip = _handle.Rect.Contains(point) ? point.Y - _handle.Rect.Center.Y : 0f;
        Follow(pointer);
    }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    /// <summary>Tells which share of the content is to be seen, and where; 1 is the top.</summary>
    internal void Show(float share, float position)
    {
        if (_handle == null || (_share == share && _position == position))
        {
            return;
        }

        _share = share;
        _position = position;
        float free = 1f - share;
        _handle!.AnchorMin = _handle.AnchorMin with { Y = free * position };
        _handle.AnchorMax = _handle.AnchorMax with { Y = (free * position) + share };
        if (_handle.Entity.IsSelfActive != share < 1f)
        {
            _handle.Entity.SetActive(share < 1f);
        }
    }

    private void Follow(PointerEvent pointer)
    {
        var track = (RectTransform)Transform;
        if (!Reacts || View == null || !(_share < 1f))
        {
            return;
        }

        Rect area = track.Rect;
        float middle = (track.ScreenToLocal(pointer.Position).Y - _grip - area.Y) / area.Height;
        View!.VerticalPosition = Math.Clamp((middle - (_share * 0.5f)) / (1f - _share), 0f, 1f);
    }
}
