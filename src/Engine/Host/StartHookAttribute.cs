using System;

namespace Emberwold.Engine;

/// <summary>
/// Has a static method without arguments run once when the program starts, so that each part of the game makes its own
/// lasting objects. Hooks of a moment run by order, then by the name of their class.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class StartHookAttribute(StartMoment moment) : Attribute
{
    public StartMoment Moment { get; } = moment;

    public int Order { get; init; }
}
