/*
 * On each update, gives the light on its own entity the on/off state of another light and a
 * brightness in proportion. It does nothing until the start has found both lights.
 */
using Emberwold.Engine;

namespace Emberwold.Flashlight;

/// <summary>Shines, flickers and fades with another light. For makers of levels: see PartsYard.</summary>
public sealed class FlashlightMimic : Component
{
    [Authored] private Light? flashLight;

    private Light? light;
    private float initialIntensity;
    private float initialFlashlightIntensity;

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnStarted()
    {
        if (flashLight != null && Entity.TryGet(out light))
        {
            light.ComponentEnabled = false;
            initialIntensity = light.Intensity;
            initialFlashlightIntensity = flashLight.Intensity;
        }
    }

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    private void UpdateHandler()
    {
        if (light != null && flashLight != null)
        {
            // The ratio keeps this light's own strength: with 2 noted here and 4 there, a source
            // faded to 1 gives 2 * (1 / 4) = 0.5.
            light.Intensity = initialIntensity * (flashLight.Intensity / initialFlashlightIntensity);
            light.ComponentEnabled = flashLight.ComponentEnabled;
        }
    }
}
