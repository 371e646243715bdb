using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.Core.Contexts;
using Silk.NET.OpenAL;

namespace Emberwold.Engine;

/// <summary>
/// The sound card, or where there is none (and in tests) a device that renders into memory, so that everything plays and
/// ends in its time all the same.
/// </summary>
internal sealed unsafe class AudioDevice : IDisposable
{
    /// <summary>How many voices can be heard at a time.</summary>
    public const int ChannelCount = 64;

    public const int Rate = 44100;

    // The sound library's numbers for what its wrapper has no names for.
    private const int Frequency = 0x1007;
    private const int HrtfSwitch = 0x1992;
    private const int OutputLimiter = 0x199A;
    private const int FormatChannels = 0x1990;
    private const int Stereo = 0x1501;
    private const int FormatType = 0x1991;
    private const int Floats = 0x1406;
    private const int SourceRadius = 0x1031;
    private const int Connected = 0x313;
    private const int StopWhenLost = 0x19AB;

    /// <summary>Seconds between two looks for a sound card after the one in use has gone.</summary>
    private const float SearchTime = 2f;

    private static readonly int[] s_wishes = [Frequency, Rate, HrtfSwitch, 0, OutputLimiter, 1, 0];

    private static readonly string[] s_libraryNames = ["openal.dll", "libopenal.so", "libopenal.dylib"];

    private readonly AL _al;
    private readonly ALContext _contexts;
    private readonly Device* _device;
    private readonly Context* _context;
    private readonly delegate* unmanaged[Cdecl]<Device*, void*, int, void> _render;

    /// <summary>Has a device go on with another sound card. An older library can't.</summary>
    private readonly delegate* unmanaged[Cdecl]<Device*, byte*, int*, byte> _reopen;
    private readonly AudioEffects _effects;
    private readonly ClipBuffers _clips;
    private readonly DeviceChannel[] _channels = new DeviceChannel[ChannelCount];
    private float[] _rendered = [];
    private double _owedSamples;
    private int _renderedCount;
    private bool _wasPaused;

    /// <summary>The sound card has gone. Until there is one again, voices count their time by themselves.</summary>
    private bool _isLost;
    private float _untilSearch;

    public AudioDevice(bool useSoundCard)
    {
        INativeContext library = FindLibrary();
        _al = new AL(library);
        _contexts = new ALContext(library);
        _device = useSoundCard ? _contexts.OpenDevice("") : null;
        if (_device is null)
        {
            if (useSoundCard)
            {
                Log.Info("There is no sound card: the game runs on, silent.");
            }

            var open = (delegate* unmanaged[Cdecl]<byte*, Device*>)_contexts.GetProcAddress(null, "alcLoopbackOpenDeviceSOFT");
            _render = (delegate* unmanaged[Cdecl]<Device*, void*, int, void>)_contexts.GetProcAddress(null, "alcRenderSamplesSOFT");
            _device = open(null);
        }

        ReadOnlySpan<int> wishes = _render is null
            ? s_wishes
            : [Frequency, Rate, HrtfSwitch, 0, OutputLimiter, 1, FormatChannels, Stereo, FormatType, Floats, 0];
        fixed (int* start = wishes)
        {
            _context = _contexts.CreateContext(_device, start);
        }

        if (_context is null)
        {
            throw new InvalidOperationException("The sound library gives no context.");
        }

        _contexts.MakeContextCurrent(_context);
        _al.DistanceModel(DistanceModel.None);
        _reopen = (delegate* unmanaged[Cdecl]<Device*, byte*, int*, byte>)_contexts.GetProcAddress(null, "alcReopenDeviceSOFT");

        // What plays while the sound card goes would count as ended, and loops would be gone for good.
        _al.Disable((Capability)StopWhenLost);
        _effects = new AudioEffects(_al);
        _clips = new ClipBuffers(_al);
        for (int i = 0; i < ChannelCount; i++)
        {
            _channels[i] = new DeviceChannel(_al, _clips);
        }
    }

    public ReadOnlySpan<float> Rendered => _rendered.AsSpan(0, _renderedCount);

    /// <summary>Counts a voice's time on. One that the device plays takes its time from there.</summary>
    public void Follow(Voice voice, float passed)
    {
        if (_isLost)
        {
            Release(voice);
        }

        if (voice.Channel < 0 || voice.IsSeekAsked)
        {
            voice.Advance(passed);
            return;
        }

        _channels[voice.Channel].Follow(voice);
    }

    public void PlaceListener(Vector3 forward, Vector3 up)
    {
        // The device is right-handed. Sources are placed round the ear, which keeps numbers small in large worlds.
        float* orientation = stackalloc float[] { forward.X, forward.Y, -forward.Z, up.X, up.Y, -up.Z };
        _al.SetListenerProperty(ListenerFloatArray.Orientation, orientation);
    }

    /// <summary>Plays a voice as loud as it is now, from a place relative to the ear.</summary>
    public void Place(Voice voice, Vector3 offset)
    {
        if (_isLost)
        {
            return;
        }

        if (voice.Channel < 0)
        {
            voice.Channel = Array.FindIndex(_channels, static channel => channel.IsFree);
            _channels[voice.Channel].Begin(voice);
        }

        DeviceChannel channel = _channels[voice.Channel];
        uint source = channel.Source;
        float blend = voice.Clip.Channels == 1 ? voice.Source.SpatialBlend : 0f;
        if (blend <= 0f)
        {
            offset = Vector3.Zero;
        }

        _al.SetSourceProperty(source, SourceFloat.Gain, voice.Loudness);
        _al.SetSourceProperty(source, SourceFloat.Pitch, voice.Pitch);
        _al.SetSourceProperty(source, SourceVector3.Position, offset.X, offset.Y, -offset.Z);

        // A wide source is heard by both ears: without this, a sound from the side is wholly in one.
        _al.SetSourceProperty(source, (SourceFloat)SourceRadius, blend <= 0f ? 0f : offset.Length() / blend);
        channel.SetEffects(_effects, voice.Mix.Treble, voice.Mix.Reverb);
        channel.Run(voice);
    }

    /// <summary>Seconds in which the reverb dies away.</summary>
    public void SetEcho(float seconds) => _effects.SetEcho(seconds);

    public void Release(Voice voice)
    {
        if (voice.Channel >= 0)
        {
            _channels[voice.Channel].End();
            voice.Channel = -1;
        }
    }

    public void Update(float passed, bool isPaused, float volume)
    {
        _clips.DeleteUnused();
        _al.SetListenerProperty(ListenerFloat.Gain, volume);
        if (isPaused != _wasPaused)
        {
            _wasPaused = isPaused;
            foreach (DeviceChannel channel in _channels)
            {
                channel.SetPaused(isPaused);
            }
        }

        if (_render is not null)
        {
            Render(passed);
        }
        else
        {
            KeepSoundCard(passed);
        }
    }

    public void Dispose()
    {
        foreach (DeviceChannel channel in _channels)
        {
            channel.Dispose();
        }

        _effects.Dispose();
        _contexts.MakeContextCurrent(null);
        _contexts.DestroyContext(_context);
        _contexts.CloseDevice(_device);
        _al.Dispose();
        _contexts.Dispose();
    }

    /// <summary>
    /// When headphones are pulled out or the system's sound begins anew, the game goes on with what the system plays on then.
    /// </summary>
    private void KeepSoundCard(float passed)
    {
        int isConnected = 1;
        _contexts.GetContextProperty(_device, (GetContextInteger)Connected, 1, &isConnected);
        _isLost = isConnected == 0;
        _untilSearch = _isLost ? _untilSearch - passed : 0f;
        if (!_isLost || _untilSearch > 0f || _reopen is null)
        {
            return;
        }

        _untilSearch = SearchTime;
        fixed (int* wishes = s_wishes)
        {
            _isLost = _reopen(_device, null, wishes) == 0;
        }
    }

    private void Render(float passed)
    {
        _owedSamples += passed * Rate;
        int count = (int)_owedSamples;
        _owedSamples -= count;
        if (_rendered.Length < count * 2)
        {
            _rendered = new float[count * 2];
        }

        fixed (float* samples = _rendered)
        {
            _render(_device, samples, count);
        }

        _renderedCount = count * 2;
    }

    /// <summary>The one beside the program; a system's own may be older.</summary>
    private static INativeContext FindLibrary()
    {
        foreach (string name in s_libraryNames)
        {
            if (NativeLibrary.TryLoad(name, typeof(AudioDevice).Assembly, null, out nint library))
            {
                return new LamdaNativeContext(function => NativeLibrary.TryGetExport(library, function, out nint address) ? address : 0);
            }
        }

        throw new DllNotFoundException("The sound library isn't there.");
    }
}
