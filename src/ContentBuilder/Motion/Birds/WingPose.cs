namespace Emberwold.ContentBuilder;

/// <summary>How open both wings are, 0 to 1, and how high each part of them stands, in degrees.</summary>
internal readonly record struct WingPose(float Open, float Arm, float Elbow, float Hand, float Sweep, float Twist)
{
    /// <summary>Down with stretched wings, up with bent ones; the tips lag behind.</summary>
    public static WingPose Beat(float cycle, float height)
    {
        float rising = float.Max(0f, -Turn.Sine(cycle));
        return new WingPose(
            1f - (0.22f * rising), (height * Turn.Cosine(cycle)) + 8f, height * 0.5f * Turn.Cosine(cycle - 0.08f),
            height * 0.9f * Turn.Cosine(cycle - 0.2f), 26f * rising, 12f * Turn.Sine(cycle));
    }

    public static WingPose Blend(WingPose a, WingPose b, float share) => new(
        float.Lerp(a.Open, b.Open, share), float.Lerp(a.Arm, b.Arm, share), float.Lerp(a.Elbow, b.Elbow, share),
        float.Lerp(a.Hand, b.Hand, share),
        float.Lerp(a.Sweep, b.Sweep, share), float.Lerp(a.Twist, b.Twist, share));
}
