/*
 * Switches the object held in one variable by the value of another. Both are read when the node is
 * entered, so what they held before doesn't matter.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("set {target} active {state}")]
public sealed class SetActive : Action, IOnEnterHandler
{
    [Authored] private ObjectVariable? target;
    [Authored] private BoolVariable? state;

    public void OnEnter(Transition? transition)
    {
        if (target == null || target.Object == null || state == null)
        {
            Log.Error("Not set state or game object to activate/deactivate", this);
            return;
        }

        target.Object.SetActive(state.BoolValue);
    }
}
