using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>
/// The triangles of a mesh, solid from their front side only. Walls that things fly at are better built from boxes: a
/// triangle has no thickness. Ground has, if it is marked as such.
/// </summary>
public sealed class MeshCollider : Collider
{
    /// <summary>Reaches down half a metre, so that nothing falls through.</summary>
    [Authored] private bool _isGround;

    private Vector3[] _vertices = [];
    private int[] _indices = [];
    private Vector2[] _coordinates = [];

    public bool IsGround
    {
        get => _isGround;
        set
        {
            _isGround = value;
            Remake();
        }
    }

    /// <summary>For forms that are made at run time. Texture coordinates may be missing.</summary>
    public void SetTriangles(Vector3[] vertices, int[] indices, Vector2[]? coordinates = null)
    {
        _vertices = vertices;
        _indices = indices;
        _coordinates = coordinates ?? [];
        Remake();
    }

    internal Vector2 GetTextureCoordinate(int triangle, Vector3 point)
    {
        if (_coordinates.Length == 0)
        {
            return Vector2.Zero;
        }

        (int a, int b, int c) = (_indices[triangle * 3], _indices[(triangle * 3) + 1], _indices[(triangle * 3) + 2]);
        Vector3 from = Transform.PointToLocal(point) - _vertices[a];
        Vector3 ab = _vertices[b] - _vertices[a];
        Vector3 ac = _vertices[c] - _vertices[a];
        Vector3 cross = Vector3.Cross(ab, ac);
        float area = cross.LengthSquared();
        float shareB = Vector3.Dot(Vector3.Cross(from, ac), cross) / area;
        float shareC = Vector3.Dot(Vector3.Cross(ab, from), cross) / area;
        return (_coordinates[a] * (1f - shareB - shareC)) + (_coordinates[b] * shareB) + (_coordinates[c] * shareC);
    }

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        var corners = new JVector[_vertices.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = Vector3.Transform(_vertices[i] * scale, rotation) + position;
        }

        int[] indices = _indices;
        if (scale.X * scale.Y * scale.Z < 0f)
        {
            // Mirroring turns the fronts inwards; the other order of the corners turns them out again.
            indices = (int[])indices.Clone();
            for (int i = 0; i < indices.Length; i += 3)
            {
                (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
            }
        }

        FaceShape.AddAll(this, shapes, corners, indices, _isGround ? FaceShape.GroundThickness : 0f);
    }
}
