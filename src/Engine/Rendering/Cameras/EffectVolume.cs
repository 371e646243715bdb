namespace Emberwold.Engine;

/// <summary>
/// Takes effects away from the picture while it is enabled, and adds those of a lens to the player's. Of several volumes the
/// strongest counts.
/// </summary>
public sealed class EffectVolume : Component
{
    [Authored] private PictureEffects _off;

    /// <summary>How much the corners of the picture darken, 0 to 1.</summary>
    [Authored] private float _vignette;

    /// <summary>How far red and blue part from one another in the corners, as a share of the picture's height.</summary>
    [Authored] private float _fringes;

    public PictureEffects Off
    {
        get => _off;
        set => _off = value;
    }

    /// <inheritdoc cref="_vignette"/>
    public float Vignette
    {
        get => _vignette;
        set => _vignette = value;
    }

    /// <inheritdoc cref="_fringes"/>
    public float Fringes
    {
        get => _fringes;
        set => _fringes = value;
    }

    protected internal override void OnEnabled() => Entity.World.GetSystem<Drawing>().EffectVolumes.Add(this);

    protected internal override void OnDisabled() => Entity.World.GetSystem<Drawing>().EffectVolumes.Remove(this);
}
