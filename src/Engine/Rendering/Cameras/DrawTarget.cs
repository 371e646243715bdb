using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// What the cameras of one picture draw into, one after the other: a colour and a depth buffer, and a second colour buffer
/// for the finished picture. Textures are drawn upside down, so that they read like pictures from files.
/// </summary>
internal sealed unsafe class DrawTarget(Gpu gpu, bool isUpsideDown)
{
    private GpuHoldings? _holdings;
    private uint _frame;
    private uint _color;
    private uint _finishedFrame;
    private uint _finishedColor;
    private bool _isFinished;

    public Gpu Gpu => gpu;

    public bool IsUpsideDown => isUpsideDown;

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>One of the cameras that draw into it asks for that.</summary>
    public bool WantsSmoothEdges { get; set; }

    /// <summary>The vignette and the colour fringes that the picture gets.</summary>
    public Vector2 Lens { get; set; }

    /// <summary>The texture with the depths of what was drawn.</summary>
    public uint Depth { get; private set; }

    /// <summary>The texture with the finished picture.</summary>
    public uint Result => _isFinished ? _finishedColor : _color;

    public void Resize(int width, int height)
    {
        if (width == Width && height == Height)
        {
            return;
        }

        Release();
        Width = width;
        Height = height;
        _isFinished = false;
        _holdings = new GpuHoldings(gpu);
        _color = _holdings.MakeTarget(width, height, InternalFormat.Rgba8);
        _frame = _holdings.MakeFrame(FramebufferAttachment.ColorAttachment0, _color);
        Depth = _holdings.AddDepth(width, height);
        gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void Use()
    {
        gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gpu.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
        _isFinished = false;
    }

    /// <summary>
    /// Softens the steps along edges, which costs a tenth of what drawing with several samples a pixel costs, and looks through
    /// the lens, if there is one.
    /// </summary>
    public void Finish()
    {
        if (!WantsSmoothEdges && Lens == Vector2.Zero)
        {
            return;
        }

        GL gl = gpu.Gl;
        if (_finishedFrame == 0)
        {
            _finishedColor = _holdings!.MakeTarget(Width, Height, InternalFormat.Rgba8);
            _finishedFrame = _holdings.MakeFrame(FramebufferAttachment.ColorAttachment0, _finishedColor);
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _finishedFrame);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.CullFace);
        string switches = (WantsSmoothEdges ? "SMOOTH" : "") + (Lens == Vector2.Zero ? "" : " LENS");
        GpuProgram program = gpu.GetProgram("FullScreen.vert", "Finish.frag", switches);
        program.Use();
        program.Set("lens", new Vector4(Lens, 0f, 0f));
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, _color);
        gl.BindVertexArray(gpu.EmptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.CullFace);
        gl.Enable(EnableCap.DepthTest);
        _isFinished = true;
    }

    /// <summary>Stretches the picture over the window.</summary>
    public void Show(int windowWidth, int windowHeight)
    {
        GL gl = gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _isFinished ? _finishedFrame : _frame);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        gl.BlitFramebuffer(
            0,
            0,
            Width,
            Height,
            0,
            0,
            windowWidth,
            windowHeight,
            ClearBufferMask.ColorBufferBit,
            Width == windowWidth && Height == windowHeight ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
    }

    /// <summary>Copies the colours into another target, stretched.</summary>
    public void CopyTo(DrawTarget target)
    {
        gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frame);
        gpu.Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, target._frame);
        gpu.Gl.BlitFramebuffer(
            0, 0, Width, Height, 0, 0, target.Width, target.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
    }

    public void Read(Span<byte> pixels)
    {
        GL gl = gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _isFinished ? _finishedFrame : _frame);
        fixed (byte* start = pixels)
        {
            gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        }
    }

    public void Release()
    {
        _holdings?.Release();
        _holdings = null;
        _frame = _finishedFrame = 0;
        Width = Height = 0;
    }
}
