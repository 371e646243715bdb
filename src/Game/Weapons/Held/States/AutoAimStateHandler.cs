using Emberwold.Engine;

namespace Emberwold;

/// <summary>While this state lasts, the game helps to aim.</summary>
public sealed class AutoAimStateHandler : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.ChangeAimState(true);

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ChangeAimState(false);
}
