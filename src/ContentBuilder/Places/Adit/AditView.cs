using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What one sees of the valley from the mine's mouth. The mine's own light knows no day, so all of it shines by itself, in the
/// colours that it is to have on the screen.
/// </summary>
internal static class AditView
{
    private const int Steps = 40;

    private static readonly Vector3 s_middle = new(1.5f, 0f, AditRock.Mouth);

    public static Shape Make()
    {
        var shape = new Shape(506) { Variety = 0f, Material = "Glow" };
        (float Height, int Color)[] sky = [(-12f, 0xFFF2D4), (5f, 0xFFF0D0), (12f, 0xF2EAD2), (26f, 0xC6DCDE), (80f, 0x8CB8CE)];
        for (int row = 0; row + 1 < sky.Length; row++)
        {
            (float low, int lower) = sky[row];
            (float high, int upper) = sky[row + 1];
            AddRing(shape, 110f, _ => low, _ => high, Paint(lower), Paint(upper));
        }

        AddRidge(shape, 90f, 2f, 9f, 0xC8D4C6, 0xDCE2CE);
        AddRidge(shape, 62f, -1f, 6.5f, 0xA2BCA0, 0xBCCCA4);
        AddRidge(shape, 40f, -2.6f, 4f, 0x88A468, 0xA6B674);

        // The yard before the mouth, with the way down.
        for (int i = 0; i < Steps; i++)
        {
            Vector3 a = On(i, 42f, -3f), b = On(i + 1, 42f, -3f), c = On(i + 1, 7f, -0.1f), d = On(i, 7f, -0.1f);
            bool isWay = i is Steps / 2 or (Steps / 2) - 1;
            shape.Quad(a, b, c, d, Paint(isWay ? 0xD2B98C : i % 2 == 0 ? 0xA9B070 : 0xA2AA6B));
            shape.Triangle(c, d, s_middle + new Vector3(0f, -0.05f, 1f), Paint(0xCBB288));
        }

        for (int i = 0; i < 34; i++)
        {
            float turn = shape.Dice.Range(0f, Steps), away = shape.Dice.Range(13f, 40f);
            if (MathF.Abs(turn - (Steps / 2f)) * away > 24f)
            {
                AddPine(shape, On(turn, away, -3f * away / 42f), shape.Dice.Range(4f, 8f));
            }
        }

        return shape;
    }

    /// <summary>A little more than half round the mouth, from one side to the other.</summary>
    private static Vector3 On(float step, float away, float y)
    {
        float angle = float.Lerp(-1.75f, 1.75f, step / Steps);
        (float sine, float cosine) = MathF.SinCos(angle);
        return s_middle + new Vector3(sine * away, y, -cosine * away);
    }

    private static void AddRing(
        Shape shape, float away, Func<int, float> getLow, Func<int, float> getHigh, Vector3 lower, Vector3 upper)
    {
        for (int i = 0; i < Steps; i++)
        {
            Vector3 a = On(i, away, getLow(i)), b = On(i + 1, away, getLow(i + 1));
            Vector3 c = On(i + 1, away, getHigh(i + 1)), d = On(i, away, getHigh(i));
            shape.Triangle(a, b, c, lower, lower, upper);
            shape.Triangle(a, c, d, lower, upper, upper);
        }
    }

    private static void AddRidge(Shape shape, float away, float height, float variety, int lower, int upper) => AddRing(
        shape, away, _ => -12f, i => height + (variety * Pattern.Fractal((i * 0.21f) + away, away, 3)), Paint(lower), Paint(upper));

    private static void AddPine(Shape shape, Vector3 foot, float height)
    {
        Vector3 color = Paint(shape.Dice.Pick(0x5E8062, 0x6B8C62, 0x557660, 0xC79A52)), light = color * 1.07f;
        for (int i = 0; i < 3; i++)
        {
            Vector3 low = foot + new Vector3(0f, height * (0.12f + (i * 0.26f)), 0f);
            shape.Tube(low, low + new Vector3(0f, height * 0.42f, 0f), height * (0.24f - (i * 0.055f)), 0f, 6, color, colorTo: light);
        }
    }

    /// <summary>
    /// The colour that a glowing corner needs to look like this on the screen: back through the film, and through what glowing
    /// materials do to colours.
    /// </summary>
    private static Vector3 Paint(int seen)
    {
        const float Exposure = 1.8f, Strength = 4f, Air = 1.5f;
        Vector3 wanted = Tones.Hex(seen);
        float Find(float value)
        {
            float film = MathF.Min(value * value, 0.96f), a = 2.51f - (2.43f * film), b = 0.03f - (0.59f * film), c = -0.14f * film;
            float light = (-b + MathF.Sqrt((b * b) - (4f * a * c))) / (2f * a);
            return MathF.Pow(light * Air / Exposure / Strength, 0.25f);
        }

        return new Vector3(Find(wanted.X), Find(wanted.Y), Find(wanted.Z));
    }
}
