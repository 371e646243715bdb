using Emberwold.Engine;

namespace Emberwold;

/// <summary>For a weapon with one state in which it is aimed, and without a telescope.</summary>
public sealed class ZoomStateChanger : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.EnterZoomState();

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ExitZoomState();
}
