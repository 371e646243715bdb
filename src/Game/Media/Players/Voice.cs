using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Says one of its clips on the source beside it, whenever an event calls for it.</summary>
public sealed class Voice : Component
{
    /// <summary>How much higher or lower than recorded.</summary>
    private const float Variation = 0.08f;

    [Authored] private List<AudioClip> clips = new();

    /// <summary>Says nothing again sooner than this after a beginning, in seconds.</summary>
    [Authored] private float pause;

    private double next;

    public void Speak()
    {
        if (Time.Now < next || clips.Count == 0 || Entity.Get<AudioSource>() is not { } source)
        {
            return;
        }

        next = Time.Now + pause;
        source.Pitch = Chance.Effects.Between(1f - Variation, 1f + Variation);
        source.PlayOnce(clips[Chance.Effects.Below(clips.Count)]);
    }
}
