using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>How bad it is from a share of the maximum on, and in which colour the HUD says so.</summary>
public abstract class SeverityBand
{
    public Color color = Color.White;

    /// <summary>0 to 1. Bands are listed by rising shares.</summary>
    public float minRatio;

    /// <summary>The highest band that is reached, or none.</summary>
    public static TBand? Find<TBand>(List<TBand> bands, float ratio)
        where TBand : SeverityBand
    {
        for (int i = bands.Count - 1; i >= 0; i--)
        {
            if (bands[i].minRatio <= ratio)
            {
                return bands[i];
            }
        }

        return null;
    }
}
