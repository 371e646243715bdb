using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A shape made of triangles, in one part for each material. Seen from its front, the corners of a triangle go round clockwise.
/// A mesh doesn't change; what moves its corners makes its own stream of them.
/// </summary>
public sealed class Mesh : DataAsset, IFileAsset
{
    private readonly MeshCorner[] _corners;
    private readonly int[] _indices;
    private readonly MeshPart[] _parts;
    private GpuMesh? _gpuMesh;

    public Mesh(MeshCorner[] corners, int[] indices, params MeshPart[] parts)
    {
        _corners = corners;
        _indices = indices;
        _parts = parts.Length > 0 ? parts : [new MeshPart(0, indices.Length)];
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (MeshCorner corner in corners)
        {
            // A spread corner may be turned any way.
            var reach = new Vector3(corner.Spread.Length());
            low = Vector3.Min(low, corner.Position - reach);
            high = Vector3.Max(high, corner.Position + reach);
        }

        Bounds = corners.Length == 0 ? default : new Bounds(low, high);
    }

    public static AssetKind FileKind { get; } = new(ModelReader.Read, ".glb");

    public ReadOnlySpan<MeshCorner> Corners => _corners;

    /// <summary>Three for each triangle.</summary>
    public ReadOnlySpan<int> Indices => _indices;

    public IReadOnlyList<MeshPart> Parts => _parts;

    public Bounds Bounds { get; }

    /// <summary>A simpler shape that is drawn instead of this one when it is small in the picture.</summary>
    public Mesh? Coarser { get; init; }

    /// <summary>The distance in metres from which that happens; 0 where the size decides.</summary>
    public float CoarseFrom { get; init; }

    /// <summary>All renderers that show this mesh, by their materials.</summary>
    internal List<MeshGroup> Groups { get; } = new();

    /// <summary>Round the mesh where a matrix puts it, with the radius in w.</summary>
    internal Vector4 GetSphere(in Matrix4x4 toWorld)
    {
        float x = new Vector3(toWorld.M11, toWorld.M12, toWorld.M13).LengthSquared();
        float y = new Vector3(toWorld.M21, toWorld.M22, toWorld.M23).LengthSquared();
        float z = new Vector3(toWorld.M31, toWorld.M32, toWorld.M33).LengthSquared();
        float scale = MathF.Sqrt(MathF.Max(x, MathF.Max(y, z)));
        return new Vector4(Vector3.Transform(Bounds.Center, toWorld), Bounds.Size.Length() * 0.5f * scale);
    }

    internal GpuMesh GetGpuMesh(Gpu gpu)
    {
        if (_gpuMesh is null || _gpuMesh.Gpu != gpu)
        {
            _gpuMesh = new GpuMesh(gpu, _corners, _indices);
        }

        return _gpuMesh;
    }

    protected internal override void OnRemoved()
    {
        _gpuMesh?.Release();
        _gpuMesh = null;
    }
}
