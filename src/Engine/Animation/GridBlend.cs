using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Engine;

/// <summary>
/// Clips at evenly spaced values of one parameter or two, in rows. Values outside are held to the edge.
/// </summary>
public sealed class GridBlend
{
    [UsesName("parameter of an animation")] public string across = "";
    [UsesName("parameter of an animation")] public string up = "";

    /// <summary>The values of the first and the last column.</summary>
    public float from = -1f;
    public float to = 1f;

    /// <summary>The values of the lowest and the highest row.</summary>
    public float lowest = -1f;
    public float highest = 1f;

    /// <summary>Row by row, the lowest first; within a row from the lowest value across.</summary>
    public List<List<AnimationClip>> rows = new();

    private int _acrossPlace;
    private int _upPlace;
    private AnimationClip[][] _rows = [];

    internal float Length => _rows[0][0].Length;

    internal void Prepare(AnimatorController controller)
    {
        _acrossPlace = controller.FindParameter(across);
        _upPlace = controller.FindParameter(up);
        if (rows.Count == 0 || rows.Exists(row => row.Count != rows[0].Count || row.Count == 0)
            || (rows.Count > 1 && _upPlace < 0))
        {
            throw new InvalidOperationException($"A grid of '{controller.Name}' is not complete.");
        }

        _rows = rows.Select(row => row.ToArray()).ToArray();
    }

    internal void Replace(Func<AnimationClip, AnimationClip> choose)
    {
        _rows = Array.ConvertAll(_rows, row => Array.ConvertAll(row, clip => choose(clip)));
    }

    internal void Gather(float[] parameters, ClipMix mix)
    {
        (int column, float right) = Locate(_acrossPlace, from, to, _rows[0].Length, parameters);
        (int row, float above) = Locate(_upPlace, lowest, highest, _rows.Length, parameters);
        Add(row, column, (1f - above) * (1f - right));
        Add(row, column + 1, (1f - above) * right);
        Add(row + 1, column, above * (1f - right));
        Add(row + 1, column + 1, above * right);

        void Add(int atRow, int atColumn, float weight)
        {
            if (weight > 0f)
            {
                mix.Add(_rows[atRow][atColumn], weight);
            }
        }
    }

    private static (int Index, float Share) Locate(int parameter, float first, float last, int count, float[] parameters)
    {
        if (parameter < 0 || count < 2)
        {
            return (0, 0f);
        }

        float place = Math.Clamp((parameters[parameter] - first) / (last - first), 0f, 1f) * (count - 1);
        int index = Math.Min((int)place, count - 2);
        return (index, place - index);
    }
}
