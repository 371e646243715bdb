using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Which bones move a corner, and by which shares.</summary>
public readonly record struct SkinWeight(int First, float FirstShare, int Second, float SecondShare)
{
    public static SkinWeight Of(int bone) => new(bone, 1f, 0, 0f);

    /// <summary>The share of the first; the second gets the rest.</summary>
    public static SkinWeight Of(int first, float share, int second) => new(first, share, second, 1f - share);

    /// <summary>As a model keeps them.</summary>
    public (byte A, byte B, byte C, byte D) ToJoints() => ((byte)First, (byte)Second, 0, 0);

    public Vector4 ToWeights() => new(FirstShare, SecondShare, 0f, 0f);
}
