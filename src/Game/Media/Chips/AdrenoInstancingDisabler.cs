using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Has things with the materials beside it drawn one by one on chips that draw many at once wrongly. For makers of levels: see
/// PartsYard.
/// </summary>
public sealed class AdrenoInstancingDisabler : Component
{
    private const string Make = "Adreno";

    [Authored] private List<int> devicesToTurnOff = [505, 506];

    internal void Apply(string device)
    {
        if (!GraphicsChip.IsOf(device, Make)
            || GraphicsChip.GetModel(device, Make, "Impossible to get device number. Definitely not Adreno") is not { } model
            || !devicesToTurnOff.Contains(model) || Entity.Get<Renderer>() is not { } renderer)
        {
            return;
        }

        for (int i = 0; i < renderer.PartCount; i++)
        {
            if (renderer.GetMaterial(i) is { } material)
            {
                material.IsInstanced = false;
            }
        }
    }

    protected override void OnStarted() => Apply(SystemInfo.GraphicsDevice);
}
