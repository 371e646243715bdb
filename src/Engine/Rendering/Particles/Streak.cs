using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A thin line that shines: a tracer, a laser's ray, a lightning. Never thinner than a pixel, but then fainter. With a material
/// it is a flat band instead, such as a way on a map.
/// </summary>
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

    /// <summary>Its picture is seen once from the tail to the head, unless its tiling and offset say otherwise.</summary>
    [Authored] private Material? _material;

    /// <summary>Its points in the world while it is laid.</summary>
    private Vector3[] _places = [];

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

    public Material? Material
    {
        get => _material;
        set => _material = value;
    }

    internal void Show(BillboardList sprites)
    {
        if (_material != null)
        {
            return;
        }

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

    /// <summary>Adds the band's triangles.</summary>
    internal void Lay(List<PackedCorner> corners)
    {
        Matrix4x4 toWorld = _isInWorld ? Matrix4x4.Identity : Transform.LocalToWorld;
        if (_places.Length != _points.Length)
        {
            _places = new Vector3[_points.Length];
        }

        Vector3[] places = _places;
        float length = 0f;
        for (int i = 0; i < places.Length; i++)
        {
            places[i] = Vector3.Transform(_points[i], toWorld);
            length += i == 0 ? 0f : Vector3.Distance(places[i - 1], places[i]);
        }

        Vector2 tiling = _material!.GetTiling(Material.MainTexture), offset = _material.GetOffset(Material.MainTexture);
        float scale = length > 0f ? tiling.X / length : 0f, end = offset.X;
        for (int i = 1; i < places.Length; i++)
        {
            // Corners keep their place in the picture as a Half, too coarse for a long way: each piece counts pictures anew.
            float start = end - MathF.Floor(end);
            end = start + (Vector3.Distance(places[i - 1], places[i]) * scale);
            Vector3 before = FindSide(places, i - 1), after = FindSide(places, i);
            PackedCorner left = At(places[i - 1] - before, start, 0f), right = At(places[i - 1] + before, start, 1f);
            PackedCorner farLeft = At(places[i] - after, end, 0f), farRight = At(places[i] + after, end, 1f);
            corners.AddRange((ReadOnlySpan<PackedCorner>)[left, farLeft, right, right, farLeft, farRight]);
        }

        PackedCorner At(Vector3 place, float along, float across) =>
            new(new MeshCorner(place, Vector3.UnitY, new Vector2(along, (across * tiling.Y) + offset.Y)));
    }

    /// <summary>From a point of the band to its edge, halfway between the directions before and after.</summary>
    private Vector3 FindSide(Vector3[] places, int i)
    {
        Vector3 before = Turn(places[Math.Max(i - 1, 0)], places[i]), after = Turn(places[i], places[Math.Min(i + 1, places.Length - 1)]);
        return Normalize(before + after) * _width;

        static Vector3 Turn(Vector3 from, Vector3 to) => Normalize(new Vector3(to.Z - from.Z, 0f, from.X - to.X));
        static Vector3 Normalize(Vector3 way) => way == Vector3.Zero ? way : Vector3.Normalize(way);
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<ParticleSystem>().Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<ParticleSystem>().Remove(this);
}
