using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets an event of a level begin a talk. For makers of levels: see PartsYard.</summary>
public sealed class DialogueStarter : Component
{
    [Authored] private NPC? npc;

    public void StartDialogue()
    {
        if (npc == null)
        {
            Log.Error("No NPC was set", this);
        }
        else if (Player.Instance == null)
        {
            Log.Error("No player was found", this);
        }
        else
        {
            npc.OnUse(Player.Instance);
        }
    }
}
