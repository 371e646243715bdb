using System;

namespace Emberwold;

public static class MathfHelper
{
    /// <summary>Cuts off all decimals but so many; nothing is rounded up.</summary>
    public static void Round(ref float value, int digits)
    {
        float factor = MathF.Pow(10f, digits);
        value = MathF.Truncate(value * factor) / factor;
    }
}
