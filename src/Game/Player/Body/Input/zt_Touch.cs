using System.Numerics;

namespace Emberwold;

/// <summary>
/// A finger on the screen in one frame. Positions are pixels; the mouse that stands in for a finger has the id 0.
/// </summary>
public readonly record struct zt_Touch(int FingerID, Vector2 Position, Vector2 DeltaPosition);
