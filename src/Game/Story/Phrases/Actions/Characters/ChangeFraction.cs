/*
 * Writes the chosen faction into the character's target script, and only then forces the teams
 * table to update, so that it meets the new id.
 */
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>A character joins another faction.</summary>
[Phrase("{npc} joins {fractionToBeSet}")]
public sealed class ChangeFraction : CharacterAction
{
    [Authored] private FractionReference fractionToBeSet = new();

    protected override void Act(BaseScript mind)
    {
        mind.myTargetScript.myTeamID = fractionToBeSet.Reference;
        TeamsInfo.Info.ForceUpdate();
    }
}
