/*
 * Owns the OpenGL buffers of one picture and swaps between the raw and the smoothed version of it.
 * Resize has to come first, since it makes the buffers; Use then binds them for drawing, and
 * SmoothEdges may filter the colour into a second texture. From then on _isSmoothed steers Result,
 * Show and Read to that texture, until Use or a real Resize turns them back to the raw one.
 * Release hands the buffers to the Gpu for later deletion, and the finalizer takes the same way.
 */
using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// What the cameras of one picture draw into, one after the other: a colour and a depth buffer, and a second colour buffer
/// for the smoothed edges. Textures are drawn upside down, so that they read like pictures from files.
/// </summary>
internal sealed unsafe class DrawTarget(Gpu gpu, bool isUpsideDown)
{
    private uint _frame;
    private uint _color;
    private uint _depth;
    private uint _smoothFrame;
    private uint _smoothColor;
    private bool _isSmoothed;

    ~DrawTarget()
    {
        Release();
    }

    public Gpu Gpu => gpu;

    public bool IsUpsideDown => isUpsideDown;

    public int Width { get; private set; }

    public int Height { get; private set; }

    /// <summary>One of the cameras that draw into it asks for that.</summary>
    public bool WantsSmoothEdges { get; set; }

    /// <summary>The texture with the finished picture.</summary>
    public uint Result => _isSmoothed ? _smoothColor : _color;

    public void Resize(int width, int height)
    {
        // A repeated size costs nothing and keeps the picture. Release sets both sizes to 0, so
        // the same size after a Release makes new buffers.
        if (width == Width && height == Height)
        {
            return;
        }

        Release();
        Width = width;
        Height = height;
        _isSmoothed = false;
        _color = gpu.MakeTarget(width, height, InternalFormat.Rgba8);
        _frame = MakeFrame(_color);
        _depth = gpu.Gl.GenRenderbuffer();
        gpu.Gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _depth);
        gpu.Gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.DepthComponent24, (uint)width, (uint)height);
        // Attaches to the frame that MakeFrame has left bound, so nothing may bind another one in
        // between.
        gpu.Gl.FramebufferRenderbuffer(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.DepthAttachment,
            RenderbufferTarget.Renderbuffer,
            _depth);
        // New storage has undefined content, and a camera without a plain background colour clears
        // only the depth.
        gpu.Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    public void Use()
    {
        gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gpu.Gl.Viewport(0, 0, (uint)Width, (uint)Height);
        // What is drawn from here on goes into the raw colour, so an earlier smoothed copy no
        // longer counts.
        _isSmoothed = false;
    }

    /// <summary>Softens the steps along edges. This costs a tenth of what drawing with several samples a pixel costs.</summary>
    public void SmoothEdges()
    {
        GL gl = gpu.Gl;
        if (_smoothFrame == 0)
        {
            _smoothColor = gpu.MakeTarget(Width, Height, InternalFormat.Rgba8);
            _smoothFrame = MakeFrame(_smoothColor);
        }

        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _smoothFrame);
        gl.Viewport(0, 0, (uint)Width, (uint)Height);
        gl.Disable(EnableCap.DepthTest);
        // SetView changes which winding is the front with each target, so the triangle below could
        // be culled after some cameras. Both switches go back on afterwards, because Prepare turns
        // them on just once.
        gl.Disable(EnableCap.CullFace);
        gpu.GetProgram("FullScreen.vert", "Smooth.frag").Use();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, _color);
        gl.BindVertexArray(gpu.EmptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.CullFace);
        gl.Enable(EnableCap.DepthTest);
        _isSmoothed = true;
    }

    /// <summary>Stretches the picture over the window.</summary>
    public void Show(int windowWidth, int windowHeight)
    {
        GL gl = gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _isSmoothed ? _smoothFrame : _frame);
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

    /// <summary>
    /// The span must hold Width × Height × 4 bytes, as OpenGL writes through a bare pointer: 320 ×
    /// 180 takes 230400. The lowest row of the buffer comes first.
    /// </summary>
    public void Read(Span<byte> pixels)
    {
        GL gl = gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _isSmoothed ? _smoothFrame : _frame);
        fixed (byte* start = pixels)
        {
            gl.ReadPixels(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        }
    }

    public void Release()
    {
        // A frame of 0 means that nothing is held, so a second call, or the finalizer after a
        // Release, does nothing.
        if (_frame == 0)
        {
            return;
        }

        (uint frame, uint color, uint depth, uint smoothFrame, uint smoothColor) = (_frame, _color, _depth, _smoothFrame, _smoothColor);
        _frame = _smoothFrame = 0;
        Width = Height = 0;
        // Deletion waits for the Gpu, because the finalizer runs on a thread without the OpenGL
        // context. The names are copied to locals since Resize puts new ones into the fields right
        // after this. Deleting 0, as for a picture that was never smoothed, is ignored by OpenGL.
        gpu.ReleaseLater(gl =>
        {
            gl.DeleteFramebuffer(frame);
            gl.DeleteFramebuffer(smoothFrame);
            gl.DeleteTexture(color);
            gl.DeleteTexture(smoothColor);
            gl.DeleteRenderbuffer(depth);
        });
    }

    /// <summary>
    /// Leaves the new frame bound, which Resize relies on.
    /// </summary>
    private uint MakeFrame(uint color)
    {
        uint frame = gpu.Gl.GenFramebuffer();
        gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        gpu.Gl.FramebufferTexture2D(
            FramebufferTarget.Framebuffer,
            FramebufferAttachment.ColorAttachment0,
            TextureTarget.Texture2D,
            color,
            0);
        return frame;
    }
}
