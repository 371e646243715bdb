using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A board on a stake that somebody writes on with chalk. The text is the level's; the board looks along z.</summary>
internal sealed class Signboard : PropFamily
{
    protected override Part[] MakeAll()
    {
        var shape = new Shape(520) { Variety = 0.07f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.3f, -0.03f), new Vector3(0.02f, 1.42f, -0.03f), 0.07f, 0.05f, Palette.Timber);
        Vector3 board = Tones.Hex(0x4A4038);
        foreach ((float low, float shift) in (System.ReadOnlySpan<(float, float)>)[(0.96f, -0.012f), (1.13f, 0.015f), (1.3f, 0f)])
        {
            shape.Box(new Vector3(-0.46f + shift, low, 0f), new Vector3(0.46f + shift, low + 0.16f, 0.025f), board);
        }

        shape.BakeSky(new SkyRays { Count = 24, Ground = 0f });
        return [new Part("Signboard", shape).Solid(new Vector3(-0.05f, 0f, -0.06f), new Vector3(0.06f, 1.4f, 0.03f))];
    }
}
