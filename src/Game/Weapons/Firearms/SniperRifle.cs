using Emberwold.Engine;

namespace Emberwold;

/// <summary>One shot at a time, through a telescope.</summary>
public sealed class SniperRifle : SemiAutomaticWeapon, IZoomableWeapon
{
    [Authored] private SniperAudio audioSound = new();

    /// <summary>For makers of weapons: as long as it is set, letting go of the telescope doesn't lower it.</summary>
    public bool FireNow { get; set; }

    protected override WeaponAudio AudioHolder => audioSound;

    /// <summary>No pull waits for the telescope: he would fire before he sees at what.</summary>
    public override void Use(bool enable) => base.Use(enable && !(IsZoomed && IsBusy));

    /// <summary>Who keeps the trigger pulled looks through the telescope again all the same, and has to pull it anew.</summary>
    protected override void OnExitFireState()
    {
        base.OnExitFireState();
        Animator.SetBool(WeaponAnimationParameters.Fire, false);
    }

    public sealed class SniperAudio : WeaponAudio;
}
