using System;

namespace Emberwold.Engine;

/// <summary>Directions of the world in which a rigid body doesn't move, and axes about which it doesn't turn.</summary>
[Flags]
public enum FrozenAxes
{
    None = 0,
    MoveX = 1,
    MoveY = 2,
    MoveZ = 4,
    TurnX = 8,
    TurnY = 16,
    TurnZ = 32,
    Turn = TurnX | TurnY | TurnZ,
    All = MoveX | MoveY | MoveZ | Turn,
}
