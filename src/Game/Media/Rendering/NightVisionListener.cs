using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells its events in every frame whether some night vision is on. For makers of levels: see PartsYard.</summary>
public sealed class NightVisionListener : Component
{
    [Authored] private GameEvent<bool> updateNightVisionState = new();
    [Authored] private bool invert;
    [Authored] private GameEvent onEnabled = new();
    [Authored] private GameEvent onDisabled = new();

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    private void UpdateHandler()
    {
        bool state = NightVision.NightVisionsCount > 0 != invert;
        (state ? onEnabled : onDisabled).Raise();
        updateNightVisionState.Raise(state);
    }
}
