using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks a scene that brings the player along. For makers of levels: see PartsYard.</summary>
public sealed class PlayerSceneController : Component
{
    public static bool IsPlayerScene => Objects.FindFirst<PlayerSceneController>() is not null;
}
