using System;

namespace Emberwold.Engine;

/// <summary>
/// Plays a clip from its place, and one-shots layered over it. It falls silent when it is disabled or its entity inactive.
/// </summary>
public sealed class AudioSource : Component
{
    [Authored] private AudioClip? _clip;
    [Authored] private float _volume = 1f;
    [Authored] private float _pitch = 1f;
    [Authored] private bool _loop;
    [Authored] private bool _mute;

    /// <summary>Starts the clip whenever the source is enabled.</summary>
    [Authored] private bool _playOnWake;

    /// <summary>0 is flat, at the listener's ears; 1 comes wholly from its place.</summary>
    [Authored] private float _spatialBlend;

    /// <summary>Metres up to which the source is at its full volume.</summary>
    [Authored] private float _nearest = 1f;

    /// <summary>Metres from which on it isn't heard.</summary>
    [Authored] private float _farthest = 60f;
    [Authored] private RollOff _rollOff;
    [Authored] private Curve? _rollOffCurve;
    [Authored] private MixerGroup? _output;

    private Voice? _main;

    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip != value)
            {
                Stop();
                _clip = value;
            }
        }
    }

    public float Volume
    {
        get => _volume;
        set => _volume = Math.Clamp(value, 0f, 1f);
    }

    public float Pitch
    {
        get => _pitch;
        set => _pitch = Math.Clamp(value, 0.05f, 4f);
    }

    public bool Loop
    {
        get => _loop;
        set => _loop = value;
    }

    public bool Mute
    {
        get => _mute;
        set => _mute = value;
    }

    public float SpatialBlend
    {
        get => _spatialBlend;
        set => _spatialBlend = Math.Clamp(value, 0f, 1f);
    }

    public float Nearest
    {
        get => _nearest;
        set => _nearest = value;
    }

    public float Farthest
    {
        get => _farthest;
        set => _farthest = value;
    }

    /// <summary>How the source gets quieter between <see cref="Nearest"/> and <see cref="Farthest"/>.</summary>
    public RollOff RollOff
    {
        get => _rollOff;
        set => _rollOff = value;
    }

    public MixerGroup? Output
    {
        get => _output;
        set => _output = value;
    }

    /// <summary>True while the clip or a one-shot has not come to its end, also while all sound is paused.</summary>
    public bool IsPlaying => PlayingVoices > 0 && !IsHeld;

    /// <summary>Where the clip is, in seconds.</summary>
    public float PlayTime
    {
        get => _main?.Position ?? 0f;
        set => _main?.Seek(value);
    }

    internal int PlayingVoices { get; private set; }

    /// <summary>Stopped by <see cref="Pause"/>, to go on where it was.</summary>
    internal bool IsHeld { get; private set; }

    private AudioSystem Audio => Entity.World.GetSystem<AudioSystem>();

    /// <summary>Plays the clip from its start, or goes on after <see cref="Pause"/>.</summary>
    public void Play()
    {
        bool goesOn = IsHeld && _main is not null;
        IsHeld = false;
        if (goesOn)
        {
            return;
        }

        _main?.End();
        _main = _clip != null && IsLive ? Audio.Play(this, _clip, 1f, isMain: true) : null;
    }

    /// <summary>
    /// Plays a clip once over whatever is playing, with the source's present pitch and volume. While all sound is paused there is
    /// nothing to hear: kept until then, all steps of that time would be heard in one moment.
    /// </summary>
    public void PlayOnce(AudioClip? clip, float volume = 1f)
    {
        if (clip != null && IsLive && !Audio.IsPaused)
        {
            Audio.Play(this, clip, volume, isMain: false);
        }
    }

    public void Pause() => IsHeld = PlayingVoices > 0;

    public void Stop()
    {
        IsHeld = false;
        if (PlayingVoices > 0)
        {
            Audio.StopAll(this);
        }
    }

    internal void OnVoiceBegun() => PlayingVoices++;

    /// <summary>Voices are used again: this one may soon play for another source.</summary>
    internal void OnVoiceEnded(Voice voice)
    {
        PlayingVoices--;
        if (_main == voice)
        {
            _main = null;
        }
    }

    /// <summary>The share of the full volume that reaches an ear at a distance.</summary>
    internal float GetDistanceGain(float distance)
    {
        if (_spatialBlend <= 0f)
        {
            return 1f;
        }

        float span = MathF.Max(_farthest - _nearest, 0.01f);
        float way = Math.Clamp((distance - _nearest) / span, 0f, 1f);
        float gain = _rollOff switch
        {
            RollOff.Linear => 1f - way,
            RollOff.Custom when _rollOffCurve is { } curve => curve.Evaluate(distance / MathF.Max(_farthest, 0.01f)),
            _ => _nearest / MathF.Max(distance, _nearest) * MathF.Min(1f, (1f - way) * 5f),
        };
        return float.Lerp(1f, gain, _spatialBlend);
    }

    protected internal override void OnEnabled()
    {
        if (_playOnWake)
        {
            Play();
        }
    }

    protected internal override void OnDisabled() => Stop();
}
