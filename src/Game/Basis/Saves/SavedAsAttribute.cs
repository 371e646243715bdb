using System;

namespace Emberwold;

/// <summary>
/// The name of a record in saves, see <see cref="SaveTypes"/>. It stays for good, also when its class is renamed, or old saves
/// can't be read.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class SavedAsAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}
