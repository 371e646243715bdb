using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The fire at a muzzle: lights up once for each shot, each time turned another way. How it fades is the effect's affair.
/// </summary>
public sealed class MuzzleFlash : Component
{
    /// <summary>For makers of weapons: it never fades, so that one sees where it lies at the muzzle.</summary>
    [Authored] private bool m_ForceShow;

    private Particles? particles;

    public void Show()
    {
        if (particles == null)
        {
            particles = Entity.Get<Particles>();
        }

        Transform.LocalEulerAngles = Transform.LocalEulerAngles with { Z = Chance.Effects.Below(360) };
        particles!.IsHeld = m_ForceShow;
        particles.Play();
    }

    /// <summary>Nothing is left of it after it was out of sight.</summary>
    protected override void OnFrame()
    {
        if (m_ForceShow && (particles == null || particles.Count == 0))
        {
            Show();
        }
    }
}
