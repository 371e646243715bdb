using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A <see cref="SkinnedMesh"/> as it looks within a range of distances.</summary>
internal sealed class SkinLevel(PackedCorner[] corners, Vector3[]? normals, SkinBinding[] bindings, int[] indices,
    MeshPart[] parts)
{
    private GpuHoldings? _holdings;
    private uint _indexBuffer;

    public int CornerCount => corners.Length;

    public int TriangleCount => indices.Length / 3;

    /// <summary>The same materials in the same order in each level, so some may be empty.</summary>
    public IReadOnlyList<MeshPart> Parts => parts;

    /// <summary>From this distance on the next level is drawn.</summary>
    public float Until { get; init; }

    /// <summary>How much the file's normals count: 0 gives flat facets, 1 a smooth skin.</summary>
    public float Softness { get; init; }

    /// <summary>Moves all corners to where the bones are now.</summary>
    public void Pose(ReadOnlySpan<Matrix4x4> bones, Span<PackedCorner> posed)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            ref readonly SkinBinding binding = ref bindings[i];
            if (binding.Shares.Y > 0f)
            {
                Pose(i, Blend(bones, binding), posed);
            }
            else
            {
                Pose(i, bones[binding.First], posed);
            }
        }
    }

    /// <summary>The drawing library's list of indices.</summary>
    public uint GetIndexBuffer(Gpu gpu)
    {
        if (_holdings?.Gpu != gpu)
        {
            _holdings = new GpuHoldings(gpu);
            _indexBuffer = _holdings.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, indices);
        }

        return _indexBuffer;
    }

    private static Matrix4x4 Blend(ReadOnlySpan<Matrix4x4> bones, in SkinBinding binding)
    {
        Matrix4x4 matrix = (bones[binding.First] * binding.Shares.X) + (bones[binding.Second] * binding.Shares.Y);
        return binding.Shares.Z > 0f
            ? matrix + (bones[binding.Third] * binding.Shares.Z) + (bones[binding.Fourth] * binding.Shares.W)
            : matrix;
    }

    private void Pose(int corner, in Matrix4x4 matrix, Span<PackedCorner> posed)
    {
        ref readonly PackedCorner rest = ref corners[corner];
        Vector3 position = Vector3.Transform(rest.Position, matrix);
        posed[corner] = normals is null
            ? new PackedCorner(rest, position)
            : new PackedCorner(rest, position, Vector3.Normalize(Vector3.TransformNormal(normals[corner], matrix)));
    }
}
