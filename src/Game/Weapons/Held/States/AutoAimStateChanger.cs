using Emberwold.Engine;

namespace Emberwold;

/// <summary>From this state on the game helps to aim, or no longer does.</summary>
public sealed class AutoAimStateChanger : StateBehaviour
{
    [Authored] private bool state = true;

    public override void OnEntered(Animator animator, in StateInfo info) => EventManager.Instance.ChangeAimState(state);
}
