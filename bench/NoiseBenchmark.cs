namespace Emberwold.Bench;

/// <summary>What the smooth random values of the camera's shake cost.</summary>
internal sealed class NoiseBenchmark : IBenchmark
{
    private float _sum;

    public void Run(Bench bench)
    {
        var noise = new zt_Perlin();
        bench.Measure("noise: 10,000 samples", () =>
        {
            for (int i = 0; i < 10_000; i++)
            {
                _sum += noise.Noise(i * 0.37f, i * 0.11f);
            }
        });
    }
}
