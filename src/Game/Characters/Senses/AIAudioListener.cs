/*
 * Trigger callbacks keep a list of the noise sources inside the volume, and Listen goes through it
 * at each update while the component is enabled. The first source that is louder than the
 * threshold and belongs to an enemy has its position passed to the listener's own TargetScript.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// The ears of somebody who fights, on himself or below him: they tell him where the first loud enemy in their trigger volume is.
/// </summary>
public sealed class AIAudioListener : Component
{
    /// <summary>Noises up to this loudness aren't heard.</summary>
    [Authored] private float threshold = 5f;

    private readonly List<Sensors.AudioSensorDataProvider> providers = new();
    private TargetScript? target;

    protected override void OnCreated() => target = Entity.GetInParents<TargetScript>(includeInactive: true);

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(Listen);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(Listen);

    protected override void OnTriggerEntered(Collider other)
    {
        if (other.Entity.TryGet(out Sensors.AudioSensorDataProvider? provider) && !providers.Contains(provider))
        {
            // A source with several colliders enters several times but is listed once.
            providers.Add(provider);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        if (other.Entity.TryGet(out Sensors.AudioSensorDataProvider? provider))
        {
            providers.Remove(provider);
        }
    }

    private void Listen()
    {
        bool areSomeGone = false;
        foreach (Sensors.AudioSensorDataProvider provider in providers)
        {
            if (provider == null)
            {
                // The list can't change while foreach runs over it, so destroyed sources are only
                // noted here and removed after the loop.
                areSomeGone = true;
            }
            else if (target != null && provider.GetVolume(Transform.Position) > threshold
                && provider.Entity.TryGet(out TargetScript? loud) && TargetScript.IsEnemies(loud, target))
            {
                target.HearSound(provider.Transform.Position);
                // One noise per update: the qualifying source that entered earliest, not the
                // loudest or the nearest.
                break;
            }
        }

        if (areSomeGone)
        {
            providers.RemoveAll(static provider => provider == null);
        }
    }
}
