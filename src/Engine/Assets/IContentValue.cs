using System;

namespace Emberwold.Engine;

/// <summary>
/// A type with a content form of its own. Copies of an object share its values, unless these are <see cref="ICloneable"/>, as
/// those that can change have to be.
/// </summary>
public interface IContentValue
{
    /// <summary>
    /// Reads one value, which may be of a type derived from the implementing one. <see cref="ContentReader.Field"/> is where it
    /// will stand.
    /// </summary>
    static abstract object ReadContent(ContentReader reader, Type type);
}
