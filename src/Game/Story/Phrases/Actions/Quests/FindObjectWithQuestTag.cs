/*
 * Looks up an object by the tag held in one variable and stores the result in another when the
 * node is entered. Nothing happens unless both variables are set.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

[MenuLocation("Quest system/Find object with quest tag")]
[Phrase("find {tag} as {target}")]
public sealed class FindObjectWithQuestTag : Action, IOnEnterHandler
{
    [Authored, UsesName("tag")] private StringVariable? tag;
    [Authored] private ObjectVariable? target;

    public void OnEnter(Transition? transition)
    {
        if (tag != null && target != null)
        {
            target.Object = Tag.GetObjectByTag(tag.Value);
        }
    }
}
