using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A window without a screen. Every request is granted at once, and a test may play the desktop's part.</summary>
public sealed class HeadlessWindow(int width = 1280, int height = 720) : IWindow
{
    public GL? Gl => null;

    public int Width { get; set; } = width;

    public int Height { get; set; } = height;

    public bool IsFullScreen { get; set; }

    public bool IsMinimized { get; set; }

    public bool VerticalSync { get; set; }

    public int FrameRateTarget { get; set; }

    public bool IsClosing { get; private set; }

    public void Close() => IsClosing = true;

    public string Clipboard { get; set; } = "";

    public string NameKey(Key key) => Enum.GetName(key) ?? "";

    /// <summary>What was opened last, for tests to look at.</summary>
    public Uri? OpenedAddress { get; private set; }

    public void OpenAddress(Uri address) => OpenedAddress = address;

    public void ReadEvents(InputState input)
    {
    }

    public void ShowFrame()
    {
    }

    public void Dispose()
    {
    }
}
