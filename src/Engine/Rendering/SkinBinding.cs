/*
 * Cuts the four joint weights of a corner down to the two largest, so that posing blends at most
 * two bones.
 */
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The two bones that move a corner most, and the share of the second.</summary>
internal readonly record struct SkinBinding(byte First, byte Second, float SecondShare)
{
    public static SkinBinding Of(Vector4 joints, Vector4 weights)
    {
        int first = 0;
        int second = -1;
        for (int i = 1; i < 4; i++)
        {
            if (weights[i] > weights[first])
            {
                (first, second) = (i, first);
            }
            else if (second < 0 || weights[i] > weights[second])
            {
                // The first pass always lands in one of the branches, so second is set after the
                // loop.
                second = i;
            }
        }

        // Weights 0.2, 0.5, 0.3, 0 pick joints 1 and 2, with share 0.3 / 0.8 = 0.375.
        float sum = weights[first] + weights[second];
        return new SkinBinding((byte)joints[first], (byte)joints[second], sum > 0f ? weights[second] / sum : 0f);
    }
}
