using Emberwold.Engine;

namespace Emberwold;

/// <summary>Greys a part of the interface out on the world map.</summary>
public sealed class GlobalMapUIDisabler : GlobalMapDisabler
{
    [Authored] private float disabledAlpha;

    protected override void SetState(bool isOnMap)
    {
        CanvasGroup group = Entity.Get<CanvasGroup>()!;
        group.Alpha = isOnMap ? disabledAlpha : 1f;
        group.Interactable = !isOnMap;
        group.BlocksPointer = !isOnMap;
    }
}
