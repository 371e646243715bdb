using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>A named button and the keys that press it.</summary>
public sealed class InputButton
{
    [GivesName("control")] public string name = "";
    public List<Key> keys = new();

    /// <summary>It is pressed only while this key is held. Meanwhile its keys press no button that asks for none.</summary>
    public Key with;
}
