using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>On whatever can be perceived; each sense has a kind of its own.</summary>
public abstract class SensorDataProvider : Component
{
    public virtual bool IsDetecting(Sensor sensor) => true;
}
