using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The voice of an object, such as a weapon: flat sources below it, of which there are more whenever all are busy. Clips of the
/// animator beside it play sounds by a call of <see cref="OnSoundEvent"/>.
/// </summary>
public class PooledSoundPlayer : Component, ISoundPlayer
{
    /// <summary>How much higher or lower than recorded: the same shot over and over would be a machine's buzz.</summary>
    private const float Variation = 0.03f;

    [Authored] private MixerGroup? mixer;
    [Authored] private int minSoundsCount = 5;

    private readonly List<AudioSource> freeAudioSources = new();

    /// <summary>Those that were started and have not been seen silent since.</summary>
    private readonly List<AudioSource> usedAudioSources = new();

    /// <summary>The manager whose switch is followed.</summary>
    private AudioManager? manager;

    public int TotalPoolCount => freeAudioSources.Count + usedAudioSources.Count;

    private bool IsMuted => manager != null && manager.MuteOn;

    public void PlaySound(AudioClip? clip) => PlaySound(clip, 0f, 1f);

    public virtual void PlaySound(AudioClip? clip, float delay, float volume)
    {
        // An object that is switched off plays nothing, also not when it is switched on.
        if (clip == null || !Entity.IsActive)
        {
            return;
        }

        if (delay > 0f)
        {
            StartRoutine(PlayLater(clip, delay, volume));
        }
        else
        {
            Play(clip, volume);
        }
    }

    /// <summary>Called by animation clips, with the sound and how loud it is.</summary>
    public void OnSoundEvent(AssetWithNumber sound) => PlaySound(sound.Asset as AudioClip, 0f, sound.Number);

    public AudioSource TakeFreeSource()
    {
        if (freeAudioSources.Count == 0)
        {
            ExtendPool();
        }

        AudioSource source = freeAudioSources[^1];
        freeAudioSources.RemoveAt(freeAudioSources.Count - 1);
        usedAudioSources.Add(source);
        return source;
    }

    /// <summary>Doubles the pool.</summary>
    public void ExtendPool()
    {
        if (freeAudioSources.Count > 0)
        {
            Log.Error("Not necessary to extend the pool", this);
            return;
        }

        int count = TotalPoolCount == 0 ? int.Max(minSoundsCount, 1) : TotalPoolCount;
        for (int i = 0; i < count; i++)
        {
            var holder = new Entity("Source");
            holder.Transform.SetParent(Transform, keepWorldPose: false);
            AudioSource source = holder.Add<AudioSource>();
            source.Output = mixer;
            source.Mute = IsMuted;
            freeAudioSources.Add(source);
        }
    }

    protected override void OnEnabled()
    {
        UpdateManager.RegisterUpdateHandler(UpdateHandler);
        manager = AudioManager.Instance;
        if (manager != null)
        {
            manager.onMuteStateChanged += OnMuteStateChanged;
        }

        OnMuteStateChanged(IsMuted);
    }

    protected override void OnDisabled()
    {
        UpdateManager.UnregisterUpdateHandler(UpdateHandler);
        if (manager != null)
        {
            manager.onMuteStateChanged -= OnMuteStateChanged;
        }
    }

    private static void SetMuteState(bool state, List<AudioSource> sources)
    {
        foreach (AudioSource source in sources)
        {
            source.Mute = state;
        }
    }

    private void OnMuteStateChanged(bool state)
    {
        SetMuteState(state, freeAudioSources);
        SetMuteState(state, usedAudioSources);
    }

    private void Play(AudioClip clip, float volume)
    {
        AudioSource source = TakeFreeSource();
        source.Clip = clip;
        source.Volume = volume;
        source.Pitch = Chance.Effects.Between(1f - Variation, 1f + Variation);
        source.Play();
    }

    private IEnumerator<Wait> PlayLater(AudioClip clip, float delay, float volume)
    {
        yield return Wait.Seconds(delay);
        Play(clip, volume);
    }

    private void UpdateHandler()
    {
        for (int i = 0; i < usedAudioSources.Count; i++)
        {
            if (!usedAudioSources[i].IsPlaying)
            {
                freeAudioSources.Add(usedAudioSources[i]);
                usedAudioSources.RemoveAt(i--);
            }
        }
    }
}
