using Emberwold.Engine;

namespace Emberwold;

/// <summary>On a collider of a character, so that trigger volumes can tell who comes.</summary>
public sealed class NPCIdProvider : Component, INpcIDProvider
{
    public NPC? npc;

    public string Id => npc == null ? "" : npc.CharacterId;
}
