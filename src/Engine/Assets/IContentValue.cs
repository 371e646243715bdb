using System;

namespace Emberwold.Engine;

/// <summary>A type with a content form of its own. Its values are immutable: copies of an object share them.</summary>
public interface IContentValue
{
    /// <summary>
    /// Reads one value, which may be of a type derived from the implementing one. <see cref="ContentReader.Field"/> is where it
    /// will stand.
    /// </summary>
    static abstract object ReadContent(ContentReader reader, Type type);
}
