using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A source of light. Of many lamps, those count that do most to the picture, and walls stop the weightiest ones only. Of spots,
/// one shines at a time: the torch, with shadows of its own.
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

    /// <summary>Whether things stop its light. What only flashes for a moment does without.</summary>
    [Authored] private bool _shadows = true;

    /// <summary>Without shadows it has them all the same where it or the eye is in a room, or it would shine through walls.</summary>
    [Authored] private bool _stopsAtRooms;

    private Shelter? _room;
    private int _roomFoundAt = -1;
    private int _roomsFoundAt = -1;
    private int _shoneAt = -1;
    private float _haloShare;
    private int _haloShownAt = -1;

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

    /// <summary>In metres; beyond it there is nothing left. With 0 only its halo is seen, which costs next to nothing.</summary>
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

    /// <summary>Whether things stop its light in this frame.</summary>
    internal bool HasShadows { get; private set; }

    /// <summary>Whether it is a lamp that lights anything now.</summary>
    internal bool Shines => _kind != LightKind.Sun && _intensity > 0f && _range > 0f;

    /// <summary>The frame in which it began to shine.</summary>
    internal int ShinesSince { get; private set; }

    /// <summary>Round all that it can light.</summary>
    internal Vector4 Sphere
    {
        get
        {
            if (_kind != LightKind.Spot)
            {
                return new Vector4(Transform.Position, _range);
            }

            // Half-way along the beam, out to its farthest edge.
            float edge = MathF.Cos(_angle * 0.5f * Angles.ToRadians);
            float radius = _range * MathF.Max(0.5f, MathF.Sqrt(1.25f - edge));
            return new Vector4(Transform.Position + (Transform.Forward * (_range * 0.5f)), radius);
        }
    }

    /// <summary>
    /// What it does to a picture: a near lantern less than a far blast. One in another room than the eye does half as much, and
    /// nothing once it is so far away that nobody makes out what stands in that room.
    /// </summary>
    internal float GetWeight(Drawing drawing, Vector3 eye, Shelter? room)
    {
        const float Nearness = 0.05f;
        float distance = Vector3.Distance(Transform.Position, eye);
        float brightness = Vector3.Dot(Brightness, new Vector3(0.3f, 0.6f, 0.1f));
        float weight = brightness / (MathF.Max(distance, _range) + (distance * Nearness));
        return FindRoom(drawing) is { } own && !ReferenceEquals(own, room) ? weight * 0.5f * own.GetLampShare(distance) : weight;
    }

    /// <summary>Looked for again only when the lamp has moved or rooms have come or gone.</summary>
    internal Shelter? FindRoom(Drawing drawing)
    {
        if (_roomFoundAt != Transform.ChangeCount || _roomsFoundAt != drawing.RoomChangeCount)
        {
            (_roomFoundAt, _roomsFoundAt) = (Transform.ChangeCount, drawing.RoomChangeCount);
            _room = drawing.FindShelter(Transform.Position, out _);
        }

        return _room;
    }

    /// <summary>Once a frame, with the room of the player's eye.</summary>
    internal void NoteShining(Drawing drawing, Shelter? room, int frame)
    {
        HasShadows = _shadows || (_stopsAtRooms && (room is not null || FindRoom(drawing) is not null));
        ShinesSince = _shoneAt == frame - 1 ? ShinesSince : frame;
        _shoneAt = frame;
    }

    /// <summary>How much of its halo is shown when an eye sees so much of it: what has been in view changes softly.</summary>
    internal float ShowHalo(float seen)
    {
        const float Pace = 12f;
        Clock clock = World.Current.Clock;
        if (_haloShownAt == clock.FrameNumber)
        {
            // Another camera had it already.
            return seen;
        }

        bool wasInView = _haloShownAt == clock.FrameNumber - 1;
        _haloShownAt = clock.FrameNumber;
        _haloShare = wasInView ? float.Lerp(seen, _haloShare, MathF.Exp(-Pace * clock.RealFrame)) : seen;
        return _haloShare;
    }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Lights.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Lights.Remove(this);
}
