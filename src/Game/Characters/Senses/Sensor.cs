using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>
/// On a creature: perceives one kind of <see cref="SensorDataProvider"/> and tells of it by events, which pass the provider on.
/// </summary>
public abstract class Sensor : Component;
