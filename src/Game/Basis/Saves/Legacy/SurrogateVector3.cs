/*
 * Takes a Vector3 apart into three named floats, from which the other method builds a new one.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold;

public sealed class SurrogateVector3 : ISurrogate
{
    public void GetObjectData(object value, IDictionary<string, object?> members)
    {
        var vector = (Vector3)value;
        members.Add("x", vector.X);
        members.Add("y", vector.Y);
        members.Add("z", vector.Z);
    }

    public object SetObjectData(IReadOnlyDictionary<string, object?> members)
    {
        // Keys must match those written above; a null member throws rather than becoming 0.
        return new Vector3((float)members["x"]!, (float)members["y"]!, (float)members["z"]!);
    }
}
