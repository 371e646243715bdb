using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Plays a list of tracks one after the other on the source beside it: a radio, a music box. For makers of levels: see
/// PartsYard.
/// </summary>
public sealed class SoundPlayer : Component
{
    /// <summary>Heard between two tracks when somebody switches.</summary>
    [Authored] private AudioClip? switchSound;
    [Authored] private List<AudioClip> playlist = new();

    /// <summary>Plays from the first frame on.</summary>
    [Authored] private bool isEnabled;
    [Authored] private bool randomOrder = true;

    private int current = -1;
    private AudioSource source = null!;

    /// <summary>Runs while somebody has switched and the next track has not begun.</summary>
    private Routine? switchRoutine;

    private AudioSource Source => source == null ? source = Entity.Get<AudioSource>()! : source;

    public void Play()
    {
        StopRoutines();
        StartRoutine(WatchEnd());
        if (Source.Clip == null)
        {
            Source.Clip = Get(next: true);
        }

        Restart();
    }

    public void Next() => Switch(next: true);

    public void Previous() => Switch(next: false);

    public void Stop()
    {
        StopRoutines();
        Source.Stop();
    }

    public void Pause()
    {
        StopRoutines();
        Source.Pause();
    }

    protected override void OnStarted()
    {
        if (isEnabled)
        {
            Play();
        }
    }

    private void Switch(bool next)
    {
        Play();
        switchRoutine = StartRoutine(SwitchTrack(next, withSound: true));
    }

    /// <summary>The track to play now; none when the list is empty.</summary>
    private AudioClip? Get(bool next)
    {
        if (playlist.Count == 0)
        {
            return null;
        }

        int count = playlist.Count;
        current = randomOrder ? Chance.Effects.Below(count) : (int.Max(current + (next ? 1 : -1), -count) + count) % count;
        return playlist[current];
    }

    private void StopRoutines()
    {
        StopAllRoutines();
        switchRoutine = null;
    }

    private void Restart()
    {
        Source.Stop();
        Source.Play();
    }

    private IEnumerator<Wait> WatchEnd()
    {
        Wait untilPlaying = Wait.Until(() => Source.IsPlaying), untilSilent = Wait.Until(() => !Source.IsPlaying);
        while (true)
        {
            yield return untilPlaying;
            yield return untilSilent;
            if (switchRoutine is null or { IsDone: true })
            {
                yield return Wait.For(SwitchTrack(next: true, withSound: false));
            }
        }
    }

    private IEnumerator<Wait> SwitchTrack(bool next, bool withSound)
    {
        if (withSound && switchSound != null)
        {
            Source.Clip = switchSound;
            Source.Play();
            yield return Wait.Until(() => !Source.IsPlaying);
        }

        Source.Clip = Get(next);
        Restart();
    }
}
