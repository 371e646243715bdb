using System;

namespace Emberwold.Engine;

/// <summary>Lets a component type run earlier (below 0) or later (above 0) than the others in every hook.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunOrderAttribute(int order) : Attribute
{
    public int Order { get; } = order;
}
