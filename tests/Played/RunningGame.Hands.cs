using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>What a player's hands do, and ways and looks made of it.</summary>
public sealed partial class RunningGame
{
    /// <summary>Degrees for each pixel of the mouse.</summary>
    private const float Sensitivity = 0.12f;

    /// <summary>An xdotool command on this window, such as "windowsize" with its further arguments.</summary>
    public void Act(string command, string arguments = "") => _screen.Act($"{command} {_window} {arguments}");

    /// <summary>Gives the window this size, also when it had taken the whole screen. Small ones are drawn faster.</summary>
    public void Resize(int width, int height)
    {
        Tell("fullscreen off");
        WaitFor(state => !state.IsFullScreen);
        Act("windowsize", $"{width} {height}");
        WaitFor(state => state.Width == width && state.Height == height);
    }

    /// <summary>Moves the mouse to the middle of something of the interface, and clicks there.</summary>
    public void ClickOn(string name)
    {
        ControlReport report = Find(name);
        MoveMouse((int)report.X, (int)report.Y);
        Click();
    }

    /// <summary>Moves the mouse to a point of the window, from its lower left corner.</summary>
    public void MoveMouse(int x, int y)
    {
        _screen.Act($"mousemove --window {_window} {x} {State.Height - y}");
        Wait();
    }

    /// <summary>Moves a mouse that the game has captured, by pixels to the right and down.</summary>
    public void TurnMouse(int right, int down)
    {
        // Some countries have a minus of their own.
        _screen.Act(string.Create(CultureInfo.InvariantCulture, $"mousemove_relative -- {right} {down}"));
        Wait();
    }

    public void Click(int button = 1)
    {
        _screen.Act($"click {button}");
        Wait(3);
    }

    /// <summary>Presses a key by its X name, such as "w", "Escape" or "ctrl+v".</summary>
    public void Press(string key)
    {
        _screen.Act($"key {key}");
        Wait(3);
    }

    /// <summary>Keeps a key down until it is let go.</summary>
    public void Hold(string key) => _screen.Act($"keydown {key}");

    public void LetGo(string key) => _screen.Act($"keyup {key}");

    /// <summary>Turns the player's eyes, in degrees: 0 looks along z, a pitch above 0 down.</summary>
    public void Look(float yaw, float pitch = 0f)
    {
        WaitFor(state =>
        {
            float right = Angles.Difference(state.EyeYaw, yaw);
            float down = pitch - state.EyePitch;
            if (MathF.Abs(right) < 0.5f && MathF.Abs(down) < 0.5f)
            {
                return true;
            }

            TurnMouse((int)MathF.Round(right / Sensitivity), (int)MathF.Round(down / Sensitivity));
            return false;
        });
    }

    public void LookAt(float x, float z)
    {
        RemoteState state = State;
        Look(MathF.Atan2(x - state.EyeX, z - state.EyeZ) * Angles.ToDegrees);
    }

    /// <summary>Walks straight to a place, to half a metre. Ends with short steps: on a busy machine a key is let go late.</summary>
    public void WalkTo(float x, float z)
    {
        float Left(RemoteState state) => MathF.Abs(x - state.EyeX) + MathF.Abs(z - state.EyeZ);
        LookAt(x, z);
        Hold("w");
        WaitFor(state =>
        {
            LookAt(x, z);
            return Left(state) < 1.5f;
        });
        LetGo("w");
        WaitFor(state =>
        {
            if (Left(state) < 0.5f)
            {
                return true;
            }

            LookAt(x, z);
            Hold("w");
            Wait();
            LetGo("w");
            Wait(10);
            return false;
        });
    }
}
