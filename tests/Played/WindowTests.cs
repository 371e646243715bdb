/*
 * Checks the size, minimising and input of the window through `RunningGame`. xUnit makes a new
 * instance for each test, so each has a game of its own. `Dispose` then fails the test if that
 * game ended badly or logged an error.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The real window, driven from outside as a player does it.</summary>
public sealed class WindowTests : IDisposable
{
    private readonly RunningGame _game = new();

    [Fact]
    public void Survives_resizing_full_screen_and_minimising()
    {
        _game.Resize(800, 600);

        _game.Tell("fullscreen on");
        _game.WaitFor(state => state is { IsFullScreen: true, Width: 1920, Height: 1080 });
        _game.Tell("fullscreen off");
        _game.WaitFor(state => state is { IsFullScreen: false, Width: 800 });

        _game.Tell("capture on");
        _game.Act("windowminimize");
        RemoteState minimised = _game.WaitFor(state => state is { IsMinimized: true, IsCursorCaptured: false });
        // The wait is answered while the window is minimised, yet no frame may be counted
        // meanwhile, and the width stays 800.
        _game.Wait(3);
        Assert.Equal((minimised.Frame, 800), (_game.State.Frame, _game.State.Width));

        _game.Act("windowactivate");
        _game.WaitFor(state => state is { IsMinimized: false, IsCursorCaptured: true } && state.Frame > minimised.Frame);
    }

    [Fact]
    public void Hears_quick_clicks_and_keys_and_captures_the_mouse()
    {
        _game.MoveMouse(200, 300);
        _game.Click();
        _game.Press("w");
        RemoteState state = _game.State;
        Assert.Equal((200f, 300f), (state.MouseX, state.MouseY));
        Assert.Equal([Key.MouseLeft, Key.W], state.Pressed);

        _game.Tell("capture on");
        _game.Wait();
        _ = _game.State;
        for (int i = 0; i < 5; i++)
        {
            _game.TurnMouse(1000, 10);
        }

        state = _game.State;
        // Five turns of 1000 make 5000, more than the screen is wide; 10 down each make -50, since
        // up counts as positive.
        Assert.Equal((5000f, -50f), (state.MouseMovedX, state.MouseMovedY));
    }

    public void Dispose() => _game.Dispose();
}
