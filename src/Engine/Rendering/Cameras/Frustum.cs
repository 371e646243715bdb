/*
 * Tests bounding spheres against the six planes of a view. The constructor draws the planes out of
 * a world-to-clip matrix and scales them, so that Sees can compare plain distances with a sphere's
 * radius. The planes never change afterwards, so a view that moves needs a new value.
 */
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The space that a camera or the sun's shadow map sees: six planes that look inward.</summary>
internal readonly struct Frustum
{
    private readonly Vector4 _left;
    private readonly Vector4 _right;
    private readonly Vector4 _bottom;
    private readonly Vector4 _top;
    private readonly Vector4 _near;
    private readonly Vector4 _far;

    public Frustum(in Matrix4x4 toClip)
    {
        // Points are row vectors in System.Numerics, so each clip coordinate is the point's dot
        // product with one column; transposing turns those columns into rows.
        Matrix4x4 columns = Matrix4x4.Transpose(toClip);
        var x = new Vector4(columns.M11, columns.M12, columns.M13, columns.M14);
        var y = new Vector4(columns.M21, columns.M22, columns.M23, columns.M24);
        var z = new Vector4(columns.M31, columns.M32, columns.M33, columns.M34);
        var w = new Vector4(columns.M41, columns.M42, columns.M43, columns.M44);
        // Inside, −w ≤ x ≤ w holds, so w + x and w − x are not negative there; y and z work alike.
        _left = Normalize(w + x);
        _right = Normalize(w - x);
        _bottom = Normalize(w + y);
        _top = Normalize(w - y);
        _near = Normalize(w + z);
        _far = Normalize(w - z);
    }

    /// <summary>Whether any of a sphere, with its radius in w, may be seen.</summary>
    public bool Sees(Vector4 sphere)
    {
        // A centre 1.5 outside a plane gives −1.5, which passes for radius 2 (−1.5 ≥ −2) and fails
        // for radius 1.
        float radius = -sphere.W;
        sphere.W = 1f;
        return Vector4.Dot(_left, sphere) >= radius
            && Vector4.Dot(_right, sphere) >= radius
            && Vector4.Dot(_near, sphere) >= radius
            && Vector4.Dot(_bottom, sphere) >= radius
            && Vector4.Dot(_top, sphere) >= radius
            && Vector4.Dot(_far, sphere) >= radius;
    }

    private static Vector4 Normalize(Vector4 plane) => plane / new Vector3(plane.X, plane.Y, plane.Z).Length();
}
