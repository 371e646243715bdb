using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The project's quality presets, from the cheapest to the best: the asset "Project/Quality".</summary>
public sealed class QualityTable : DataAsset
{
    private const string Path = "Project/Quality";

    public List<QualityPreset> presets = new();

    public static int Count => Load().presets.Count;

    /// <summary>Draws with a preset from the next frame on.</summary>
    public static void Apply(int index) => World.Current.GetSystem<Drawing>().Quality = Load().presets[index];

    private static QualityTable Load()
    {
        return Assets.Load<QualityTable>(Path) ?? throw new ContentException($"{Path} is missing.");
    }
}
