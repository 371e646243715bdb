using System;

namespace Emberwold.WorldMachine;

/// <summary>
/// Where whoever writes machines finds a part of them: "Quest system/Start quest". The menu is docs/phrases.md, whose headings
/// are all but the last of these words. What has no place comes before them.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class MenuLocationAttribute(string location) : Attribute
{
    public string Location { get; } = location;
}
