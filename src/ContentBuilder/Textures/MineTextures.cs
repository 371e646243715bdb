using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Burning coal, and what falls or stands in the air: water, light in dust.</summary>
internal sealed class MineTextures : IContentMaker
{
    private const int Size = 256;

    public void Make(ContentOutput output)
    {
        output.Write("Textures/Embers.png", PaintEmbers().ToPng());
        output.Write("Textures/Haze.png", PaintHaze().ToPng());
    }

    /// <summary>Plates of black crust with glowing cracks between them; repeats without a seam.</summary>
    private static Picture PaintEmbers()
    {
        const int Cells = 7;
        return new Picture(Size, Size).Paint((x, y) =>
        {
            float u = (x + 0.5f) * Cells / Size, v = (y + 0.5f) * Cells / Size;
            u += (Pattern.Value(u * 2f, v * 2f, Cells * 2) - 0.5f) * 0.55f;
            v += (Pattern.Value((u * 2f) + 9f, v * 2f, Cells * 2) - 0.5f) * 0.1f;
            (float first, float second) = MeasurePlates(new Vector2(u, v), Cells);
            float crack = MathF.Exp((first - second) * 10f), plate = 0.24f + (0.16f * Pattern.Value(u * 3f, v * 3f, Cells * 3));
            var color = Vector3.Lerp(new Vector3(1f, 0.55f, 0.42f) * plate, new Vector3(0.98f, 0.68f, 0.5f), Tones.Smooth(0.2f, 0.6f, crack));
            return new Vector4(Vector3.Lerp(color, Vector3.One, Tones.Smooth(0.55f, 0.95f, crack)), 1f);
        });
    }

    /// <summary>How far the middles of the two nearest plates are.</summary>
    private static (float First, float Second) MeasurePlates(Vector2 at, int cells)
    {
        (float first, float second) = (9f, 9f);
        for (int i = 0; i < 9; i++)
        {
            int x = (int)MathF.Floor(at.X) + (i % 3) - 1, y = (int)MathF.Floor(at.Y) + (i / 3) - 1;
            int column = (x + cells) % cells, row = (y + cells) % cells;
            var middle = new Vector2(x + 0.15f + (0.7f * Pattern.Hash(column, row * 3)), y + 0.15f + (0.7f * Pattern.Hash(column * 5, row)));
            float away = Vector2.Distance(at, middle);
            (first, second) = away < first ? (away, first) : (first, MathF.Min(second, away));
        }

        return (first, second);
    }

    /// <summary>A soft upright strip with faint streaks, which fades out at both ends.</summary>
    private static Picture PaintHaze() => new Picture(64, Size).Paint((x, y) =>
    {
        float across = MathF.Abs(((x + 0.5f) / 32f) - 1f), down = (y + 0.5f) / Size;
        float streaks = 0.65f + (0.35f * Pattern.Fractal(x * 0.16f, y * 0.02f, 3));
        float alpha = (1f - (across * across)) * streaks * Tones.Smooth(0f, 0.06f, down) * Tones.Smooth(1f, 0.75f, down) * 0.6f;
        return new Vector4(0.93f, 0.95f, 0.96f, MathF.Max(alpha, 0f));
    });
}
