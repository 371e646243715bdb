using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A movement of a skeleton in evenly spaced frames. What the root bone travels and turns in one pass is taken out and
/// kept, so that blends can match steps to the speed over the ground and the body can be moved by them.
/// </summary>
public sealed class AnimationClip : DataAsset, IFileAsset
{
    private readonly Dictionary<int, Vector3[]> _paths = new();

    internal AnimationClip(
        Skeleton skeleton, float length, bool loops, Quaternion[] rotations, int[] moving, Vector3[] positions, Vector3 stride, float turn,
        ClipEvent[] events)
    {
        Skeleton = skeleton;
        Length = length;
        Loops = loops;
        Rotations = rotations;
        Moving = moving;
        Positions = positions;
        Stride = stride;
        Turn = turn;
        Events = events;
        FrameCount = (rotations.Length / skeleton.Count) - 1;
    }

    public static AssetKind FileKind { get; } = new(ClipReader.Read, ".glb", ".gltf");

    public Skeleton Skeleton { get; }

    /// <summary>Seconds of one pass.</summary>
    public float Length { get; }

    public bool Loops { get; }

    /// <summary>The way over the ground in one pass.</summary>
    public Vector3 Stride { get; }

    /// <summary>How far the body turns about the upright in one pass, in radians.</summary>
    public float Turn { get; }

    internal ClipEvent[] Events { get; }

    /// <summary>Metres a second at the clip's own pace.</summary>
    public float Speed => Length > 0f ? Stride.Length() / Length : 0f;

    /// <summary>Steps between frames: there is one frame more.</summary>
    internal int FrameCount { get; }

    /// <summary>Frame by frame, all bones, relative to their parents. Neighbouring frames lie on the same side.</summary>
    internal Quaternion[] Rotations { get; }

    /// <summary>The few bones that also move against their parents: hips, weapon, magazine …</summary>
    internal int[] Moving { get; }

    internal Vector3[] Positions { get; }

    /// <summary>The same movement for a skeleton that has at least the bones of this one, in any order.</summary>
    internal AnimationClip FitTo(Skeleton skeleton)
    {
        if (ReferenceEquals(skeleton, Skeleton) || skeleton.Names.SequenceEqual(Skeleton.Names))
        {
            return this;
        }

        var rotations = new Quaternion[(FrameCount + 1) * skeleton.Count];
        for (int bone = 0; bone < skeleton.Count; bone++)
        {
            int own = Skeleton.Find(skeleton.Names[bone]);
            for (int frame = 0; frame <= FrameCount; frame++)
            {
                rotations[(frame * skeleton.Count) + bone] = own < 0 ? skeleton.RestRotations[bone] : Rotations[(frame * Skeleton.Count) + own];
            }
        }

        int[] moving = Array.ConvertAll(Moving, bone => skeleton.Find(Skeleton.Names[bone]));
        Vector3[] positions = Positions.Select((position, i) =>
            position - Skeleton.RestPositions[Moving[i % Moving.Length]] + skeleton.RestPositions[moving[i % moving.Length]]).ToArray();
        return new AnimationClip(skeleton, Length, Loops, rotations, moving, positions, Stride, Turn, Events) { Name = Name };
    }

    /// <summary>Where a bone is in the body's own space, frame by frame. Made when first asked for.</summary>
    internal Vector3[] GetPath(int bone)
    {
        if (!_paths.TryGetValue(bone, out Vector3[]? path))
        {
            path = new Vector3[FrameCount + 1];
            for (int frame = 0; frame <= FrameCount; frame++)
            {
                path[frame] = GetPlace(bone, frame);
            }

            _paths[bone] = path;
        }

        return path;
    }

    private Vector3 GetPlace(int bone, int frame)
    {
        Vector3 place = Vector3.Zero;
        for (int current = bone; current >= 0; current = Skeleton.Parents[current])
        {
            int parent = Skeleton.Parents[current];
            int moving = Array.IndexOf(Moving, current);
            Vector3 offset = moving < 0 ? Skeleton.RestPositions[current] : Positions[(frame * Moving.Length) + moving];
            place += offset;
            if (parent >= 0)
            {
                place = Vector3.Transform(place, Rotations[(frame * Skeleton.Count) + parent]);
            }
        }

        return place;
    }
}
