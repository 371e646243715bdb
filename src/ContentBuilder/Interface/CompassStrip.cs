using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A quarter of the compass's scale: a line for every 5 degrees, longer ones for every 15, and room for the letter of a
/// direction. It begins as far before that letter as the compass shows at once to either side.
/// </summary>
internal sealed class CompassStrip : IContentMaker
{
    private const float UnitsPerDegree = 4f;
    private const float PixelsPerUnit = 4f;
    private const float Height = 14f;
    private const float ShownToEitherSide = 55f;

    public void Make(ContentOutput output)
    {
        const int Width = (int)(90f * UnitsPerDegree * PixelsPerUnit);
        var picture = new Picture(Width, (int)(Height * PixelsPerUnit));
        picture.Paint((x, y) =>
        {
            float direction = ((x + 0.5f) / (UnitsPerDegree * PixelsPerUnit)) - ShownToEitherSide;
            float line = MathF.Round(direction / 5f) * 5f;
            float length = line == 0f ? 0f : line % 15f == 0f ? 12f : 6f;
            float aside = MathF.Abs(direction - line) * UnitsPerDegree, up = MathF.Abs(((y + 0.5f) / PixelsPerUnit) - (Height * 0.5f));
            float inside = MathF.Min(0.75f - aside, (length * 0.5f) - up);
            float light = length > 0f ? Math.Clamp((inside * PixelsPerUnit) + 0.5f, 0f, 1f) : 0f;

            // A dark edge, or bright clouds would swallow the lines.
            float edge = length > 0f ? Math.Clamp(((inside + 0.8f) * PixelsPerUnit) + 0.5f, 0f, 1f) * 0.4f : 0f;
            return new Vector4(new Vector3(light), MathF.Max(light, edge));
        });
        output.WritePicture("CompassStrip", picture);
    }
}
