/*
 * Packs a mesh's corners and uploads them with their indices under one vertex array. That array
 * must be bound before the buffers are made, since it records them. Release, or the finalizer,
 * leaves the deletion to Gpu.ReleaseLater.
 */
using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A mesh in the drawing library's memory.</summary>
internal sealed class GpuMesh
{
    private uint _vertexArray;
    private readonly uint _corners;
    private readonly uint _indices;

    public GpuMesh(Gpu gpu, ReadOnlySpan<MeshCorner> corners, ReadOnlySpan<int> indices)
    {
        Gpu = gpu;
        var packed = new PackedCorner[corners.Length];
        for (int i = 0; i < packed.Length; i++)
        {
            packed[i] = new PackedCorner(corners[i]);
        }

        _vertexArray = gpu.Gl.GenVertexArray();
        gpu.Gl.BindVertexArray(_vertexArray);
        _corners = gpu.MakeBuffer<PackedCorner>(BufferTargetARB.ArrayBuffer, packed);
        PackedCorner.Describe(gpu.Gl);
        _indices = gpu.MakeBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Instance.Enable(gpu.Gl);
    }

    ~GpuMesh()
    {
        Release();
    }

    public Gpu Gpu { get; }

    public uint VertexArray => _vertexArray;

    public void Release()
    {
        if (_vertexArray == 0)
        {
            return;
        }

        (uint vertexArray, uint corners, uint indices) = (_vertexArray, _corners, _indices);
        // Zero marks the mesh as released, so a second call does nothing. The action works on the
        // copies above, as it may run after this field is cleared.
        _vertexArray = 0;
        Gpu.ReleaseLater(gl =>
        {
            gl.DeleteVertexArray(vertexArray);
            gl.DeleteBuffer(corners);
            gl.DeleteBuffer(indices);
        });
        GC.SuppressFinalize(this);
    }
}
