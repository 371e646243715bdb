using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The bones that move a corner, up to four, the strongest first. Their shares add up to 1.</summary>
internal readonly record struct SkinBinding(ushort First, ushort Second, ushort Third, ushort Fourth, Vector4 Shares)
{
    /// <summary>By places in a list of bones that the file's own numbers lead to.</summary>
    public static SkinBinding Of(Vector4 joints, Vector4 weights, int[] bones)
    {
        for (int i = 1; i < 4; i++)
        {
            for (int k = i; k > 0 && weights[k] > weights[k - 1]; k--)
            {
                (weights[k], weights[k - 1]) = (weights[k - 1], weights[k]);
                (joints[k], joints[k - 1]) = (joints[k - 1], joints[k]);
            }
        }

        float sum = weights.X + weights.Y + weights.Z + weights.W;
        ushort Find(int i) => (ushort)bones[(int)joints[i]];
        return new SkinBinding(Find(0), Find(1), Find(2), Find(3), sum > 0f ? weights / sum : Vector4.UnitX);
    }
}
