/*
 * Makes each listed faction the enemy or the friend of one other faction, as makeEnemy says, in
 * the table that TeamsInfo.Info gives.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Whole sides begin to fight another one, or leave off. War breaks even a friendship that was for good.</summary>
[Phrase("{fractions} go to war with {fractionToBeSet}", Sets = "makeEnemy: yes")]
[Phrase("{fractions} make peace with {fractionToBeSet}", Sets = "makeEnemy: no")]
public sealed class ChangeFractionAggressiveness : Action, IOnEnterHandler
{
    [Authored] private FractionReference fractionToBeSet = new();
    [Authored] private bool makeEnemy = true;
    [Authored] private List<FractionReference> fractions = new();

    public void OnEnter(Transition? transition)
    {
        TeamsInfo table = TeamsInfo.Info;
        foreach (FractionReference fraction in fractions)
        {
            if (makeEnemy)
            {
                table.MakeEnemy(fraction.Reference, fractionToBeSet.Reference, ignorePermanentFriendship: true);
            }
            else
            {
                table.MakeFriend(fraction.Reference, fractionToBeSet.Reference);
            }
        }

        // Stands after the loop, so three factions cost one update and not three. An empty list
        // changes no relation but still forces the update.
        table.ForceUpdate();
    }
}
