/*
 * Packs a mesh's corners and uploads them with its indices under one vertex array, to which
 * whoever draws adds instance data, as no buffer for that is made here.
 */
using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A mesh in the drawing library's memory.</summary>
internal sealed class GpuMesh
{
    private readonly GpuHoldings _holdings;

    public GpuMesh(Gpu gpu, ReadOnlySpan<MeshCorner> corners, ReadOnlySpan<int> indices)
    {
        var packed = new PackedCorner[corners.Length];
        for (int i = 0; i < packed.Length; i++)
        {
            packed[i] = new PackedCorner(corners[i]);
        }

        _holdings = new GpuHoldings(gpu);
        // Comes before the buffers, as it records the corner layout and the index buffer.
        VertexArray = _holdings.MakeVertexArray();
        _holdings.MakeBuffer<PackedCorner>(BufferTargetARB.ArrayBuffer, packed);
        PackedCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Instance.Enable(gpu.Gl);
    }

    public Gpu Gpu => _holdings.Gpu;

    public uint VertexArray { get; }

    public void Release() => _holdings.Release();
}
