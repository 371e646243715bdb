using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>All groups of a mix, with their exposed faders.</summary>
public sealed class AudioMixer : DataAsset
{
    public List<MixerGroup> groups = new();

    /// <summary>Sets a fader by its exposed name, in decibels. False where no group exposes that name.</summary>
    public bool SetParameter(string name, float decibels)
    {
        bool isKnown = false;
        foreach (MixerGroup group in groups)
        {
            if (group.parameter == name)
            {
                group.Fader = decibels;
                isKnown = true;
            }
        }

        return isKnown;
    }

    public bool TryGetParameter(string name, out float decibels)
    {
        MixerGroup? group = groups.Find(candidate => candidate.parameter == name);
        decibels = group?.Fader ?? 0f;
        return group is not null;
    }
}
