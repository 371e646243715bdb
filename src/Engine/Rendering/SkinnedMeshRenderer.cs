using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Shows a shape on the bones below its entity, which it finds by their names.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    [Authored] private SkinnedMesh? _mesh;

    private Transform?[] _bones = [];
    private Matrix4x4[] _matrices = [];

    public SkinnedMesh? Mesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            _bones = [];
        }
    }

    protected override int PartCount => 1;

    /// <summary>Round the body wherever its bones have gone: the hips lead, and limbs reach a little farther than at rest.</summary>
    internal Vector4 Sphere
    {
        get
        {
            Transform middle = _bones.Length > 1 && _bones[1] is { IsDead: false } hips ? hips : Transform;
            return new Vector4(middle.Position, _mesh!.Radius * Transform.Scale.Y * 0.8f);
        }
    }

    /// <summary>Where the corners lie in the stream of this frame, and which level of detail it is.</summary>
    internal int FirstCorner { get; set; }

    internal SkinnedMesh? Shown { get; set; }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Skins.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Skins.Remove(this);

    protected override Material? GetDefaultMaterial(int part) => Material.Plain;

    protected override void OnLookChanged()
    {
    }

    /// <summary>Moves the corners of a level into the stream.</summary>
    internal void Pose(SkinnedMesh level, Span<PackedCorner> corners)
    {
        for (int i = 0; i < _matrices.Length; i++)
        {
            Transform bone = _bones[i] is { IsDead: false } found ? found : Transform;
            _matrices[i] = level.ToBones[i] * bone.LocalToWorld;
        }

        level.Pose(_matrices, corners);
    }

    /// <summary>False while there is no shape.</summary>
    internal bool FindBones()
    {
        if (_mesh is null || _mesh == null)
        {
            return false;
        }

        if (_bones.Length == 0)
        {
            _bones = new Transform?[_mesh.BoneNames.Count];
            _matrices = new Matrix4x4[_bones.Length];
            for (int i = 0; i < _bones.Length; i++)
            {
                _bones[i] = Entity.FindInChildren(_mesh.BoneNames[i])?.Transform;
            }
        }

        return true;
    }
}
