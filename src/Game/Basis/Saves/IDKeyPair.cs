using Emberwold.Engine;

namespace Emberwold;

/// <summary>The lasting identity of an object that saves something of its own, such as a box with items.</summary>
public sealed class IDKeyPair : DataAsset
{
    [Authored] private string key = "";
    [Authored] private int id;

    public string Key
    {
        get => key;
        set => key = value;
    }

    public int Id
    {
        get => id;
        set => id = value;
    }
}
