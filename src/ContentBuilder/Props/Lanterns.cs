using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Lanterns: a cage with a little roof, and the flame, which is a part of its own so that it can be put out.</summary>
internal static class Lanterns
{
    /// <summary>The place is the flame's middle; the size is half the width of the roof.</summary>
    public static void Add(Shape shape, Vector3 at, float size)
    {
        shape.Material = "Metal";
        shape.Tube(at - new Vector3(0f, size * 1.25f, 0f), at - new Vector3(0f, size * 0.95f, 0f), size * 0.9f, size * 0.75f, 6,
            Palette.DarkIron, true, true);
        shape.Tube(at + new Vector3(0f, size * 1f, 0f), at + new Vector3(0f, size * 1.7f, 0f), size, size * 0.3f, 6,
            Palette.DarkIron, true, true);
        for (int i = 0; i < 3; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 2.094f);
            Vector3 foot = at + new Vector3(cosine * size * 0.7f, size * -0.95f, sine * size * 0.7f);
            shape.Board(foot, foot + new Vector3(0f, size * 1.95f, 0f), size * 0.1f, size * 0.1f, Palette.DarkIron);
        }
    }

    public static Shape MakeFlame(Vector3 at, float size, string material = "Glow")
    {
        var shape = new Shape { Variety = 0f, Material = material };
        shape.Tube(at - new Vector3(0f, size * 0.9f, 0f), at + new Vector3(0f, size * 0.95f, 0f), size * 0.5f, size * 0.35f, 6,
            Tones.Hex(0xFFB04A), false, true, Tones.Hex(0xFFCE80));
        return shape;
    }
}
