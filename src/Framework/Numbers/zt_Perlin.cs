/*
 * Produces smooth noise in one, two or three dimensions from random gradients at whole
 * coordinates. The constructor fills the tables, shuffles the index table p and repeats the start
 * of each table behind its end; afterwards the tables are only read. Each Noise overload calls
 * setup per axis to get the two neighbouring cells and the distances to them, looks up a gradient
 * per corner through p, and blends the corner values with s_curve and lerp.
 */
using System;
using System.Numerics;

namespace Emberwold;

/// <summary>
/// Gradient noise after Ken Perlin: 0 at whole coordinates, smooth in between. Each instance has a pattern of its own.
/// </summary>
public sealed class zt_Perlin
{
    private const int B = 256;
    private const int BM = 255;
    private const int N = 4096;
    /// <summary>
    /// An entry of p plus a masked cell index is at most 255 + 255 = 510, which stays inside the
    /// 514 entries.
    /// </summary>
    private const int Size = B + B + 2;

    private readonly int[] p = new int[Size];
    private readonly float[] g1 = new float[Size];
    private readonly Vector2[] g2 = new Vector2[Size];
    private readonly Vector3[] g3 = new Vector3[Size];

    public zt_Perlin()
    {
        var random = new Random();
        for (int i = 0; i < B; i++)
        {
            p[i] = i;
            g1[i] = Draw(random);
            // A zero vector has no direction and would turn into NaN when normalized, so it is
            // drawn again.
            do
            {
                g2[i] = new Vector2(Draw(random), Draw(random));
            }
            while (g2[i] == Vector2.Zero);

            g2[i] = Vector2.Normalize(g2[i]);
            do
            {
                g3[i] = new Vector3(Draw(random), Draw(random), Draw(random));
            }
            while (g3[i] == Vector3.Zero);

            g3[i] = Vector3.Normalize(g3[i]);
        }

        // Swapping keeps each index from 0 to 255 exactly once in p. This has to happen before the
        // copy below, or the two halves would disagree.
        for (int i = B - 1; i > 0; i--)
        {
            int j = random.Next(B);
            (p[i], p[j]) = (p[j], p[i]);
        }

        // Repeated, so that sums of two indices need no mask.
        for (int i = 0; i < B + 2; i++)
        {
            p[B + i] = p[i];
            g1[B + i] = g1[i];
            g2[B + i] = g2[i];
            g3[B + i] = g3[i];
        }
    }

    public float Noise(float arg)
    {
        setup(arg, out int bx0, out int bx1, out float rx0, out float rx1);
        // At 0.5 the curve gives 0.5 and the distances are 0.5 and -0.5, so the result is a
        // quarter of the difference between the two gradients.
        return lerp(s_curve(rx0), rx0 * g1[p[bx0]], rx1 * g1[p[bx1]]);
    }

    public float Noise(float x, float y)
    {
        setup(x, out int bx0, out int bx1, out float rx0, out float rx1);
        setup(y, out int by0, out int by1, out float ry0, out float ry1);
        // Chained lookups: the entry for x is added to the cell of y, and the sum picks the next
        // entry, so the gradient depends on both coordinates.
        int i = p[bx0];
        int j = p[bx1];
        float sx = s_curve(rx0);
        float a = lerp(sx, dot(rx0, ry0, g2[p[i + by0]]), dot(rx1, ry0, g2[p[j + by0]]));
        float b = lerp(sx, dot(rx0, ry1, g2[p[i + by1]]), dot(rx1, ry1, g2[p[j + by1]]));
        return lerp(s_curve(ry0), a, b);
    }

    public float Noise(float x, float y, float z)
    {
        setup(x, out int bx0, out int bx1, out float rx0, out float rx1);
        setup(y, out int by0, out int by1, out float ry0, out float ry1);
        setup(z, out int bz0, out int bz1, out float rz0, out float rz1);
        int i = p[bx0];
        int j = p[bx1];
        int b00 = p[i + by0];
        int b10 = p[j + by0];
        int b01 = p[i + by1];
        int b11 = p[j + by1];
        float sx = s_curve(rx0);
        float sy = s_curve(ry0);
        float c = lerp(
            sy,
            lerp(sx, dot(rx0, ry0, rz0, g3[b00 + bz0]), dot(rx1, ry0, rz0, g3[b10 + bz0])),
            lerp(sx, dot(rx0, ry1, rz0, g3[b01 + bz0]), dot(rx1, ry1, rz0, g3[b11 + bz0])));
        float d = lerp(
            sy,
            lerp(sx, dot(rx0, ry0, rz1, g3[b00 + bz1]), dot(rx1, ry0, rz1, g3[b10 + bz1])),
            lerp(sx, dot(rx0, ry1, rz1, g3[b01 + bz1]), dot(rx1, ry1, rz1, g3[b11 + bz1])));
        return lerp(s_curve(rz0), c, d);
    }

    /// <summary>
    /// Steps of 1/256 from -1 up to 255/256, as the upper limit of Next is exclusive.
    /// </summary>
    private static float Draw(Random random) => (random.Next(B + B) - B) / (float)B;

    /// <summary>
    /// Its slope is 0 at both 0 and 1, so neighbouring cells join without a kink.
    /// </summary>
    private static float s_curve(float t) => t * t * (3f - (2f * t));

    private static float lerp(float t, float a, float b) => a + (t * (b - a));

    private static float dot(float rx, float ry, Vector2 gradient) => (rx * gradient.X) + (ry * gradient.Y);

    private static float dot(float rx, float ry, float rz, Vector3 gradient)
    {
        return (rx * gradient.X) + (ry * gradient.Y) + (rz * gradient.Z);
    }

    /// <summary>
    /// Adding N makes truncation round down for negative input from -4096 on. For -1.25, t is
    /// 4094.75, so b0 is 254, b1 is 255, r0 is 0.75 and r1 is -0.25. The mask makes the pattern
    /// repeat every 256 units.
    /// </summary>
    private static void setup(float value, out int b0, out int b1, out float r0, out float r1)
    {
        float t = value + N;
        int whole = (int)t;
        b0 = whole & BM;
        b1 = (b0 + 1) & BM;
        r0 = t - whole;
        r1 = r0 - 1f;
    }
}
