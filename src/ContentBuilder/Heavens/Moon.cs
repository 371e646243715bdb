using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The moon with the glow round it: one square that is seen from behind, so that its forward axis points away from the earth.
/// The first phase is the full moon.
/// </summary>
internal static class Moon
{
    public const int Phases = 8;
    private const int Size = 256;

    /// <summary>Half the width of the disc, as a share of the square's.</summary>
    private const float Disc = 0.3f;

    public static Shape Make()
    {
        var shape = new Shape { Variety = 0f, Material = "Moon" };
        shape.AddPane(Vector3.Zero, Vector3.UnitX, Vector3.UnitY, Vector3.One, 1f);
        return shape;
    }

    public static Picture Paint(int phase)
    {
        (float sine, float cosine) = MathF.SinCos(phase * MathF.Tau / Phases);
        var light = new Vector3(sine, 0f, cosine);
        float lit = (1f + cosine) / 2f;
        return new Picture(Size, Size).Paint((x, y) =>
        {
            Vector2 at = ((new Vector2(x + 0.5f, y + 0.5f) / Size * 2f) - Vector2.One) / Disc;
            float distance = at.Length();
            float glow = 0.3f * lit * MathF.Exp(-MathF.Max(distance - 1f, 0f) * 2.2f) * Tones.Smooth(1f / Disc, 1.6f, distance);
            if (distance > 1.03f)
            {
                return new Vector4(Tones.Hex(0x9DB4D8), glow);
            }

            var normal = new Vector3(at, MathF.Sqrt(MathF.Max(0f, 1f - (distance * distance))));
            float bright = Tones.Smooth(-0.03f, 0.16f, Vector3.Dot(normal, light));
            float inside = Tones.Smooth(1.03f, 0.97f, distance);
            return new Vector4(PaintGround(at), float.Lerp(glow, 1f, bright * inside));
        });
    }

    /// <summary>Pale heights, with darker plains and a few bright craters.</summary>
    private static Vector3 PaintGround(Vector2 at)
    {
        float plains = Tones.Smooth(0.5f, 0.62f, Pattern.Fractal((at.X * 1.4f) + 5.3f, (at.Y * 1.4f) + 9.1f, 3));
        Vector3 color = Tones.Mix(Tones.Hex(0xF6F1E2), Tones.Hex(0xB9BDC6), plains);
        var dice = new Dice(17);
        for (int i = 0; i < 9; i++)
        {
            var crater = new Vector2(dice.Range(-0.75f, 0.75f), dice.Range(-0.75f, 0.75f));
            float size = dice.Range(0.05f, 0.13f), distance = Vector2.Distance(at, crater);
            color *= 1f + (0.07f * Tones.Smooth(size, size * 0.8f, distance)) - (0.13f * Tones.Smooth(size * 0.8f, size * 0.5f, distance));
        }

        return color * (1f - (0.14f * at.LengthSquared()));
    }
}
