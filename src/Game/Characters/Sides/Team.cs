using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A faction: who belongs together, whoever he is.</summary>
public sealed class Team
{
    [Authored] private LocalizedStringBundle teamName = new();
    [Authored] private int id;

    /// <summary>Stands for a faction that nobody knows.</summary>
    public static Team InvalidTeam => new() { id = -1 };

    public string Name => teamName;

    public int Id => id;

    /// <summary>What files call it, whatever language is spoken.</summary>
    internal string? EnglishName => teamName.GetString(Language.English)?.Value;
}
