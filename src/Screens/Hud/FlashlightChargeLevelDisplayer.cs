using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Fills the image beside it as full as the lamp's battery is. For makers of levels: see PartsYard.</summary>
public sealed class FlashlightChargeLevelDisplayer : Component
{
    private Image? image;
    private FlashLight? flashlight;

    public FlashLight? Flashlight => flashlight == null ? flashlight = Objects.FindFirst<FlashLight>() : flashlight;

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnStarted() => image = Entity.Get<Image>();

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    private void UpdateHandler()
    {
        if (image != null && Flashlight != null)
        {
            image.FillAmount = Math.Clamp(Flashlight!.BatteryCharge / Config.flashlightTime, 0f, 1f);
        }
    }
}
