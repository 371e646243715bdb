/*
 * Turns one collider into triangles according to its type and appends them to the caller's list,
 * three world points to a triangle and no corner shared. Boxes, spheres, capsules and plant trunks
 * go through one prism builder and differ only in outline, size and matrix; meshes and terrain
 * have builders of their own. Nothing is kept between calls, so the triangles of many colliders
 * can gather in one list.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The surface of a collider as triangles in the world, round forms with eight sides. It needs no simulation, so the build can
/// find a level's ways without running the level.
/// </summary>
internal static class ColliderTriangles
{
    private const int Sides = 8;

    /// <summary>
    /// A collider of another type, or one whose mesh or terrain is null, matches no case and adds
    /// nothing.
    /// </summary>
    public static void Add(Collider collider, List<Vector3> triangles)
    {
        Matrix4x4 toWorld = collider.Transform.LocalToWorld;
        switch (collider)
        {
            case BoxCollider box:
                AddPrism(triangles, toWorld, box.Center, box.Size, [new(-0.5f, -0.5f), new(-0.5f, 0.5f), new(0.5f, 0.5f), new(0.5f, -0.5f)]);
                break;
            case SphereCollider sphere:
                // A sphere becomes an upright drum as high as it is wide, with a flat top and
                // bottom.
                AddPrism(triangles, toWorld, sphere.Center, new Vector3(sphere.Radius * 2f), MakeRound());
                break;
            case CapsuleCollider capsule:
                Quaternion lying = capsule.Axis switch
                {
                    Axis.X => Angles.ToRotation(0f, 0f, 90f),
                    Axis.Z => Angles.ToRotation(90f, 0f, 0f),
                    _ => Quaternion.Identity,
                };
                // Held to at least the diameter: radius 0.5 and height 0.6 give a prism 1 high.
                var size = new Vector3(capsule.Radius * 2f, MathF.Max(capsule.Height, capsule.Radius * 2f), capsule.Radius * 2f);
                // Applied from left to right: the upright prism is tipped about its own middle,
                // then moved to the capsule's centre, then into the world. The centre passed on is
                // zero because it is already in this matrix.
                Matrix4x4 turned = Matrix4x4.CreateFromQuaternion(lying) * Matrix4x4.CreateTranslation(capsule.Center) * toWorld;
                AddPrism(triangles, turned, Vector3.Zero, size, MakeRound());
                break;
            case PlantCollider plants:
                foreach ((Vector3 center, float radius, float height) in plants.FindTrunks())
                {
                    AddPrism(triangles, toWorld, center, new Vector3(radius * 2f, height, radius * 2f), MakeRound());
                }

                break;
            case MeshCollider { Mesh: { } mesh }:
                AddMesh(triangles, toWorld, mesh);
                break;
            case TerrainCollider { Terrain: { } terrain }:
                AddLand(triangles, toWorld, terrain);
                break;
        }
    }

    private static Vector2[] MakeRound()
    {
        var outline = new Vector2[Sides];
        for (int i = 0; i < Sides; i++)
        {
            // The minus makes the outline go clockwise, as AddPrism needs. The half step puts the
            // first corner at -22.5 degrees, so flat sides, not corners, face the x and z axes.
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
                // Top and bottom are fans from the first corner; at i = 0 the triangle would hold
                // that corner twice and have no area. The bottom runs the other way round, to face
                // down.
                triangles.AddRange([Place(outline[0], 0.5f), high, highNext, Place(outline[0], -0.5f), lowNext, low]);
            }
        }

        Vector3 Place(Vector2 at, float height)
        {
            // The centre is the middle of the height, too, and the outline's y becomes z.
            return Vector3.Transform(center + (size * new Vector3(at.X, height, at.Y)), toWorld);
        }
    }

    /// <summary>Three corners each; in a mirrored mesh the other order keeps the fronts outside.</summary>
    private static void AddMesh(List<Vector3> triangles, Matrix4x4 toWorld, Mesh mesh)
    {
        bool isMirrored = toWorld.GetDeterminant() < 0f;
        ReadOnlySpan<int> indices = mesh.Indices;
        for (int i = 0; i < indices.Length; i += 3)
        {
            Vector3 a = Place(indices[i]), b = Place(indices[i + 1]), c = Place(indices[i + 2]);
            triangles.AddRange(isMirrored ? [a, c, b] : [a, b, c]);
        }

        Vector3 Place(int corner) => Vector3.Transform(mesh.Corners[corner].Position, toWorld);
    }

    private static void AddLand(List<Vector3> triangles, Matrix4x4 toWorld, Terrain terrain)
    {
        for (int row = 0; row < terrain.Cells; row++)
        {
            for (int column = 0; column < terrain.Cells; column++)
            {
                // Heights are read one past the last cell: 4 cells need columns and rows 0 to 4.
                Vector3 a = Place(column, row), b = Place(column + 1, row);
                Vector3 c = Place(column, row + 1), d = Place(column + 1, row + 1);
                // The diagonal changes from cell to cell as on a chessboard; both orders keep the
                // fronts up.
                triangles.AddRange(((column + row) & 1) == 0 ? [a, c, d, a, d, b] : [a, c, b, b, c, d]);
            }
        }

        Vector3 Place(int column, int row)
        {
            return Vector3.Transform(
                new Vector3(column * terrain.CellSize, terrain.GetHeight(column, row), row * terrain.CellSize), toWorld);
        }
    }
}
