using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;

namespace Emberwold.WorldMachine;

/// <summary>A faction has crossed him: he is its enemy, whatever his own thinks of it. Who isn't there, isn't.</summary>
[Phrase("{id} is an enemy of {fraction}", Sets = "invert: no", Not = "invert: yes")]
[Phrase("any {tag} is an enemy of {fraction}", Sets = "invert: no", Not = "invert: yes")]
public sealed class IsPersonalEnemy : Condition
{
    [Authored, UsesName("person")] private string id = "";

    /// <summary>With one, anybody in the level who carries it.</summary>
    [Authored, UsesName("tag")] private string tag = "";
    [Authored] private FractionReference fraction = new();
    [Authored] private bool invert;

    public override int Complexity => 150;

    public override bool IsSatisfied => (tag.Length > 0 ? IsAnyEnemy() : IsEnemy(FindMind())) != invert;

    private TargetScript? FindMind()
    {
        NPCStateSaver? character = NPCStateSaver.Find(id);
        return character == null ? null : character.Entity.GetInChildren<TargetScript>(includeInactive: true);
    }

    private bool IsAnyEnemy()
    {
        foreach (Tag marked in Tag.GetAllByTag(tag))
        {
            if (IsEnemy(marked.Entity.Get<TargetScript>()))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsEnemy(TargetScript? target) => target != null && target.IsPersonalEnemy(fraction.Reference);
}
