using System;

namespace Emberwold.Engine;

/// <summary>
/// What one sees when something burns, breaks or goes off: several kinds of particles, and the light that they give.
/// </summary>
public sealed class ParticleEffect : DataAsset
{
    [Authored] private ParticleLayer[] _layers = [];

    /// <summary>Over the effect's seconds, times the intensity of the light that belongs to its player.</summary>
    [Authored] private Curve? _light;
    [Authored] private float _lightFlicker;

    public ParticleEffect()
    {
    }

    public ParticleEffect(params ParticleLayer[] layers)
    {
        _layers = layers;
    }

    public ReadOnlySpan<ParticleLayer> Layers => _layers;

    /// <summary>How bright the light is after some seconds, of which it flickers by a share.</summary>
    internal float GetLight(float age)
    {
        float wave = MathF.Sin(age * 11.3f) + MathF.Sin((age * 17.9f) + 1f) + MathF.Sin((age * 29.7f) + 2f);
        return (_light?.Evaluate(age) ?? 1f) * (1f + (_lightFlicker * wave / 3f));
    }
}
