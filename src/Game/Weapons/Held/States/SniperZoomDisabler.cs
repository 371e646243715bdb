using Emberwold.Engine;

namespace Emberwold;

/// <summary>Nobody looks through the telescope while he works the bolt. Afterwards he does again.</summary>
public sealed class SniperZoomDisabler : StateBehaviour
{
    private bool wasActive;

    private static zt_Activity Zoom => Player.Instance!.FPPlayer.Zoom;

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        wasActive = Zoom.Active;
        if (wasActive)
        {
            Zoom.Stop();
            EventManager.Instance.SniperZoom(false);
        }
    }

    public override void OnLeft(Animator animator, in StateInfo state)
    {
        // The player may have raised the telescope himself meanwhile.
        if (wasActive && (Zoom.Active || Zoom.TryStart()))
        {
            EventManager.Instance.SniperZoom(true);
        }
    }
}
