using Emberwold.Engine;

namespace Emberwold;

/// <summary>An identity that is written on the object itself. For makers of levels: see MenuYard.</summary>
public sealed class UniqueId : Component
{
    [Authored] private int id = -1;
    [Authored] private string key = "";

    public int Id => id;

    public string Key => key;
}
