using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The bones of a body as its file has them: parents come before children. Shared by all clips of the file.</summary>
public sealed class Skeleton
{
    private readonly Dictionary<string, int> _places;

    internal Skeleton(string[] names, int[] parents, Vector3[] positions, Quaternion[] rotations)
    {
        Names = names;
        Parents = parents;
        RestPositions = positions;
        RestRotations = rotations;
        _places = names.Select((name, place) => (name, place)).ToDictionary(bone => bone.name, bone => bone.place);
    }

    public IReadOnlyList<string> Names { get; }

    public int Count => Parents.Length;

    internal int[] Parents { get; }

    /// <summary>Relative to the parent bone.</summary>
    internal Vector3[] RestPositions { get; }

    internal Quaternion[] RestRotations { get; }

    /// <summary>The place of a bone, or −1.</summary>
    public int Find(string name) => _places.GetValueOrDefault(name, -1);

    /// <summary>Marks a bone and all below it.</summary>
    internal void Mark(string name, float value, float[] marks)
    {
        int first = Find(name);
        if (first < 0)
        {
            throw new ArgumentException($"There is no bone '{name}'.");
        }

        marks[first] = value;
        bool[] isBelow = new bool[Count];
        isBelow[first] = true;
        for (int bone = first + 1; bone < Count; bone++)
        {
            if (Parents[bone] >= 0 && isBelow[Parents[bone]])
            {
                isBelow[bone] = true;
                marks[bone] = value;
            }
        }
    }
}
