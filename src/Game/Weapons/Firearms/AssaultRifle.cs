using Emberwold.Engine;

namespace Emberwold;

/// <summary>Also carbines and machine pistols: automatic, and aimed over its sights.</summary>
public sealed class AssaultRifle : AutomaticWeapon, IZoomableWeapon
{
    [Authored] private RifleAudio audioSound = new();

    protected override WeaponAudio AudioHolder => audioSound;

    public sealed class RifleAudio : WeaponAudio;
}
