using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Still water and what grows at its edge.</summary>
internal static class Waters
{
    public static Part[] MakeAll() => [Pond(), Reeds()];

    /// <summary>A round surface, wider than the hollow that it fills.</summary>
    private static Part Pond()
    {
        const int Sides = 20;
        const float Radius = 30f;
        var shape = new Shape { Variety = 0f, Material = "Water" };
        for (int i = 0; i < Sides; i++)
        {
            Vector3 At(int step) => new(MathF.Cos(step * MathF.Tau / Sides) * Radius, 0f,
                MathF.Sin(step * MathF.Tau / Sides) * Radius);
            shape.Triangle(Vector3.Zero, At(i + 1), At(i), Vector3.One);
        }

        return new Part("Pond", shape);
    }

    private static Part Reeds()
    {
        var shape = new Shape(4) { Variety = 0.1f, Sway = 0.3f };
        Vector3 green = Tones.Hex(0x8C8550);
        for (int i = 0; i < 12; i++)
        {
            float angle = shape.Dice.Range(0f, MathF.Tau), reach = shape.Dice.Range(0f, 0.3f),
                height = shape.Dice.Range(0.8f, 1.5f);
            var foot = new Vector3(MathF.Cos(angle) * reach, -0.1f, MathF.Sin(angle) * reach);
            Vector3 side = new Vector3(MathF.Sin(angle * 3f), 0f, MathF.Cos(angle * 3f)) * 0.035f;
            shape.Triangle(foot - side, foot + side, foot
                + new Vector3(MathF.Cos(angle) * 0.25f, height, MathF.Sin(angle) * 0.25f), green * 0.55f, green * 0.55f,
                green * 1.1f);
        }

        return new Part("Reeds", shape);
    }
}
