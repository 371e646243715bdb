/*
 * Stores a rotation as its four raw components and rebuilds it from the same keys, without
 * normalizing.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold;

public sealed class SurrogateQuaternion : ISurrogate
{
    public void GetObjectData(object value, IDictionary<string, object?> members)
    {
        var rotation = (Quaternion)value;
        members.Add("x", rotation.X);
        members.Add("y", rotation.Y);
        members.Add("z", rotation.Z);
        members.Add("w", rotation.W);
    }

    public object SetObjectData(IReadOnlyDictionary<string, object?> members)
    {
        // Each cast unboxes, so the member must be a float exactly: a boxed double throws.
        return new Quaternion((float)members["x"]!, (float)members["y"]!, (float)members["z"]!, (float)members["w"]!);
    }
}
