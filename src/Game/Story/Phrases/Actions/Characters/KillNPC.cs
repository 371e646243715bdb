/*
 * Finds an NPC by its id and has its health script kill it, or logs which of the two is missing.
 */
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>Somebody whom quests know dies, wherever in the level he is.</summary>
[Phrase("{key} dies")]
public sealed class KillNPC : Action, IOnEnterHandler
{
    [Authored, UsesName("person")] private string key = "";

    public void OnEnter(Transition? transition)
    {
        NPC? npc = NPC.GetNPC(key);
        // The search goes up through parents, inactive ones too, so the health may sit above the
        // NPC component.
        HealthScript? health = npc == null ? null : npc.Entity.GetInParents<HealthScript>(includeInactive: true);
        if (npc == null)
        {
            Log.Error($"No npc {key} was found", this);
        }
        else if (health == null)
        {
            Log.Error("No health on NPC", this);
        }
        else
        {
            health.TryKillAI(false);
        }
    }
}
