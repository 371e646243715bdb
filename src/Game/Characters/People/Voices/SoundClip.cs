using System;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>One of several sounds for an occasion. In content: a path, or a record where it is more or less likely.</summary>
public sealed class SoundClip : IContentValue
{
    public AudioClip? audioClip;

    /// <summary>How often it is chosen, against the others.</summary>
    public int oddsToPlay = 1;

    public static object ReadContent(ContentReader reader, Type type)
    {
        var clip = new SoundClip();
        if (reader.TryReadText(out string path))
        {
            clip.audioClip = Assets.Load<AudioClip>(path);
            return clip.audioClip != null ? clip : throw reader.Wrong($"there is no sound '{path}'");
        }

        reader.ReadProperties(name =>
        {
            switch (name)
            {
                case nameof(audioClip):
                    clip.audioClip = reader.Read<AudioClip>();
                    break;
                case nameof(oddsToPlay):
                    clip.oddsToPlay = reader.Read<int>();
                    break;
                default:
                    throw reader.Wrong($"such a sound has no '{name}'. It has: audioClip, oddsToPlay");
            }
        });
        return clip;
    }
}
