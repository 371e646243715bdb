using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the states of a weapon's controller in which it fires.</summary>
public sealed class FireStateHandler : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.EnterFireState(state);

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ExitFireState();
}
