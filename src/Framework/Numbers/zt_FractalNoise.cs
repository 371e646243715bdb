/*
 * Builds layered noise by sampling one zt_Perlin at coordinates that are multiplied by the
 * lacunarity from octave to octave. The constructor fixes the octave count and the weights, and
 * the three public methods differ in how they combine the samples. HybridMultifractal and
 * BrownianMotion finish with Remainder, which needs the coordinates as their loops leave them,
 * already scaled for the next octave.
 */
using System;

namespace Emberwold;

/// <summary>Sums of noise at growing frequencies. All octaves weigh the same; see F. K. Musgrave's procedural fractals.</summary>
public sealed class zt_FractalNoise
{
    private readonly zt_Perlin m_Noise;
    private readonly float[] m_Exponent;
    private readonly int m_IntOctaves;
    private readonly float m_Octaves;
    private readonly float m_Lacunarity;

    public zt_FractalNoise(float inH, float inLacunarity, float inOctaves)
        : this(inH, inLacunarity, inOctaves, null)
    {
    }

    public zt_FractalNoise(float inH, float inLacunarity, float inOctaves, zt_Perlin? noise)
    {
        m_Octaves = inOctaves;
        m_IntOctaves = (int)inOctaves;
        m_Lacunarity = inLacunarity;
        // One entry more than the whole octaves, because Remainder reads the entry after the last
        // whole one. With 8.36 octaves the loops use 0 to 7 and Remainder scales entry 8 by 0.36.
        m_Exponent = new float[m_IntOctaves + 1];
        Array.Fill(m_Exponent, (float)Math.Pow(inLacunarity, -inH));
        m_Noise = noise ?? new zt_Perlin();
    }

    public float HybridMultifractal(float x, float y, float offset)
    {
        float result = (m_Noise.Noise(x, y) + offset) * m_Exponent[0];
        float weight = result;
        x *= m_Lacunarity;
        y *= m_Lacunarity;
        for (int i = 1; i < m_IntOctaves; i++)
        {
            // The cap keeps high signals from amplifying later octaves. Where the sum starts low,
            // the weight stays low and the finer detail fades.
            weight = MathF.Min(weight, 1f);
            float signal = (m_Noise.Noise(x, y) + offset) * m_Exponent[i];
            result += weight * signal;
            weight *= signal;
            x *= m_Lacunarity;
            y *= m_Lacunarity;
        }

        return result + Remainder(x, y);
    }

    public float RidgedMultifractal(float x, float y, float offset, float gain)
    {
        float signal = Ridge(x, y, offset);
        float result = signal;
        for (int i = 1; i < m_IntOctaves; i++)
        {
            x *= m_Lacunarity;
            y *= m_Lacunarity;
            // The previous octave's signal steers this one: with a gain of 2, a signal of 0.3
            // gives weight 0.6, and 0.5 or more gives 1.
            float weight = Math.Clamp(signal * gain, 0f, 1f);
            signal = Ridge(x, y, offset) * weight;
            result += signal * m_Exponent[i];
        }

        return result;
    }

    public float BrownianMotion(float x, float y)
    {
        float value = 0f;
        for (int i = 0; i < m_IntOctaves; i++)
        {
            value += m_Noise.Noise(x, y) * m_Exponent[i];
            x *= m_Lacunarity;
            y *= m_Lacunarity;
        }

        return value + Remainder(x, y);
    }

    private float Ridge(float x, float y, float offset)
    {
        // Highest where the noise crosses 0, which forms the ridges; squaring sharpens them.
        float signal = offset - MathF.Abs(m_Noise.Noise(x, y));
        return signal * signal;
    }

    /// <summary>The share of the last octave, which isn't a whole one.</summary>
    private float Remainder(float x, float y) => (m_Octaves - m_IntOctaves) * m_Noise.Noise(x, y) * m_Exponent[m_IntOctaves];
}
