using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The sticks of the gamepad as the on-screen controls add them to their own values.</summary>
public sealed class GamepadController : Component
{
    private const float LookScale = 0.25f;

    public Vector2 MoveInput => new(Input.Axis("Gamepad Horizontal"), Input.Axis("Gamepad Vertical"));

    /// <summary>Fine near the middle, fast at the rim.</summary>
    public Vector2 LookInput => new(Shape(Input.Axis("Look Horizontal")), Shape(Input.Axis("Look Vertical")));

    private static float Shape(float value) => value * MathF.Abs(value) * LookScale;
}
