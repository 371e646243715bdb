namespace Emberwold.Sensors;

/// <summary>What has one is felt when it is touched.</summary>
public sealed class TouchSensorDataProvider : SensorDataProvider;
