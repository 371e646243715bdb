/*
 * Maps a tween's linear share to an eased one, with 0 and 1 kept as they are.
 */
namespace Emberwold.Engine;

internal static class EaseCurves
{
    public static float Apply(this Ease ease, float share)
    {
        float rest = 1f - share;
        return ease switch
        {
            Ease.Linear => share,
            Ease.In => share * share,
            Ease.InOut => share < 0.5f ? 2f * share * share : 1f - (2f * rest * rest),
            Ease.OutBack => 1f - (rest * rest * ((2.7f * rest) - 1.7f)),
            _ => 1f - (rest * rest),
        };
    }
}
