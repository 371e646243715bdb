using System;
using System.IO;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Writes down what is heard: the sound as a WAV file, and in a text beside it what began when, how far away and how loud.
/// </summary>
internal sealed class SoundRecorder : IDisposable
{
    private const int HeadLength = 44;
    private const int Channels = 2;
    private const int SampleBytes = 2;

    private readonly BinaryWriter _sound;
    private readonly StreamWriter _notes;

    public SoundRecorder(string path)
    {
        _sound = new BinaryWriter(File.Create(path));
        _notes = new StreamWriter(Path.ChangeExtension(path, ".txt"));

        // Its true length follows at the end. A file that never gets there can be read up to where it stops.
        WriteHead(int.MaxValue - HeadLength);
    }

    private float Seconds => (float)(_sound.BaseStream.Position - HeadLength) / (AudioDevice.Rate * Channels * SampleBytes);

    public void Write(ReadOnlySpan<float> samples)
    {
        foreach (float sample in samples)
        {
            _sound.Write((short)(Math.Clamp(sample, -1f, 1f) * short.MaxValue));
        }
    }

    /// <summary>A voice begins, whose place is given relative to the ear.</summary>
    public void Note(Voice voice, Vector3 offset)
    {
        AudioSource source = voice.Source;
        float distance = offset.Length();
        float loudness = source.Mute ? 0f : source.Volume * voice.Volume * source.GetDistanceGain(distance);
        _notes.WriteLine(FormattableString.Invariant(
            $"{Seconds,8:0.00} s {distance,6:0.0} m {20f * MathF.Log10(loudness + 1e-5f),6:0.0} dB  {voice.Clip.File}, {source.Entity.Name}"));
    }

    public void Dispose()
    {
        int length = (int)(_sound.BaseStream.Position - HeadLength);
        _sound.BaseStream.Position = 0;
        WriteHead(length);
        _sound.Dispose();
        _notes.Dispose();
    }

    private void WriteHead(int length)
    {
        _sound.Write("RIFF"u8);
        _sound.Write(length + HeadLength - 8);
        _sound.Write("WAVEfmt "u8);
        _sound.Write(16);
        _sound.Write((short)1);
        _sound.Write((short)Channels);
        _sound.Write(AudioDevice.Rate);
        _sound.Write(AudioDevice.Rate * Channels * SampleBytes);
        _sound.Write((short)(Channels * SampleBytes));
        _sound.Write((short)(SampleBytes * 8));
        _sound.Write("data"u8);
        _sound.Write(length);
    }
}
