/*
 * Sets or removes the personal relation of single characters to one faction. OnEnter picks the
 * characters, by tag, by reference or as the machine's owner, and hands them one by one to Change,
 * which applies actionType to their target scripts.
 */
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>How one character regards a faction, whatever his own does. The player has one for himself.</summary>
[Phrase("become a friend", Sets = "fractionToBeChanged: Newcomer, actionType: MakeFriends")]
[Phrase("become an enemy", Sets = "fractionToBeChanged: Newcomer, actionType: MakeEnemies")]
[Phrase("{npc} becomes a friend of {fractionToBeChanged}", Sets = "actionType: MakeFriends")]
[Phrase("{npc} becomes an enemy of {fractionToBeChanged}", Sets = "actionType: MakeEnemies")]
[Phrase("every {tag} becomes a friend of {fractionToBeChanged}", Sets = "actionType: MakeFriends")]
[Phrase("every {tag} becomes an enemy of {fractionToBeChanged}", Sets = "actionType: MakeEnemies")]
[Phrase("{npc} forgets {fractionToBeChanged}", Sets = "actionType: RemoveBias")]
[Phrase("every {tag} forgets {fractionToBeChanged}", Sets = "actionType: RemoveBias")]
public sealed class SetPersonalRelation : Action, IOnEnterHandler
{
    /// <summary>Without one, whoever the machine belongs to.</summary>
    [Authored] private SceneObjectReference? npc;

    /// <summary>With one, all in the level who carry it.</summary>
    [Authored, UsesName("tag")] private string tag = "";
    [Authored] private FractionReference fractionToBeChanged = new();
    [Authored] private ActionType actionType;

    public enum ActionType
    {
        MakeFriends = 0,
        MakeEnemies = 1,
        RemoveBias = 2,
    }

    public void OnEnter(Transition? transition)
    {
        // A tag wins: when both tag and npc are set, npc is ignored. A tag that nobody carries
        // changes nobody.
        if (tag.Length > 0)
        {
            foreach (Tag marked in Tag.GetAllByTag(tag))
            {
                Change(marked.Entity);
            }
        }
        else
        {
            // The owner is taken only when no reference was set. A reference whose object is
            // absent gives null, and Change then does nothing instead of turning to the owner.
            Change(npc is null ? Owner!.OwnerObject : npc.Object);
        }
    }

    private void Change(Entity? character)
    {
        // Whoever has no TargetScript is skipped without an error, so one such bearer of a tag
        // doesn't stop the rest.
        if (character == null || character.Get<TargetScript>() is not { } target)
        {
            return;
        }

        if (actionType == ActionType.RemoveBias)
        {
            target.RemoveRelationToTeam(fractionToBeChanged.Reference);
        }
        else
        {
            // RemoveBias was dealt with above, so whatever isn't MakeFriends counts as Enemy here:
            // "become an enemy" sets MakeEnemies and stores Relation.Enemy towards Newcomer.
            target.SetPersonalRelation(
                fractionToBeChanged.Reference, actionType == ActionType.MakeFriends ? Relation.Friend : Relation.Enemy);
        }
    }
}
