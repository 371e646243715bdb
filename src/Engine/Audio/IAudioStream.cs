using System;

namespace Emberwold.Engine;

/// <summary>Reads 16-bit samples from a sound file.</summary>
internal interface IAudioStream : IDisposable
{
    int SampleRate { get; }

    int Channels { get; }

    float Length { get; }

    /// <summary>Gives the number of samples read, counting all channels; 0 at the end.</summary>
    int Read(Span<short> samples);

    void Seek(float seconds);
}
