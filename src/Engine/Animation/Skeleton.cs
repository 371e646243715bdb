using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The bones that clips move, parents before children. All clips of a file share one; those of a controller are fitted to one
/// that has the bones of all its files.
/// </summary>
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

    /// <summary>
    /// Takes in the bones of another file by their names. Both must agree on what hangs on what, or the clips of one would
    /// tear the other's body apart.
    /// </summary>
    internal Skeleton Join(Skeleton other)
    {
        if (other.Names.SequenceEqual(Names))
        {
            return this;
        }

        List<string> names = [.. Names];
        List<int> parents = [.. Parents];
        List<Vector3> positions = [.. RestPositions];
        List<Quaternion> rotations = [.. RestRotations];
        for (int bone = 0; bone < other.Count; bone++)
        {
            string name = other.Names[bone];
            int parent = other.Parents[bone] < 0 ? -1 : names.IndexOf(other.Names[other.Parents[bone]]);
            int known = names.IndexOf(name);
            if (known < 0 ? parent < 0 : parents[known] != parent)
            {
                throw new InvalidOperationException($"its bone '{name}' hangs on another one than in the other clips");
            }

            if (known < 0)
            {
                names.Add(name);
                parents.Add(parent);
                positions.Add(other.RestPositions[bone]);
                rotations.Add(other.RestRotations[bone]);
            }
        }

        return names.Count == Count ? this : new Skeleton(names.ToArray(), parents.ToArray(), positions.ToArray(),
            rotations.ToArray());
    }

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
