/*
 * Turns trigger callbacks into one start and one end for each provider, with a list of those being
 * touched to tell a new touch from a repeated one.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>Feels who comes into its trigger volume.</summary>
public sealed class TouchSensor : Sensor
{
    [Authored] private GameEvent<TouchSensorDataProvider> onTouchStart = new();
    [Authored] private GameEvent<TouchSensorDataProvider> onTouchEnd = new();

    private readonly List<TouchSensorDataProvider> providers = new();

    public GameEvent<TouchSensorDataProvider> OnTouchStart => onTouchStart;

    public GameEvent<TouchSensorDataProvider> OnTouchEnd => onTouchEnd;

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.TryGet(out TouchSensorDataProvider? provider) && !providers.Contains(provider))
        {
            providers.Add(provider);
            onTouchStart.Raise(provider);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        // Remove is false for a provider that isn't listed, so an end is raised only after a
        // start.
        if (other.Entity.TryGet(out TouchSensorDataProvider? provider) && providers.Remove(provider))
        {
            onTouchEnd.Raise(provider);
        }
    }
}
