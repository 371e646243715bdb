using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// For makers of weapons with a single aimed state: one looks through the telescope a while after this state has begun, and until
/// its end.
/// </summary>
public sealed class SniperZoomHandler : StateBehaviour
{
    /// <summary>Seconds.</summary>
    [Authored] private float delay;

    private double timeToEnterState;
    private bool isInZoom;

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        isInZoom = false;
        timeToEnterState = Time.Now + delay;
    }

    public override void OnUpdated(Animator animator, in StateInfo state)
    {
        if (!isInZoom && Time.Now >= timeToEnterState)
        {
            isInZoom = true;
            EventManager.Instance.SniperZoom(true);
        }
    }

    public override void OnLeft(Animator animator, in StateInfo state)
    {
        isInZoom = false;
        EventManager.Instance.SniperZoom(false);
    }
}
