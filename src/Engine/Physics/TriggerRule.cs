namespace Emberwold.Engine;

/// <summary>Whether casts and overlaps find trigger volumes.</summary>
public enum TriggerRule
{
    Hit,
    Ignore,
}
