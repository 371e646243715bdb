using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>A character goes some steps away from the player, and then back to his life.</summary>
[Phrase("{npc} goes away")]
public sealed class GoAway : CharacterAction
{
    protected override void Act(BaseScript mind)
    {
        FindPeace(mind).IfExists()?.Order(PeacefulBehaviour.BehaviourType.Goaway);
    }
}
