/*
 * Streams the samples of a WAV file straight from disk. The constructor walks the chunks until it
 * meets the samples, takes the format on the way and leaves the file at the first sample. Read and
 * Seek then share the file's position, which Seek keeps between the byte offsets _start and _end.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>WAV with 16-bit samples.</summary>
internal sealed class WavStream : IAudioStream
{
    private readonly FileStream _file;
    private readonly long _start;
    private readonly long _end;

    public WavStream(string path)
    {
        _file = File.OpenRead(path);
        try
        {
            Span<byte> head = stackalloc byte[12];
            _file.ReadExactly(head);
            if (!head[..4].SequenceEqual("RIFF"u8) || !head[8..].SequenceEqual("WAVE"u8))
            {
                throw new InvalidDataException("this is no WAV file");
            }

            Span<byte> chunk = stackalloc byte[8];
            // _end stays 0 until the samples are found; a file that ends before them makes
            // ReadExactly throw.
            while (_end == 0)
            {
                _file.ReadExactly(chunk);
                int length = BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]);
                if (chunk[..4].SequenceEqual("fmt "u8))
                {
                    ReadFormat(length);
                }
                else if (chunk[..4].SequenceEqual("data"u8))
                {
                    _start = _file.Position;
                    // The stated length may exceed the file: SoundRecorder writes a huge one until
                    // it is disposed. The file's real end then counts.
                    _end = Math.Min(_start + length, _file.Length);
                }
                else
                {
                    // Chunks are padded to an even length, so one of 5 bytes takes up 6.
                    _file.Position += length + (length & 1);
                }
            }

            // ReadFormat lets only 1 or 2 through, so 0 means that no format came before the
            // samples.
            if (Channels == 0)
            {
                throw new InvalidDataException("the file doesn't say its format before its samples");
            }
        }
        catch
        {
            // The caller gets no object to dispose when a constructor throws, so the file is
            // closed here.
            _file.Dispose();
            throw;
        }
    }

    public int SampleRate { get; private set; }

    public int Channels { get; private set; }

    /// <summary>
    /// Bytes divided by bytes per second: 176,400 bytes in stereo at 44,100 Hz are 1 second.
    /// </summary>
    public float Length => (float)(_end - _start) / (2 * Channels * SampleRate);

    public int Read(Span<short> samples)
    {
        // Stops at _end, so that chunks after the samples aren't played; there the span becomes
        // empty and the result 0.
        long left = (_end - _file.Position) / 2;
        Span<short> wanted = samples[..(int)Math.Min(samples.Length, left)];
        return _file.ReadAtLeast(MemoryMarshal.AsBytes(wanted), wanted.Length * 2, throwOnEndOfStream: false) / 2;
    }

    public void Seek(float seconds)
    {
        // Counts in whole frames, so that left and right can't swap: 0.5 s at 44,100 Hz in stereo
        // is frame 22,050, 88,200 bytes after _start.
        long frame = (long)(seconds * SampleRate);
        _file.Position = Math.Clamp(_start + (frame * 2 * Channels), _start, _end);
    }

    public void Dispose() => _file.Dispose();

    private void ReadFormat(int length)
    {
        // Reads the whole chunk, even if it is longer than the fields used, which leaves the file
        // at the next chunk's head.
        byte[] format = new byte[length];
        _file.ReadExactly(format);
        short kind = BinaryPrimitives.ReadInt16LittleEndian(format);
        Channels = BinaryPrimitives.ReadInt16LittleEndian(format.AsSpan(2));
        SampleRate = BinaryPrimitives.ReadInt32LittleEndian(format.AsSpan(4));
        short bits = BinaryPrimitives.ReadInt16LittleEndian(format.AsSpan(14));
        if (kind != 1 || bits != 16 || Channels is not (1 or 2) || SampleRate <= 0)
        {
            throw new InvalidDataException("only 16-bit samples in one or two channels are supported");
        }
    }
}
