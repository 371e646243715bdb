using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Lays one sound over every sample of another, which by way of their spectra takes no time.</summary>
internal static class Fourier
{
    public static float[] Convolve(float[] sound, float[] answer)
    {
        int length = sound.Length + answer.Length - 1;
        var both = new Complex[(int)BitOperations.RoundUpToPowerOf2((uint)length)];
        for (int i = 0; i < Math.Max(sound.Length, answer.Length); i++)
        {
            both[i] = new Complex(i < sound.Length ? sound[i] : 0.0, i < answer.Length ? answer[i] : 0.0);
        }

        // One as the real, the other as the imaginary part: the square holds twice their product as its imaginary part.
        Transform(both, -1.0);
        foreach (ref Complex value in both.AsSpan())
        {
            value *= value;
        }

        Transform(both, 1.0);
        var result = new float[length];
        for (int i = 0; i < length; i++)
        {
            result[i] = (float)(both[i].Imaginary / (2.0 * both.Length));
        }

        return result;
    }

    /// <summary>For powers of two; the way back (direction 1) leaves all values multiplied by their number.</summary>
    private static void Transform(Complex[] values, double direction)
    {
        int count = values.Length, bits = BitOperations.Log2((uint)count);
        for (int i = 0; i < count; i++)
        {
            int mirrored = 0;
            for (int bit = 0; bit < bits; bit++)
            {
                mirrored |= ((i >> bit) & 1) << (bits - 1 - bit);
            }

            if (mirrored > i)
            {
                (values[i], values[mirrored]) = (values[mirrored], values[i]);
            }
        }

        var turns = new Complex[Math.Max(1, count / 2)];
        for (int i = 0; i < turns.Length; i++)
        {
            turns[i] = Complex.FromPolarCoordinates(1.0, direction * Math.Tau * i / count);
        }

        for (int half = 1; half < count; half *= 2)
        {
            int step = count / (half * 2);
            for (int block = 0; block < count; block += half * 2)
            {
                for (int i = 0; i < half; i++)
                {
                    Complex turned = values[block + half + i] * turns[i * step];
                    values[block + half + i] = values[block + i] - turned;
                    values[block + i] += turned;
                }
            }
        }
    }
}
