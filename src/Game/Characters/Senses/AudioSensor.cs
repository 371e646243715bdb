/*
 * Trigger callbacks keep the list of sources inside the volume, while a routine that runs as long
 * as the sensor is enabled measures them against the threshold and raises the event. The event is
 * raised again in each round for a source that stays loud, so listeners must bear repeats.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Sensors;

/// <summary>Hears what is loud enough inside its trigger volume: one after the other, with a rest after each round.</summary>
public sealed class AudioSensor : Sensor
{
    private static readonly Wait s_rest = Wait.Seconds(0.3f);

    /// <summary>The least volume that it hears.</summary>
    [Authored] private float threshold = 10f;
    [Authored] private GameEvent<AudioSensorDataProvider> onDetected = new();

    private readonly List<AudioSensorDataProvider> dataProviders = new();

    public GameEvent<AudioSensorDataProvider> OnDetected => onDetected;

    protected override void OnEnabled() => StartRoutine(Listen());

    protected override void OnDisabled() => StopAllRoutines();

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.TryGet(out AudioSensorDataProvider? provider) && !dataProviders.Contains(provider))
        {
            dataProviders.Add(provider);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.TryGet(out AudioSensorDataProvider? provider))
        {
            dataProviders.Remove(provider);
        }
    }

    private IEnumerator<Wait> Listen()
    {
        while (true)
        {
            dataProviders.RemoveAll(static provider => provider == null);
            // Goes by index because sources may enter or leave during the waits below, and a
            // foreach would throw once the list had changed.
            for (int i = 0; i < dataProviders.Count; i++)
            {
                AudioSensorDataProvider provider = dataProviders[i];
                if (provider == null)
                {
                    continue;
                }

                if (provider.GetVolume(Transform.Position) >= threshold)
                {
                    onDetected.Raise(provider);
                }

                // Measures one source per frame: with five of them a round takes five frames, and
                // then comes the rest of 0.3 seconds.
                yield return Wait.NextFrame;
            }

            yield return s_rest;
        }
    }
}
