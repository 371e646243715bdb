namespace Emberwold.Engine;

/// <summary>A name in a content file. Of a template that is taken in it is the file.</summary>
public readonly record struct NameNote(NameRole Role, string Kind, string Name, int Line);
