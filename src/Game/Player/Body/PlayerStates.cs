using Emberwold.Engine;

namespace Emberwold;

/// <summary>States of the player's components that no activity brings with it.</summary>
internal static class PlayerStates
{
    [GivesName("state")] public const string Binocular = "Binocular";
    [GivesName("state")] public const string Freeze = "Freeze";
    [GivesName("state")] public const string Slide = "Slide";
    [GivesName("state")] public const string Stuck = "Stuck";
}
