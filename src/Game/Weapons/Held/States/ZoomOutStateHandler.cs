using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the state that takes its sights down again.</summary>
public sealed class ZoomOutStateHandler : StateBehaviour
{
    public override void OnEntered(Animator animator, in StateInfo state) => EventManager.Instance.SniperZoom(false);

    public override void OnLeft(Animator animator, in StateInfo state) => EventManager.Instance.ExitZoomState();
}
