using System;

namespace Emberwold.WorldMachine;

/// <summary>
/// How machine files say an action, a condition or a record, with the fields that the words set: "give {count} {item}". What
/// stands in brackets may be left out. This is all that a new action needs to be written in files; a list field takes lines that
/// are indented below.
/// </summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class PhraseAttribute(string pattern) : Attribute
{
    public string Pattern { get; } = pattern;

    /// <summary>What the words themselves stand for: "changeType: True". "this" is the machine of the file.</summary>
    public string Sets { get; init; } = "";

    /// <summary>Its list stays empty: nothing is indented below these words.</summary>
    public bool IsWhole { get; init; }

    /// <summary>The same where "not" stands in front of a condition, which it can't without this.</summary>
    public string Not { get; init; } = "";
}
