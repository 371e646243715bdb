using Emberwold.Engine;

namespace Emberwold;

/// <summary>Says what something is like at an hour of the day, 0 to 24; between the hours it changes evenly.</summary>
public abstract class TimedParameterTimeStamp
{
    [Authored] private double time;

    protected TimedParameterTimeStamp()
    {
    }

    protected TimedParameterTimeStamp(double time)
    {
        this.time = time;
    }

    public double Time => time;
}
