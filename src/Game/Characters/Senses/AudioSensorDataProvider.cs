using System.Numerics;

namespace Emberwold.Sensors;

/// <summary>What makes noise.</summary>
public abstract class AudioSensorDataProvider : SensorDataProvider
{
    /// <summary>How loud it is there, right now.</summary>
    public abstract float GetVolume(Vector3 position);
}
