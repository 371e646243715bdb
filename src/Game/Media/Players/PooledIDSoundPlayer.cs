/*
 * Builds a lookup by name from the authored list at the first request, then hands the clip found
 * to the inherited pool, which waits and plays it.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Plays its object's sounds by name, too. For makers of levels: see PartsYard.</summary>
public sealed class PooledIDSoundPlayer : PooledSoundPlayer, IIDSoundPlayer
{
    [Authored] private List<SoundIDPair> sounds = new();

    private Dictionary<string, ClipInfo>? clips;

    /// <summary>
    /// Read only once, so later changes to the list go unheard.
    /// </summary>
    private Dictionary<string, ClipInfo> Clips => clips ??= ReadSounds();

    public void PlaySound(string id, float delay, float volume)
    {
        if (Clips.TryGetValue(id, out ClipInfo sound))
        {
            // Both delays add up: 0.2 and 0.1 make 0.3 seconds, while a sum of zero or less plays
            // at once.
            PlaySound(sound.Clip, sound.AdditionalDelay + delay, volume);
        }
    }

    private Dictionary<string, ClipInfo> ReadSounds()
    {
        var read = new Dictionary<string, ClipInfo>();
        foreach (SoundIDPair sound in sounds)
        {
            // The first entry that has a clip keeps the name; Add would throw at a second.
            if (read.ContainsKey(sound.Id))
            {
                Log.Error("The same key already exists", this);
            }
            else if (sound.Clip == null)
            {
                Log.Error("Clip should not be null", this);
            }
            else
            {
                read.Add(sound.Id, new ClipInfo(sound.Clip, sound.DelayChange));
            }
        }

        return read;
    }

    private readonly record struct ClipInfo(AudioClip Clip, float AdditionalDelay);
}
