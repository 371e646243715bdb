using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>
/// A world that is really drawn, as small as the window may be and unseen. Tests share one window, but only those on its
/// thread can draw in it: after a test that waits, others go on elsewhere.
/// </summary>
public sealed class DrawnWorld : IDisposable
{
    public const int Width = 320;
    public const int Height = 180;

    [ThreadStatic] private static SdlWindow? s_window;

    private readonly TestWorld _test;

    public DrawnWorld()
    {
        s_window ??= OpenWindow();
        _test = new TestWorld(s_window);
    }

    public World World => _test.World;

    public Drawing Drawing => World.GetSystem<Drawing>();

    /// <summary>Runs a frame and gives the picture.</summary>
    public Texture Draw()
    {
        _test.Run();
        return Drawing.ReadWindow()!;
    }

    public static Color Pixel(Texture picture, int x, int y)
    {
        ReadOnlySpan<byte> pixel = picture.Pixels.Slice(((y * picture.Width) + x) * 4, 4);
        return new Color(pixel[0] / 255f, pixel[1] / 255f, pixel[2] / 255f);
    }

    public static Color Middle(Texture picture) => Pixel(picture, picture.Width / 2, picture.Height / 2);

    public void Dispose() => _test.Dispose();

    /// <summary>On Linux "test" sees to it that it can draw. Elsewhere a test that can't is skipped.</summary>
    private static SdlWindow OpenWindow()
    {
        try
        {
            return new SdlWindow("Test", Width, Height, offscreen: true);
        }
        catch (PlatformNotSupportedException error) when (!OperatingSystem.IsLinux())
        {
            Assert.Skip(error.Message);
            throw;
        }
    }
}
