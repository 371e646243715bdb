using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the world map there is no other map to look at.</summary>
public sealed class GPSPalmtopButton : Component
{
    protected override void OnStarted()
    {
        if (GlobalMapController.IsGlobalMapLevel)
        {
            Entity.Get<Button>()!.Interactable = false;
        }
    }
}
