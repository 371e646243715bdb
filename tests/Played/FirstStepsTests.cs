/*
 * Begins a new game from the main menu, walks and leaves again, waiting between steps until the
 * state reported by the game shows the result, as scenes load in their own time.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The beginning of the same road in the real window, by mouse and keyboard.</summary>
public sealed class FirstStepsTests : IDisposable
{
    private readonly RunningGame _game = new("MainMenu");

    [Fact]
    public void A_new_game_is_walked_in_and_left_for_the_menu()
    {
        _game.WaitFor(state => state.IsFullScreen);
        _game.Resize(640, 360);

        _game.ClickOn("New game");
        RemoteState start = _game.WaitFor(state => state is { Scene: "TestLevel1", IsCursorCaptured: true });
        _game.Hold("w");
        // Adds up the distances along both axes, so the direction of the walk doesn't matter: 2
        // and 1.5 make 3.5, which is enough.
        _game.WaitFor(state => MathF.Abs(state.EyeX - start.EyeX) + MathF.Abs(state.EyeZ - start.EyeZ) > 3f);
        _game.LetGo("w");

        _game.Press("Escape");
        _game.WaitFor(state => !state.IsCursorCaptured);
        _game.ClickOn("Exit to main menu");
        _game.ClickOn("Do it");
        _game.WaitFor(state => state.Scene == "MainMenu");
    }

    public void Dispose() => _game.Dispose();
}
