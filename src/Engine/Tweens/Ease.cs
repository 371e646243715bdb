namespace Emberwold.Engine;

/// <summary>How a tween goes from its start to its end.</summary>
public enum Ease
{
    /// <summary>Fast at first, then gently into its place; what most things do.</summary>
    Out,
    Linear,
}
