using System;

namespace Emberwold.ContentBuilder;

/// <summary>How a movement comes into its new place.</summary>
internal enum Pace
{
    /// <summary>Begins and ends softly.</summary>
    Soft,

    /// <summary>Begins at once and comes to rest: what was thrown or let go.</summary>
    Fast,

    /// <summary>Ends at full speed: what strikes something.</summary>
    Strike,

    /// <summary>Goes a little too far and comes back.</summary>
    Over,
}

/// <content/>
internal static class Paces
{
    public static float Ease(this Pace pace, float share) => pace switch
    {
        Pace.Fast => 1f - ((1f - share) * (1f - share) * (1f - share)),
        Pace.Strike => share * share,
        Pace.Over => 1f + (2.2f * MathF.Pow(share - 1f, 3f)) + (1.2f * MathF.Pow(share - 1f, 2f)),
        _ => share * share * (3f - (2f * share)),
    };
}
