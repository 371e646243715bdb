using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A thin line that shines: a tracer, a laser's ray, a lightning. Never thinner than a pixel, but then fainter.</summary>
public sealed class Streak : Component
{
    /// <summary>From its tail to its head.</summary>
    [Authored] private Vector3[] _points = [Vector3.Zero, Vector3.UnitZ];

    /// <summary>Whether the points are places in the world instead of about the entity.</summary>
    [Authored] private bool _isInWorld;

    /// <summary>Bright at its head and thin at its tail, as what flies; otherwise the same from end to end.</summary>
    [Authored] private bool _flies;

    /// <summary>Half the width in metres.</summary>
    [Authored] private float _width = 0.014f;
    [Authored] private Color _color = new(1f, 0.84f, 0.56f);
    [Authored] private float _glow = 9f;

    /// <summary>That of the soft light round it; 0 for none.</summary>
    [Authored] private float _haloWidth;
    [Authored] private Color _haloColor = new(1f, 0.5f, 0.2f, 0.6f);

    public Vector3[] Points
    {
        get => _points;
        set => _points = value;
    }

    public float Width
    {
        get => _width;
        set => _width = value;
    }

    public Color Color
    {
        get => _color;
        set => _color = value;
    }

    internal void Show(BillboardList sprites)
    {
        Matrix4x4 toWorld = _isInWorld ? Matrix4x4.Identity : Transform.LocalToWorld;
        for (int i = 1; i < _points.Length; i++)
        {
            Vector3 from = Vector3.Transform(_points[i - 1], toWorld);
            Vector3 to = Vector3.Transform(_points[i], toWorld);
            var sprite = new Billboard
            {
                Place = (from + to) * 0.5f,
                Along = (to - from) * 0.5f,
                Look = _flies ? ParticleLook.Streak : ParticleLook.Glow,
                Shape = _flies ? BillboardShape.Streak : BillboardShape.Beam,
            };
            if (sprite.Along == Vector3.Zero)
            {
                continue;
            }

            if (_haloWidth > 0f)
            {
                sprites.Add(sprite with { Width = _haloWidth, Color = _haloColor.ToVector(), Glow = _glow * 0.28f }, Entity.Layer);
            }

            sprites.Add(sprite with { Width = _width, Color = _color.ToVector(), Glow = _glow, Hides = 0.7f }, Entity.Layer);
        }
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<ParticleSystem>().Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<ParticleSystem>().Remove(this);
}
