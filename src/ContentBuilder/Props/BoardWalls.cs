using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Walls of upright boards, each a little out of line and a shade of its own.</summary>
internal static class BoardWalls
{
    /// <summary>The outer side round the wall's openings; the boards are cut along the roof.</summary>
    public static void Add(Shape shape, Wall wall, Func<float, float> getTop, Vector3 color, float width)
    {
        // Between two boards it is dark, and one can't look in.
        wall.AddOuter(shape, wall.Area, color * 0.3f, 9f);
        wall.Within(shape, () =>
        {
            int count = (int)MathF.Round(wall.Area.Width / width);
            for (int i = 0; i < count; i++)
            {
                float left = wall.Area.Left + (wall.Area.Width * i / count), right = left + (wall.Area.Width / count);
                float bulge = shape.Dice.Range(0.008f, 0.035f), drop = shape.Dice.Range(0f, 0.12f);
                Vector3 shade = color * shape.Dice.Vary(0.12f);
                var board = new Patch(left, right, wall.Area.Low - drop, MathF.Max(getTop(left), getTop(right)));
                foreach (Patch piece in board.Without(wall.Openings))
                {
                    shape.Quad(new Vector3(piece.Left, piece.Low, bulge), new Vector3(piece.Right, piece.Low, bulge),
                        new Vector3(piece.Right, MathF.Min(piece.High, getTop(piece.Right)), bulge),
                        new Vector3(piece.Left, MathF.Min(piece.High, getTop(piece.Left)), bulge), shade);
                }
            }
        });
    }

    /// <summary>The side towards the room, of boards in two tones.</summary>
    public static void AddInner(Shape shape, Wall wall, Vector3 color, Vector3 other, float width) => wall.Within(shape, () =>
    {
        int count = (int)MathF.Round(wall.Area.Width / width);
        for (int i = 0; i < count; i++)
        {
            float left = wall.Area.Left + (wall.Area.Width * i / count), right = left + (wall.Area.Width / count);
            Vector3 shade = (shape.Dice.Next() < 0.4f ? other : color) * shape.Dice.Vary(0.08f);
            foreach (Patch piece in (wall.Area with { Left = left, Right = right }).Without(wall.Openings))
            {
                Wall.Back(shape, piece, -wall.Thickness, shade, 1.2f);
            }
        }
    });
}
