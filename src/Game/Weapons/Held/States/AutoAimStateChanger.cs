using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// For makers of weapons: from this state on hands point the weapon at what the player looks at, or no longer do.
/// They always do with the weapons of the game.
/// </summary>
public sealed class AutoAimStateChanger : StateBehaviour
{
    [Authored] private bool state = true;

    public override void OnEntered(Animator animator, in StateInfo info) => EventManager.Instance.ChangeAimState(state);
}
