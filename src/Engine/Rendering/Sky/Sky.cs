using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The sky of a scene with all that it does to the light: ambient colours, fog, clouds, exposure.</summary>
public sealed class Sky : Component
{
    /// <summary>How wide the sun's disc is, as half its angle in radians; 0 hides it.</summary>
    public const string SunSize = "_SunSize";

    /// <summary>Multiplied with the sky's own colour, not with its clouds.</summary>
    public const string Exposure = "_Exposure";

    /// <inheritdoc cref="Exposure"/>
    public const string Tint = "_Tint";

    /// <summary>How far the clouds have gone round the zenith, in degrees.</summary>
    public const string Rotation = "_Rotation";

    [Authored] private SkyMood? _mood;

    /// <summary>Its shader is "Sky"; the names of its values stand above.</summary>
    [Authored] private Material? _material;

    /// <summary>Whether distance hides things.</summary>
    [Authored] private bool _hasFog = true;

    /// <summary>The one that is seen; none where a scene has none.</summary>
    public static Sky? Current
    {
        get
        {
            List<Sky> skies = World.Current.GetSystem<Drawing>().Skies;
            return skies.Count > 0 ? skies[^1] : null;
        }
    }

    internal static Material PlainMaterial { get; } = MakePlainMaterial();

    /// <summary>What is drawn now. Whoever drives the sky, such as the clock, writes into it.</summary>
    public SkyMood Present { get; } = new();

    public Material Material => _material == null ? PlainMaterial : _material!;

    public bool HasFog
    {
        get => _hasFog;
        set => _hasFog = value;
    }

    /// <summary>Shows a mood as it is.</summary>
    public void Show(SkyMood mood) => Present.SetBetween(mood, mood, 0f);

    protected internal override void OnCreated()
    {
        if (_mood != null)
        {
            Show(_mood!);
        }
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Skies.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Skies.Remove(this);

    private static Material MakePlainMaterial()
    {
        var material = new Material { ShaderName = "Sky" };
        material.SetFloat(SunSize, 0.017f);
        material.SetFloat(Exposure, 1f);
        return material;
    }
}
