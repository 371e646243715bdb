using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Lines for the card of one particular item. It lies on the template of the item in a level, for a weapon on that of its model.
/// </summary>
public sealed class CustomPropertiesList : Component
{
    [Authored] private ListType type;
    [Authored] private List<Property> properties = new();

    public enum ListType
    {
        /// <summary>They stand in for the lines that all items of the kind have.</summary>
        Replace = 0,

        /// <summary>They follow those.</summary>
        Append = 1,
    }

    public ListType Type => type;

    public List<Property> Properties => properties;
}
