using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What guns throw out. Twice as large as life, or nobody would see them.</summary>
internal sealed class Casings : PropFamily
{
    protected override Part[] MakeAll() => [Case("BrassCase", 0.007f, 0.03f, Palette.Brass), Case("ShellCase", 0.013f, 0.06f, Palette.Red)];

    private static Part Case(string name, float radius, float length, Vector3 color)
    {
        var shape = new Shape(160) { Variety = 0.02f, Material = "Metal" };
        var back = new Vector3(0f, 0f, length / -2f);
        shape.Tube(back, back + new Vector3(0f, 0f, length * 0.12f), radius * 1.1f, radius * 1.1f, 6, Palette.Brass * 0.8f, closeFrom: true);
        shape.Tube(back + new Vector3(0f, 0f, length * 0.12f), -back, radius, radius * 0.92f, 6, color, closeFrom: true);
        return new Part(name, shape) { IsStatic = false };
    }
}
