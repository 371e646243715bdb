using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the state in which it is put away: whoever waits for that hears of its end.</summary>
public sealed class PutAwayStateHandler : StateBehaviour
{
    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ExitPutAwayState();
}
