using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A path, to be kept and filled again. Nothing is allocated once it has grown to its usual length.</summary>
public sealed class NavPath
{
    public PathStatus Status { get; internal set; }

    /// <summary>From start to end; the first corner is the start itself.</summary>
    public List<Vector3> Corners { get; } = new();

    /// <summary>For each corner the polygon into which the path goes on there.</summary>
    internal List<int> Polygons { get; } = new();

    /// <summary>The corners from which a link is taken, each with the number of the link.</summary>
    internal List<(int Corner, int Link)> Links { get; } = new(0);

    public float Length
    {
        get
        {
            float length = 0f;
            for (int i = 1; i < Corners.Count; i++)
            {
                length += Vector3.Distance(Corners[i - 1], Corners[i]);
            }

            return length;
        }
    }

    public void Clear()
    {
        Status = PathStatus.Invalid;
        Corners.Clear();
        Polygons.Clear();
        Links.Clear();
    }
}
