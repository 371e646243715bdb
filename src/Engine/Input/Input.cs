/*
 * Passes each call on to the InputState of the current world and keeps nothing itself, so game
 * code can ask for input without holding a world.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A short way to the input of the running world.</summary>
public static class Input
{
    /// <inheritdoc cref="InputState.MousePosition"/>
    public static Vector2 MousePosition => State.MousePosition;

    /// <inheritdoc cref="InputState.Touches"/>
    public static IReadOnlyList<Touch> Touches => State.Touches;

    /// <inheritdoc cref="InputState.IsCursorCaptured"/>
    public static bool IsCursorCaptured
    {
        get => State.IsCursorCaptured;
        // Changes the world's own state, so code that reads that InputState directly sees it too.
        set => State.IsCursorCaptured = value;
    }

    /// <summary>
    /// Looked up at each use: a kept reference would go on answering for an old world once
    /// World.Current changes.
    /// </summary>
    private static InputState State => World.Current.Input;

    public static bool IsHeld(Key key) => State.IsHeld(key);

    /// <summary>
    /// To count presses, ask once per frame, as RemoteControl does by comparing frame numbers.
    /// </summary>
    public static bool WentDown(Key key) => State.WentDown(key);

    public static bool WentUp(Key key) => State.WentUp(key);

    /// <inheritdoc cref="InputState.RawAxis"/>
    public static float RawAxis(string name) => State.RawAxis(name);

    /// <inheritdoc cref="InputState.Axis"/>
    public static float Axis(string name) => State.Axis(name);

    public static bool IsButtonHeld(string name) => State.IsButtonHeld(name);

    public static bool ButtonWentDown(string name) => State.ButtonWentDown(name);

    public static bool ButtonWentUp(string name) => State.ButtonWentUp(name);
}
