using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Draws flat textured shapes in the order in which they come. What follows one another with the same texture goes out as
/// one call. Positions are pixels of the window, from its bottom left corner.
/// </summary>
public sealed unsafe class OverlayPainter
{
    private readonly Gpu _gpu;
    private readonly uint _vertexArray;
    private readonly uint _cornerBuffer;
    private readonly uint _indexBuffer;
    private readonly uint _sampler;
    private OverlayCorner[] _corners = new OverlayCorner[4096];
    private int[] _indices = new int[6144];
    private int _cornerCount;
    private int _indexCount;
    private Texture _texture;
    private Matrix4x4 _place;
    private string _switches = "";

    internal OverlayPainter(Gpu gpu)
    {
        _gpu = gpu;
        _texture = gpu.White;
        GL gl = gpu.Gl;
        _vertexArray = gl.GenVertexArray();
        gl.BindVertexArray(_vertexArray);
        _cornerBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _cornerBuffer);
        _indexBuffer = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indexBuffer);
        uint size = (uint)sizeof(OverlayCorner);
        gl.EnableVertexAttribArray(0);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.EnableVertexAttribArray(1);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.EnableVertexAttribArray(2);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)20);

        // Pictures of the interface end at their edge, while textures of the world go on.
        _sampler = gl.GenSampler();
        gl.SamplerParameter(_sampler, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(_sampler, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(_sampler, SamplerParameterI.MinFilter, (int)GLEnum.LinearMipmapNearest);
        gl.SamplerParameter(_sampler, SamplerParameterI.MagFilter, (int)GLEnum.Linear);
    }

    /// <summary>Adds triangles; without a texture they are plain. The indices count from the first of these corners.</summary>
    public void Add(Texture? texture, ReadOnlySpan<OverlayCorner> corners, ReadOnlySpan<ushort> indices)
    {
        texture = texture != null ? texture! : _gpu.White;
        if (!ReferenceEquals(texture, _texture))
        {
            Flush();
            _texture = texture;
        }

        Grow(ref _corners, _cornerCount + corners.Length);
        Grow(ref _indices, _indexCount + indices.Length);
        corners.CopyTo(_corners.AsSpan(_cornerCount));
        for (int i = 0; i < indices.Length; i++)
        {
            _indices[_indexCount + i] = _cornerCount + indices[i];
        }

        _cornerCount += corners.Length;
        _indexCount += indices.Length;
    }

    internal void Begin(int width, int height)
    {
        _place = Matrix4x4.CreateScale(2f / width, 2f / height, 0f) * Matrix4x4.CreateTranslation(-1f, -1f, 0f);
        _switches = "";
        GL gl = _gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, (uint)width, (uint)height);
        gl.Disable(EnableCap.DepthTest);
        BeginBlending();
    }

    /// <summary>Begins with shapes that stand in the world, in the view of the camera that draws just now.</summary>
    internal void BeginInWorld()
    {
        _switches = "WORLD";
        _gpu.Gl.DepthMask(false);
        BeginBlending();
    }

    /// <summary>Positions are from now on those of a plane in the world.</summary>
    internal void SetPlane(in Matrix4x4 toWorld)
    {
        Flush();
        _place = toWorld;
    }

    internal void End()
    {
        Flush();
        GL gl = _gpu.Gl;
        gl.BindSampler(0, 0);
        gl.Disable(EnableCap.Blend);
        gl.Enable(EnableCap.CullFace);
        gl.Enable(EnableCap.DepthTest);
        gl.DepthMask(true);
    }

    private void BeginBlending()
    {
        GL gl = _gpu.Gl;
        gl.Disable(EnableCap.CullFace);
        _gpu.BeginBlending();
        gl.BindSampler(0, _sampler);
    }

    internal static void Grow<T>(ref T[] array, int needed)
    {
        if (needed > array.Length)
        {
            Array.Resize(ref array, Math.Max(needed, array.Length * 2));
        }
    }

    private void Flush()
    {
        if (_indexCount == 0)
        {
            return;
        }

        GL gl = _gpu.Gl;
        GpuProgram program = _gpu.GetProgram("Overlay.vert", "Overlay.frag", _switches);
        program.Use();
        program.Set("place", _place);
        _gpu.Bind(_texture, 0);
        gl.BindVertexArray(_vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _cornerBuffer);
        fixed (OverlayCorner* corners = _corners)
        fixed (int* indices = _indices)
        {
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(_cornerCount * sizeof(OverlayCorner)), corners, BufferUsageARB.StreamDraw);
            gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(_indexCount * sizeof(int)), indices, BufferUsageARB.StreamDraw);
        }

        gl.DrawElements(PrimitiveType.Triangles, (uint)_indexCount, DrawElementsType.UnsignedInt, null);
        _cornerCount = 0;
        _indexCount = 0;
    }
}
