using System;

namespace Emberwold.Engine;

/// <summary>
/// What content writes into this field, or wherever a value of this type stands, must be a name that something has. The build
/// refuses others.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
public sealed class UsesNameAttribute(string kind) : Attribute
{
    public string Kind { get; } = kind;

    /// <summary>The field beside this one that says where the name is valid.</summary>
    public string? Within { get; init; }

    /// <summary>The text is a condition about the name: "!Run", "Speed > 0.2".</summary>
    public bool IsInCondition { get; init; }

    /// <summary>The text is a filter with any number of names in quotes: "!'quest_item' &amp; 'ember'".</summary>
    public bool IsInFilter { get; init; }

    /// <summary>A number may stand before the name: "2 Bandage".</summary>
    public bool IsCounted { get; init; }

    /// <summary>The field beside this one that says how many. Only what never lies in stacks may do without.</summary>
    public string? CountedBy { get; init; }
}
