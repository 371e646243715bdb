using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

public sealed class ColorCurve : ParameterCurve
{
    [Authored] private List<ColorTimeStamp> colors = new();

    public ColorCurve()
    {
    }

    public ColorCurve(params IEnumerable<ColorTimeStamp> stamps)
    {
        colors.AddRange(stamps);
    }

    /// <summary>The colour at a time of day, 0 to 1; without any stamps it stays what it is.</summary>
    public Color GetForTime(double time, Color present = default)
    {
        if (!Prepare(colors))
        {
            return present;
        }

        State state = GetForTime(time, colors);
        return Color.Lerp(colors[state.FirstIndex].Color, colors[state.SecondIndex].Color, state.Ratio);
    }
}
