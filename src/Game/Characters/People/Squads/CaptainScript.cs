using Emberwold.Engine;

namespace Emberwold;

/// <summary>Marks who leads a squad, and knows its members. He gives no orders. For makers of levels: see PartsYard.</summary>
public sealed class CaptainScript : Component
{
    public FormationFollower[] squadMembers = [];
}
