namespace Emberwold;

/// <summary>
/// Holds until the characters of the level are saved: who goes on from a save in an encounter meets those whom he met before.
/// </summary>
public sealed class IsFirstVisit : ConditionBehaviour
{
    public override int Complexity => 10;

    public override bool IsSatisfied => !NPCSaveHandler.HasSavedCharacters(Entity.World.Scenes.Active.Name);
}
