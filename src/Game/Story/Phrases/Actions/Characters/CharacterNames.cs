using Emberwold.Engine;

namespace Emberwold.WorldMachine;

internal static class CharacterNames
{
    /// <summary>The id that an action names, or that of whoever its machine belongs to. None where there is neither.</summary>
    public static string? Find(StringVariable? named, Action action)
    {
        if (named != null && !string.IsNullOrEmpty(named.Value))
        {
            return named.Value;
        }

        Entity? owner = action.Owner!.OwnerObject;
        return owner == null || owner.Get<NPC>() is not { } npc ? null : npc.CharacterId;
    }

    /// <summary>Changes somebody who is in the level; for one who isn't, writes it into the next save.</summary>
    public static void Change(StringVariable? named, Action action, System.Action<NPC> change, System.Action<string> save)
    {
        string? id = Find(named, action);
        if (string.IsNullOrEmpty(id))
        {
            Log.Error($"Can't get NPC component of {named.IfExists()}", action);
            return;
        }

        NPC? npc = NPC.GetNPC(id);
        if (npc != null)
        {
            change(npc);
        }
        else
        {
            NextSave.Do(() => save(id));
        }
    }
}
