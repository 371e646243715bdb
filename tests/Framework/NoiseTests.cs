/*
 * Checks the noise functions against properties and formulas instead of stored samples. One test
 * walks a grid and compares neighbouring points, another rebuilds the fractal sums by hand from
 * single octaves, and the last one freezes game time and asks for the same random vector twice.
 * The first two share one noise object, so their expected and actual values come from the same
 * source.
 */
using System;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class NoiseTests
{
    private readonly zt_Perlin _noise = new();

    [Fact]
    public void Noise_is_smooth_and_nought_at_whole_coordinates()
    {
        float largest = 0f;
        // A step of 0.25 is exact in binary, so the loop lands on the whole numbers from -5 to 5
        // without drift and the comparison with Floor can be exact.
        for (float x = -5f; x <= 5f; x += 0.25f)
        {
            for (float y = -5f; y <= 5f; y += 0.25f)
            {
                bool isWhole = x == MathF.Floor(x) && y == MathF.Floor(y);
                Assert.True(!isWhole || (_noise.Noise(x, y) == 0f && _noise.Noise(x, y, 3f) == 0f && _noise.Noise(x) == 0f));
                Assert.Equal(_noise.Noise(x, y), _noise.Noise(x + 0.001f, y), 0.01f);
                Assert.Equal(_noise.Noise(x, y, 0.5f), _noise.Noise(x, y, 0.501f), 0.01f);
                largest = MathF.Max(largest, MathF.Abs(_noise.Noise(x, y)));
            }
        }

        // The lower bound makes sure that the noise isn't simply flat, which would pass the checks
        // for smoothness and zeros.
        Assert.InRange(largest, 0.3f, 1f);
        Assert.InRange(_noise.Noise(-5000.5f, 1e6f), -2f, 2f);
    }

    [Fact]
    public void Fractals_sum_octaves_by_their_formulas()
    {
        const float X = 0.3f;
        const float Y = 1.7f;
        const float Weight = 0.25f;
        float first = _noise.Noise(X, Y);
        float second = _noise.Noise(X * 2f, Y * 2f);
        float third = _noise.Noise(X * 4f, Y * 4f);

        // With 1.5 octaves the second counts half, hence the factor 0.5. With 2.5 below, it is the
        // third that counts half, except in the ridged sum, which stops after two.
        var one = new zt_FractalNoise(2f, 2f, 1.5f, _noise);
        Assert.Equal(((first + 0.5f) * Weight) + (0.5f * second * Weight), one.HybridMultifractal(X, Y, 0.5f), 5);
        Assert.Equal((first + (0.5f * second)) * Weight, one.BrownianMotion(X, Y), 5);

        var two = new zt_FractalNoise(2f, 2f, 2.5f, _noise);
        float start = (first + 0.5f) * Weight;
        Assert.Equal(start + (start * (second + 0.5f) * Weight) + (0.5f * third * Weight), two.HybridMultifractal(X, Y, 0.5f), 5);
        float ridge = MathF.Pow(1f - MathF.Abs(first), 2f);
        float next = MathF.Pow(1f - MathF.Abs(second), 2f) * Math.Clamp(ridge * 2f, 0f, 1f);
        Assert.Equal(ridge + (next * Weight), two.RidgedMultifractal(X, Y, 1f, 2f), 5);
    }

    [Fact]
    public void Smooth_random_values_stand_still_with_time()
    {
        using var world = new TestWorld();
        world.Run(100);
        var before = zt_SmoothRandom.GetVector3Centered(50f);
        Time.Scale = 0f;
        world.Run(1);

        Assert.Equal(before, zt_SmoothRandom.GetVector3Centered(50f));
        Assert.NotEqual(before, default);
        Assert.Equal(default, zt_SmoothRandom.GetVector3Centered(0f));
    }
}
