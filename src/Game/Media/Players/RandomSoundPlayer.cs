using Emberwold.Engine;

namespace Emberwold;

/// <summary>Plays one of its sources, whichever chance picks. For makers of levels: see PartsYard.</summary>
public sealed class RandomSoundPlayer : Component
{
    [Authored] private AudioSource?[] sources = [];

    public void PlayRandom()
    {
        if (sources.Length > 0 && sources[Chance.Effects.Below(sources.Length)].IfExists() is { } source)
        {
            source.Play();
        }
    }
}
