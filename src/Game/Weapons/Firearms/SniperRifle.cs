using Emberwold.Engine;

namespace Emberwold;

/// <summary>One shot at a time, through a telescope.</summary>
public sealed class SniperRifle : SemiAutomaticWeapon, IZoomableWeapon
{
    [Authored] private SniperAudio audioSound = new();

    protected override WeaponAudio AudioHolder => audioSound;

    public sealed class SniperAudio : WeaponAudio;
}
