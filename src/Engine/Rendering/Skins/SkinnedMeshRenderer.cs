using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Shows a shape on the bones below its entity, which it finds by their names.</summary>
public sealed class SkinnedMeshRenderer : Renderer
{
    [Authored] private SkinnedMesh? _mesh;

    private Transform?[] _bones = [];
    private Matrix4x4[] _matrices = [];
    private int _matricesRound;

    public SkinnedMesh? Mesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            _bones = [];
        }
    }

    public override int PartCount => _mesh == null ? 0 : _mesh!.Materials.Count;

    /// <summary>Round the body wherever its bones have gone: who is thrown leaves his entity behind.</summary>
    internal Vector4 Sphere
    {
        get
        {
            Transform middle = _bones[_mesh!.MiddleBone] is { IsDead: false } bone ? bone : Transform;
            return new Vector4(middle.Position, _mesh.Radius * Transform.Scale.Y);
        }
    }

    /// <summary>For each level of detail, where its corners are if it has been posed in this round.</summary>
    internal PosedSkin[] Posed { get; private set; } = [];

    /// <summary>The level that the camera in turn draws.</summary>
    internal int Level { get; set; }

    protected internal override void OnEnabled() => World.Current.GetSystem<Drawing>().Skins.Add(this);

    protected internal override void OnDisabled() => World.Current.GetSystem<Drawing>().Skins.Remove(this);

    protected override Material? GetDefaultMaterial(int part)
    {
        return _mesh != null && part < _mesh!.Materials.Count && _mesh.Materials[part] is { } own ? own : Material.Plain;
    }

    protected override void OnLookChanged()
    {
    }

    /// <summary>Moves the corners of a level into a stream. The bones' places are worked out once in a round.</summary>
    internal void Pose(int level, int round, Span<PackedCorner> corners)
    {
        if (_matricesRound != round)
        {
            _matricesRound = round;
            for (int i = 0; i < _matrices.Length; i++)
            {
                Transform bone = _bones[i] is { IsDead: false } found ? found : Transform;
                _matrices[i] = _mesh!.ToBones[i] * bone.LocalToWorld;
            }
        }

        _mesh!.Levels[level].Pose(_matrices, corners);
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
            _matricesRound = 0;
            Posed = new PosedSkin[_mesh.Levels.Length];
            for (int i = 0; i < _bones.Length; i++)
            {
                _bones[i] = Entity.FindInChildren(_mesh.BoneNames[i])?.Transform;
            }
        }

        return true;
    }
}
