namespace Emberwold.Vantrel;

/// <summary>Saves have these numbers.</summary>
public enum Relation
{
    Enemy = 4096,
    Friend = 8192,
}
