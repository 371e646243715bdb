using Emberwold.Engine;

namespace Emberwold;

/// <summary>Plays one of its clips on the source beside it whenever it is switched on.</summary>
public sealed class RandomClip : Component
{
    [Authored] private AudioClip[] clips = [];

    protected override void OnEnabled()
    {
        AudioSource source = Entity.Get<AudioSource>()!;
        source.Clip = clips[Chance.Effects.Below(clips.Length)];
        source.Play();
    }
}
