using System;

namespace Emberwold.Engine;

/// <summary>
/// What content writes into this field is the name of something, "a switch" for instance, which others use: see
/// <see cref="UsesNameAttribute"/>. Of a table it is the keys. A constant names what code knows.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class GivesNameAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;

    /// <summary>The name belongs to the level in which it stands: "Adit/Road".</summary>
    public bool IsOfLevel { get; init; }

    /// <summary>A name that nobody uses is a mistake where others use one that is nearly the same.</summary>
    public bool IsToBeUsed { get; init; }
}
