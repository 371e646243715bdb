using Emberwold.Engine;

namespace Emberwold;

/// <summary>Greys out what needs a place to come back to: on the world map and where travellers are met there is none.</summary>
public sealed class MemoryPage : Component
{
    [Authored] private float disabledAlpha = 0.1f;

    protected override void OnEnabled()
    {
        bool isUsable = !GlobalMapController.IsGlobalMapLevel && !EncounterController.IsEncounterLevel;
        CanvasGroup group = Entity.Get<CanvasGroup>()!;
        group.Show(isUsable);
        group.Alpha = isUsable ? 1f : disabledAlpha;
    }
}
