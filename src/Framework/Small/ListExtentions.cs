/*
 * Shuffles a list in place from the end, swapping each last open slot with a random one up to it.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

public static class ListExtentions
{
    public static void Shuffle<T>(this IList<T> list)
    {
        for (int n = list.Count; n > 1;)
        {
            int k = Chance.Below(n);
            n--;
            (list[k], list[n]) = (list[n], list[k]);
        }
    }
}
