/*
 * Takes a Vector2 apart into members x and y, and builds a new one from them.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold;

public sealed class SurrogateVector2 : ISurrogate
{
    public void GetObjectData(object value, IDictionary<string, object?> members)
    {
        // Null or another type throws here, before any member is added.
        var vector = (Vector2)value;
        members.Add("x", vector.X);
        members.Add("y", vector.Y);
    }

    public object SetObjectData(IReadOnlyDictionary<string, object?> members)
    {
        return new Vector2((float)members["x"]!, (float)members["y"]!);
    }
}
