using System;
using System.Collections.Generic;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>
/// One triangle of a mesh or terrain. Rays that meet an edge exactly hit it, and nothing hits its back. A triangle of the
/// ground reaches down behind its face, so that small things which fall fast don't pass between two steps.
/// </summary>
internal sealed class FaceShape(Collider collider, TriangleMesh mesh, int index, int number, float thickness)
    : TriangleShape(mesh, index)
{
    /// <summary>How far the ground reaches down behind its face.</summary>
    public const float GroundThickness = 0.5f;

    /// <summary>The distance of its plane from the origin of the body.</summary>
    private readonly float _plane = JVector.Dot(mesh.Vertices[mesh.Indices[index].IndexA], mesh.Indices[index].Normal);

    public Collider Collider { get; } = collider;

    /// <summary>Its place in the mesh asset, where triangles without a surface count, too.</summary>
    public int Number { get; } = number;

    public JVector LocalNormal { get; } = mesh.Indices[index].Normal;

    public JVector WorldNormal => JVector.Transform(LocalNormal, RigidBody.Orientation);

    /// <summary>Makes the faces of a mesh whose corners are given within the simulated body. Triangles without a surface drop out.</summary>
    public static void AddAll(Collider collider, List<RigidBodyShape> shapes, JVector[] corners, int[] indices, float thickness)
    {
        var mesh = new TriangleMesh(corners, indices, true);
        int number = 0;
        for (int i = 0; i < mesh.Indices.Length; i++)
        {
            ref readonly TriangleMesh.Triangle kept = ref mesh.Indices[i];
            while (mesh.Vertices[kept.IndexA] != corners[indices[number * 3]]
                || mesh.Vertices[kept.IndexB] != corners[indices[(number * 3) + 1]]
                || mesh.Vertices[kept.IndexC] != corners[indices[(number * 3) + 2]])
            {
                number++;
            }

            shapes.Add(new FaceShape(collider, mesh, i, number, thickness));
            number++;
        }

        SortByPlace(shapes);
    }

    /// <summary>How far a point of the world is in front of the plane of this triangle.</summary>
    public float GetHeight(in JVector point, in JVector worldNormal) => JVector.Dot(point - RigidBody.Position, worldNormal) - _plane;

    public override void SupportMap(in JVector direction, out JVector result)
    {
        base.SupportMap(direction, out result);
        if (thickness > 0f && JVector.Dot(direction, LocalNormal) < 0f)
        {
            result -= LocalNormal * thickness;
        }
    }

    public override void GetCenter(out JVector point)
    {
        base.GetCenter(out point);
        point -= LocalNormal * (thickness * 0.5f);
    }

    public override void CalculateBoundingBox(in JQuaternion orientation, in JVector position, out JBoundingBox box)
    {
        base.CalculateBoundingBox(orientation, position, out box);
        if (thickness > 0f)
        {
            JVector back = JVector.Transform(LocalNormal, orientation) * -thickness;
            box.Min += JVector.Min(back, JVector.Zero);
            box.Max += JVector.Max(back, JVector.Zero);
        }
    }

    public override bool LocalRayCast(in JVector origin, in JVector direction, out JVector normal, out float lambda)
    {
        const float edge = 1e-5f;
        normal = LocalNormal;
        lambda = 0f;
        float approach = -JVector.Dot(direction, normal);
        if (approach <= 0f)
        {
            return false;
        }

        ref readonly TriangleMesh.Triangle triangle = ref Mesh.Indices[Index];
        JVector a = Mesh.Vertices[triangle.IndexA];
        JVector ab = Mesh.Vertices[triangle.IndexB] - a;
        JVector ac = Mesh.Vertices[triangle.IndexC] - a;
        JVector from = origin - a;
        float height = JVector.Dot(from, normal);
        if (height < 0f)
        {
            return false;
        }

        lambda = height / approach;
        JVector point = from + (direction * lambda);
        JVector cross = JVector.Cross(ab, ac);
        float area = cross.LengthSquared();
        float u = JVector.Dot(JVector.Cross(point, ac), cross) / area;
        float v = JVector.Dot(JVector.Cross(ab, point), cross) / area;
        return u >= -edge && v >= -edge && u + v <= 1f + edge;
    }

    /// <summary>
    /// Neighbours next to each other, along a curve that fills the space: the tree grows in this order, and rays find their way
    /// through it much faster than if it had grown by the rows of a terrain.
    /// </summary>
    private static void SortByPlace(List<RigidBodyShape> shapes)
    {
        var codes = new uint[shapes.Count];
        for (int i = 0; i < codes.Length; i++)
        {
            shapes[i].GetCenter(out JVector center);
            codes[i] = Spread(center.X) | (Spread(center.Y) << 1) | (Spread(center.Z) << 2);
        }

        RigidBodyShape[] sorted = shapes.ToArray();
        Array.Sort(codes, sorted);
        shapes.Clear();
        shapes.AddRange(sorted);
    }

    /// <summary>The lowest ten bits of the whole metres, with two free bits after each.</summary>
    private static uint Spread(float metres)
    {
        uint bits = (uint)(int)MathF.Floor(metres) & 0x3FF;
        bits = (bits | (bits << 16)) & 0x030000FF;
        bits = (bits | (bits << 8)) & 0x0300F00F;
        bits = (bits | (bits << 4)) & 0x030C30C3;
        return (bits | (bits << 2)) & 0x09249249;
    }
}
