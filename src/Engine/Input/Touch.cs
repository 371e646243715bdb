using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A finger on the screen in one frame. The id is its own until it has left; 0 is the mouse where that acts as a finger.
/// Positions are pixels from the lower left corner of the window.
/// </summary>
public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta);
