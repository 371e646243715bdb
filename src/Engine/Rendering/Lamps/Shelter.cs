using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A room: what stands or walks inside this box sees less of the sky, whereas its own light was made for the open. Walls and
/// floors know their light themselves; they belong to entities whose own place lies outside.
/// </summary>
public sealed class Shelter : Component
{
    /// <summary>Over this distance behind a wall the light fades, so that nobody changes at once in a doorway.</summary>
    private const float Fade = 0.25f;

    [Authored] private Vector3 _center;
    [Authored] private Vector3 _size = Vector3.One;

    /// <summary>How much of the sky is left, 0 to 1.</summary>
    [Authored] private float _sky = 0.3f;

    /// <summary>Through doors and windows one sees what is in here from up to so many metres; 0 for any distance.</summary>
    [Authored] private float _hiddenFrom;

    /// <summary>Multiplied with the colours of what is in here, as a fire's light on the walls would have it.</summary>
    [Authored] private Color _color = Color.White;

    /// <summary>How much brighter than outside an eye sees that has got used to the room.</summary>
    [Authored] private float _eyeGain = 1f;

    internal float HiddenFrom => _hiddenFrom;

    /// <summary>Of its floor and its ceiling.</summary>
    internal Vector2 Heights => new Vector2(Transform.Position.Y + _center.Y) + (new Vector2(-0.5f, 0.5f) * _size.Y);

    /// <summary>Its middle, and the height of its ceiling.</summary>
    internal Vector4 Roof => new(Transform.PointToWorld(_center), Heights.Y);

    /// <summary>Half the lengths of its sides, and how it is turned.</summary>
    internal Vector4 RoofSize
    {
        get
        {
            (float sine, float cosine) = MathF.SinCos(Transform.EulerAngles.Y * Angles.ToRadians);
            return new Vector4(_size.X * 0.5f, _size.Z * 0.5f, sine, cosine);
        }
    }

    internal float EyeGain => _eyeGain;

    /// <summary>True in any of them.</summary>
    public static bool IsInside(Vector3 place) => World.Current.GetSystem<Drawing>().FindShelter(place, out _) is not null;

    /// <summary>
    /// From how far away one sees something that loses so much of the sky in here. What hangs in the wall itself, as a front door
    /// does, is seen from any distance.
    /// </summary>
    internal float GetFarthest(float skyLoss)
    {
        const float Inside = 0.6f;
        return _hiddenFrom > 0f && skyLoss > (1f - _sky) * Inside ? _hiddenFrom : float.MaxValue;
    }

    /// <summary>How much one sees of the room's lamps from outside, at a distance in metres.</summary>
    internal float GetLampShare(float distance)
    {
        const float Fade = 4f;
        return _hiddenFrom > 0f ? Math.Clamp(((_hiddenFrom * 0.6f) - distance) / Fade, 0f, 1f) : 1f;
    }

    /// <summary>What the room's colour leaves of red, green and blue where it takes so much of the sky.</summary>
    internal Vector3 GetTint(float skyLoss) => Vector3.Lerp(Vector3.One, _color.ToLight(), skyLoss / MathF.Max(1f - _sky, 0.001f));

    /// <summary>How much of the sky a place loses, 0 outside.</summary>
    internal float GetLoss(Vector3 place)
    {
        Vector3 local = Vector3.Transform(place - Transform.Position, Quaternion.Inverse(Transform.Rotation)) - _center;
        Vector3 inside = (_size * 0.5f) - Vector3.Abs(local);
        if (inside.Y < 0f)
        {
            return 0f;
        }

        return (1f - _sky) * Math.Clamp(MathF.Min(inside.X, inside.Z) / Fade, 0f, 1f);
    }

    protected internal override void OnEnabled()
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        drawing.Shelters.Add(this);
        drawing.RelightAll();
    }

    protected internal override void OnDisabled()
    {
        Drawing drawing = World.Current.GetSystem<Drawing>();
        drawing.Shelters.Remove(this);
        drawing.RelightAll();
    }
}
