using System;
using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>
/// Devices, attachments and whatever else works by features: lines of a text such as <c>positive weight=10</c>, which other
/// parts of the game look up by name.
/// </summary>
public sealed class SpecialItem : BaseItem
{
    private const string StackableFeature = "stackable";
    private const string NegativePrefix = "negative ";
    private const string PositivePrefix = "positive ";

    private ItemInfo? _infos;

    public string Info { get; set; } = "";

    /// <summary>The template that hangs under the player's camera while the item is worn.</summary>
    public string PrefabPath { get; set; } = "";

    /// <summary>Read from <see cref="Info"/> once.</summary>
    public ItemInfo Infos => _infos ??= ParceInfo(Info);

    public override bool IsStackable => Infos.HasFeature(StackableFeature);

    /// <summary>Reads a feature text, one <c>name=value</c> a line. Lines that don't read are logged and left out.</summary>
    public static ItemInfo ParceInfo(string info)
    {
        var result = new ItemInfo();
        string[] lines = info.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            if (lines[i].Length == 0)
            {
                continue;
            }

            string[] parts = lines[i].Split('=');
            if (parts.Length != 2)
            {
                Log.Error($"Error in info of the special item. Line index {i} '{lines[i]}");
                continue;
            }

            if (!float.TryParse(parts[1], NumberStyles.Any, CultureInfo.InvariantCulture, out float value))
            {
                Log.Error($"Error in info of the special item. Line index {i} {lines[i]}");
                continue;
            }

            string name = parts[0];
            bool isNegative = name.StartsWith(NegativePrefix, StringComparison.Ordinal);
            bool useColoring = isNegative || name.StartsWith(PositivePrefix, StringComparison.Ordinal);
            result.features.Add(new SpecialItemFeature(
                useColoring ? name[NegativePrefix.Length..] : name, value, !isNegative, useColoring));
        }

        return result;
    }

    public override BaseItem Copy() => Copy(Count);

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Info", Info));
        parameters.Add(new SqliteParameter("@PrefabPath", PrefabPath));
        return parameters;
    }

    protected override BaseItem Clone()
    {
        var copy = (SpecialItem)base.Clone();
        copy._infos = null;
        return copy;
    }
}
