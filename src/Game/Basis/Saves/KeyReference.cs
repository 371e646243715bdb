using Emberwold.Engine;

namespace Emberwold;

/// <summary>An identity that another record carries along.</summary>
public sealed class KeyReference
{
    [Authored] private IDKeyPair? pair;

    public IDKeyPair? Pair => pair;
}
