namespace Emberwold.Engine;

/// <summary>How a source gets quieter from its nearest to its farthest distance.</summary>
public enum RollOff
{
    /// <summary>Half as loud at twice the distance, as in nature; silent at the farthest.</summary>
    Logarithmic,

    Linear,

    /// <summary>By the source's curve over 0 (at the source) to 1 (the farthest distance).</summary>
    Custom,
}
