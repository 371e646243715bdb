/*
 * Reaches the effects extension through functions looked up by name, and makes one filter, one
 * reverb effect and one slot that last until Dispose. A value gets to a source in two steps: it is
 * written to the shared object, then copied when that object is attached. SetFilter takes only the
 * first step and leaves attaching to its caller, while SendToReverb and SetEcho take both. As the
 * filter is shared, nothing may write to it between the two steps.
 */
using System;
using Silk.NET.OpenAL;

namespace Emberwold.Engine;

/// <summary>The low-pass filter and the one reverb that all channels share.</summary>
internal sealed unsafe class AudioEffects : IDisposable
{
    // The sound library's numbers: this extension has no wrapper.
    private const int FilterType = 0x8001;
    /// <summary>
    /// Equal numbers don't clash, as each function reads them its own way: 0x0001 is a kind of
    /// filter as a value for alFilteri, but the gain as a property for alFilterf.
    /// </summary>
    private const int LowPass = 0x0001;
    private const int LowPassGain = 0x0001;
    private const int LowPassTreble = 0x0002;
    private const int EffectType = 0x8001;
    private const int Reverb = 0x0001;
    private const int ReverbSeconds = 0x0005;
    private const int SlotEffect = 0x0001;
    private const int SendFilter = 0x20006;

    private readonly delegate* unmanaged[Cdecl]<int, uint*, void> _deleteFilters;
    private readonly delegate* unmanaged[Cdecl]<uint, int, float, void> _filter;
    private readonly delegate* unmanaged[Cdecl]<int, uint*, void> _deleteEffects;
    private readonly delegate* unmanaged[Cdecl]<int, uint*, void> _deleteSlots;
    private readonly delegate* unmanaged[Cdecl]<uint, int, int, int, int, void> _send;
    private readonly delegate* unmanaged[Cdecl]<uint, int, float, void> _effect;
    private readonly delegate* unmanaged[Cdecl]<uint, int, int, void> _slot;
    private readonly uint _reverb;
    private readonly uint _reverbSlot;

    public AudioEffects(AL al)
    {
        var makeFilters = (delegate* unmanaged[Cdecl]<int, uint*, void>)al.GetProcAddress("alGenFilters");
        var setFilter = (delegate* unmanaged[Cdecl]<uint, int, int, void>)al.GetProcAddress("alFilteri");
        var makeEffects = (delegate* unmanaged[Cdecl]<int, uint*, void>)al.GetProcAddress("alGenEffects");
        var setEffect = (delegate* unmanaged[Cdecl]<uint, int, int, void>)al.GetProcAddress("alEffecti");
        var makeSlots = (delegate* unmanaged[Cdecl]<int, uint*, void>)al.GetProcAddress("alGenAuxiliaryEffectSlots");
        _effect = (delegate* unmanaged[Cdecl]<uint, int, float, void>)al.GetProcAddress("alEffectf");
        _slot = (delegate* unmanaged[Cdecl]<uint, int, int, void>)al.GetProcAddress("alAuxiliaryEffectSloti");
        _deleteFilters = (delegate* unmanaged[Cdecl]<int, uint*, void>)al.GetProcAddress("alDeleteFilters");
        _filter = (delegate* unmanaged[Cdecl]<uint, int, float, void>)al.GetProcAddress("alFilterf");
        _send = (delegate* unmanaged[Cdecl]<uint, int, int, int, int, void>)al.GetProcAddress("alSource3i");
        _deleteEffects = (delegate* unmanaged[Cdecl]<int, uint*, void>)al.GetProcAddress("alDeleteEffects");
        _deleteSlots = (delegate* unmanaged[Cdecl]<int, uint*, void>)al.GetProcAddress("alDeleteAuxiliaryEffectSlots");

        uint filter, reverb, slot;
        makeFilters(1, &filter);
        setFilter(filter, FilterType, LowPass);
        makeEffects(1, &reverb);
        setEffect(reverb, EffectType, Reverb);
        makeSlots(1, &slot);
        _slot(slot, SlotEffect, (int)reverb);
        Filter = filter;
        _reverb = reverb;
        _reverbSlot = slot;
    }

    public uint Filter { get; }

    /// <summary>Sources copy a filter's values when it is attached, so one serves for all: set it, then attach it.</summary>
    public void SetFilter(float gain, float treble)
    {
        _filter(Filter, LowPassGain, gain);
        _filter(Filter, LowPassTreble, treble);
    }

    /// <summary>How long the reverb goes on. A slot copies the values of its effect, too.</summary>
    public void SetEcho(float seconds)
    {
        // The library takes 0.1 to 20 seconds here, so 0 becomes 0.1 and 30 becomes 20.
        _effect(_reverb, ReverbSeconds, Math.Clamp(seconds, 0.1f, 20f));
        _slot(_reverbSlot, SlotEffect, (int)_reverb);
    }

    /// <summary>Sends a share of a source to the reverb.</summary>
    public void SendToReverb(uint source, float share)
    {
        // The share becomes the gain of the filter on this send, with the treble left whole. It
        // overwrites what SetFilter wrote before, so a direct filter must have been attached by
        // then.
        SetFilter(share, 1f);
        // With a share of 0, slot 0 and filter 0 disconnect the send.
        _send(source, SendFilter, share > 0f ? (int)_reverbSlot : 0, 0, share > 0f ? (int)Filter : 0);
    }

    public void Dispose()
    {
        uint filter = Filter, reverb = _reverb, slot = _reverbSlot;
        // A slot that a source still sends to can't be deleted, so the sources must go first, as
        // they do in AudioDevice.Dispose.
        _deleteSlots(1, &slot);
        _deleteEffects(1, &reverb);
        _deleteFilters(1, &filter);
    }
}
