using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SharpGLTF.Schema2;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// A shape that bones move. Its corners are shared between facets, which the light makes flat again: so few corners have to
/// be moved each frame.
/// </summary>
public sealed class SkinnedMesh : DataAsset, IFileAsset
{
    private readonly Vector3[] _positions;
    private readonly SkinBinding[] _bindings;
    private readonly uint[] _colors;
    private GpuHoldings? _holdings;
    private uint _indexBuffer;

    private SkinnedMesh(Vector3[] positions, SkinBinding[] bindings, uint[] colors, ushort[] indices, string[] bones, Matrix4x4[] toBones)
    {
        _positions = positions;
        _bindings = bindings;
        _colors = colors;
        Indices = indices;
        BoneNames = bones;
        ToBones = toBones;
        Radius = positions.Length == 0 ? 0f : positions.Max(position => position.Length());
    }

    public static AssetKind FileKind { get; } = new(Read, ".glb", ".gltf");

    public IReadOnlyList<string> BoneNames { get; }

    public int CornerCount => _positions.Length;

    /// <summary>A simpler shape on the same bones for the distance.</summary>
    public SkinnedMesh? Coarser { get; private init; }

    internal ushort[] Indices { get; }

    /// <summary>From the shape at rest into the space of each bone.</summary>
    internal Matrix4x4[] ToBones { get; }

    /// <summary>From the pivot to the farthest corner at rest.</summary>
    internal float Radius { get; }

    /// <summary>Reads the levels of a skin from a glTF file, mirrored as everything is.</summary>
    internal static DataAsset Read(string path, string file)
    {
        ModelRoot model = ModelRoot.Load(file, SharpGLTF.Validation.ValidationMode.Skip);
        Node[] nodes = model.LogicalNodes.Where(node => node.Mesh is not null && node.Skin is not null)
            .OrderByDescending(node => node.Name, StringComparer.Ordinal).ToArray();
        SkinnedMesh? mesh = null;
        foreach (Node node in nodes)
        {
            bool isLevel = node.Name.Contains(ModelReader.LevelMark, StringComparison.Ordinal);
            mesh = Read(node, isLevel ? mesh : null);
        }

        return mesh ?? throw new ContentException("the model has nothing that hangs on bones");
    }

    /// <summary>The drawing library's list of indices.</summary>
    internal uint GetIndexBuffer(Gpu gpu)
    {
        if (_holdings?.Gpu != gpu)
        {
            _holdings = new GpuHoldings(gpu);
            _indexBuffer = _holdings.MakeBuffer<ushort>(BufferTargetARB.ElementArrayBuffer, Indices);
        }

        return _indexBuffer;
    }

    /// <summary>Moves all corners to where the bones are now.</summary>
    internal void Pose(ReadOnlySpan<Matrix4x4> bones, Span<PackedCorner> corners)
    {
        for (int i = 0; i < _positions.Length; i++)
        {
            ref readonly SkinBinding binding = ref _bindings[i];
            Vector3 position = Vector3.Transform(_positions[i], bones[binding.First]);
            if (binding.SecondShare > 0f)
            {
                position = Vector3.Lerp(position, Vector3.Transform(_positions[i], bones[binding.Second]), binding.SecondShare);
            }

            corners[i] = new PackedCorner(position, _colors[i]);
        }
    }

    private static SkinnedMesh Read(Node node, SkinnedMesh? coarser)
    {
        MeshPrimitive primitive = node.Mesh.Primitives[0];
        Vector3[] positions = primitive.GetVertexAccessor("POSITION").AsVector3Array().Select(Mirror.Of).ToArray();
        IList<Vector4> joints = primitive.GetVertexAccessor("JOINTS_0").AsVector4Array();
        IList<Vector4> weights = primitive.GetVertexAccessor("WEIGHTS_0").AsVector4Array();
        IList<Vector4>? colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        var bindings = new SkinBinding[positions.Length];
        for (int i = 0; i < bindings.Length; i++)
        {
            bindings[i] = SkinBinding.Of(joints[i], weights[i]);
        }

        ushort[] indices = primitive.GetTriangleIndices()
            .SelectMany(triangle => new[] { (ushort)triangle.A, (ushort)triangle.C, (ushort)triangle.B }).ToArray();
        var toBones = new Matrix4x4[node.Skin.Joints.Count];
        for (int i = 0; i < toBones.Length; i++)
        {
            toBones[i] = Mirror.Of(node.Skin.InverseBindMatrices[i]);
        }

        return new SkinnedMesh(
            positions,
            bindings,
            positions.Select((_, i) => PackedCorner.PackColor(colors?[i] ?? Vector4.One)).ToArray(),
            indices,
            node.Skin.Joints.Select(joint => joint.Name).ToArray(),
            toBones) { Coarser = coarser };
    }
}
