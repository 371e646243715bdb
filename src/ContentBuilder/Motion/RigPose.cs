/*
 * Holds one pose of a rig and keeps two views of it in step: local rotations and shifts, which are
 * the input, and rotations and positions in body space, which Solve works out from them. Turn and
 * Place change the input of one bone and solve again; Reach does so for two bones by way of Turn.
 * Goals are converted with the parent's present rotation, so parents must be set first: turning
 * one later carries its children along.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A pose in the making: bones are set from the hips outwards, by their rotation in the body's own space.</summary>
public sealed class RigPose
{
    private readonly Quaternion[] _local;
    private readonly Vector3[] _shifts;
    private readonly Quaternion[] _rotations;
    private readonly Vector3[] _positions;

    public RigPose(Rig rig)
    {
        Rig = rig;
        _local = new Quaternion[rig.Count];
        _shifts = new Vector3[rig.Count];
        _rotations = new Quaternion[rig.Count];
        _positions = new Vector3[rig.Count];
        // A default quaternion is all zeros, which is no rotation and can't be normalised.
        Array.Fill(_local, Quaternion.Identity);
        Solve();
    }

    public Rig Rig { get; }

    public Quaternion GetRotation(string bone) => _rotations[Rig[bone]];

    public Vector3 GetPosition(string bone) => _positions[Rig[bone]];

    /// <summary>Relative to the parent bone, as clips keep it.</summary>
    public Quaternion GetLocalRotation(int bone) => _local[bone];

    public Vector3 GetLocalPosition(int bone)
    {
        int parent = Rig.Parents[bone];
        return Rig.Positions[bone] - (parent < 0 ? Vector3.Zero : Rig.Positions[parent]) + _shifts[bone];
    }

    public void Turn(string bone, Quaternion rotation)
    {
        int index = Rig[bone];
        int parent = Rig.Parents[index];
        // Undoes the parent's rotation, so that parent times local gives the wanted one in Solve.
        _local[index] = parent < 0 ? rotation : Quaternion.Normalize(Quaternion.Conjugate(_rotations[parent]) * rotation);
        Solve();
    }

    public void Place(string bone, Vector3 position)
    {
        int index = Rig[bone];
        int parent = Rig.Parents[index];
        // Runs the sum in Solve backwards: the wanted offset is turned into the parent's frame and
        // the rest offset taken off.
        _shifts[index] = parent < 0
            ? position - Rig.Positions[index]
            : Vector3.Transform(position - _positions[parent], Quaternion.Conjugate(_rotations[parent]))
                - (Rig.Positions[index] - Rig.Positions[parent]);
        Solve();
    }

    /// <summary>
    /// Bends a limb of two bones so that its end comes to a place, the joint towards the pole. Gives how far the limb is
    /// stretched: beyond 1 the place is out of reach.
    /// </summary>
    public float Reach(string upper, string lower, string end, Vector3 target, Vector3 pole, Vector3 poleAtRest)
    {
        Vector3 upperBone = Rig.At(lower) - Rig.At(upper);
        Vector3 lowerBone = Rig.At(end) - Rig.At(lower);
        float a = upperBone.Length(), b = lowerBone.Length();
        Vector3 start = GetPosition(upper);
        Vector3 way = target - start;
        float stretch = way.Length() / (a + b);
        // Keeps the triangle from collapsing: with both bones 0.3 long the distance stays between
        // 0.03 and 0.5988. The stretch is taken before this, so it can exceed 1.
        float distance = Math.Clamp(way.Length(), MathF.Abs(a - b) + 0.03f, (a + b) * 0.998f);
        Vector3 direction = ContentBuilder.Turn.Normal(way);
        Vector3 side = ContentBuilder.Turn.Normal(pole - (direction * Vector3.Dot(pole, direction)));
        // The law of cosines gives the angle at the upper joint. With both bones and the distance
        // at 0.3 the cosine is 0.5, so the joint lies 0.15 along the way and 0.26 to the side.
        float cosine = Math.Clamp(((a * a) + (distance * distance) - (b * b)) / (2f * a * distance), -1f, 1f);
        Vector3 joint = start + (direction * (a * cosine)) + (side * (a * MathF.Sqrt(1f - (cosine * cosine))));
        Vector3 hinge = Vector3.Cross(direction, side);
        Vector3 hingeAtRest = Vector3.Cross(ContentBuilder.Turn.Normal(Rig.At(end) - Rig.At(upper)), poleAtRest);
        // The hinge fixes the twist about the bone. The upper bone goes first, as the lower one's
        // local rotation is taken against it.
        Turn(upper, ContentBuilder.Turn.Between(upperBone, hingeAtRest, joint - start, hinge));
        Turn(lower, ContentBuilder.Turn.Between(lowerBone, hingeAtRest, start + (direction * distance) - joint, hinge));
        return stretch;
    }

    /// <summary>
    /// One pass is enough because a parent comes before its children in the rig.
    /// </summary>
    private void Solve()
    {
        for (int bone = 0; bone < Rig.Count; bone++)
        {
            int parent = Rig.Parents[bone];
            if (parent < 0)
            {
                _rotations[bone] = _local[bone];
                _positions[bone] = Rig.Positions[bone] + _shifts[bone];
                continue;
            }

            Vector3 offset = Rig.Positions[bone] - Rig.Positions[parent] + _shifts[bone];
            _rotations[bone] = Quaternion.Normalize(_rotations[parent] * _local[bone]);
            _positions[bone] = _positions[parent] + Vector3.Transform(offset, _rotations[parent]);
        }
    }
}
