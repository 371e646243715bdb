/*
 * Paints four still pictures of sparse light grains over a haze that thickens towards the edges.
 * Make hands Light to each picture's Paint, and the picture's number shifts the noise, so that
 * each shows other grains.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What radiation does to the eyes: grains of light, and a cold haze that comes in from the edges.</summary>
internal sealed class FlickerMaker : IContentMaker
{
    private const int Width = 320;
    private const int Height = 180;
    private const int Pictures = 4;

    public void Make(ContentOutput output)
    {
        for (int i = 0; i < Pictures; i++)
        {
            // A copy, because a for loop has one i, which its lambdas would share.
            int number = i;
            output.WritePicture($"Flicker{i + 1}", new Picture(Width, Height).Paint((x, y) => Light(x, y, number)));
        }
    }

    private static Vector4 Light(int x, int y, int number)
    {
        const float MostGrains = 0.035f;
        var away = new Vector2((x * 2f / Width) - 1f, (y * 2f / Height) - 1f);
        float edge = Tones.Smooth(0.55f, 1.35f, away.Length());
        float grain = Pattern.Hash(x + (number * 977), y + (number * 331));
        // With edge at 0 the limit is 0.035 * 0.25 = 0.00875, with edge at 1 it is 0.04375, so
        // grains crowd towards the corners.
        if (grain < MostGrains * (0.25f + edge))
        {
            return new Vector4(Tones.Hex(0xE8F8FF), 0.35f + (0.65f * grain / MostGrains));
        }

        float haze = Pattern.Value((x * 0.035f) + (number * 17f), (y * 0.035f) + (number * 7f));
        return new Vector4(Tones.Hex(0x7FC4E8), edge * (0.15f + (0.45f * haze)));
    }
}
