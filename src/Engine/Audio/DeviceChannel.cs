/*
 * Plays one voice at a time on one source of the device, which it keeps for its whole life. Begin
 * queues the clip's buffer or opens its stream, then each frame Follow reads the time back and Run
 * applies seeks, refills the stream and starts or holds the source. End empties the source and
 * frees the channel for another voice. A source that stops isn't proof that a streamed voice is
 * over, as its queue may just have run dry.
 */
using System;
using Silk.NET.OpenAL;

namespace Emberwold.Engine;

/// <summary>One of the places on the sound device. It plays a whole clip, or keeps a few buffers of a long one filled.</summary>
internal sealed unsafe class DeviceChannel : IDisposable
{
    private const int DirectFilter = 0x20005;
    private const int BufferCount = 6;
    /// <summary>
    /// Counted over both channels: in stereo at 44100 Hz a buffer lasts 4096 / 44100, about 0.09
    /// seconds, and six of them about 0.56. A frame longer than that lets the queue run dry.
    /// </summary>
    private const int BufferSamples = 8192;

    private readonly AL _al;
    private readonly ClipBuffers _clips;
    private readonly short[] _samples = new short[BufferSamples];
    private uint[] _buffers = [];
    private IAudioStream? _stream;
    private Voice? _voice;
    /// <summary>
    /// This and the reverb share are what the source was last given. End leaves both on the source,
    /// so they must outlast the voice too.
    /// </summary>
    private float _treble = 1f;
    private float _reverb;
    private float _streamStart;
    /// <summary>
    /// Seconds in buffers already taken off the queue since the stream was opened at _streamStart.
    /// </summary>
    private double _streamPlayed;
    private bool _streamIsAtEnd;
    /// <summary>
    /// Set for all sound at once, while _isHeld is the voice's own hold as last applied. Either one
    /// keeps the source from playing.
    /// </summary>
    private bool _isPaused;
    private bool _isHeld;

    public DeviceChannel(AL al, ClipBuffers clips)
    {
        _al = al;
        _clips = clips;
        Source = al.GenSource();
    }

    public uint Source { get; }

    public bool IsFree => _voice is null;

    private bool IsRunning => GetState() is SourceState.Playing or SourceState.Paused;

    public void Begin(Voice voice)
    {
        _voice = voice;
        _isHeld = false;
        if (voice.Clip.IsStreamed)
        {
            OpenStream(voice);
        }
        else
        {
            // Queued, not set as the source's own: of such a clip the library reads past the end when it loops at a raised pitch.
            uint buffer = _clips.Get(voice.Clip);
            _al.SourceQueueBuffers(Source, 1, &buffer);
            // An offset at the very end is out of range for the library, so a clip of 2 seconds
            // starts at 1.998 at the latest.
            _al.SetSourceProperty(Source, SourceFloat.SecOffset, MathF.Min(voice.Position, voice.Clip.Length * 0.999f));
        }

        // Both branches have started from the voice's position, so a seek asked for earlier is
        // already done.
        voice.IsSeekAsked = false;
    }

    /// <summary>
    /// Starts, holds and feeds the channel as its voice asks; called once a frame after its properties are set.
    /// </summary>
    public void Run(Voice voice)
    {
        if (voice.IsSeekAsked)
        {
            Seek(voice);
        }

        if (_stream is null)
        {
            _al.SetSourceProperty(Source, SourceBoolean.Looping, voice.Loops);
        }
        else
        {
            FillStream(voice);
        }

        bool isHeld = voice.Source.IsHeld;
        // Not running covers a source yet to start, one stopped by a seek and a stream that ran
        // dry; all three are started here.
        if (isHeld != _isHeld || !IsRunning)
        {
            _isHeld = isHeld;
            if (isHeld || _isPaused)
            {
                _al.SourcePause(Source);
            }
            else
            {
                _al.SourcePlay(Source);
            }
        }
    }

    /// <summary>Takes over how far the device is, and notes the end.</summary>
    public void Follow(Voice voice)
    {
        if (_stream is null)
        {
            // A clip that began in a pause hasn't played yet, and hasn't ended either.
            if (GetState() == SourceState.Stopped)
            {
                voice.End();
                return;
            }

            _al.GetSourceProperty(Source, SourceFloat.SecOffset, out float seconds);
            voice.Position = seconds;
            return;
        }

        int done = GetNumber(GetSourceInteger.BuffersProcessed);
        _al.GetSourceProperty(Source, SourceFloat.SecOffset, out float offset);
        // The offset counts from the head of the queue, so what was taken off is added. With a
        // start of 3, 1.5 played and an offset of 0.2, a looping clip of 4 seconds is at 0.7. The
        // lower bound avoids a remainder by zero.
        voice.Position = (float)((_streamStart + _streamPlayed + offset) % Math.Max(voice.Clip.Length, 0.01f));
        // Over only when the stream has no more to give and every queued buffer has been played.
        if (_streamIsAtEnd && done == GetNumber(GetSourceInteger.BuffersQueued))
        {
            voice.End();
        }
    }

    public void End()
    {
        // Back to the state of a source that has never played: the next voice tells its end from that.
        _al.SourceRewind(Source);
        // Takes the whole queue off, which the library allows only once the source no longer plays
        // or is paused. The buffers can then be filled again or deleted.
        _al.SetSourceProperty(Source, SourceInteger.Buffer, 0);
        _stream?.Dispose();
        _stream = null;
        _voice = null;
    }

    public void SetPaused(bool paused)
    {
        _isPaused = paused;
        if (_voice is null)
        {
            return;
        }

        if (paused)
        {
            _al.SourcePause(Source);
        }
        else if (!_isHeld && GetState() == SourceState.Paused)
        {
            _al.SourcePlay(Source);
        }
    }

    public void SetEffects(AudioEffects effects, float treble, float reverb)
    {
        // Compared with the value last applied, not last asked for, so a slow fade still gets
        // through: from 1, 0.998 is passed over but 0.994 is applied.
        if (MathF.Abs(treble - _treble) > 0.005f)
        {
            _treble = treble;
            effects.SetFilter(1f, treble);
            _al.SetSourceProperty(Source, (SourceInteger)DirectFilter, treble < 1f ? (int)effects.Filter : 0);
        }

        // Must follow the direct filter, since sending to the reverb writes to the same shared
        // filter.
        if (MathF.Abs(reverb - _reverb) > 0.005f)
        {
            _reverb = reverb;
            effects.SendToReverb(Source, reverb);
        }
    }

    public void Dispose()
    {
        // Buffers still queued on a source can't be deleted, so the queue is emptied first.
        End();
        _al.DeleteSource(Source);
        if (_buffers.Length > 0)
        {
            _al.DeleteBuffers(_buffers);
        }
    }

    private void Seek(Voice voice)
    {
        voice.IsSeekAsked = false;
        if (_stream is null)
        {
            _al.SetSourceProperty(Source, SourceFloat.SecOffset, MathF.Min(voice.Position, voice.Clip.Length * 0.999f));
            return;
        }

        // Everything queued belongs to the old place. The source is left stopped with new buffers,
        // and Run, which called this, starts it again.
        _al.SourceStop(Source);
        _al.SetSourceProperty(Source, SourceInteger.Buffer, 0);
        _stream.Dispose();
        OpenStream(voice);
    }

    private void OpenStream(Voice voice)
    {
        if (_buffers.Length == 0)
        {
            _buffers = _al.GenBuffers(BufferCount);
        }

        _stream = voice.Clip.OpenStream();
        _stream.Seek(voice.Position);
        _streamStart = voice.Position;
        _streamPlayed = 0.0;
        _streamIsAtEnd = false;
        // The channel may have looped a short clip before. A looping source would repeat its queue
        // and not report buffers as processed; streams loop in QueueNext instead.
        _al.SetSourceProperty(Source, SourceBoolean.Looping, false);
        foreach (uint buffer in _buffers)
        {
            QueueNext(buffer, voice);
        }
    }

    private void FillStream(Voice voice)
    {
        int done = GetNumber(GetSourceInteger.BuffersProcessed);
        while (done-- > 0 && !_streamIsAtEnd)
        {
            uint buffer;
            _al.SourceUnqueueBuffers(Source, 1, &buffer);
            _al.GetBufferProperty(buffer, GetBufferInteger.Size, out int bytes);
            // Taking a buffer off sets the offset back by its length, so the same time is added
            // here: 16384 bytes of stereo at 44100 Hz are 16384 / 176400, about 0.093 seconds.
            _streamPlayed += (double)bytes / (2 * voice.Clip.Channels * voice.Clip.SampleRate);
            QueueNext(buffer, voice);
        }
    }

    private void QueueNext(uint buffer, Voice voice)
    {
        int count = _stream!.Read(_samples);
        // At the end a looping voice reads on from the start. It tries just once, so a stream with
        // no samples ends instead of going round forever.
        if (count == 0 && voice.Loops)
        {
            _stream.Seek(0f);
            count = _stream.Read(_samples);
        }

        if (count == 0)
        {
            _streamIsAtEnd = true;
            return;
        }

        _clips.Fill(buffer, _samples.AsSpan(0, count), voice.Clip.Channels, voice.Clip.SampleRate);
        _al.SourceQueueBuffers(Source, 1, &buffer);
    }

    private SourceState GetState() => (SourceState)GetNumber(GetSourceInteger.SourceState);

    private int GetNumber(GetSourceInteger property)
    {
        _al.GetSourceProperty(Source, property, out int value);
        return value;
    }
}
