using Emberwold.Engine;

namespace Emberwold;

/// <summary>A line that an item brings along for its card.</summary>
public sealed class Property
{
    /// <summary>Whether the player gains by it.</summary>
    [Authored] private bool isPositive = true;

    /// <summary>Shows the value in the colour of gain or loss.</summary>
    [Authored] private bool useColoring;

    /// <summary>One of <see cref="FeatureNames.All"/>, or the type name of a custom description.</summary>
    [Authored] private string propertyName = "";

    /// <summary>A whole number, to which attachments add, or any text.</summary>
    [Authored] private string value = "";

    public bool IsPositive => isPositive;

    public bool UseColoring => useColoring;

    public string PropertyName => propertyName;

    public string Value => value;
}
