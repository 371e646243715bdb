using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Draws the world at the end of each frame: first what the cameras see, then the overlays. Without a window it only keeps
/// account of what would be seen.
/// </summary>
public sealed class Drawing : WorldSystem
{
    private readonly List<IOverlay> _overlays = new();
    private Gpu? _gpu;
    private OverlayPainter? _painter;

    protected internal override int Order => 100;

    /// <summary>Later ones are drawn over earlier ones.</summary>
    public void AddOverlay(IOverlay overlay) => _overlays.Add(overlay);

    public void RemoveOverlay(IOverlay overlay) => _overlays.Remove(overlay);

    /// <summary>The picture in the window as it was drawn last; none where there is no window.</summary>
    public unsafe Texture? ReadWindow()
    {
        if (_gpu is not { } gpu)
        {
            return null;
        }

        int width = World.Window.Width;
        int height = World.Window.Height;
        int row = width * 4;
        var fromBottom = new byte[row * height];
        gpu.Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, 0);
        fixed (byte* start = fromBottom)
        {
            gpu.Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        }

        var pixels = new byte[fromBottom.Length];
        for (int y = 0; y < height; y++)
        {
            fromBottom.AsSpan((height - 1 - y) * row, row).CopyTo(pixels.AsSpan(y * row));
        }

        return new Texture(width, height, pixels);
    }

    protected internal override void OnDraw()
    {
        if (_gpu is not { } gpu)
        {
            return;
        }

        gpu.Release();
        gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gpu.Gl.Clear(ClearBufferMask.ColorBufferBit);
        _painter!.Begin(World.Window.Width, World.Window.Height);
        foreach (IOverlay overlay in _overlays)
        {
            overlay.Draw(_painter);
        }

        _painter.End();
    }

    protected override void OnAttached()
    {
        if (World.Window.Gl is { } gl)
        {
            _gpu = new Gpu(gl);
            _painter = new OverlayPainter(_gpu);
        }
    }
}
