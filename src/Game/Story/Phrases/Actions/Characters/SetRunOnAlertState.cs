/*
 * Copies the authored state into runOnAlert of the mind that CharacterAction.OnEnter finds on the
 * character.
 */
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>Whether he goes to alarms, or only looks there.</summary>
[Phrase("{npc} goes to alarms", Sets = "state: yes")]
[Phrase("{npc} keeps to his post", Sets = "state: no")]
public sealed class SetRunOnAlertState : CharacterAction
{
    /// <summary>
    /// False unless set, which means he keeps to his post.
    /// </summary>
    [Authored] private bool state;

    protected override string NoMind => "There are no BaseScript";

    protected override void Act(BaseScript mind) => mind.runOnAlert = state;
}
