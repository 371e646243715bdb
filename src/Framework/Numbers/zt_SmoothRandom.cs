using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Random values that wander smoothly with game time. The same moment always gives the same value.</summary>
public static class zt_SmoothRandom
{
    private static zt_FractalNoise? s_Noise;

    public static zt_FractalNoise Get() => s_Noise ??= new zt_FractalNoise(1.27f, 2.04f, 8.36f);

    public static float Get(float speed)
    {
        return Get().HybridMultifractal((float)Time.Now * 0.01f * speed * 0.01f, 15.7f, 0.65f);
    }

    public static Vector3 GetVector3(float speed) => Sample((float)Time.Now * 0.01f * speed);

    /// <summary>The change over the last second, which is 0 on average.</summary>
    public static Vector3 GetVector3Centered(float speed)
    {
        return Sample((float)Time.Now * 0.01f * speed) - Sample((float)(Time.Now - 1.0) * 0.01f * speed);
    }

    private static Vector3 Sample(float time)
    {
        zt_FractalNoise noise = Get();
        return new Vector3(
            noise.HybridMultifractal(time, 15.73f, 0.58f),
            noise.HybridMultifractal(time, 63.94f, 0.58f),
            noise.HybridMultifractal(time, 0.2f, 0.58f));
    }
}
