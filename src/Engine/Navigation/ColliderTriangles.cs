using System;
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;

namespace Emberwold.Engine;

/// <summary>The surface of a collider as triangles in the world, round forms with eight sides.</summary>
internal static class ColliderTriangles
{
    private const int Sides = 8;

    public static void Add(Collider collider, List<Vector3> triangles)
    {
        Matrix4x4 toWorld = collider.Transform.LocalToWorld;
        switch (collider)
        {
            case BoxCollider box:
                AddPrism(triangles, toWorld, box.Center, box.Size, [new(-0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f)]);
                break;
            case SphereCollider sphere:
                AddPrism(triangles, toWorld, sphere.Center, new Vector3(sphere.Radius * 2f), MakeRound());
                break;
            case CapsuleCollider capsule:
                Quaternion lying = capsule.Axis switch
                {
                    Axis.X => Angles.ToRotation(0f, 0f, 90f),
                    Axis.Z => Angles.ToRotation(90f, 0f, 0f),
                    _ => Quaternion.Identity,
                };
                var size = new Vector3(capsule.Radius * 2f, MathF.Max(capsule.Height, capsule.Radius * 2f), capsule.Radius * 2f);
                Matrix4x4 turned = Matrix4x4.CreateFromQuaternion(lying) * Matrix4x4.CreateTranslation(capsule.Center) * toWorld;
                AddPrism(triangles, turned, Vector3.Zero, size, MakeRound());
                break;
            case PlantCollider plants:
                foreach ((Vector3 center, float radius, float height) in plants.FindTrunks())
                {
                    AddPrism(triangles, toWorld, center, new Vector3(radius * 2f, height, radius * 2f), MakeRound());
                }

                break;
            default:
                AddFaces(collider, triangles);
                break;
        }
    }

    private static Vector2[] MakeRound()
    {
        var outline = new Vector2[Sides];
        for (int i = 0; i < Sides; i++)
        {
            float angle = -(i + 0.5f) * 2f * MathF.PI / Sides;
            outline[i] = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) / 2f;
        }

        return outline;
    }

    /// <summary>An upright prism over an outline, which goes round clockwise as seen from above.</summary>
    private static void AddPrism(List<Vector3> triangles, Matrix4x4 toWorld, Vector3 center, Vector3 size, ReadOnlySpan<Vector2> outline)
    {
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i];
            Vector2 b = outline[(i + 1) % outline.Length];
            Vector3 low = Place(a, -0.5f), lowNext = Place(b, -0.5f), high = Place(a, 0.5f), highNext = Place(b, 0.5f);
            triangles.AddRange([low, highNext, high, low, lowNext, highNext]);
            if (i > 0)
            {
                triangles.AddRange([Place(outline[0], 0.5f), high, highNext, Place(outline[0], -0.5f), lowNext, low]);
            }
        }

        Vector3 Place(Vector2 at, float height)
        {
            return Vector3.Transform(center + (size * new Vector3(at.X, height, at.Y)), toWorld);
        }
    }

    private static void AddFaces(Collider collider, List<Vector3> triangles)
    {
        foreach (RigidBodyShape shape in collider.Shapes)
        {
            if (shape is FaceShape face)
            {
                face.GetWorldVertices(out var a, out var b, out var c);
                triangles.AddRange([a, b, c]);
            }
        }
    }
}
