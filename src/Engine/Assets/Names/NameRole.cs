namespace Emberwold.Engine;

public enum NameRole
{
    Used,

    /// <summary>Used without a number: see <see cref="UsesNameAttribute.CountedBy"/>.</summary>
    UsedUncounted,

    Given,

    /// <summary>See <see cref="GivesNameAttribute.IsToBeUsed"/>.</summary>
    GivenToBeUsed,

    /// <summary>Given to something of the level that takes in this file.</summary>
    GivenInLevel,

    /// <summary>A template that the file takes in.</summary>
    Template,
}
