using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold;

/// <summary>Caps how much all shaders do, by the quality level.</summary>
public sealed class MaxShaderLodController : Component
{
    /// <summary>One for each quality level; a higher level has the last one.</summary>
    [Authored] private List<Settings> settings = new();

    protected override void OnStarted()
    {
        if (settings.Count > 0)
        {
            Entity.World.GetSystem<Drawing>().MaximumShaderLevel =
                settings[Math.Min(QualityManager.GraphicsQuality, settings.Count - 1)].lod;
        }
    }

    public sealed class Settings
    {
        public int lod;
    }
}
