/*
 * Counts the objects with the tag held in one variable when the node is entered. The result
 * replaces the target's earlier value and isn't added to it.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

[MenuLocation("Quest system/Get objects with quest tag count")]
[Phrase("count {tag} as {target}")]
public sealed class GetObjectsWithQuestTagCount : Action, IOnEnterHandler
{
    [Authored, UsesName("tag")] private StringVariable? tag;
    [Authored] private IntegerVariable? target;

    public void OnEnter(Transition? transition)
    {
        if (tag != null && target != null)
        {
            target.IntegerValue = Tag.GetObjectsWithTagCount(tag.Value);
        }
    }
}
