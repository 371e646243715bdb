using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// Clips at evenly spaced values of one parameter or two, in rows. Values outside are held to the edge.
/// </summary>
public sealed class GridBlend
{
    public string across = "";
    public string up = "";
    public float from = -1f;
    public float to = 1f;

    /// <summary>Row by row, the lowest first; within a row from the lowest value across.</summary>
    public List<List<AnimationClip>> rows = new();

    private int _acrossPlace;
    private int _upPlace;

    internal float Length => rows[0][0].Length;

    internal void Prepare(AnimatorController controller)
    {
        _acrossPlace = controller.FindParameter(across);
        _upPlace = controller.FindParameter(up);
        if (rows.Count == 0 || rows.Exists(row => row.Count != rows[0].Count || row.Count == 0) || (rows.Count > 1 && _upPlace < 0))
        {
            throw new InvalidOperationException($"A grid of '{controller.Name}' is not complete.");
        }
    }

    internal void Gather(float[] parameters, ClipMix mix)
    {
        (int column, float right) = Locate(_acrossPlace, rows[0].Count, parameters);
        (int row, float above) = Locate(_upPlace, rows.Count, parameters);
        Add(row, column, (1f - above) * (1f - right));
        Add(row, column + 1, (1f - above) * right);
        Add(row + 1, column, above * (1f - right));
        Add(row + 1, column + 1, above * right);

        void Add(int atRow, int atColumn, float weight)
        {
            if (weight > 0f)
            {
                mix.Add(rows[atRow][atColumn], weight);
            }
        }
    }

    private (int Index, float Share) Locate(int parameter, int count, float[] parameters)
    {
        if (parameter < 0 || count < 2)
        {
            return (0, 0f);
        }

        float place = Math.Clamp((parameters[parameter] - from) / (to - from), 0f, 1f) * (count - 1);
        int index = Math.Min((int)place, count - 2);
        return (index, place - index);
    }
}
