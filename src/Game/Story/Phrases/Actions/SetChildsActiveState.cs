/*
 * Switches the direct children of an object when the node is entered. The parent itself and deeper
 * descendants get no call of their own.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("set all in {parent} active {isActive}")]
public sealed class SetChildsActiveState : Action, IOnEnterHandler
{
    [Authored] private BoolVariable? isActive;
    [Authored] private ObjectVariable? parent;

    public void OnEnter(Transition? transition)
    {
        // A variable that holds no object is treated like a missing one.
        if (parent == null || parent.Object == null)
        {
            Log.Error("No parent was set", this);
            return;
        }

        if (isActive == null)
        {
            Log.Error("No state variable provided", this);
            return;
        }

        Transform all = parent.Object.Transform;
        // A parent without children is no error: the loop just doesn't run.
        for (int i = 0; i < all.ChildCount; i++)
        {
            all.GetChild(i).Entity.SetActive(isActive.BoolValue);
        }
    }
}
