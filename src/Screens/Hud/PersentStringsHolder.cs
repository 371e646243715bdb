/*
 * Hands out percent texts from a list in which the index is the number itself, filled to 100 at
 * first use and lengthened by later calls.
 */
using System.Collections.Generic;

namespace Emberwold;

/// <summary>Texts such as "42%", each made once.</summary>
public static class PersentStringsHolder
{
    /// <summary>No gauge goes beyond that unless something is wrong.</summary>
    private const int MostKept = 1000;

    private static readonly List<string> percents = new();

    static PersentStringsHolder()
    {
        Create(100);
    }

    /// <summary>
    /// The cast drops the fraction, so 99.9 gives "99%".
    /// </summary>
    public static string GetPersent(float value) => GetPersent((int)value);

    public static string GetPersent(int value)
    {
        // Such numbers get a new string each time and never lengthen the list.
        if (value is < 0 or > MostKept)
        {
            return $"{value}%";
        }

        Create(value);
        return percents[value];
    }

    public static void Create(int to)
    {
        while (percents.Count <= to)
        {
            percents.Add($"{percents.Count}%");
        }
    }
}
