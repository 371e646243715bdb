namespace Emberwold;

/// <summary>One thing that a special item does, and how much of it.</summary>
/// <param name="isPositive">Whether the player gains by it.</param>
/// <param name="useColoring">Whether the value is shown in the colour of gain or loss.</param>
public sealed class SpecialItemFeature(string featureName, float featureValue, bool isPositive, bool useColoring)
{
    public readonly string featureName = featureName;

    public readonly float featureValue = featureValue;

    public readonly bool isPositive = isPositive;

    public readonly bool useColoring = useColoring;
}
