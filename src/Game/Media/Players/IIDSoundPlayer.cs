namespace Emberwold;

/// <summary>Knows its object's sounds by name.</summary>
public interface IIDSoundPlayer : ISoundPlayer
{
    /// <summary>A name that it doesn't know stays silent.</summary>
    void PlaySound(string id, float delay, float volume);
}
