using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>What its owner has in the drawing library's memory. It goes with the owner, or when it is released.</summary>
internal sealed unsafe class GpuHoldings(Gpu gpu)
{
    private readonly List<(uint Name, Action<GL, uint> Delete)> _held = new();

    ~GpuHoldings()
    {
        Release();
    }

    public Gpu Gpu => gpu;

    /// <summary>It is bound and takes in the buffers that follow.</summary>
    public uint MakeVertexArray()
    {
        uint vertexArray = Hold(gpu.Gl.GenVertexArray(), static (gl, name) => gl.DeleteVertexArray(name));
        gpu.Gl.BindVertexArray(vertexArray);
        return vertexArray;
    }

    /// <inheritdoc cref="Gpu.MakeBuffer"/>
    public uint MakeBuffer<T>(BufferTargetARB target, ReadOnlySpan<T> data)
        where T : unmanaged
    {
        return Hold(gpu.MakeBuffer(target, data), static (gl, name) => gl.DeleteBuffer(name));
    }

    /// <summary>Room for what is written later, again and again.</summary>
    public uint MakeBuffer<T>(BufferTargetARB target, int count)
        where T : unmanaged
    {
        uint buffer = Hold(gpu.Gl.GenBuffer(), static (gl, name) => gl.DeleteBuffer(name));
        gpu.Gl.BindBuffer(target, buffer);
        gpu.Gl.BufferData(target, (nuint)count * (nuint)sizeof(T), null, BufferUsageARB.DynamicDraw);
        return buffer;
    }

    /// <inheritdoc cref="Gpu.MakeTarget"/>
    public uint MakeTarget(int width, int height, InternalFormat format)
    {
        return Hold(gpu.MakeTarget(width, height, format), static (gl, name) => gl.DeleteTexture(name));
    }

    /// <inheritdoc cref="Gpu.MakeFrame"/>
    public uint MakeFrame(FramebufferAttachment part, uint texture)
    {
        return Hold(gpu.MakeFrame(part, texture), static (gl, name) => gl.DeleteFramebuffer(name));
    }

    /// <summary>Gives the bound frame a depth buffer, and its texture to the caller.</summary>
    public uint AddDepth(int width, int height)
    {
        uint depth = MakeTarget(width, height, InternalFormat.DepthComponent24);
        gpu.Gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer, FramebufferAttachment.DepthAttachment, TextureTarget.Texture2D, depth, 0);
        return depth;
    }

    public void Release()
    {
        GC.SuppressFinalize(this);
        gpu.ReleaseLater(gl =>
        {
            _held.ForEach(held => held.Delete(gl, held.Name));
            _held.Clear();
        });
    }

    private uint Hold(uint name, Action<GL, uint> delete)
    {
        _held.Add((name, delete));
        return name;
    }
}
