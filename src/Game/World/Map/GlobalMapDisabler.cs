/*
 * Applies the current state once at creation, then again at each event of entering or leaving the
 * world map, through the subclass's SetState.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something that is otherwise on the world map than in the levels.</summary>
public abstract class GlobalMapDisabler : Component
{
    protected abstract void SetState(bool isOnMap);

    protected override void OnCreated()
    {
        // Held until removal, not just while enabled: a SetState that deactivates its own entity
        // must still hear Leave.
        EventManager.Instance.OnEnterToGlobalMap += Enter;
        EventManager.Instance.OnExitFromGlobalMap += Leave;
        SetState(GlobalMapController.IsGlobalMapLevel);
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnEnterToGlobalMap -= Enter;
        EventManager.Instance.OnExitFromGlobalMap -= Leave;
    }

    private void Enter() => SetState(true);

    private void Leave() => SetState(false);
}
