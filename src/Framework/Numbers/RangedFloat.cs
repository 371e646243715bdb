/*
 * Holds an outer range and a drawing range inside it, and hands out random values from the drawing
 * range. The constructor and the setters of the drawing range end in Check, which clamps both ends
 * and puts them in order. The setters of the outer bounds only store, so the drawing range can lie
 * outside them until Check runs.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A range to draw random values from, within outer bounds that it can't leave.</summary>
public struct RangedFloat
{
    [Authored] private float min;
    [Authored] private float max;
    [Authored] private float minValue;
    [Authored] private float maxValue;

    public RangedFloat(float min, float max, float minVal = 0f, float maxVal = 0f)
    {
        this.min = min;
        this.max = max;
        minValue = minVal;
        maxValue = maxVal;
        Check();
    }

    /// <summary>The outer bounds. A change reaches the range at the next <see cref="Check"/>.</summary>
    public float Min
    {
        readonly get => min;
        set => min = value;
    }

    public float Max
    {
        readonly get => max;
        set => max = value;
    }

    public float MinValue
    {
        readonly get => minValue;
        // Goes through Set, so a value above the upper end swaps roles with it: 2 to 5 becomes 5
        // to 8 for 8.
        set => Set(value, maxValue);
    }

    public float MaxValue
    {
        readonly get => maxValue;
        set => Set(minValue, value);
    }

    public readonly float Random => Chance.Between(minValue, maxValue);

    public void Set(float minValueToBeSet, float maxValueToBeSet)
    {
        minValue = minValueToBeSet;
        maxValue = maxValueToBeSet;
        Check();
    }

    public void Check()
    {
        // The lower bound is applied last and wins if min exceeds max. With bounds 0 to 10, the
        // values 12 and 3 become 10 and 3, then 3 to 10.
        float first = MathF.Max(MathF.Min(minValue, max), min);
        float second = MathF.Max(MathF.Min(maxValue, max), min);
        minValue = MathF.Min(first, second);
        maxValue = MathF.Max(first, second);
    }

    public readonly bool IsInRange(float value) => min <= value && value <= max;

    public readonly bool IsInValueRange(float value) => minValue <= value && value <= maxValue;
}
