namespace Emberwold.Engine;

/// <summary>A part of a text marked with <c>&lt;link="identifier"&gt;…&lt;/link&gt;</c>.</summary>
public sealed record TextLink(string Identifier, string VisibleText);
