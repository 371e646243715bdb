using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>A faction has crossed him: he is its enemy, whatever his own thinks of it. Who isn't there, isn't.</summary>
[Phrase("{id} is an enemy of {fraction}", Sets = "invert: no", Not = "invert: yes")]
public sealed class IsPersonalEnemy : Condition
{
    [Authored] private string id = "";
    [Authored] private FractionReference fraction = new();
    [Authored] private bool invert;

    public override int Complexity => 150;

    public override bool IsSatisfied
    {
        get
        {
            NPCStateSaver? character = NPCStateSaver.Find(id);
            TargetScript? target = character == null ? null : character.Entity.GetInChildren<TargetScript>(includeInactive: true);
            return (target != null && target.IsPersonalEnemy(fraction.Reference)) != invert;
        }
    }
}
