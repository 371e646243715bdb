using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Where the world is shown, with the desktop round it. The real one is <see cref="SdlWindow"/>; <see cref="HeadlessWindow"/> stands in where nobody looks.
/// </summary>
public interface IWindow : IDisposable
{
    /// <summary>The drawing functions, or none where nothing is drawn.</summary>
    GL? Gl { get; }

    /// <summary>In pixels, as viewports and render targets need it; never 0, not even while the window is minimised.</summary>
    int Width { get; }

    /// <inheritdoc cref="Width"/>
    int Height { get; }

    /// <summary>Full screen at the desktop's size. Setting it is a request that the desktop may refuse or grant later.</summary>
    bool IsFullScreen { get; set; }

    bool IsMinimized { get; }

    /// <summary>Whether frames wait for the screen. Setting it is a request; reading it tells what was granted.</summary>
    bool VerticalSync { get; set; }

    /// <summary>Frames a second, 0 for as many as the machine can.</summary>
    int FrameRateTarget { get; set; }

    /// <summary>The player or the program wants to end; the loop does so after the present frame.</summary>
    bool IsClosing { get; }

    void Close();

    /// <summary>The text that other programs can paste.</summary>
    string Clipboard { get; set; }

    /// <summary>What the player's keyboard prints on a key. It changes when he chooses another layout.</summary>
    string NameKey(Key key);

    /// <summary>Hands an address to the player's browser; see <see cref="WebAddress"/>, which checks it first.</summary>
    void OpenAddress(Uri address);

    /// <summary>Takes in what has happened since the last call, and does what the input asks for, such as capturing the cursor.</summary>
    void ReadEvents(InputState input);

    /// <summary>Shows what has been drawn and waits until the next frame is due.</summary>
    void ShowFrame();
}
