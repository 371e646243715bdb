using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Boards that somebody writes on with chalk, on a stake or for a wall. The text is the level's; they look along z.</summary>
internal sealed class Signboard : PropFamily
{
    private static readonly Vector3 s_board = Tones.Hex(0x4A4038);

    protected override Part[] MakeAll() => [OnStake(), OnWall()];

    private static Part OnStake()
    {
        var shape = new Shape(520) { Variety = 0.12f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.3f, -0.03f), new Vector3(0.02f, 1.42f, -0.03f), 0.07f, 0.05f, Palette.Timber);

        // The boards touch, or the gaps would strike out what is written across them.
        foreach ((float low, float shift) in (System.ReadOnlySpan<(float, float)>)[(0.96f, -0.012f), (1.125f, 0.015f), (1.29f, 0f)])
        {
            shape.Box(new Vector3(-0.46f + shift, low, 0f), new Vector3(0.46f + shift, low + 0.165f, 0.025f), s_board);
        }

        shape.BakeSky(new SkyRays { Count = 24, Ground = 0f });
        return new Part("Signboard", shape).Solid(new Vector3(-0.05f, 0f, -0.06f), new Vector3(0.06f, 1.4f, 0.03f));
    }

    /// <summary>Its middle is at 0, and it hangs from a nail.</summary>
    private static Part OnWall()
    {
        var shape = new Shape(521) { Variety = 0.12f, Material = "Wood" };
        shape.Box(new Vector3(-0.31f, -0.155f, 0f), new Vector3(0.3f, 0f, 0.018f), s_board);
        shape.Box(new Vector3(-0.3f, 0f, 0f), new Vector3(0.31f, 0.155f, 0.018f), s_board);
        shape.Tube(new Vector3(-0.22f, 0.15f, 0.006f), new Vector3(0f, 0.235f, 0.006f), 0.004f, 0.004f, 4, Palette.Rope, false, false);
        shape.Tube(new Vector3(0.22f, 0.15f, 0.006f), new Vector3(0f, 0.235f, 0.006f), 0.004f, 0.004f, 4, Palette.Rope, false, false);
        shape.Box(new Vector3(-0.008f, 0.228f, 0f), new Vector3(0.008f, 0.244f, 0.03f), Palette.Iron);
        return new Part("WallBoard", shape);
    }
}
