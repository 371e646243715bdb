using Emberwold.Engine;

namespace Emberwold;

/// <summary>The sounds that every weapon has.</summary>
public class WeaponAudio
{
    public AudioClip? fire;

    /// <summary>The same between walls, without the answer of the hills.</summary>
    public AudioClip? indoors;

    /// <summary>The trigger was pulled in vain.</summary>
    public AudioClip? empty;
    public AudioClip? putaway;
    public AudioClip? retrieve;
    public AudioClip? zoom;

    /// <summary>As the weapon sounds where the player is.</summary>
    public AudioClip? Shot => !AudioMixedController.IsWithinWalls ? fire : indoors.IfExists() ?? fire;
}
