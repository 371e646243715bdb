using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the state that brings its sights before the eye.</summary>
public sealed class ZoomInStateHandler : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.EnterZoomState();

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.SniperZoom(true);
}
