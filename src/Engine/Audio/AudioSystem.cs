using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Places what plays on the sound device once a frame, after the late hooks. All of it runs on real time, so that sounds,
/// fades and music go on while the game stands still.
/// </summary>
public sealed class AudioSystem : WorldSystem
{
    /// <summary>A voice that is on the device gives way only to clearly louder ones.</summary>
    private const float KeepsPlace = 1.2f;

    /// <summary>Seconds in which all that plays comes back after a pause. At once, it would begin with a crack.</summary>
    private const float Return = 0.5f;

    private readonly List<Voice> _voices = new();
    private readonly Stack<Voice> _spareVoices = new();
    private readonly Comparison<Voice> _loudestFirst = (a, b) => GetRank(b).CompareTo(GetRank(a));
    private AudioDevice _device = null!;
    private SoundRecorder? _recorder;
    private MixerSnapshot? _snapshot;
    private float _transitionLeft;

    /// <summary>How far the volume has come back, from 0 to 1.</summary>
    private float _returned = 1f;

    /// <summary>Set by the running game. Otherwise sound is rendered into memory, with time in the test's hand.</summary>
    public static bool UsesSoundCard { get; set; }

    /// <summary>A WAV file that is to get all that is heard. The sound card then gets none of it.</summary>
    public static string? RecordingPath { get; set; }

    public float ListenerVolume { get; set; } = 1f;

    public bool IsPaused { get; set; }

    /// <summary>How many clips play now, heard or not.</summary>
    public int PlayingCount => _voices.Count;

    internal AudioListener? Listener { get; set; }

    protected internal override int Order => 100;

    /// <summary>What the loopback device rendered in the last frame: stereo samples. Empty with a real device.</summary>
    internal ReadOnlySpan<float> Rendered => _device.Rendered;

    private Vector3 Ear => Listener != null ? Listener.Transform.Position : Vector3.Zero;

    protected override void OnAttached()
    {
        _device = new AudioDevice(UsesSoundCard && RecordingPath is null);
        _recorder = RecordingPath is { } path ? new SoundRecorder(path) : null;
    }

    protected internal override void OnDraw()
    {
        float passed = World.Clock.RealFrame;
        AdvanceTransition(passed);
        if (!IsPaused)
        {
            foreach (Voice voice in _voices)
            {
                if (!voice.IsOver && !voice.Source.IsHeld)
                {
                    _device.Follow(voice, passed);
                }
            }
        }

        RemoveEnded();
        PlaceVoices();
        _returned = IsPaused ? 0f : MathF.Min(1f, _returned + (passed / Return));
        _device.Update(passed, IsPaused, ListenerVolume * _returned * _returned);
        _recorder?.Write(_device.Rendered);
    }

    protected internal override void OnShutdown()
    {
        foreach (Voice voice in _voices)
        {
            voice.End();
        }

        _recorder?.Dispose();
        _device.Dispose();
    }

    /// <summary>Holds all that plays until the next frame. Without frames the device would go on alone.</summary>
    internal void Hush()
    {
        _returned = 0f;
        _device.Update(0f, isPaused: true, 0f);
    }

    internal Voice Play(AudioSource source, AudioClip clip, float volume, bool isMain)
    {
        Voice voice = _spareVoices.Count > 0 ? _spareVoices.Pop() : new Voice();
        voice.Begin(source, clip, volume, isMain);
        _voices.Add(voice);
        _recorder?.Note(voice, source.Transform.Position - Ear);
        return voice;
    }

    internal void StopAll(AudioSource source)
    {
        foreach (Voice voice in _voices)
        {
            if (voice.Source == source)
            {
                voice.End();
            }
        }
    }

    internal void Transition(MixerSnapshot snapshot, float seconds)
    {
        _snapshot = snapshot;
        _transitionLeft = seconds;
        _device.SetEcho(snapshot.echo);
        AdvanceTransition(0f);
    }

    /// <summary>Each group goes the part of the way that this frame is of the time that is left.</summary>
    private void AdvanceTransition(float passed)
    {
        if (_snapshot?.mixer is not { } mixer)
        {
            return;
        }

        float share = _transitionLeft <= passed ? 1f : passed / _transitionLeft;
        foreach (MixerGroup group in mixer.groups)
        {
            group.Levels = MixerLevels.Lerp(group.Levels, _snapshot.GetLevels(group), share);
        }

        _transitionLeft -= passed;
        if (share >= 1f)
        {
            _snapshot = null;
        }
    }

    private void RemoveEnded()
    {
        int kept = 0;
        for (int i = 0; i < _voices.Count; i++)
        {
            Voice voice = _voices[i];
            if (!voice.IsOver)
            {
                _voices[kept++] = voice;
                continue;
            }

            _device.Release(voice);
            _spareVoices.Push(voice);
        }

        _voices.RemoveRange(kept, _voices.Count - kept);
    }

    private void PlaceVoices()
    {
        Vector3 ear = Ear;
        Vector3 forward = Vector3.UnitZ;
        Vector3 up = Vector3.UnitY;
        if (Listener != null)
        {
            forward = Listener.Transform.Forward;
            up = Listener.Transform.Up;
        }

        _device.PlaceListener(forward, up);
        foreach (Voice voice in _voices)
        {
            voice.Mix = voice.Source.Output is { } group ? group.GetTotal() : MixerLevels.Open;
            voice.Loudness = GetLoudness(voice, ear);
        }

        if (_voices.Count > AudioDevice.ChannelCount)
        {
            _voices.Sort(_loudestFirst);
            for (int i = AudioDevice.ChannelCount; i < _voices.Count; i++)
            {
                _device.Release(_voices[i]);
            }
        }

        for (int i = 0; i < _voices.Count && i < AudioDevice.ChannelCount; i++)
        {
            _device.Place(_voices[i], _voices[i].Source.Transform.Position - ear);
        }
    }

    private static float GetRank(Voice voice) => voice.Loudness * (voice.Channel >= 0 ? KeepsPlace : 1f);

    private static float GetLoudness(Voice voice, Vector3 ear)
    {
        AudioSource source = voice.Source;
        if (source.Mute)
        {
            return 0f;
        }

        float distance = Vector3.Distance(source.Transform.Position, ear);
        return source.Volume * voice.Volume * voice.Mix.Gain * source.GetDistanceGain(distance);
    }
}
