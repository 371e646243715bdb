using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A source of light. The sun casts shadows; of the others, those nearest to the camera are seen, and no wall stops them.
/// </summary>
public sealed class Light : Component
{
    [Authored] private LightKind _kind = LightKind.Point;
    [Authored] private Color _color = Color.White;
    [Authored] private float _intensity = 1f;
    [Authored] private float _range = 10f;

    /// <summary>The whole angle of a spot's beam in degrees.</summary>
    [Authored] private float _angle = 50f;

    /// <summary>The radius of the glow that is seen round it, in metres.</summary>
    [Authored] private float _halo;

    /// <summary>Whether the sun casts shadows.</summary>
    [Authored] private bool _shadows = true;

    public LightKind Kind
    {
        get => _kind;
        set => _kind = value;
    }

    public Color Color
    {
        get => _color;
        set => _color = value;
    }

    public float Intensity
    {
        get => _intensity;
        set => _intensity = value;
    }

    /// <summary>In metres; beyond it there is nothing left.</summary>
    public float Range
    {
        get => _range;
        set => _range = value;
    }

    public float Angle
    {
        get => _angle;
        set => _angle = value;
    }

    public float Halo
    {
        get => _halo;
        set => _halo = value;
    }

    public bool Shadows
    {
        get => _shadows;
        set => _shadows = value;
    }

    /// <summary>The light itself, not as on the screen.</summary>
    internal Vector3 Brightness => _color.ToLight() * _intensity;

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Lights.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Lights.Remove(this);
}
