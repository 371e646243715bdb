using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A value between two ends. It reports every real change, also one made by code, and stays silent when set to the value it
/// has. The knob and the filled part move along the anchors of their parents.
/// </summary>
public sealed class Slider : Control, IDrag
{
    private const float StepsByKeys = 20f;

    public GameEvent<float> onChanged = new();

    [Authored] private float _min;
    [Authored] private float _max = 1f;
    [Authored] private float _value;
    [Authored] private bool _wholeNumbers;

    /// <summary>Runs from the bottom up instead of from left to right.</summary>
    [Authored] private bool _isUpright;
    [Authored] private RectTransform? _knob;
    [Authored] private RectTransform? _fill;

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Value = _value;
            Show();
        }
    }

    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Value = _value;
            Show();
        }
    }

    public bool WholeNumbers
    {
        get => _wholeNumbers;
        set
        {
            _wholeNumbers = value;
            Value = _value;
        }
    }

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(_wholeNumbers ? MathF.Round(value) : value, _min, MathF.Max(_min, _max));
            if (_value == value || float.IsNaN(value))
            {
                return;
            }

            _value = value;
            Show();
            onChanged.Raise(value);
        }
    }

    private float Share => _max > _min ? (_value - _min) / (_max - _min) : 0f;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected internal override bool OnArrow(Vector2 direction)
    {
        float way = _isUpright ? direction.Y : direction.X;
        if (way == 0f || !Reacts)
        {
            return false;
        }

        Value += way * (_wholeNumbers ? 1f : (_max - _min) / StepsByKeys);
        return true;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Show();
    }

    /// <summary>Moves to the pointer. The knob's middle follows it, and the knob stays between the ends.</summary>
    private void Follow(PointerEvent pointer)
    {
        var track = _knob != null && _knob!.Parent is RectTransform above ? above : (RectTransform)Transform;
        if (!Reacts)
        {
            return;
        }

        Vector2 point = track.ScreenToLocal(pointer.Position);
        Rect area = track.Rect;
        Vector2 knob = _knob != null ? _knob!.Size : Vector2.Zero;
        float share = _isUpright
            ? (point.Y - area.Y - (knob.Y * 0.5f)) / MathF.Max(1f, area.Height - knob.Y)
            : (point.X - area.X - (knob.X * 0.5f)) / MathF.Max(1f, area.Width - knob.X);
        Value = _min + (Math.Clamp(share, 0f, 1f) * (_max - _min));
    }

    private void Show()
    {
        float share = Share;
        if (_knob != null)
        {
            Vector2 anchor = With(_knob!.AnchorMin, share);
            _knob.AnchorMin = anchor;
            _knob.AnchorMax = anchor;
            _knob.Pivot = With(_knob.Pivot, share);
        }

        if (_fill != null)
        {
            _fill!.AnchorMax = With(_fill.AnchorMax, share);
        }
    }

    private Vector2 With(Vector2 anchor, float share) => _isUpright ? anchor with { Y = share } : anchor with { X = share };
}
