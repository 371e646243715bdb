using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hangs on a state of an animation, and allows or forbids the inventory when it begins or ends.</summary>
public sealed class InventoryAccessStateChanger : StateBehaviour
{
    [Authored] private Mode mode;

    public enum Mode
    {
        AllowOnEnter = 0,
        DisallowOnEnter = 1,
        AllowOnExit = 2,
        DisallowOnExit = 3,
    }

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        if (mode is Mode.AllowOnEnter or Mode.DisallowOnEnter)
        {
            EventManager.Instance.SendInventoryAccessStateChanged(mode == Mode.AllowOnEnter);
        }
    }

    public override void OnLeft(Animator animator, in StateInfo state)
    {
        if (mode is Mode.AllowOnExit or Mode.DisallowOnExit)
        {
            EventManager.Instance.SendInventoryAccessStateChanged(mode == Mode.AllowOnExit);
        }
    }
}
