/*
 * Decodes Ogg Vorbis through NVorbis: the reader fills a float buffer that is kept between calls,
 * and Read turns it into 16-bit samples in the caller's span.
 */
using System;
using NVorbis;

namespace Emberwold.Engine;

internal sealed class OggStream : IAudioStream
{
    private readonly VorbisReader _reader;
    private float[] _buffer = [];

    public OggStream(string path)
    {
        _reader = new VorbisReader(path);
    }

    public int SampleRate => _reader.SampleRate;

    public int Channels => _reader.Channels;

    public float Length => (float)_reader.TotalTime.TotalSeconds;

    public int Read(Span<short> samples)
    {
        if (_buffer.Length < samples.Length)
        {
            _buffer = new float[samples.Length];
        }

        // Asks for whole frames only: with 2 channels, a span of 1025 gets at most 1024 samples.
        int count = _reader.ReadSamples(_buffer, 0, samples.Length - (samples.Length % Channels));
        for (int i = 0; i < count; i++)
        {
            // Without the clamp, a decoded peak beyond 1 wouldn't fit a short.
            samples[i] = (short)(Math.Clamp(_buffer[i], -1f, 1f) * short.MaxValue);
        }

        return count;
    }

    public void Seek(float seconds) => _reader.TimePosition = TimeSpan.FromSeconds(seconds);

    public void Dispose() => _reader.Dispose();
}
