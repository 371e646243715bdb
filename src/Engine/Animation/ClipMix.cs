/*
 * Collects weighted clips and blends their measures. A refill begins with Clear and goes on with
 * an Add for each clip; the results are read after that. Stride, Turn and Length are plain
 * weighted sums that aren't divided by the total, so they are right only while the weights add up
 * to 1.
 */
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The few clips that a state plays at the same time, with weights that add up to 1.</summary>
internal sealed class ClipMix
{
    private readonly WeightedClip[] _clips = new WeightedClip[8];

    public int Count { get; private set; }

    public ref readonly WeightedClip this[int index] => ref _clips[index];

    /// <summary>The clip that is seen most: only its events count.</summary>
    public AnimationClip Main
    {
        get
        {
            // Needs at least one clip; of equal weights the earlier one wins.
            int best = 0;
            for (int i = 1; i < Count; i++)
            {
                best = _clips[i].Weight > _clips[best].Weight ? i : best;
            }

            return _clips[best].Clip;
        }
    }

    public Vector3 Stride
    {
        get
        {
            Vector3 stride = Vector3.Zero;
            for (int i = 0; i < Count; i++)
            {
                stride += _clips[i].Clip.Stride * _clips[i].Weight;
            }

            return stride;
        }
    }

    public float Turn
    {
        get
        {
            float turn = 0f;
            for (int i = 0; i < Count; i++)
            {
                turn += _clips[i].Clip.Turn * _clips[i].Weight;
            }

            return turn;
        }
    }

    public float Length
    {
        get
        {
            // Clips of 1 s at 0.75 and 0.6 s at 0.25 give 0.9 s.
            float length = 0f;
            for (int i = 0; i < Count; i++)
            {
                length += _clips[i].Clip.Length * _clips[i].Weight;
            }

            return length;
        }
    }

    /// <summary>
    /// Old entries stay in the array until Add overwrites them, so only indices below Count are
    /// valid.
    /// </summary>
    public void Clear() => Count = 0;

    public void Add(AnimationClip clip, float weight)
    {
        // Clips with hardly any weight take no slot; a ninth one above this limit would throw.
        if (weight > 0.001f)
        {
            _clips[Count++] = new WeightedClip(clip, weight);
        }
    }
}
