using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class Animator
{
    /// <summary>Degrees by which trunk and head turn away from what they sit on.</summary>
    private const float TrunkTurn = 60f;
    private const float HeadTurn = 75f;

    private readonly LimbGoal[] _goals = new LimbGoal[4];
    private readonly Transform?[] _limbEnds = new Transform?[4];
    private readonly Transform?[] _footEnds = new Transform?[2];
    private readonly Vector3[] _footPlaces = new Vector3[2];
    private Vector3 _lookTarget;
    private float _lookWeight;
    private float _lookBody;
    private float _lookHead;

    /// <summary>Sets where a limb should be, in the world, for this pass only. Weights are held to 0 to 1.</summary>
    public void SetGoal(Limb limb, Vector3 position, float weight)
    {
        ref LimbGoal goal = ref _goals[(int)limb];
        goal = goal with { Position = position, PositionWeight = Math.Clamp(weight, 0f, 1f) };
    }

    public void SetGoal(Limb limb, Quaternion rotation, float weight)
    {
        ref LimbGoal goal = ref _goals[(int)limb];
        goal = goal with { Rotation = rotation, RotationWeight = Math.Clamp(weight, 0f, 1f) };
    }

    /// <summary>A point towards which the elbow or knee bends.</summary>
    public void SetHint(Limb limb, Vector3 point, float weight)
    {
        ref LimbGoal goal = ref _goals[(int)limb];
        goal = goal with { Hint = point, HintWeight = Math.Clamp(weight, 0f, 1f) };
    }

    /// <summary>
    /// Turns trunk and head towards a point, as far as a body can. Each weight is the share of what is still missing, the
    /// first one over both.
    /// </summary>
    public void SetLookAt(Vector3 point, float weight, float bodyWeight = 0f, float headWeight = 1f)
    {
        _lookTarget = point;
        _lookWeight = Math.Clamp(weight, 0f, 1f);
        _lookBody = Math.Clamp(bodyWeight, 0f, 1f);
        _lookHead = Math.Clamp(headWeight, 0f, 1f);
    }

    /// <summary>Puts the bones where the layers want them, then reaches for all goals.</summary>
    internal void Evaluate()
    {
        if (_layers.Length == 0 || _skeleton is null || (_restsUnseen && _body is { IsVisible: false }))
        {
            return;
        }

        KeepFormerPose();
        for (int layer = 0; layer < _layers.Length; layer++)
        {
            if (layer == 0 || _layers[layer].Weight > 0.001f)
            {
                Sample(_layers[layer], layer == 0);
                Apply(_layers[layer], layer == 0);
            }
        }

        WriteBones();
        int feet = PlaceFeet();
        if (Feet is { } held)
        {
            held.Place(this, _footEnds.AsSpan(0, feet), _footPlaces);
        }
        else
        {
            for (int i = 0; i < feet; i++)
            {
                LimbSolver.Reach(_footEnds[i]!, _footPlaces[i], 1f);
            }
        }

        for (int layer = 0; layer < _layers.Length; layer++)
        {
            if (_layers[layer].Layer.asksForGoals)
            {
                ReachForGoals(layer);
            }
        }
    }

    private static Quaternion Blend(Quaternion from, Quaternion to, float share)
    {
        return Quaternion.Normalize((from * (1f - share)) + ((Quaternion.Dot(from, to) < 0f ? -to : to) * share));
    }

    private void Sample(LayerPlay play, bool withFeet)
    {
        float share = play.FadeShare;
        play.Pose.Clear();
        if (play.IsFrozen)
        {
            float former = (1f - share) * play.FrozenPresence;
            play.Pose.Add(play.FrozenPose, former);
            play.Presence = former + Sample(play, play.Current, share, withFeet);
        }
        else if (play.Next.IsOn)
        {
            play.Presence = Sample(play, play.Current, 1f - share, withFeet) + Sample(play, play.Next, share, withFeet);
        }
        else
        {
            play.Presence = Sample(play, play.Current, 1f, withFeet);
        }

        if (play.Presence > 0f)
        {
            play.Pose.Normalize(play.Presence);
        }
    }

    /// <summary>Gives the weight that was added: none for a state without a clip.</summary>
    private float Sample(LayerPlay play, in StatePlay state, float weight, bool withFeet)
    {
        Gather(play.Layer.StateList[state.State]);
        for (int i = 0; i < _mix.Count; i++)
        {
            play.Pose.Add(_mix[i].Clip, state.Passes, _mix[i].Weight * weight, withFeet ? _feet : []);
        }

        return _mix.Count == 0 ? 0f : weight;
    }

    private void Apply(LayerPlay play, bool isBase)
    {
        BodyPose pose = play.Pose;
        for (int bone = 0; bone < _rotations.Length; bone++)
        {
            float weight = isBase ? 1f : play.Mask[bone] * play.Weight * play.Presence;
            if (weight <= 0f)
            {
                continue;
            }

            Quaternion rotation = pose.Rotations[bone];
            if (bone == play.RootKeyed)
            {
                rotation = Quaternion.Conjugate(GetBodyRotation(_skeleton!.Parents[bone])) * rotation;
            }

            _rotations[bone] = weight >= 1f ? rotation : Blend(_rotations[bone], rotation, weight);
            _offsets[bone] = weight >= 1f ? pose.Offsets[bone] : Vector3.Lerp(_offsets[bone], pose.Offsets[bone], weight);
        }
    }

    /// <summary>A bone's rotation in the body's own space, as posed so far.</summary>
    private Quaternion GetBodyRotation(int bone)
    {
        Quaternion rotation = Quaternion.Identity;
        for (; bone >= 0; bone = _skeleton!.Parents[bone])
        {
            rotation = _rotations[bone] * rotation;
        }

        return rotation;
    }

    private void WriteBones()
    {
        for (int bone = 0; bone < _bones.Length; bone++)
        {
            if (_bones[bone] is { IsDead: false } transform)
            {
                transform.SetLocalPose(_rests[bone] + _offsets[bone], _rotations[bone]);
            }
        }
    }

    /// <summary>
    /// Blended joints alone let planted feet slide: the ankles' places are blended, too, and the legs are put there. Gives how
    /// many there are.
    /// </summary>
    private int PlaceFeet()
    {
        LayerPlay play = _layers[0];
        if (play.IsFrozen || play.Layer.StateList[play.Current.State].strides is null)
        {
            return 0;
        }

        int count = 0;
        for (int i = 0; i < _feet.Length; i++)
        {
            if (_bones[_feet[i]] is { IsDead: false } foot)
            {
                _footEnds[count] = foot;
                _footPlaces[count++] = Transform.PointToWorld(play.Pose.Feet[i]);
            }
        }

        return count;
    }

    /// <summary>How high over the ground a bone is while the body stands, in the body's own measure.</summary>
    internal float GetRestHeight(Transform bone)
    {
        Vector3 place = default;
        for (int at = Array.IndexOf(_bones, bone); at >= 0; at = _skeleton.Parents[at])
        {
            place = Vector3.Transform(place, _skeleton!.RestRotations[at]) + _rests[at];
        }

        return place.Y;
    }

    private void ReachForGoals(int layer)
    {
        Array.Clear(_goals);
        _lookWeight = 0f;
        List<Component> components = Entity.ComponentList;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is IAnimatorGoals setter && components[i].IsLive)
            {
                setter.OnSetGoals(this, layer);
            }
        }

        if (_lookWeight > 0f)
        {
            Look();
        }

        for (int limb = 0; limb < _goals.Length; limb++)
        {
            LimbGoal goal = _goals[limb];
            if (goal is { PositionWeight: <= 0f, RotationWeight: <= 0f } || FindLimbEnd(limb) is not { } end)
            {
                continue;
            }

            if (goal.PositionWeight > 0f)
            {
                LimbSolver.Reach(end, goal.Position, goal.PositionWeight, goal.Hint, goal.HintWeight);
            }

            if (goal.RotationWeight > 0f)
            {
                end.Rotation = Blend(end.Rotation, goal.Rotation, goal.RotationWeight);
            }
        }
    }

    private Transform? FindLimbEnd(int limb)
    {
        return _limbEnds[limb] ??= FindBone(_controller!.GetEnd((Limb)limb));
    }

    private void Look()
    {
        if (FindBone("head") is not { } head)
        {
            return;
        }

        Turn(FindBone("spine"), head, Transform.Forward, TrunkTurn, _lookWeight * _lookBody);
        Vector3 chest = FindBone("chest")?.Forward ?? Transform.Forward;
        Turn(FindBone("neck"), head, chest, HeadTurn, _lookWeight * _lookHead * 0.4f);
        Turn(head, head, chest, HeadTurn, _lookWeight * _lookHead);
    }

    /// <summary>Turns a bone by a share of what the head is away from its goal.</summary>
    private void Turn(Transform? bone, Transform head, Vector3 middle, float farthest, float weight)
    {
        Vector3 way = _lookTarget - head.Position;
        if (bone is null || weight <= 0f || way.LengthSquared() < 1e-6f)
        {
            return;
        }

        // By yaw and pitch, so that the head stays level and nobody bends backwards to see behind.
        Vector3 goal = Angles.FromRotation(Angles.Look(way));
        float ahead = Angles.FromRotation(Angles.Look(middle)).Y;
        float yaw = ahead + Math.Clamp(Angles.Difference(ahead, goal.Y), -farthest, farthest);
        float pitch = Math.Clamp(Angles.Difference(0f, goal.X), -farthest * 0.7f, farthest * 0.7f);
        Quaternion missing = Angles.ToRotation(pitch, yaw, 0f) * Quaternion.Conjugate(Angles.Look(head.Forward));
        bone.Rotation = Blend(bone.Rotation, missing * bone.Rotation, weight);
    }
}
