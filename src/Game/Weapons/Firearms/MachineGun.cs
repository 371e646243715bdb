using Emberwold.Engine;

namespace Emberwold;

/// <summary>Too heavy to be brought before the eye.</summary>
public class MachineGun : AutomaticWeapon
{
    [Authored] private MachineGunAudio audioSound = new();

    protected override WeaponAudio AudioHolder => audioSound;

    public sealed class MachineGunAudio : WeaponAudio;
}
