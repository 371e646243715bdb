using System;

namespace Emberwold;

/// <summary>What a <see cref="Marker"/> stands for. The player can hide each kind.</summary>
[Flags]
public enum MarkerType
{
    None = 0,
    MainQuest = 1,
    AdditionalQuest = 2,
    Hide = 4,
    Location = 8,
    Stash = 16,
    Seller = 32,
    Guide = 64,
    Technichian = 128,
    Medic = 256,
    Friendly = 512,
    DeadEnemy = 1024,
    Neutral = 2048,
}
