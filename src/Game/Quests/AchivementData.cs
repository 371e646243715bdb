/*
 * Joins a reference to a database variable with a localized name and description, in an asset
 * whose authored fields are read through get-only properties.
 */
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Something to be proud of: a fact that has come true, or a number that grows.</summary>
public sealed class AchivementData : DataAsset
{
    [Authored] private DatabaseVaribleReference? value;
    [Authored] private LocalizedStringBundle achivementName = new();
    [Authored] private LocalizedStringBundle achivementDescription = new();

    /// <summary>
    /// Leaves value null and both texts as new bundles, so readers of Value must be ready for null.
    /// </summary>
    public AchivementData()
    {
    }

    internal AchivementData(DatabaseVaribleReference value, LocalizedStringBundle name, LocalizedStringBundle description)
    {
        this.value = value;
        achivementName = name;
        achivementDescription = description;
    }

    public DatabaseVaribleReference? Value => value;

    public LocalizedStringBundle AchivementName => achivementName;

    public LocalizedStringBundle AchivementDescription => achivementDescription;
}
