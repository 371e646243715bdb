using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A shape that bones move, as a modelling program writes it: several parts with materials and textures, up to four bones for
/// each corner, levels of detail. Its corners may be shared between facets, which the light then makes flat again: so few
/// corners have to be moved each frame.
/// </summary>
public sealed class SkinnedMesh : DataAsset, IFileAsset
{
    /// <summary>Hands and feet can get farther from the body's middle than they are at rest.</summary>
    private const float Reach = 1.25f;

    private readonly Material?[] _materials;

    internal SkinnedMesh(SkinLevel[] levels, Material?[] materials, string[] bones, Matrix4x4[] toBones, Vector3[] outline)
    {
        _materials = materials;
        Levels = levels;
        BoneNames = bones;
        ToBones = toBones;
        if (outline.Length > 0)
        {
            FindMiddle(outline);
        }
    }

    public static AssetKind FileKind { get; } = new(SkinReader.Read, ".glb", ".gltf");

    public IReadOnlyList<string> BoneNames { get; }

    /// <summary>One for each part, the same in all levels of detail.</summary>
    public IReadOnlyList<Material?> Materials => _materials;

    /// <summary>The finest first.</summary>
    internal SkinLevel[] Levels { get; }

    /// <summary>From the shape at rest into the space of each bone.</summary>
    internal Matrix4x4[] ToBones { get; }

    /// <summary>The bone in the middle of the shape at rest, and how far all else can get from it.</summary>
    internal int MiddleBone { get; private set; }

    internal float Radius { get; private set; }

    private void FindMiddle(Vector3[] outline)
    {
        Vector3 middle = (outline.Aggregate(Vector3.Min) + outline.Aggregate(Vector3.Max)) / 2f;
        Vector3[] joints = Array.ConvertAll(ToBones,
            matrix => Matrix4x4.Invert(matrix, out Matrix4x4 rest) ? rest.Translation : default);
        MiddleBone = Array.IndexOf(joints, joints.MinBy(joint => Vector3.DistanceSquared(joint, middle)));
        Radius = outline.Max(corner => Vector3.Distance(corner, joints[MiddleBone])) * Reach;
    }
}
