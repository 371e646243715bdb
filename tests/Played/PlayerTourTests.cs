using System;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A short walk through the test yard in the real window, by mouse and keyboard.</summary>
public sealed class PlayerTourTests : IDisposable
{
    private readonly RunningGame _game = new("TestYard");

    [Fact]
    public void Looks_round_climbs_the_ladder_and_jumps_down()
    {
        _game.Resize(480, 270);
        _game.WaitFor(state => state.IsCursorCaptured);

        // On a busy machine a step would be metres long.
        _game.Tell("pace 0.02");
        _game.Look(90f);
        Assert.Equal(90f, _game.State.EyeYaw, 0.2f);

        _game.WalkTo(5.75f, -15.9f);
        _game.LookAt(5.75f, -17.4f);
        _game.Press("f");
        _game.Hold("w");
        _game.WaitFor(state => state.EyeY > 4.7f && state.EyeZ < -18f);
        _game.LetGo("w");

        _game.Look(0f);
        _game.Hold("space");
        _game.WaitFor(state => state.EyeY > 5.2f);
        _game.Hold("w");
        _game.WaitFor(state => state.EyeY < 1.9f);
        _game.LetGo("w");
        _game.LetGo("space");
    }

    public void Dispose() => _game.Dispose();
}
