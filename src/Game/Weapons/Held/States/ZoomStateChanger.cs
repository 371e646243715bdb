using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// For makers of weapons: one with a single aimed state, and without a telescope.
/// Those of the game have states to raise and to lower it.
/// </summary>
public sealed class ZoomStateChanger : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.EnterZoomState();

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ExitZoomState();
}
