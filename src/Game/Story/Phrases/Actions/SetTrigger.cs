/*
 * Fires a named trigger on the Animator of a scene object when the node is entered. A missing
 * object and an object without an animator are told apart by their errors.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Sets off a trigger of an object's animations.</summary>
[Phrase("trigger {trigger} on {reference}")]
public sealed class SetTrigger : Action, IOnEnterHandler
{
    [Authored] private SceneObjectReference reference = new();
    [Authored, UsesName("parameter of an animation")] private string trigger = "";

    public void OnEnter(Transition? transition)
    {
        // When this test fails, moved holds the object, so the next branch can use it.
        if (reference.Object.IfExists() is not { } moved)
        {
            Log.Error("There are no object to set trigger", this);
        }
        else if (moved.Get<Animator>() is { } animator)
        {
            animator.SetTrigger(trigger);
        }
        else
        {
            Log.Error("Object has no any animator", this);
        }
    }
}
