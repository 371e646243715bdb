using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>Something to look at and to use.</summary>
public sealed class Lever : Component, InteractionObject
{
    public bool IsJammed { get; set; }

    /// <summary>It takes the player's input, as a way out of the level does.</summary>
    public bool TakesInput { get; set; }

    public int Uses { get; private set; }

    public int Looks { get; private set; }

    public Sprite? GetSprite => null;

    public string GetName => "Lever";

    public void OnUse(Player player)
    {
        Uses++;
        if (TakesInput)
        {
            EventManager.Instance.LockInput(this);
        }
    }

    public bool CanInteract(Player player) => !IsJammed;

    public void OnSeenByPlayer() => Looks++;
}
