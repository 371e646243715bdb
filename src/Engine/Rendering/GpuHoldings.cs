using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>What its owner has in the drawing library's memory. It goes with the owner, or when it is released.</summary>
internal sealed unsafe class GpuHoldings(Gpu gpu)
{
    private readonly List<uint> _vertexArrays = new();
    private readonly List<uint> _buffers = new();
    private readonly List<uint> _textures = new();

    ~GpuHoldings()
    {
        Release();
    }

    public Gpu Gpu => gpu;

    /// <summary>It is bound and takes in the buffers that follow.</summary>
    public uint MakeVertexArray()
    {
        uint vertexArray = gpu.Gl.GenVertexArray();
        _vertexArrays.Add(vertexArray);
        gpu.Gl.BindVertexArray(vertexArray);
        return vertexArray;
    }

    /// <inheritdoc cref="Gpu.MakeBuffer"/>
    public uint MakeBuffer<T>(BufferTargetARB target, ReadOnlySpan<T> data)
        where T : unmanaged
    {
        uint buffer = gpu.MakeBuffer(target, data);
        _buffers.Add(buffer);
        return buffer;
    }

    /// <summary>Room for what is written later, again and again.</summary>
    public uint MakeBuffer(BufferTargetARB target, int bytes)
    {
        uint buffer = gpu.Gl.GenBuffer();
        _buffers.Add(buffer);
        gpu.Gl.BindBuffer(target, buffer);
        gpu.Gl.BufferData(target, (nuint)bytes, null, BufferUsageARB.DynamicDraw);
        return buffer;
    }

    /// <inheritdoc cref="Gpu.MakeTarget"/>
    public uint MakeTarget(int width, int height, InternalFormat format)
    {
        uint texture = gpu.MakeTarget(width, height, format);
        _textures.Add(texture);
        return texture;
    }

    public void Release()
    {
        GC.SuppressFinalize(this);
        gpu.ReleaseLater(gl =>
        {
            _vertexArrays.ForEach(gl.DeleteVertexArray);
            _buffers.ForEach(gl.DeleteBuffer);
            _textures.ForEach(gl.DeleteTexture);
            _vertexArrays.Clear();
            _buffers.Clear();
            _textures.Clear();
        });
    }
}
