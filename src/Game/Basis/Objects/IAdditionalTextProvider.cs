using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something with another line under its name, such as a character's faction.</summary>
public interface IAdditionalTextProvider
{
    Color AdditionalTextColor { get; }

    string AdditionalText { get; }
}
