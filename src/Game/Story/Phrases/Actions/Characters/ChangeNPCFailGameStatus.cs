/*
 * Looks a person up by his id and writes newState into one of two flags on his target script. Each
 * check needs the one before it: first an id, then an NPC, then its target. The first that fails
 * logs its own error, and nothing changes.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Whether the game has failed once the player's side hurts somebody whom quests know, or once he is dead.</summary>
[Phrase("hurting {characterId} fails the game", Sets = "changeType: FailOnHit, newState: yes")]
[Phrase("hurting {characterId} is forgiven", Sets = "changeType: FailOnHit, newState: no")]
[Phrase("the death of {characterId} fails the game", Sets = "changeType: FailOnDeath, newState: yes")]
[Phrase("the death of {characterId} is forgiven", Sets = "changeType: FailOnDeath, newState: no")]
public sealed class ChangeNPCFailGameStatus : Action, IOnEnterHandler
{
    [Authored, UsesName("person")] private string characterId = "";
    [Authored] private ChangeType changeType;
    [Authored] private bool newState;

    /// <summary>
    /// FailOnHit is 0, so it is what an action has whose changeType was never set.
    /// </summary>
    public enum ChangeType
    {
        FailOnHit = 0,
        FailOnDeath = 1,
    }

    public void OnEnter(Transition? transition)
    {
        if (characterId.Length == 0)
        {
            Log.Error("You should enter character id", this);
        }
        else if (NPC.GetNPC(characterId).IfExists() is not { } npc)
        {
            Log.Error($"There are no NPC with character id {characterId}", this);
        }
        else if (npc.Target.IfExists() is not { } target)
        {
            Log.Error("NPC has no target script attached", this);
        }
        else if (changeType == ChangeType.FailOnHit)
        {
            // The two flags are independent: forgiving a hit leaves canFailGameOnDeath as it was.
            target.canFailGameOnHit = newState;
        }
        else
        {
            target.canFailGameOnDeath = newState;
        }
    }
}
