namespace Emberwold;

/// <summary>On the template of an item: stands in for the next of {0}, {1} … in its pages.</summary>
public interface IDescriptionStringProvider
{
    string Value { get; }
}
