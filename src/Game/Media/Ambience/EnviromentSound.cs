using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The voices of a place: now and then one of the audio sources on and below its entity plays, all the time or, where there is
/// a collider, only while something is within that volume.
/// </summary>
public sealed class EnviromentSound : Component
{
    private const int DelayCount = 50;

    /// <summary>Seconds between two sounds.</summary>
    [Authored] private float minDelay = 2f;
    [Authored] private float maxDelay = 10f;

    private readonly List<AudioSource> sources = new();
    private Wait[]? delays;
    private bool updateInAnyCase;
    private Routine? updateSound;

    /// <summary>Made once, so that waiting costs nothing.</summary>
    private Wait[] Delays
    {
        get
        {
            if (delays is null)
            {
                delays = new Wait[DelayCount];
                for (int i = 0; i < delays.Length; i++)
                {
                    delays[i] = Wait.Seconds(Chance.Effects.Between(minDelay, maxDelay));
                }
            }

            return delays;
        }
    }

    /// <summary>None where there are no sources.</summary>
    public AudioSource? GetRandomSound() => sources.Count == 0 ? null : sources[Chance.Effects.Between(0, sources.Count)];

    /// <summary>Its entity may have been off, which has ended the routine.</summary>
    protected override void OnEnabled()
    {
        if (updateInAnyCase)
        {
            Begin();
        }
    }

    protected override void OnStarted()
    {
        updateInAnyCase = Entity.GetInChildren<Collider>() is null;
        Entity.GetAllInChildren(sources);
        if (updateInAnyCase)
        {
            Begin();
        }
    }

    protected override void OnTriggerEntered(Collider other) => Begin();

    protected override void OnTriggerLeft(Collider other)
    {
        StopRoutine(updateSound);
        updateSound = null;
    }

    private void Begin()
    {
        if (updateSound is null or { IsDone: true })
        {
            updateSound = StartRoutine(UpdateSound());
        }
    }

    private IEnumerator<Wait> UpdateSound()
    {
        while (true)
        {
            yield return Delays[Chance.Effects.Between(0, DelayCount)];
            AudioSource? sound = GetRandomSound();

            // What still sounds isn't cut off to begin anew: a wolf ends his howl.
            if (sound != null && !sound.IsPlaying)
            {
                sound.Play();
            }
        }
    }
}
