using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The walkable floors of a level in square columns, several above one another where there are storeys. Each floor knows
/// which floor of the four neighbouring columns can be stepped to.
/// </summary>
internal sealed class WalkGrid
{
    public const int NoLink = 255;

    /// <summary>Here the grid ends but the ground doesn't: another piece may go on. It is no wall.</summary>
    public const int OpenEdge = 254;

    /// <summary>Steps to the four neighbours: +x, +z, −x, −z.</summary>
    public static readonly int[] StepX = [1, 0, -1, 0];
    public static readonly int[] StepZ = [0, 1, 0, -1];

    public WalkGrid(Vector3 origin, float cell, int width, int depth)
    {
        Origin = origin;
        Cell = cell;
        Width = width;
        Depth = depth;
        First = new int[(width * depth) + 1];
    }

    public Vector3 Origin { get; private set; }

    public float Cell { get; }

    public int Width { get; }

    public int Depth { get; }

    /// <summary>For each column, the number of its lowest floor; the next column's number ends the list.</summary>
    public int[] First { get; set; }

    public float[] Heights { get; set; } = [];

    /// <summary>8 bits for each direction: the place of the neighbour among its column's floors, or <see cref="NoLink"/>.</summary>
    public uint[] Links { get; set; } = [];

    public ushort[] Zones { get; set; } = [];

    public int Count => Heights.Length;

    /// <summary>Puts a piece of land to another place.</summary>
    public void Move(Vector3 way)
    {
        Origin += way;
        for (int floor = 0; way.Y != 0f && floor < Heights.Length; floor++)
        {
            Heights[floor] += way.Y;
        }
    }

    public int CountFloors(int column) => First[column + 1] - First[column];

    /// <summary>The same floors, to be given zones of their own.</summary>
    public WalkGrid Share() => (WalkGrid)MemberwiseClone();

    /// <summary>The floor beside a floor, or −1 at a wall or drop.</summary>
    public int GetNeighbour(int floor, int x, int z, int direction)
    {
        uint link = (Links[floor] >> (direction * 8)) & 255;
        return link >= OpenEdge ? -1 : First[((z + StepZ[direction]) * Width) + x + StepX[direction]] + (int)link;
    }

    public Vector2 ToCells(Vector3 point) => new((point.X - Origin.X) / Cell, (point.Z - Origin.Z) / Cell);

    public Vector3 ToWorld(Vector2 cells, float height) => new(Origin.X + (cells.X * Cell), height, Origin.Z + (cells.Y * Cell));

    /// <summary>The highest floor of the point's own column that isn't above it, or −1 when none is within the reach.</summary>
    public int FindBelow(Vector3 point, float reach, Predicate<int> isWanted)
    {
        const float Sunk = 0.3f;
        Vector2 at = ToCells(point);
        if (at.X < 0f || at.Y < 0f || at.X >= Width || at.Y >= Depth)
        {
            return -1;
        }

        int column = ((int)at.Y * Width) + (int)at.X;
        for (int floor = First[column + 1] - 1; floor >= First[column]; floor--)
        {
            if (Heights[floor] <= point.Y + Sunk && Heights[floor] >= point.Y - reach && isWanted(floor))
            {
                return floor;
            }
        }

        return -1;
    }

    /// <summary>The floor nearest to a point, in all three dimensions, or −1 when none is within the radius.</summary>
    public int FindNearest(Vector3 point, float radius, Predicate<int> isWanted, out Vector3 nearest, out int cellX, out int cellZ)
    {
        Vector2 at = ToCells(point);
        int centerX = (int)MathF.Floor(at.X);
        int centerZ = (int)MathF.Floor(at.Y);
        float closest = radius * radius;
        int best = -1;
        nearest = point;
        cellX = cellZ = 0;
        int rings = (int)MathF.Min(radius / Cell, Width + Depth + MathF.Abs(centerX) + MathF.Abs(centerZ)) + 1;
        for (int ring = 0; ring <= rings; ring++)
        {
            // All further rings are farther away than the best so far.
            float least = MathF.Max(0, ring - 1) * Cell;
            if (least * least > closest)
            {
                break;
            }

            for (int z = Math.Max(0, centerZ - ring); z <= Math.Min(Depth - 1, centerZ + ring); z++)
            {
                bool isEdge = z == centerZ - ring || z == centerZ + ring;
                for (int x = centerX - ring; x <= centerX + ring; x += isEdge || ring == 0 ? 1 : 2 * ring)
                {
                    if (x < 0 || x >= Width)
                    {
                        continue;
                    }

                    int column = (z * Width) + x;
                    for (int floor = First[column]; floor < First[column + 1]; floor++)
                    {
                        var candidate = new Vector3(
                            Math.Clamp(point.X, Origin.X + (x * Cell), Origin.X + ((x + 1) * Cell)),
                            Heights[floor],
                            Math.Clamp(point.Z, Origin.Z + (z * Cell), Origin.Z + ((z + 1) * Cell)));
                        float distance = Vector3.DistanceSquared(candidate, point);
                        if (distance <= closest && isWanted(floor))
                        {
                            closest = distance;
                            best = floor;
                            nearest = candidate;
                            cellX = x;
                            cellZ = z;
                        }
                    }
                }
            }
        }

        return best;
    }
}
