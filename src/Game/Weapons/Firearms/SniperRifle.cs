using Emberwold.Engine;

namespace Emberwold;

/// <summary>One shot at a time, through a telescope.</summary>
public sealed class SniperRifle : SemiAutomaticWeapon, IZoomableWeapon
{
    [Authored] private SniperAudio audioSound = new();

    protected override WeaponAudio AudioHolder => audioSound;

    /// <summary>Who keeps the trigger pulled looks through the telescope again all the same, and has to pull it anew.</summary>
    protected override void OnExitFireState()
    {
        base.OnExitFireState();
        Animator.SetBool(WeaponAnimationParameters.Fire, false);
    }

    public sealed class SniperAudio : WeaponAudio;
}
