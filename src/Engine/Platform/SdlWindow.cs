using System;
using SDL;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The window on the desktop with its OpenGL 3.3 core context. It belongs to the thread that made it, which on some systems
/// must be the first of the program.
/// </summary>
public sealed unsafe partial class SdlWindow : IWindow
{
    private const int MinimizedFrameRate = 20;

    /// <summary>
    /// A frame that waits for the screen must come a little early: held to the exact rate it would miss the screen now and then.
    /// </summary>
    private const float HasteWithVerticalSync = 1.01f;

    private readonly FramePacer _pacer = new();
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private bool _verticalSync;

    /// <summary>Pixels for each unit in which the desktop measures windows and mouse positions.</summary>
    private float _pixelDensity = 1f;

    /// <summary>Opens the window, or draws without any screen where "offscreen" is true.</summary>
    public SdlWindow(string title, int width, int height, bool offscreen = false)
    {
        // Windows only draws for a window, but nobody has to see it.
        bool isHidden = offscreen && OperatingSystem.IsWindows();
        if (offscreen && !isHidden)
        {
            SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "offscreen"u8);
        }

        // By this name desktops list the window.
        SDL3.SDL_SetAppMetadata(title, null, title);

        // Fingers are told as fingers only.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        Require(SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), "The desktop can't be reached");
        if (SDL3.SDL_GetCurrentVideoDriver() == "x11")
        {
            XErrors.Survive();
        }

        if (!SDL3.SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD))
        {
            Log.Warning($"Gamepads can't be used: {SDL3.SDL_GetError()}");
        }

        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL3.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL3.SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 24);
        const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        _window = SDL3.SDL_CreateWindow(title, width, height, isHidden ? Flags | SDL_WindowFlags.SDL_WINDOW_HIDDEN : Flags);
        Require(_window != null, "The window can't be opened");
        SDL3.SDL_SetWindowMinimumSize(_window, 320, 180);
        _context = SDL3.SDL_GL_CreateContext(_window);
        Require(_context != null, "This machine can't draw with OpenGL 3.3");
        Gl = GL.GetApi(name => SDL3.SDL_GL_GetProcAddress(name));
        Require(GetVersion() >= 33, "This machine can't draw with OpenGL 3.3");
        VerticalSync = true;
        ReadSize();
    }

    /// <summary>For what the player must know before there is a window. It stays until he has closed it.</summary>
    public static void ShowNotice(string title, string text)
    {
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null);
    }

    public GL Gl { get; }

    GL? IWindow.Gl => Gl;

    public int Width { get; private set; } = 1;

    public int Height { get; private set; } = 1;

    public bool IsFullScreen
    {
        get => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set
        {
            // Asking again would have the desktop size the window anew.
            if (value != IsFullScreen)
            {
                SDL3.SDL_SetWindowFullscreen(_window, value);
            }
        }
    }

    public bool IsMinimized { get; private set; }

    public bool VerticalSync
    {
        get => _verticalSync;
        set => _verticalSync = SDL3.SDL_GL_SetSwapInterval(value ? 1 : 0) && value;
    }

    public int FrameRateTarget { get; set; } = 60;

    public bool IsClosing { get; private set; }

    public void Close() => IsClosing = true;

    public string Clipboard
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    public void OpenAddress(Uri address)
    {
        if (!SDL3.SDL_OpenURL(address.AbsoluteUri))
        {
            Log.Warning($"{address} can't be opened: {SDL3.SDL_GetError()}");
        }
    }

    public void ReadEvents(InputState input)
    {
        SDL_Event e;
        while (SDL3.SDL_PollEvent(&e))
        {
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    IsClosing = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    ReadSize();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                    IsMinimized = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                    IsMinimized = false;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    input.ChangeFocus(hasFocus: true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    input.ChangeFocus(hasFocus: false);
                    break;
                case SDL_EventType.SDL_EVENT_KEYMAP_CHANGED:
                    _keyNames.Clear();
                    break;
                default:
                    ReadInput(in e, input);
                    break;
            }
        }

        GrantWishes(input);
    }

    public void ShowFrame()
    {
        if (IsMinimized)
        {
            _pacer.Wait(MinimizedFrameRate);
            return;
        }

        SDL3.SDL_GL_SwapWindow(_window);
        _pacer.Wait(_verticalSync ? FrameRateTarget * HasteWithVerticalSync : FrameRateTarget);
    }

    public void Dispose()
    {
        CloseGamepads();
        Gl.Dispose();
        SDL3.SDL_GL_DestroyContext(_context);
        SDL3.SDL_DestroyWindow(_window);
        SDL3.SDL_Quit();
    }

    private static void Require(bool success, string problem)
    {
        if (!success)
        {
            string reason = $"{problem}: {SDL3.SDL_GetError()}";

            // An empty window would stand behind the notice.
            SDL3.SDL_Quit();
            throw new PlatformNotSupportedException(reason);
        }
    }

    /// <summary>Where Windows has no driver of the card's maker, it gives an old OpenGL whatever was asked for.</summary>
    private int GetVersion()
    {
        int major = 0;
        int minor = 0;
        Gl.GetInteger(GetPName.MajorVersion, &major);
        Gl.GetInteger(GetPName.MinorVersion, &minor);
        return (major * 10) + minor;
    }

    private bool Has(SDL_WindowFlags flag) => (SDL3.SDL_GetWindowFlags(_window) & flag) != 0;

    private void ReadSize()
    {
        int width;
        int height;
        if (SDL3.SDL_GetWindowSizeInPixels(_window, &width, &height) && width > 0 && height > 0)
        {
            Width = width;
            Height = height;
        }

        float density = SDL3.SDL_GetWindowPixelDensity(_window);
        _pixelDensity = density > 0f ? density : 1f;
    }
}
