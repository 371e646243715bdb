using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What guns throw out and leave behind. Twice as large as life, or nobody would see it.</summary>
internal sealed class Casings : PropFamily
{
    protected override Part[] MakeAll() =>
    [
        Case("BrassCase", 0.007f, 0.03f, Palette.Brass), Case("ShellCase", 0.013f, 0.06f, Palette.Red), Hole(),
    ];

    private static Part Case(string name, float radius, float length, Vector3 color)
    {
        var shape = new Shape(160) { Variety = 0.02f, Material = "Metal" };
        var back = new Vector3(0f, 0f, length / -2f);
        shape.Tube(back, back + new Vector3(0f, 0f, length * 0.12f), radius * 1.1f, radius * 1.1f, 6, Palette.Brass * 0.8f, closeFrom: true);
        shape.Tube(back + new Vector3(0f, 0f, length * 0.12f), -back, radius, radius * 0.92f, 6, color, closeFrom: true);
        return new Part(name, shape) { IsStatic = false };
    }

    /// <summary>One in boards, which looks along z: torn fibres round the dark.</summary>
    private static Part Hole()
    {
        var shape = new Shape(161) { Variety = 0.3f, Material = "Wood" };
        shape.Tube(new Vector3(0f, 0f, -0.01f), new Vector3(0f, 0f, 0.004f), 0.042f, 0.034f, 7, Tones.Hex(0xB08A5E), closeTo: true);
        shape.Tube(new Vector3(0f, 0f, -0.01f), new Vector3(0f, 0f, 0.007f), 0.024f, 0.02f, 6, Tones.Hex(0x15100C), closeTo: true);
        return new Part("BulletHole", shape) { IsStatic = false };
    }
}
