using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The way of the game to its sounds: named ones, which the tables below hold, and clips that things bring themselves. Effects
/// begin at least 0.2 s apart, in real time; what comes sooner waits in a queue. While the loading screen is up there are none.
/// </summary>
public sealed partial class AudioManager : Singleton<AudioManager>
{
    /// <summary>Every effect player is a copy of it.</summary>
    [Authored] private AudioSource? sfxSettings;
    [Authored] private AudioSource? musicSettings;

    /// <summary>How many effect players are made ahead.</summary>
    [Authored] private int soundPoolSize = 10;
    [Authored] private float soundPlayDelay = 0.2f;
    [Authored] private PlayerSoundHolder playerSoundHolder = new();
    [Authored] private ItemSoundHolder itemSoundHolder = new();
    [Authored] private InventorySoundHolder inventorySoundHolder = new();
    [Authored] private PopUpSoundHolder popUpSoundHolder = new();

    private bool isMuted;

    public event Action<bool>? onMuteStateChanged;

    public bool MuteOn
    {
        get => isMuted;
        set
        {
            if (isMuted == value)
            {
                return;
            }

            AudioListener.Volume = value ? 0f : 1f;
            isMuted = value;
            onMuteStateChanged?.Invoke(value);
        }
    }

    /// <summary>Silences everything and holds what is playing, or lets it go on.</summary>
    public void MuteSound(bool enabled)
    {
        MuteOn = enabled;
        AudioListener.IsPaused = enabled;
        AudioListener.Volume = enabled ? 0f : 1f;
    }

    /// <summary>Begins a piece of music, unless one is playing.</summary>
    public void PlayMusic(AudioClip? clip)
    {
        if (!isMuted && clip != null && musicSettings != null && !musicSettings.IsPlaying)
        {
            musicSettings.Clip = clip;
            musicSettings.Play();
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        AddSound(playerSoundHolder);
        AddSound(itemSoundHolder);
        AddSound(inventorySoundHolder);
        AddSound(popUpSoundHolder);
    }

    /// <summary>The last one made counts.</summary>
    protected override void OnSecond() => TakePlace();

    protected override void OnEnabled()
    {
        SceneLoadManager.Instance.OnChangeSplashScreenState += MuteSound;
        EventManager.Instance.OnPlayerDie += MuteEffects;
        UpdateManager.RegisterUpdateHandler(UpdateHandler);
    }

    protected override void OnDisabled()
    {
        SceneLoadManager.Instance.OnChangeSplashScreenState -= MuteSound;
        EventManager.Instance.OnPlayerDie -= MuteEffects;
        UpdateManager.UnregisterUpdateHandler(UpdateHandler);
    }

    protected override void OnStarted()
    {
        if (musicSettings != null && Player.Instance != null)
        {
            musicSettings.Transform.SetParent(Player.Instance.Transform);
        }

        if (sfxSettings != null)
        {
            StartRoutine(FillPool());
        }
    }

    private IEnumerator<Wait> FillPool()
    {
        for (int i = 0; i < soundPoolSize; i++)
        {
            sfxAudioPlayerPool.Push(MakePlayer());
            yield return Wait.NextFrame;
        }
    }
}
