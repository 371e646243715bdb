using System.Numerics;

namespace Emberwold;

/// <summary>A saved pose in the world.</summary>
public sealed class TransformData
{
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
}
