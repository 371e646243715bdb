using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>One of several sounds for the same occasion.</summary>
public sealed class SoundClip
{
    public AudioClip? audioClip;

    /// <summary>How often it is chosen, against the others.</summary>
    public int oddsToPlay = 1;
}
