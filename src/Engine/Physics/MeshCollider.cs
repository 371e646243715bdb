using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>
/// The triangles of a mesh, solid from their front side only. Walls that things fly at are better built from boxes: a
/// triangle has no thickness. Ground has, if it is marked as such. Each triangle costs time: keep the mesh coarse.
/// </summary>
public sealed class MeshCollider : Collider
{
    [Authored] private Mesh? _mesh;

    /// <summary>Reaches down half a metre, so that nothing falls through.</summary>
    [Authored] private bool _isGround;

    public Mesh? Mesh
    {
        get => _mesh;
        set
        {
            _mesh = value;
            Remake();
        }
    }

    public bool IsGround
    {
        get => _isGround;
        set
        {
            _isGround = value;
            Remake();
        }
    }

    internal Vector2 GetTextureCoordinate(int triangle, Vector3 point)
    {
        ReadOnlySpan<int> corners = _mesh!.Indices.Slice(triangle * 3, 3);
        MeshCorner a = _mesh.Corners[corners[0]];
        MeshCorner b = _mesh.Corners[corners[1]];
        MeshCorner c = _mesh.Corners[corners[2]];
        Vector3 from = Transform.PointToLocal(point) - a.Position;
        Vector3 ab = b.Position - a.Position;
        Vector3 ac = c.Position - a.Position;
        Vector3 cross = Vector3.Cross(ab, ac);
        float area = cross.LengthSquared();
        float shareB = Vector3.Dot(Vector3.Cross(from, ac), cross) / area;
        float shareC = Vector3.Dot(Vector3.Cross(ab, from), cross) / area;
        return (a.Uv * (1f - shareB - shareC)) + (b.Uv * shareB) + (c.Uv * shareC);
    }

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        if (_mesh == null)
        {
            return;
        }

        var corners = new JVector[_mesh!.Corners.Length];
        for (int i = 0; i < corners.Length; i++)
        {
            corners[i] = Vector3.Transform(_mesh.Corners[i].Position * scale, rotation) + position;
        }

        int[] indices = _mesh.Indices.ToArray();
        if (scale.X * scale.Y * scale.Z < 0f)
        {
            // Mirroring turns the fronts inwards; the other order of the corners turns them out again.
            for (int i = 0; i < indices.Length; i += 3)
            {
                (indices[i + 1], indices[i + 2]) = (indices[i + 2], indices[i + 1]);
            }
        }

        FaceShape.AddAll(this, shapes, corners, indices, _isGround ? FaceShape.GroundThickness : 0f);
    }
}
