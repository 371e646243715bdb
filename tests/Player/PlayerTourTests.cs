/*
 * Plays the running game from outside: input goes out as commands to the window, and what came of
 * it is read back from the reported state. Since the game runs at its own pace, steps are joined
 * by waiting for a state and not by fixed times. Face and WalkTo steer by the state, correcting as
 * they go.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>A short walk through the test yard in the real window, by mouse and keyboard.</summary>
public sealed class PlayerTourTests : IDisposable
{
    /// <summary>Degrees for each pixel of the mouse.</summary>
    private const float Sensitivity = 0.12f;

    private readonly RunningGame _game = new("TestYard");

    [Fact]
    public void Looks_round_climbs_the_ladder_and_jumps_down()
    {
        _game.Act("windowsize", "480 270");
        // Until the cursor is captured, moving the mouse wouldn't turn the view.
        _game.WaitFor(state => state is { IsCursorCaptured: true, Width: 480 });
        Face(90f);
        Assert.Equal(90f, _game.State.EyeYaw, 0.2f);

        WalkTo(5.75f, -15.9f);
        Face(FindYaw(_game.State, 5.75f, -17.4f));
        _game.Press("f");
        Hold("keydown", "w");
        // High enough and far enough on: he has climbed the ladder and stepped off it at the top.
        _game.WaitFor(state => state.EyeY > 4.7f && state.EyeZ < -18f);
        Hold("keyup", "w");

        Face(0f);
        Hold("keydown", "space");
        // Forward is pressed after the jump has lifted him, so that he leaves the edge in the air.
        _game.WaitFor(state => state.EyeY > 5.2f);
        Hold("keydown", "w");
        _game.WaitFor(state => state.EyeY < 1.9f);
        Hold("keyup", "w");
        Hold("keyup", "space");
    }

    public void Dispose() => _game.Dispose();

    private static void Hold(string action, string key) => VirtualScreen.Act($"{action} {key}");

    private void Face(float yaw)
    {
        float turn = Angles.Difference(_game.State.EyeYaw, yaw);
        // A quarter turn is 90 / 0.12 = 750 pixels, and rounding costs 0.06 degrees at most. The
        // two dashes keep a negative number from being read as an option.
        VirtualScreen.Act($"mousemove_relative -- {(int)MathF.Round(turn / Sensitivity)} 0");
        _game.Wait();
    }

    /// <summary>
    /// X comes first because yaw 0 looks along +Z and 90 along +X.
    /// </summary>
    private static float FindYaw(RemoteState from, float x, float z) => MathF.Atan2(x - from.EyeX, z - from.EyeZ) * Angles.ToDegrees;

    /// <summary>Ends with short steps: on a busy machine a key that is held is let go late.</summary>
    private void WalkTo(float x, float z)
    {
        // The sum of both axes, which is never less than the straight distance.
        float Left(RemoteState state) => MathF.Abs(x - state.EyeX) + MathF.Abs(z - state.EyeZ);
        Hold("keydown", "w");
        _game.WaitFor(state =>
        {
            // The condition steers as well: he is turned to the goal again for each state that is
            // looked at.
            Face(FindYaw(state, x, z));
            return Left(state) < 1.5f;
        });
        Hold("keyup", "w");
        _game.WaitFor(state =>
        {
            if (Left(state) < 0.5f)
            {
                return true;
            }

            Face(FindYaw(state, x, z));
            VirtualScreen.Act("keydown w sleep 0.1 keyup w");
            // Lets the short step show in the state before it is judged again.
            _game.Wait(10);
            return false;
        });
    }
}
