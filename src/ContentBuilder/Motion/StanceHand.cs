using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The middle of a palm, where fingers and thumb point, and where the elbow goes as seen from the chest.</summary>
internal readonly record struct StanceHand(Vector3 Palm, Vector3 Fingers, Vector3 Thumb, Vector3 Elbow)
{
    /// <summary>0 for a flat hand, 1 for a fist.</summary>
    public float Grip { get; init; } = 0.28f;

    public static StanceHand Hanging(float x)
    {
        return new StanceHand(
            new Vector3(x * 0.285f, 0.80f, 0.045f), new Vector3(x * 0.15f, -1f, 0.15f), new Vector3(-x * 0.25f, 0f, 1f), new Vector3(x * 0.2f, 0f, -1f));
    }

    public static StanceHand Blend(StanceHand a, StanceHand b, float share)
    {
        return new StanceHand(
            Vector3.Lerp(a.Palm, b.Palm, share), Vector3.Lerp(a.Fingers, b.Fingers, share), Vector3.Lerp(a.Thumb, b.Thumb, share), Vector3.Lerp(a.Elbow, b.Elbow, share))
        {
            Grip = float.Lerp(a.Grip, b.Grip, share),
        };
    }
}
