using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something that the player can look at and use.</summary>
public interface InteractionObject
{
    Sprite? GetSprite { get; }

    string GetName { get; }

    void OnUse(Player player);

    /// <summary>Only what says yes is offered for use.</summary>
    bool CanInteract(Player player);

    /// <summary>The player's look has just found it.</summary>
    void OnSeenByPlayer();
}
