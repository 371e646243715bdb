using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>
/// How a character spends his time from now on, while nobody threatens him: "Otto begins to wander", "to stay still".
/// </summary>
[Phrase("{npc} begins to {type}")]
[Phrase("begin to {type}")]
public sealed class ChangeBehaviour : CharacterAction
{
    [Authored] private PeacefulBehaviour.BehaviourType type;

    protected override string NoMind => NotFound;

    protected override void Act(BaseScript mind) => FindPeace(mind, NotFound).IfExists()?.Order(type);
}
