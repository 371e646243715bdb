using System;
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Medicine. Food and drink work like it.</summary>
public class DrugItem : UsedItem
{
    private const string includeString = "include:";

    /// <summary>What the drug does: "include:" and the name of a script.</summary>
    public string HealPower { get; set; } = "";

    public string? ScriptName
    {
        get => HealPower.StartsWith(includeString, StringComparison.Ordinal) ? HealPower[includeString.Length..].Trim() : null;
    }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@HealPower", HealPower));
        return parameters;
    }
}
