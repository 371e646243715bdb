using System;

namespace Emberwold.Engine;

/// <summary>
/// One playing of a clip. Only the loudest voices have a place on the sound device; the others count their time and come
/// back where they would be.
/// </summary>
internal sealed class Voice
{
    /// <summary>Whether the clip began in this frame, so that none of its time has passed.</summary>
    private bool _isNew;

    public AudioSource Source { get; private set; } = null!;

    public AudioClip Clip { get; private set; } = null!;

    /// <summary>The source's own clip, which follows its loop flag; the others are one-shots.</summary>
    public bool IsMain { get; private set; }

    public float Volume { get; private set; }

    public float OneShotPitch { get; private set; }

    public float Position { get; set; }

    public bool IsOver { get; private set; }

    /// <summary>What reaches the ear now.</summary>
    public float Loudness { get; set; }

    /// <summary>What the mix does to it now.</summary>
    public MixerLevels Mix { get; set; }

    /// <summary>The place on the device, or −1.</summary>
    public int Channel { get; set; } = -1;

    public bool IsSeekAsked { get; set; }

    public bool Loops => IsMain && Source.Loop;

    public float Pitch => IsMain ? Source.Pitch : OneShotPitch;

    public void Begin(AudioSource source, AudioClip clip, float volume, bool isMain)
    {
        Source = source;
        Clip = clip;
        IsMain = isMain;
        Volume = volume;
        OneShotPitch = source.Pitch;
        Position = 0f;
        IsOver = false;
        IsSeekAsked = false;
        _isNew = true;
        Channel = -1;
        source.OnVoiceBegun();
    }

    public void Seek(float seconds)
    {
        Position = Math.Clamp(seconds, 0f, Clip.Length);
        IsSeekAsked = true;
    }

    public void Advance(float realSeconds)
    {
        if (_isNew)
        {
            _isNew = false;
            return;
        }

        Position += realSeconds * Pitch;
        if (Position < Clip.Length)
        {
            return;
        }

        if (Loops && Clip.Length > 0f)
        {
            Position %= Clip.Length;
        }
        else
        {
            End();
        }
    }

    public void End()
    {
        if (!IsOver)
        {
            IsOver = true;
            Source.OnVoiceEnded(this);
        }
    }
}
