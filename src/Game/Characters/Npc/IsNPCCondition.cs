using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Lets only one character touch the volume; without a name everybody may. For makers of levels: see PartsYard.
/// </summary>
public sealed class IsNPCCondition : TriggerCondition
{
    [Authored] private string npcID = "";

    public override int Complexity => 200;

    public override bool IsMatch(Collider other)
    {
        return npcID.Length == 0 || (other.Entity.TryGet(out NPCIdProvider? provider) && provider.Id == npcID);
    }
}
