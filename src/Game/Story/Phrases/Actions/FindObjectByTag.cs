using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>By the tag of the engine, not by that of quests.</summary>
[Phrase("find any {tag} as {target}")]
public sealed class FindObjectByTag : Action, IOnEnterHandler
{
    [Authored] private string tag = "";
    [Authored] private ObjectVariable? target;

    public void OnEnter(Transition? transition)
    {
        if (tag.Length > 0 && target != null)
        {
            target.Object = Objects.FindByTag(tag);
        }
    }
}
