using System;

namespace Emberwold;

/// <summary>The kind of fact that a reference must lead to. Content that names another one is refused when it is read.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class HoldsAttribute(Type kind) : Attribute
{
    public Type Kind { get; } = kind;
}
