namespace Emberwold.Engine;

/// <summary>Whether an agent makes way for others. All but the first do the same.</summary>
public enum AvoidanceQuality
{
    None,
    Low,
    Medium,
    Good,
    High,
}
