namespace Emberwold.WorldMachine;

/// <summary>Nothing lies over what is called to the player, such as his backpack, a talk or a loading screen.</summary>
[Phrase("the player can read")]
public sealed class CanPlayerRead : Condition
{
    public override bool IsSatisfied => !Hud.IsCovered;
}
