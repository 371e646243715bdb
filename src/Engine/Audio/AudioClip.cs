using System;
using System.IO;

namespace Emberwold.Engine;

/// <summary>
/// A sound file: WAV or Ogg. Short ones are held in memory from the start, or their first sound would hold up a frame; long
/// ones, such as music, are read from disk while they play.
/// Sounds in the world should be mono: stereo clips can't be placed.
/// </summary>
public sealed class AudioClip : DataAsset, IFileAsset
{
    private const float LongestInMemory = 15f;

    private readonly string _file;
    private readonly short[]? _samples;

    internal AudioClip(string file)
    {
        _file = file;
        using IAudioStream stream = OpenStream();
        SampleRate = stream.SampleRate;
        Channels = stream.Channels;
        Length = stream.Length;
        _samples = Length > LongestInMemory ? null : ReadAll(stream);
    }

    /// <summary>Makes a clip from 16-bit samples, those of stereo clips by turns.</summary>
    public AudioClip(short[] samples, int sampleRate, int channels)
    {
        _file = "";
        _samples = samples;
        SampleRate = sampleRate;
        Channels = channels;
        Length = (float)samples.Length / channels / sampleRate;
    }

    public static AssetKind FileKind { get; } = new((path, file) => new AudioClip(file), ".ogg", ".wav");

    /// <summary>In seconds, at pitch 1.</summary>
    public float Length { get; }

    public int SampleRate { get; }

    public int Channels { get; }

    /// <summary>Where it was read from, seen from the folder in which the program began.</summary>
    internal string File => _file.Length == 0 ? "made by code" : Path.GetRelativePath(".", _file);

    internal bool IsStreamed => _samples is null;

    /// <summary>Of a clip that isn't streamed.</summary>
    internal ReadOnlySpan<short> Samples => _samples;

    internal IAudioStream OpenStream()
    {
        return Path.GetExtension(_file).Equals(".ogg", StringComparison.OrdinalIgnoreCase)
            ? new OggStream(_file)
            : new WavStream(_file);
    }

    private static short[] ReadAll(IAudioStream stream)
    {
        var samples = new short[(int)MathF.Ceiling(stream.Length * stream.SampleRate) * stream.Channels];
        int count = 0;
        while (count < samples.Length && stream.Read(samples.AsSpan(count)) is var read and > 0)
        {
            count += read;
        }

        Array.Resize(ref samples, count);
        return samples;
    }
}
