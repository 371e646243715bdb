/*
 * Lays children in one line whose direction the subclass gives through Along. The base class
 * handles one axis at a time, with Measure for the room needed and Arrange for the places. Along
 * the line, sizes and spacing add up; across it, the largest child counts and each is aligned by
 * itself.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>One child after the other along one axis.</summary>
public abstract class LineLayout : LayoutGroup
{
    [Authored] private float _spacing;

    /// <summary>Gives all children the whole room across the line.</summary>
    [Authored] private bool _stretches;

    protected LineLayout(bool stretches)
    {
        _stretches = stretches;
    }

    public float Spacing
    {
        get => _spacing;
        set
        {
            _spacing = value;
            IsStale = true;
        }
    }

    protected abstract LayoutAxis Along { get; }

    protected override float Measure(IReadOnlyList<RectTransform> children, LayoutAxis axis)
    {
        float sum = 0f;
        float most = 0f;
        for (int i = 0; i < children.Count; i++)
        {
            float size = GetPreferred(children[i], axis);
            sum += size;
            most = MathF.Max(most, size);
        }

        return axis == Along ? sum + (_spacing * Math.Max(0, children.Count - 1)) : most;
    }

    protected override void Arrange(IReadOnlyList<RectTransform> children, LayoutAxis axis, float room)
    {
        if (axis != Along)
        {
            for (int i = 0; i < children.Count; i++)
            {
                float size = _stretches ? room : GetPreferred(children[i], axis);

                // What is too wide, such as a long text, takes the room and wraps.
                size = axis == LayoutAxis.Horizontal ? MathF.Min(size, room) : size;
                Place(children[i], axis, (room - size) * GetAlignShare(axis), size);
            }

            return;
        }

        float flexible = 0f;
        for (int i = 0; i < children.Count; i++)
        {
            flexible += GetFlexible(children[i], axis);
        }

        float left = room - Measure(children, axis);
        // Flexible children use up the difference themselves, so alignment matters only without
        // them.
        float distance = flexible > 0f ? 0f : left * GetAlignShare(axis);
        // With 300 of room, 240 needed and flexible parts 1 and 2, the share is 60 / 3 = 20, so
        // they grow by 20 and 40. A negative difference shrinks them in the same proportion.
        float share = flexible > 0f ? left / flexible : 0f;
        for (int i = 0; i < children.Count; i++)
        {
            // Shrinking stops at zero, as a size must not turn negative.
            float size = MathF.Max(0f, GetPreferred(children[i], axis) + (GetFlexible(children[i], axis) * share));
            Place(children[i], axis, distance, size);
            distance += size + _spacing;
        }
    }
}
