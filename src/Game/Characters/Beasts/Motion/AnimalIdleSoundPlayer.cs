using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The sounds that a creature makes by itself, on the source beside it, as long as it lives.</summary>
public sealed class AnimalIdleSoundPlayer : Component, IAnimalDeathHandler
{
    [Authored] private List<AudioClip?> clips = new();

    /// <summary>Seconds of silence between two sounds.</summary>
    [Authored] private RangedFloat perioud = new(0f, 10f, 0f, 5f);

    /// <summary>Metres a second below which it is silent, such as what only pants when it runs.</summary>
    [Authored] private float fromSpeed;

    private AudioSource? source;
    private NavigationAgent? agent;

    public void PlaySound()
    {
        if (clips.Count == 0)
        {
            return;
        }

        AudioClip? clip = clips[Chance.Effects.Below(clips.Count)];
        float length = 0f;
        bool isFast = fromSpeed <= 0f || (agent != null && agent.Velocity.Length() >= fromSpeed);
        if (clip != null && source != null && isFast)
        {
            source.Clip = clip;
            source.Play();
            length = clip.Length;
        }

        CallLater(nameof(PlaySound), Wait() + length);
    }

    public void OnDeath()
    {
        CancelCalls();
        source.IfExists()?.Stop();
        ComponentEnabled = false;
    }

    protected override void OnStarted()
    {
        source = Entity.Get<AudioSource>();
        agent = Entity.GetInParents<NavigationAgent>();
        CallLater(nameof(PlaySound), Wait());
    }

    private float Wait() => Chance.Effects.Between(perioud.MinValue, perioud.MaxValue);
}
