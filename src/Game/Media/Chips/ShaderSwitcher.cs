using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold;

/// <summary>
/// Caps how much the shader of the renderer beside it does, by the quality level. All that use the shader are drawn like that.
/// </summary>
public sealed class ShaderSwitcher : Component
{
    /// <summary>One for each quality level; a higher level has the last one.</summary>
    [Authored] private List<Settings> settings =
    [
        new() { lodLevel = 201 }, new() { lodLevel = 301 }, new() { lodLevel = 401 }, new() { lodLevel = int.MaxValue },
        new() { lodLevel = int.MaxValue },
    ];

    protected override void OnStarted()
    {
        if (settings.Count > 0 && Entity.Get<Renderer>()?.GetMaterial() is { } material)
        {
            material.MaximumShaderLevel = settings[Math.Min(QualityManager.GraphicsQuality, settings.Count - 1)].lodLevel;
        }
    }

    public sealed class Settings
    {
        public int lodLevel = 200;
    }
}
