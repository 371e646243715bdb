using Emberwold.Engine;

namespace Emberwold;

/// <summary>For makers of weapons: only while this state lasts do hands point the weapon at what the player looks at.</summary>
public sealed class AutoAimStateHandler : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.ChangeAimState(true);

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ChangeAimState(false);
}
