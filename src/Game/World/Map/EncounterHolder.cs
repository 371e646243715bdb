using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A part of the world map, and whom the walker may meet there. Of parts within one another the inner counts.</summary>
public sealed class EncounterHolder : Component
{
    [Authored] private List<EncounterInfo> encounters = new();

    private int layer = -1;

    /// <summary>How deep it lies in the scene.</summary>
    public int Layer
    {
        get
        {
            if (layer < 0)
            {
                for (Entity? above = Entity; above != null; above = above.Parent)
                {
                    layer++;
                }
            }

            return layer;
        }
    }

    /// <summary>Draws an encounter by weight; none where nobody is met.</summary>
    public EncounterInfo? Random => Choose(Chance.Share);

    internal EncounterInfo? Choose(float share)
    {
        float total = 0f;
        encounters.ForEach(encounter => total += encounter.weight);
        float sum = 0f;
        foreach (EncounterInfo encounter in encounters)
        {
            sum += encounter.weight;
            if (share * total <= sum)
            {
                return encounter;
            }
        }

        return encounters.Count > 0 ? encounters[^1] : null;
    }

    public sealed class EncounterInfo
    {
        public SceneReference scene = new();
        public float weight = 1f;

        /// <summary>What the walker sees of it from the road.</summary>
        public LocalizedStringBundle text = new();
    }
}
