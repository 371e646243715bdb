using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>
/// Lets only what quests have marked touch the volume; without a tag everything may. For makers of levels: see PartsYard.
/// </summary>
public sealed class IsTagCondition : TriggerCondition
{
    [Authored, UsesName("tag")] private string tag = "";

    public override int Complexity => 200;

    public override bool IsMatch(Collider other) => tag.Length == 0 || other.Entity.Get<Tag>()?.ObjectTag == tag;
}
