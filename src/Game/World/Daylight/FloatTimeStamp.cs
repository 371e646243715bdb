/*
 * Pairs an hour of the day with a number, which FloatCurve blends evenly into the next stamp's.
 */
using Emberwold.Engine;

namespace Emberwold;

public sealed class FloatTimeStamp : TimedParameterTimeStamp
{
    [Authored] private float value;

    public FloatTimeStamp()
    {
    }

    public FloatTimeStamp(double time, float value)
        : base(time)
    {
        this.value = value;
    }

    public float Value => value;
}
