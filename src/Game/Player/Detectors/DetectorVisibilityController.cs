/*
 * Adds a canvas group to a canvas beneath the entity on creation, then subscribes to the hub's
 * binoculars activity, whose start and stop callbacks switch that group until removal detaches
 * them.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Takes the display of a worn detector out of sight while the player looks through his binoculars.</summary>
public sealed class DetectorVisibilityController : Component
{
    private CanvasGroup? visibility;
    private FPPlayerEventHandler? hub;

    public void ChangeVisibilityState(bool isVisible)
    {
        // Stays null when no canvas was found, and then each change does nothing.
        if (visibility != null)
        {
            visibility.Alpha = isVisible ? 1f : 0f;
            visibility.BlocksPointer = isVisible;
            visibility.Interactable = isVisible;
        }
    }

    protected override void OnCreated() => visibility = Entity.GetInChildren<Canvas>().IfExists()?.Entity.Add<CanvasGroup>();

    protected override void OnStarted()
    {
        hub = Player.Instance!.FPPlayer;
        hub.Binoculars.StartCallbacks += Hide;
        hub.Binoculars.StopCallbacks += Show;
    }

    protected override void OnRemoved()
    {
        // Null if removal comes before the start, when nothing was attached yet.
        if (hub != null)
        {
            // Subtracting the last handler yields null, which the "!" lets through.
            hub.Binoculars.StartCallbacks = (hub.Binoculars.StartCallbacks - Hide)!;
            hub.Binoculars.StopCallbacks = (hub.Binoculars.StopCallbacks - Show)!;
        }
    }

    private void Hide() => ChangeVisibilityState(false);

    private void Show() => ChangeVisibilityState(true);
}
