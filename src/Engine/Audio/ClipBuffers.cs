/*
 * Fills a device buffer when a clip is first asked for and hands out the same one after that, from
 * a table that holds its clips weakly. Once a clip is collected, the finalizer of its entry queues
 * the buffer's name, and DeleteUnused, which AudioDevice.Update calls, deletes it.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using Silk.NET.OpenAL;

namespace Emberwold.Engine;

/// <summary>The short clips that have been played on a device. Those that nobody refers to any more make room.</summary>
internal sealed unsafe class ClipBuffers(AL al)
{
    private readonly ConditionalWeakTable<AudioClip, ClipBuffer> _buffers = new();
    private readonly ConcurrentQueue<uint> _unused = new();

    public uint Get(AudioClip clip)
    {
        if (_buffers.TryGetValue(clip, out ClipBuffer? buffer))
        {
            return buffer.Name;
        }

        buffer = new ClipBuffer(al.GenBuffer(), _unused);
        _buffers.Add(clip, buffer);
        Fill(buffer.Name, clip.Samples, clip.Channels, clip.SampleRate);
        return buffer.Name;
    }

    public void Fill(uint buffer, System.ReadOnlySpan<short> samples, int channels, int rate)
    {
        fixed (short* data = samples)
        {
            // The size is in bytes, two for each 16-bit sample.
            al.BufferData(buffer, channels == 1 ? BufferFormat.Mono16 : BufferFormat.Stereo16, data, samples.Length * 2, rate);
        }
    }

    public void DeleteUnused()
    {
        while (_unused.TryDequeue(out uint name))
        {
            al.DeleteBuffer(name);
        }
    }

    private sealed class ClipBuffer(uint name, ConcurrentQueue<uint> unused)
    {
        /// <summary>
        /// Runs on the finalizer thread, so it only queues the name and leaves the library call to
        /// DeleteUnused.
        /// </summary>
        ~ClipBuffer()
        {
            unused.Enqueue(Name);
        }

        public uint Name { get; } = name;
    }
}
