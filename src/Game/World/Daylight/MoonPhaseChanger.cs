using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Shows the moon's phase of the day. It looks away from the earth, so that it faces down while the moon is below the horizon:
/// only then does it change.
/// </summary>
public sealed class MoonPhaseChanger : Component
{
    private const float FacingDown = -0.3f;

    /// <summary>In the order of a month of the game.</summary>
    [Authored] private List<Texture> phases = new();

    private TimeController? timeController;
    private MeshRenderer? renderer;

    public void UpdateHandler()
    {
        if (Transform.Forward.Y > FacingDown || timeController == null || renderer == null || phases.Count == 0)
        {
            return;
        }

        int phase = (int)Math.Round(timeController.NormalizedTimeOfMounth * (phases.Count - 1));
        renderer.GetOwnMaterial().SetTexture(Material.MainTexture, phases[phase]);
    }

    protected override void OnEnabled() => UpdateManager.RegisterUpdateHandler(UpdateHandler);

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(UpdateHandler);

    protected override void OnStarted()
    {
        renderer = Entity.Get<MeshRenderer>();
        timeController = Objects.FindFirst<TimeController>();
    }
}
