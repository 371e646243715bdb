/*
 * Finds a character by his id and begins his talk by calling OnUse with the player, as
 * DialogueStarter does. The first thing missing, be it id, character or player, is logged and no
 * talk begins.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Has a character of the level begin his talk.</summary>
[MenuLocation("Dialogue system/Start dialogue")]
[Phrase("talk with {npcID}")]
public sealed class StartDialogue : Action, IOnEnterHandler
{
    [Authored, UsesName("person")] private StringVariable? npcID;

    public void OnEnter(Transition? transition)
    {
        // The variable is read on entering, so its value at that moment counts.
        if (npcID == null || string.IsNullOrEmpty(npcID.Value))
        {
            Log.Error("No NPC id provided", this);
            return;
        }

        NPC? npc = NPC.GetNPC(npcID.Value);
        if (npc == null)
        {
            Log.Error("No NPC with id found " + npcID.Value, this);
        }
        else if (Player.Instance == null)
        {
            Log.Error("No player found", this);
        }
        else
        {
            npc.OnUse(Player.Instance);
        }
    }
}
