/*
 * Supplies the semi-automatic firing logic with a sound set of two extra clips, and marks the
 * weapon as zoomable.
 */
using Emberwold.Engine;

namespace Emberwold;

public class Pistol : SemiAutomaticWeapon, IZoomableWeapon
{
    [Authored] private PistolAudio audioSound = new();

    protected override WeaponAudio AudioHolder => audioSound;

    public sealed class PistolAudio : WeaponAudio
    {
        public AudioClip? attach_detach_silencer;
        public AudioClip? fire_silenced;
    }
}
