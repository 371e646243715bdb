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
}
