using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the world map nothing can be dropped here.</summary>
public sealed class GlobalMapDropDisabler : GlobalMapDisabler
{
    protected override void SetState(bool isOnMap) => Entity.Get<CanvasGroup>()!.BlocksPointer = !isOnMap;
}
