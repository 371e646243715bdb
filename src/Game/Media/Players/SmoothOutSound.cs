using Emberwold.Engine;

namespace Emberwold;

/// <summary>Notes how fast the sound beside it may fade. Nothing fades by it. For makers of levels: see PartsYard.</summary>
public sealed class SmoothOutSound : Component
{
    private AudioSource? source;

    /// <summary>Of its loudness, a second.</summary>
    [Authored] private float volumeDownSpeed = 1f;

    public float VolumeDownSpeed => volumeDownSpeed;

    public AudioSource? Source => source == null ? source = Entity.Get<AudioSource>() : source;

    /// <summary>Levels may name it in their events. The sound stays as it is.</summary>
    public void Play()
    {
    }
}
