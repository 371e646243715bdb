using Emberwold.Engine;

namespace Emberwold;

/// <summary>Charges the player's lamp while it is worn, by as much in a second of the game's clock as the item says.</summary>
public sealed class ChargeBattery : WornFeature
{
    [Authored] private float amountPerSecond;

    private FlashLight? flashlight;

    public FlashLight? Flashlight => flashlight == null ? flashlight = Objects.FindFirst<FlashLight>() : flashlight;

    protected override string FeatureName => "battery";

    protected override void SetAmount(float amount) => amountPerSecond = amount;

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    /// <summary>A light that flickers already goes out, or the charge of a moment would have it shine for ever.</summary>
    private void UpdateHandler()
    {
        if (Flashlight.IfExists() is { State: not FlashLight.STATE.Blink } lamp && TimeCounter.Instance.IfExists() is { } clock)
        {
            lamp.Recharge(amountPerSecond * clock.DeltaTime);
        }
    }
}
