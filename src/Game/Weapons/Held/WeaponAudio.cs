using Emberwold.Engine;

namespace Emberwold;

/// <summary>The sounds that every weapon has.</summary>
public class WeaponAudio
{
    public AudioClip? fire;

    /// <summary>The trigger was pulled in vain.</summary>
    public AudioClip? empty;
    public AudioClip? putaway;
    public AudioClip? retrieve;
    public AudioClip? zoom;
}
