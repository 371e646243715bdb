using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>A state of the whole mix. Groups that it doesn't name are open.</summary>
public sealed class MixerSnapshot : DataAsset
{
    public AudioMixer? mixer;
    public List<MixerSnapshotEntry> groups = new();

    /// <summary>Seconds in which the reverb dies away.</summary>
    public float echo = 1.5f;

    /// <summary>Moves the mix to this state over real time; at once for 0 seconds.</summary>
    public void TransitionTo(float seconds) => World.Current.GetSystem<AudioSystem>().Transition(this, seconds);

    internal MixerLevels GetLevels(MixerGroup group)
    {
        foreach (MixerSnapshotEntry entry in groups)
        {
            if (entry.group == group)
            {
                return new MixerLevels(MixerGroup.ToGain(entry.volume), entry.treble, entry.reverb);
            }
        }

        return MixerLevels.Open;
    }
}
