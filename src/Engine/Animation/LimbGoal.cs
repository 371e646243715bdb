using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Where a hand or foot should be, in the world, and how much that counts.</summary>
internal record struct LimbGoal(
    Vector3 Position, float PositionWeight, Quaternion Rotation, float RotationWeight, Vector3 Hint, float HintWeight);
