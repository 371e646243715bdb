using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// glTF files are right-handed: all that is read from them is mirrored along x. The corners of a triangle then go round the
/// other way, so two of them have to change places.
/// </summary>
internal static class Mirror
{
    public static Vector3 Of(Vector3 vector) => vector with { X = -vector.X };

    public static Quaternion Of(Quaternion rotation) => new(rotation.X, -rotation.Y, -rotation.Z, rotation.W);

    /// <summary>Negates what has exactly one index on x.</summary>
    public static Matrix4x4 Of(Matrix4x4 m)
    {
        (m.M12, m.M13, m.M14) = (-m.M12, -m.M13, -m.M14);
        (m.M21, m.M31, m.M41) = (-m.M21, -m.M31, -m.M41);
        return m;
    }
}
