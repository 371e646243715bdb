using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What stands in the middle of the screen: marks for those who shoot from the hip, and what one sees through a telescope or a
/// reflex sight. Marks have a dark edge, or they would be lost on sunlit walls.
/// </summary>
internal sealed class SightPictures : IContentMaker
{
    private const float Orange = 0.93f;
    private static readonly Vector2 s_scope = new(2560f, 1440f);

    public void Make(ContentOutput output)
    {
        output.WritePicture("CrosshairDot", Mark(8f, at => 1.2f - at.Length()));
        output.WritePicture("CrosshairWide", Mark(48f, at =>
        {
            // Four arcs round the place where the pellets go.
            float gap = MathF.Min(MathF.Abs(at.X), MathF.Abs(at.Y)) - 6.5f;
            return MathF.Min(gap, 0.9f - MathF.Abs(at.Length() - 19f));
        }));
        output.WritePicture("ReflexDot", Reflex());
        output.WritePicture("Scope", Scope(), 2);
    }

    /// <summary>Draws what lies within a form: how deep, in layout units from the middle.</summary>
    private static Picture Mark(float size, Func<Vector2, float> depth)
    {
        const float PixelsPerUnit = 4f;
        int pixels = (int)(size * PixelsPerUnit);
        return new Picture(pixels, pixels).Paint((x, y) =>
        {
            float inside = depth(((new Vector2(x, y) + new Vector2(0.5f)) / PixelsPerUnit) - new Vector2(size * 0.5f));
            float light = Math.Clamp((inside * PixelsPerUnit) + 0.5f, 0f, 1f);
            float edge = Math.Clamp(((inside + 1f) * PixelsPerUnit) + 0.5f, 0f, 1f) * 0.45f;
            return new Vector4(new Vector3(light), MathF.Max(light, edge));
        });
    }

    /// <summary>A red dot that glows a little.</summary>
    private static Picture Reflex()
    {
        const int Size = 96;
        return new Picture(Size, Size).Paint((x, y) =>
        {
            float distance = Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(Size * 0.5f));
            float dot = Math.Clamp(7f - distance, 0f, 1f);
            float glow = 0.3f * MathF.Pow(Math.Clamp(1f - (distance / 26f), 0f, 1f), 2f);
            return new Vector4(Orange + (0.07f * dot), 0.2f + (0.18f * dot), 0.1f, MathF.Max(dot, glow));
        });
    }

    /// <summary>Darkness round a bright disc, and a thick cross that ends in a fine one, with marks for far shots.</summary>
    private static Picture Scope()
    {
        const float Radius = 640f;
        return new Picture((int)s_scope.X, (int)s_scope.Y).Paint((x, y) =>
        {
            Vector2 at = new Vector2(x + 0.5f, y + 0.5f) - (s_scope * 0.5f);
            float distance = at.Length();
            float far = MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)), off = MathF.Min(MathF.Abs(at.X), MathF.Abs(at.Y));
            float dark = MathF.Pow(Tones.Smooth(Radius - 170f, Radius, distance), 2f);
            float line = far < 12f ? 0f : 0.92f * Math.Clamp((far > 250f ? 5.5f : 1.6f) + 0.5f - off, 0f, 1f);
            for (int i = 1; i <= 3; i++)
            {
                bool isOnMark = MathF.Abs(at.Y - (i * 58f)) < 1.8f && MathF.Abs(at.X) < 27f - (i * 5f);
                line = isOnMark ? 0.9f : line;
            }

            return distance < 3.8f ? new Vector4(Orange, 0.36f, 0.16f, 1f) : new Vector4(0.012f, 0.013f, 0.015f, MathF.Max(dark, line));
        });
    }
}
