using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the states in which it is reloaded.</summary>
public sealed class ReloadStateHandler : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.EnterReloadState(state);

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ExitReloadState();
}
