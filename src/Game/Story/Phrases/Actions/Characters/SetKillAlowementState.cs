using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>Whether his side stays out of it when somebody hurts or kills him.</summary>
[Phrase("{npc} is fair game", Sets = "state: yes")]
[Phrase("{npc} is under protection", Sets = "state: no")]
public sealed class SetKillAlowementState : CharacterAction
{
    [Authored] private bool state;

    protected override void Act(BaseScript mind)
    {
        if (mind.healthScript != null)
        {
            mind.healthScript.isAllowedToBeKilled = state;
        }
    }
}
