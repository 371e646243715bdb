using System.Numerics;

namespace Emberwold.Engine;

internal static class AlignShares
{
    /// <summary>The share of the free room that stays at the left and below.</summary>
    public static Vector2 ToShare(this Align align) => new((int)align % 3 * 0.5f, 1f - ((int)align / 3 * 0.5f));
}
