/*
 * Turns the height grid of a terrain into triangles to collide with. MakeShapes first places each
 * grid corner, then has GroundFacets choose the triangles as indices, and FaceShape makes shapes
 * from both. Setting another terrain calls Remake; with none, no shape is added.
 */
using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>The ground of a <see cref="Emberwold.Engine.Terrain"/>, whose corner is at the entity's place.</summary>
public sealed class TerrainCollider : Collider
{
    /// <summary>Metres that nobody sees, and that spare about half of the triangles.</summary>
    private const float Tolerance = 0.03f;

    [Authored] private Terrain? _terrain;

    public Terrain? Terrain
    {
        get => _terrain;
        set
        {
            _terrain = value;
            Remake();
        }
    }

    private protected override void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation)
    {
        if (_terrain == null)
        {
            return;
        }

        Terrain terrain = _terrain!;
        int cells = terrain.Cells;
        // Corners enclose the cells, so there is one more a side: 4 cells need 5 * 5 = 25 corners.
        int side = cells + 1;
        var corners = new JVector[side * side];
        for (int row = 0; row < side; row++)
        {
            for (int column = 0; column < side; column++)
            {
                var corner = new Vector3(column * terrain.CellSize, terrain.GetHeight(column, row), row * terrain.CellSize);
                // Rows follow each other, so with side 5 the corner at column 2, row 1 has index
                // 7. Scale comes before rotation and position.
                corners[(row * side) + column] = Vector3.Transform(corner * scale, rotation) + position;
            }
        }

        int[] indices = GroundFacets.Find(terrain, Tolerance);
        FaceShape.AddAll(this, shapes, corners, indices, FaceShape.GroundThickness);
    }
}
