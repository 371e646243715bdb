using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The wind of a level, in place of that of its sky. It blows the way that the entity looks. What it bends takes a few seconds to
/// follow a change.
/// </summary>
public sealed class WindZone : Component
{
    /// <summary>How far plants lean at a strength of 1, and how much they tremble in still air.</summary>
    private const float Lean = 0.75f;
    private const float Calm = 0.15f;
    private const float Tremble = 0.3f;

    /// <summary>The share of a change that is left after a second.</summary>
    private const float Sluggishness = 0.6f;

    [Authored] private float _main = 1f;
    [Authored] private float _turbulence = 1f;
    [Authored] private float _pulseMagnitude = 0.5f;
    [Authored] private float _pulseFrequency = 0.01f;

    private Vector3 _wind;
    private float _pulse;

    /// <summary>How strong it blows; 1 is a fresh wind.</summary>
    public float Main
    {
        get => _main;
        set => _main = value;
    }

    public float Turbulence
    {
        get => _turbulence;
        set => _turbulence = value;
    }

    /// <summary>By which share gusts are stronger, and lulls weaker.</summary>
    public float PulseMagnitude
    {
        get => _pulseMagnitude;
        set => _pulseMagnitude = value;
    }

    /// <summary>Gusts a second.</summary>
    public float PulseFrequency
    {
        get => _pulseFrequency;
        set => _pulseFrequency = value;
    }

    protected internal override void OnEnabled() => _wind = FindWind();

    protected internal override void OnFrame()
    {
        float seconds = World.Current.Clock.Frame;
        _pulse = (_pulse + (seconds * _pulseFrequency)) % 1f;
        _wind = Vector3.Lerp(FindWind(), _wind, MathF.Pow(Sluggishness, seconds));
        World.Current.GetSystem<Drawing>().LevelWind = _wind;
    }

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().LevelWind = null;

    private Vector3 FindWind()
    {
        Vector3 way = Transform.Forward;
        float strength = _main * Lean * (1f + (_pulseMagnitude * MathF.Sin(_pulse * MathF.Tau)));
        return new Vector3(way.X * strength, way.Z * strength, Calm + (_turbulence * Tremble));
    }
}
