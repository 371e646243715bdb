using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>One dash of the walker's way: red with a pale rim, as on a hiking map.</summary>
internal sealed class ValleyWay : IContentMaker
{
    private const int Length = 128;
    private const int Width = 64;

    /// <summary>Half of the dash, and what its corners lack.</summary>
    private static readonly Vector2 s_dash = new(44f, 28f);
    private const float Corner = 12f;
    private const float Rim = 9f;

    public void Make(ContentOutput output)
    {
        var red = new Vector3(0.86f, 0.16f, 0.1f);
        var pale = new Vector3(0.97f, 0.93f, 0.84f);
        var picture = new Picture(Length, Width).Paint((x, y) =>
        {
            var from = new Vector2(MathF.Abs(x + 0.5f - (Length * 0.5f)), MathF.Abs(y + 0.5f - (Width * 0.5f)));
            Vector2 inside = s_dash - from;
            float edge = MathF.Min(MathF.Min(inside.X, inside.Y), (inside.X + inside.Y - Corner) * 0.707f);
            return new Vector4(Vector3.Lerp(pale, red, Math.Clamp(edge - Rim + 0.5f, 0f, 1f)), Math.Clamp(edge + 0.5f, 0f, 1f));
        });
        output.Write("Textures/Way.png", picture.ToPng());
    }
}
