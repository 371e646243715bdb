using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The fire at a muzzle: lights up once for each shot, each time turned another way. How it fades is the effect's affair.
/// </summary>
public sealed class MuzzleFlash : Component
{
    private Particles? particles;

    public void Show()
    {
        if (particles == null)
        {
            particles = Entity.Get<Particles>();
        }

        Transform.LocalEulerAngles = Transform.LocalEulerAngles with { Z = Chance.Effects.Below(360) };
        particles!.Play();
    }
}
