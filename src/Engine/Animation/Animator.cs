using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Moves the bones below its entity as its controller says. Bones are ordinary transforms, found by name, so that weapons,
/// hit boxes and bodies can hang on them and late hooks may overwrite them. Switching the entity off resets everything;
/// switching only the component off keeps it.
/// </summary>
public sealed partial class Animator : Component
{
    [Authored] private AnimatorController? _controller;

    /// <summary>Moves the entity by its steps, unless a component beside it does: <see cref="IRootMotion"/>.</summary>
    [Authored] private bool _appliesRootMotion;

    /// <summary>
    /// Leaves the bones as they are while no camera sees the body, which saves most of its cost. States, calls and steps go on.
    /// </summary>
    [Authored] private bool _restsUnseen;

    /// <summary>Where each bone that was ever moved lay before: no pose may be taken for the body's build.</summary>
    private readonly Dictionary<Transform, Vector3> _restsByBone = new();
    private readonly ClipMix _mix = new();
    private SkinnedMeshRenderer? _body;
    private Skeleton? _skeleton;
    private Transform?[] _bones = [];
    private Vector3[] _rests = [];
    private Quaternion[] _rotations = [];
    private Vector3[] _offsets = [];
    private LayerPlay[] _layers = [];
    private float[] _parameters = [];
    private int[] _feet = [];
    private bool _isBegun;

    /// <summary>Another controller begins at its entry states, with parameters of the same names kept.</summary>
    public AnimatorController? Controller
    {
        get => _controller;
        set
        {
            if (_controller == value)
            {
                return;
            }

            AnimatorController? former = _controller;
            float[] values = _parameters;
            End();
            _controller = value;
            KeepParameters(former, values);
            if (IsLive)
            {
                Begin();
            }
        }
    }

    public bool AppliesRootMotion
    {
        get => _appliesRootMotion;
        set => _appliesRootMotion = value;
    }

    public bool RestsUnseen
    {
        get => _restsUnseen;
        set => _restsUnseen = value;
    }

    /// <summary>Goes on while the game stands still, as for somebody who talks then.</summary>
    public bool UsesRealTime { get; set; }

    /// <summary>Seconds since the last frame, by its own time.</summary>
    internal float Frame => UsesRealTime ? Entity.World.Clock.RealFrame : Entity.World.Clock.Frame;

    /// <summary>The velocity of the steps in the world, in metres a second.</summary>
    public Vector3 RootVelocity { get; private set; }

    /// <summary>What puts the feet on the ground, if the body has it.</summary>
    internal HeldFeet? Feet { get; set; }

    public Transform? FindBone(string name)
    {
        int place = _skeleton?.Find(name) ?? -1;
        return place < 0 ? null : _bones[place];
    }

    protected internal override void OnEnabled()
    {
        if (!_isBegun)
        {
            Begin();
        }

        Entity.World.GetSystem<AnimationSystem>().Add(this);
    }

    protected internal override void OnStarted() => _body = Entity.GetInChildren<SkinnedMeshRenderer>();

    protected internal override void OnDisabled()
    {
        Entity.World.GetSystem<AnimationSystem>().Remove(this);
        if (!Entity.IsActive)
        {
            End();
        }
    }

    /// <summary>Enters the first state of every layer.</summary>
    private void Begin()
    {
        _isBegun = true;
        if (_controller is null || _controller == null)
        {
            return;
        }

        PrepareParameters();
        Skeleton skeleton = _controller.Skeleton ?? throw new InvalidOperationException($"'{_controller.Name}' has no clip.");
        if (!ReferenceEquals(skeleton, _skeleton))
        {
            BindBones(skeleton);
        }

        _feet = _controller.feet.ConvertAll(skeleton.Find).ToArray();
        _layers = _controller.layers.Select((layer, number) => new LayerPlay(layer, number, skeleton)).ToArray();
        foreach (LayerPlay play in _layers)
        {
            Enter(play, ref play.Current, 0);
        }

        RunCalls();
    }

    /// <summary>Forgets all states and parameters. What was to be called isn't any more.</summary>
    private void End()
    {
        _isBegun = false;
        _layers = [];
        _parameters = [];
        _calls.Clear();
    }

    private void BindBones(Skeleton skeleton)
    {
        _skeleton = skeleton;
        _rotations = new Quaternion[skeleton.Count];
        _offsets = new Vector3[skeleton.Count];
        _formerRotations = new Quaternion[skeleton.Count];
        _formerOffsets = new Vector3[skeleton.Count];
        _formerPosedAt = _posedAt = 0.0;
        _bones = new Transform?[skeleton.Count];
        _rests = (Vector3[])skeleton.RestPositions.Clone();
        Array.Clear(_limbEnds);
        for (int bone = 0; bone < skeleton.Count; bone++)
        {
            Entity? entity = Entity.FindInChildren(skeleton.Names[bone]);
            if (entity is null || entity == Entity)
            {
                continue;
            }

            Transform transform = entity.Transform;
            _bones[bone] = transform;
            if (!_restsByBone.TryGetValue(transform, out _rests[bone]))
            {
                _restsByBone[transform] = _rests[bone] = transform.LocalPosition;
            }
        }
    }

    private void KeepParameters(AnimatorController? former, float[] values)
    {
        PrepareParameters();
        if (former is null || _controller is null)
        {
            return;
        }

        int place = 0;
        foreach (string name in former.parameters.Keys)
        {
            int now = _controller.FindParameter(AnimatorController.Hash(name));
            if (now >= 0 && place < values.Length)
            {
                _parameters[now] = values[place];
            }

            place++;
        }
    }
}
