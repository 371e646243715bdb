using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Plays a particle effect at the place of its entity: from the moment it is switched on, or when <see cref="Play"/> is called.
/// </summary>
public sealed class Particles : Component
{
    private const float WarmUpStep = 0.1f;

    [Authored] private ParticleEffect? _effect;
    [Authored] private bool _playsOnWake = true;

    /// <summary>Times the size and speed of everything.</summary>
    [Authored] private float _scale = 1f;

    /// <summary>Seconds that have already passed when it is first seen, so that smoke stands in the air by then.</summary>
    [Authored] private float _warmUp;

    /// <summary>When all cameras are farther away than this it rests.</summary>
    [Authored] private float _farthest = 150f;

    /// <summary>Driven by the effect; without one, that on the same entity.</summary>
    [Authored] private Light? _light;

    private ParticleSwarm[] _swarms = [];
    private float _fullLight;
    private bool _isResting;
    private Vector4 _room;
    private int _roomFoundAt = -1;
    private int _roomsFoundAt;

    /// <summary>A particle has touched something. Only layers that ask for it are tried.</summary>
    public event Action<CastHit>? Touched;

    public ParticleEffect? Effect
    {
        get => _effect;
        set
        {
            _effect = value;
            _swarms = [];
            IsPlaying = false;
        }
    }

    public float Scale
    {
        get => _scale;
        set => _scale = value;
    }

    /// <summary>New particles are being made, or may still be.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>How many are in the air.</summary>
    public int Count { get; private set; }

    /// <summary>Time stands still for it: what is in the air stays as it is, and so does the light.</summary>
    public bool IsHeld { get; set; }

    /// <summary>What shows them on the screen instead of in the world; there is neither wind nor distance.</summary>
    internal ParticleImage? Image { get; private set; }

    /// <summary>Seconds since it began.</summary>
    public float Age { get; private set; }

    /// <summary>From the beginning; what is in the air stays there.</summary>
    public void Play()
    {
        Prepare();
        Age = 0f;
        IsPlaying = _swarms.Length > 0;
        _isResting = true;
        foreach (ParticleSwarm swarm in _swarms)
        {
            swarm.Restart();
        }
    }

    /// <summary>Makes no new particles; those in the air live on.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Goes on by a frame, seen from the nearest camera, and shows what is in the air.</summary>
    internal void Advance(float seconds, Vector3 eye, Vector3 wind, BillboardList sprites)
    {
        seconds = IsHeld ? 0f : seconds;
        if (!IsPlaying && Count == 0)
        {
            SetLight(0f);
            return;
        }

        // Whatever it hangs on may be stretched; it isn't.
        Matrix4x4 toWorld = Matrix4x4.CreateFromQuaternion(Transform.Rotation);
        toWorld.Translation = Image is null ? Transform.Position : Image.Place;
        if (Vector3.DistanceSquared(eye, Transform.Position) > _farthest * _farthest)
        {
            Rest(seconds);
            return;
        }

        // What burns for ever has been burning before.
        for (float time = 0f; _isResting && time < _warmUp; time += WarmUpStep)
        {
            Advance(WarmUpStep, toWorld, wind);
        }

        _isResting = false;
        Advance(seconds, toWorld, wind);
        SetLight(IsPlaying ? _effect!.GetLight(Age) : 0f);
        foreach (ParticleSwarm swarm in _swarms)
        {
            swarm.Show(sprites, Entity.Layer, toWorld, eye, FindRoom());
        }
    }

    internal void AddTo(DrawList list, View view)
    {
        if (Count == 0 || !view.Mask.Contains(Entity.Layer))
        {
            return;
        }

        foreach (ParticleSwarm swarm in _swarms)
        {
            swarm.AddTo(list, view);
        }
    }

    internal void Tell(in CastHit hit) => Touched?.Invoke(hit);

    protected internal override void OnEnabled()
    {
        World.Current.GetSystem<ParticleSystem>().Add(this);
        Image = Entity.Get<ParticleImage>();

        // Even before it plays, its light has to be known, or that would shine until then.
        Prepare();
        if (_playsOnWake)
        {
            Play();
        }
    }

    protected internal override void OnDisabled()
    {
        World.Current.GetSystem<ParticleSystem>().Remove(this);
        IsPlaying = false;
        Clear();
    }

    private void Advance(float seconds, in Matrix4x4 toWorld, Vector3 wind)
    {
        Age += seconds;
        Count = 0;
        bool isDone = true;
        foreach (ParticleSwarm swarm in _swarms)
        {
            swarm.Advance(seconds, Age, toWorld, IsPlaying, _scale, wind);
            Count += swarm.Count;
            isDone &= swarm.IsDone(Age);
        }

        IsPlaying &= !isDone;
    }

    /// <summary>Time passes, or a blast that nobody saw would still wait for the first who comes.</summary>
    private void Rest(float seconds)
    {
        Clear();
        Age += seconds;
        bool isDone = true;
        foreach (ParticleSwarm swarm in _swarms)
        {
            isDone &= swarm.IsDone(Age);
        }

        IsPlaying &= !isDone;
        _isResting = true;
    }

    /// <summary>The tint of the room before it, looked for again only when this has moved or rooms have come or gone.</summary>
    private Vector4 FindRoom()
    {
        const float FromWall = 0.3f;
        Drawing drawing = World.Current.GetSystem<Drawing>();
        if (_roomFoundAt != Transform.ChangeCount || _roomsFoundAt != drawing.RoomChangeCount)
        {
            (_roomFoundAt, _roomsFoundAt) = (Transform.ChangeCount, drawing.RoomChangeCount);
            _room = drawing.FindTint(Transform.Position + (Transform.Forward * FromWall));
        }

        return _room;
    }

    private void Clear()
    {
        Count = 0;
        foreach (ParticleSwarm swarm in _swarms)
        {
            swarm.Clear();
        }
    }

    private void SetLight(float share)
    {
        if (_light != null)
        {
            _light!.Intensity = _fullLight * share;
        }
    }

    private void Prepare()
    {
        if (_swarms.Length > 0 || _effect == null)
        {
            return;
        }

        _swarms = new ParticleSwarm[_effect!.Layers.Length];
        for (int i = 0; i < _swarms.Length; i++)
        {
            _swarms[i] = new ParticleSwarm(this, _effect.Layers[i]);
        }

        foreach (ParticleSwarm swarm in _swarms)
        {
            swarm.Link(_swarms);
        }

        if (_light == null)
        {
            _light = Entity.Get<Light>();
        }

        if (_light != null && _fullLight == 0f)
        {
            _fullLight = _light!.Intensity;
        }
    }
}
