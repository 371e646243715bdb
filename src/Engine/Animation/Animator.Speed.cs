using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <content>How the last two poses moved the bones, for what comes loose from them.</content>
public sealed partial class Animator
{
    /// <summary>Seconds after which the last pose says nothing about the present any more.</summary>
    private const double OldPose = 0.2;

    private Quaternion[] _formerRotations = [];
    private Vector3[] _formerOffsets = [];
    private Pose _root;
    private Pose _formerRoot;
    private double _posedAt;
    private double _formerPosedAt;

    /// <summary>
    /// How fast a bone moves and turns in the world, by metres and radians a second. False if it isn't being moved. What inverse
    /// kinematics add isn't counted.
    /// </summary>
    public bool FindSpeed(Transform bone, out Vector3 velocity, out Vector3 spin)
    {
        (velocity, spin) = (default, default);
        int place = Array.IndexOf(_bones, bone);
        double seconds = _posedAt - _formerPosedAt;
        if (place < 0 || _formerPosedAt <= 0.0 || seconds is <= 0.0 or > OldPose || Entity.World.Clock.Now - _posedAt > OldPose)
        {
            return false;
        }

        Pose from = FindPose(place, _formerRoot, _formerRotations, _formerOffsets);
        Pose to = FindPose(place, _root, _rotations, _offsets);
        velocity = (to.Position - from.Position) / (float)seconds;
        Quaternion turn = to.Rotation * Quaternion.Conjugate(from.Rotation);
        turn = turn.W < 0f ? -turn : turn;
        var axis = new Vector3(turn.X, turn.Y, turn.Z);
        float sine = axis.Length();
        spin = sine < 1e-5f ? default : axis * (2f * MathF.Atan2(sine, turn.W) / (sine * (float)seconds));
        return true;
    }

    private void KeepFormerPose()
    {
        (_rotations, _formerRotations) = (_formerRotations, _rotations);
        (_offsets, _formerOffsets) = (_formerOffsets, _offsets);
        (_formerRoot, _formerPosedAt) = (_root, _posedAt);
        (_root, _posedAt) = (Pose.Of(Transform), Entity.World.Clock.Now);
    }

    private Pose FindPose(int bone, in Pose root, Quaternion[] rotations, Vector3[] offsets)
    {
        (Vector3 position, Quaternion rotation) = (Vector3.Zero, Quaternion.Identity);
        for (; bone >= 0; bone = _skeleton!.Parents[bone])
        {
            position = _rests[bone] + offsets[bone] + Vector3.Transform(position, rotations[bone]);
            rotation = rotations[bone] * rotation;
        }

        return new Pose(root.Position + Vector3.Transform(position * Transform.Scale, root.Rotation), root.Rotation * rotation);
    }
}
