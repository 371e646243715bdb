using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What the cards of worn things say. Their effects are so small a second that whole numbers would show nothing, so the cards
/// tell what they come to in a minute. An effect that is neither gain nor loss is something that a device finds. And what lets
/// the player carry more mustn't be taken for its own weight, nor what helps against all harm for armour.
/// </summary>
internal static class EffectLines
{
    /// <summary>The game's clock, by which most effects go, runs sixty times as fast as the player's.</summary>
    private const double ClockSecondsInMinute = 3600, SecondsInMinute = 60;

    /// <summary>A full battery lasts 300 s.</summary>
    private const double ChargeOfPercent = 3;

    private const string Gain = "positive ", Loss = "negative ";

    /// <summary>What the player has too much of when there is more of it.</summary>
    private static readonly string[] s_harms = ["radiation", "chemical", "bleeding"];

    /// <summary>What a word means on worn things, where it means something else on other cards.</summary>
    private static readonly Dictionary<string, string> s_ownWords = new() { ["weight"] = "load", ["armor"] = "any harm" };

    /// <summary>The component for the item's template, or nothing where the usual lines do.</summary>
    public static string Describe(ItemSource item)
    {
        if (item.Table != ItemTables.Specials)
        {
            return "";
        }

        string[][] effects = ((string)item.Columns["Info"]).Split('\n').Select(line => line.Split('=')).ToArray();
        return effects.All(effect => Read(effect[1]) >= 1 && !s_ownWords.ContainsKey(effect[0].Split(' ')[^1]))
            ? ""
            : $"\n    {{ $type: \"CustomPropertiesList\", properties: [\n{string.Concat(effects.Select(DescribeLine))}    ] }},";
    }

    private static double Read(string value) => double.Parse(value, CultureInfo.InvariantCulture);

    private static string DescribeLine(string[] effect)
    {
        string name = effect[0];
        bool isGain = name.StartsWith(Gain, StringComparison.Ordinal);
        if (!isGain && !name.StartsWith(Loss, StringComparison.Ordinal))
        {
            return $"      {{ propertyName: \"finds {name}\" }},\n";
        }

        name = name[Gain.Length..];
        double value = Read(effect[1]);
        if (value < 1 || name == "bleeding")
        {
            value *= name == "bleeding" ? SecondsInMinute : ClockSecondsInMinute;
            value /= name == "battery" ? ChargeOfPercent : 1;
            value *= isGain == s_harms.Contains(name) ? -1 : 1;
            name += " a minute";
        }

        name = s_ownWords.GetValueOrDefault(name, name);
        string sign = isGain ? "true" : "false";
        return string.Create(CultureInfo.InvariantCulture,
            $"      {{ propertyName: \"{name}\", value: \"{value:0}\", isPositive: {sign}, useColoring: true }},\n");
    }
}
