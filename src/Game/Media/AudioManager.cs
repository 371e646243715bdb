/*
 * Switches sound off and on as SceneLoadManager reports its splash screen, listening only while
 * enabled. The state is kept in muteOn, which PlaySound also asks before it starts a sound.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The way of the game to its sounds. While the loading screen is up there are none.</summary>
public partial class AudioManager : Singleton<AudioManager>
{
    private bool muteOn;

    public event Action<bool>? onMuteStateChanged;

    public bool MuteOn
    {
        get => muteOn;
        set
        {
            if (muteOn == value)
            {
                return;
            }

            AudioListener.Volume = value ? 0f : 1f;
            muteOn = value;
            // Raised last, so that listeners who read MuteOn find the new value.
            onMuteStateChanged?.Invoke(value);
        }
    }

    public void MuteSound(bool enabled)
    {
        MuteOn = enabled;
        AudioListener.IsPaused = enabled;
        // Set again because MuteOn returns early on an unchanged value and would leave the volume
        // as it was.
        AudioListener.Volume = enabled ? 0f : 1f;
    }

    protected override void OnEnabled() => SceneLoadManager.Instance.OnChangeSplashScreenState += MuteSound;

    protected override void OnDisabled() => SceneLoadManager.Instance.OnChangeSplashScreenState -= MuteSound;
}
