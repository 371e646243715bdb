using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Covers pictures with flat triangles of uneven size, as broken glass would lie.</summary>
public static class Facets
{
    /// <summary>
    /// Fills the picture with triangles of about a cell's size. Each gets its colour from where its middle lies, as shares of
    /// the picture with y going down.
    /// </summary>
    public static void Paint(Picture picture, float cell, Dice dice, Func<Vector2, Vector4> color)
    {
        const float Unevenness = 0.34f;
        int columns = (int)MathF.Ceiling(picture.Width / cell) + 1;
        int rows = (int)MathF.Ceiling(picture.Height / cell) + 1;
        var points = new Vector2[columns + 1, rows + 1];
        for (int y = 0; y <= rows; y++)
        {
            for (int x = 0; x <= columns; x++)
            {
                var shift = new Vector2(dice.Range(-Unevenness, Unevenness), dice.Range(-Unevenness, Unevenness));
                points[x, y] = (new Vector2(x - 0.5f, y - 0.5f) + shift) * cell;
            }
        }

        var size = new Vector2(picture.Width, picture.Height);
        for (int y = 0; y < rows; y++)
        {
            for (int x = 0; x < columns; x++)
            {
                Vector2 a = points[x, y], b = points[x + 1, y], c = points[x + 1, y + 1], d = points[x, y + 1];
                picture.Fill([a, b, c], color((a + b + c) / (3f * size)));
                picture.Fill([a, c, d], color((a + c + d) / (3f * size)));
            }
        }
    }
}
