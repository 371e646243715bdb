using Emberwold.Engine;

namespace Emberwold;

/// <summary>Plays clips for an object, as many over one another as it is asked for.</summary>
public interface ISoundPlayer
{
    /// <summary>The delay is in game time.</summary>
    void PlaySound(AudioClip? clip, float delay, float volume);
}
