/*
 * Ties a colour to a stamp's time; ColorCurve blends two of these by a ratio.
 */
using Emberwold.Engine;

namespace Emberwold;

public sealed class ColorTimeStamp : TimedParameterTimeStamp
{
    [Authored] private Color color;

    public ColorTimeStamp()
    {
    }

    public ColorTimeStamp(double time, Color color)
        : base(time)
    {
        this.color = color;
    }

    public Color Color => color;
}
