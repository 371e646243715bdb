using Emberwold.Engine;

namespace Emberwold;

/// <summary>Beside something that the player can use: gives it another picture than its own, or none.</summary>
public interface IInteractibleObjectSpriteProvider
{
    Sprite? Sprite { get; }
}
