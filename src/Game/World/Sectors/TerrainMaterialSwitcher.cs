using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QualityManagment;

namespace Emberwold;

/// <summary>Has the terrain on the same object cost as much as the chosen quality allows.</summary>
public sealed class TerrainMaterialSwitcher : Component
{
    /// <summary>One for each quality, the cheapest first.</summary>
    [Authored] private List<Settings> settings = new();

    public static void Apply(Settings settings, TerrainRenderer terrain)
    {
        terrain.Material = settings.materialType;
        terrain.HasRelief = settings.useNormal;
    }

    protected override void OnStarted()
    {
        int quality = QualityManager.GraphicsQuality;
        if (quality >= settings.Count)
        {
            Log.Warning($"There are no settings for a terrain of quality {quality}.", this);
            return;
        }

        Apply(settings[quality], Entity.Get<TerrainRenderer>()!);
    }

    public sealed class Settings
    {
        public TerrainMaterial materialType;

        /// <summary>Keep what makes the ground look rough.</summary>
        public bool useNormal = true;
    }
}
