using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

public sealed class FloatCurve : ParameterCurve
{
    [Authored] private List<FloatTimeStamp> values = new();

    public FloatCurve()
    {
    }

    public FloatCurve(params IEnumerable<FloatTimeStamp> stamps)
    {
        values.AddRange(stamps);
    }

    /// <summary>The value at a time of day, 0 to 1; without any stamps it stays what it is.</summary>
    public float GetForTime(float time, float present = 0f)
    {
        if (!Prepare(values))
        {
            return present;
        }

        State state = GetForTime(time, values);
        return float.Lerp(values[state.FirstIndex].Value, values[state.SecondIndex].Value, Math.Clamp(state.Ratio, 0f, 1f));
    }
}
