/*
 * Stands for a faction by its number, which content may give as an English name or as the number
 * itself. ReadContent takes the text, has Find look it up in the factions' table, and turns a
 * failed lookup into the reader's own error.
 */
using System;
using System.Globalization;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Names a faction. In content by its English name: "raiders".</summary>
[SavedAs("FractionReference")]
public sealed class FractionReference : IContentValue
{
    /// <summary>
    /// Any negative number means that no faction is set; 0 already counts as one.
    /// </summary>
    [Authored] private int reference = -1;

    public FractionReference()
    {
    }

    public FractionReference(int reference)
    {
        this.reference = reference;
    }

    public int Reference
    {
        get => reference;
        set => reference = value;
    }

    public bool IsSet => reference >= 0;

    public static object ReadContent(ContentReader reader, Type type)
    {
        try
        {
            return Find(reader.Read<string>());
        }
        catch (FormatException error)
        {
            throw reader.Wrong(error.Message);
        }
    }

    /// <summary>
    /// The first match in table order wins: names match in any case, numbers only as plain digits,
    /// so "3" finds Id 3 and "03" doesn't. A missing table fails just like an unknown name.
    /// </summary>
    internal static FractionReference Find(string name)
    {
        TeamsInfo? table = Assets.LoadAll<TeamsInfo>(TeamsInfo.Folder).FirstOrDefault();
        Team? team = table == null ? null : table.Teams.FirstOrDefault(
            team => string.Equals(team.EnglishName, name, StringComparison.OrdinalIgnoreCase)
                || team.Id.ToString(CultureInfo.InvariantCulture) == name);
        return team is null ? throw new FormatException($"there is no faction '{name}'") : new FractionReference(team.Id);
    }
}
