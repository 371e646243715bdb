/*
 * Looks up the image and the lamp once at the start, then compares the lamp's state each frame and
 * recolours the image only when that has changed.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The lamp's sign on the HUD, bright while the lamp is on.</summary>
public sealed class FlashlightButton : Component
{
    private Image? image;
    private FlashLight? flashlight;
    /// <summary>
    /// Null equals neither state, so the first comparison always sets the colour.
    /// </summary>
    private bool? wasOn;

    protected override void OnStarted()
    {
        image = Entity.Get<Image>();
        flashlight = Objects.FindFirst<FlashLight>();
    }

    protected override void OnFrame()
    {
        if (flashlight == null || image == null)
        {
            return;
        }

        bool isOn = flashlight.State == FlashLight.STATE.On;
        if (isOn != wasOn)
        {
            wasOn = isOn;
            image.Color = Color.White with { A = isOn ? 1f : 0.2f };
        }
    }
}
