namespace Emberwold.Sensors;

/// <summary>Beside whatever deals damage: by it those who are hurt sense where that came from.</summary>
public sealed class DamageSensorDataProvider : SensorDataProvider;
