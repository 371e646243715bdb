using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public static class zt_AudioUtility
{
    public static void PlayRandomSound(AudioSource? audioSource, IReadOnlyList<AudioClip?>? sounds)
    {
        PlayRandomSound(audioSource, sounds, Vector2.One);
    }

    /// <summary>Plays one of the clips over what is playing. The pitch is drawn from the range and follows slow motion.</summary>
    public static void PlayRandomSound(AudioSource? audioSource, IReadOnlyList<AudioClip?>? sounds, Vector2 pitchRange)
    {
        if (audioSource == null || sounds is null || sounds.Count == 0
            || sounds[Chance.Effects.Below(sounds.Count)].IfExists() is not { } clip)
        {
            return;
        }

        bool hasRange = Vector2.DistanceSquared(pitchRange, Vector2.One) >= 1e-10f;
        audioSource.Pitch = (hasRange ? Chance.Effects.Between(pitchRange.X, pitchRange.Y) : 1f) * Time.Scale;
        audioSource.PlayOnce(clip);
    }
}
