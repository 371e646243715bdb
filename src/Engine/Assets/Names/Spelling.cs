using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Engine;

public static class Spelling
{
    /// <summary>Ends a complaint about an unknown name with the one that was probably meant.</summary>
    public static string Suggest(string wrong, IEnumerable<string> names)
    {
        string? nearest = names.MinBy(name => Measure(wrong, name));
        return nearest is null || Measure(wrong, nearest) > Math.Max(2, wrong.Length / 2) ? "" : $". Did you mean '{nearest}'?";
    }

    /// <summary>Whether one was probably meant to be the other.</summary>
    public static bool IsSlip(string wrong, string right) => Measure(wrong, right) <= Math.Min(2, right.Length / 4);

    /// <summary>How many letters must change to make one text of the other.</summary>
    public static int Measure(string from, string to)
    {
        int[] costs = Enumerable.Range(0, to.Length + 1).ToArray();
        for (int i = 1; i <= from.Length; i++)
        {
            int diagonal = costs[0];
            costs[0] = i;
            for (int k = 1; k <= to.Length; k++)
            {
                int same = diagonal + (char.ToLowerInvariant(from[i - 1]) == char.ToLowerInvariant(to[k - 1]) ? 0 : 1);
                diagonal = costs[k];
                costs[k] = Math.Min(same, Math.Min(costs[k], costs[k - 1]) + 1);
            }
        }

        return costs[^1];
    }
}
