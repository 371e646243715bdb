using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Which triangles belong to which part of a mesh.</summary>
public sealed class MeshInfo
{
    [Authored] private List<Range> ranges = new();

    public void GenerateTrianglesToSubmeshes(Mesh mesh)
    {
        ranges.Clear();
        int start = 0;
        foreach (MeshPart part in mesh.Parts)
        {
            int count = part.IndexCount / 3;
            ranges.Add(new Range(start, start + count - 1));
            start += count;
        }
    }

    /// <summary>The part of a triangle, or −1.</summary>
    public int GetSubmesh(int triangle)
    {
        for (int i = 0; i < ranges.Count; i++)
        {
            if (ranges[i].IsIn(triangle))
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>Triangles of one part; both ends belong to it.</summary>
    public struct Range
    {
        public int StartIndex;
        public int EndIndex;

        public Range(int startIndex, int endIndex)
        {
            StartIndex = startIndex;
            EndIndex = endIndex;
        }

        public readonly bool IsIn(int value) => value >= StartIndex && value <= EndIndex;
    }
}
