using System.Numerics;

namespace Emberwold.ContentBuilder;

internal static class Rocks
{
    public static Part[] MakeAll() => [Rock("Rock1", 3, 1), Rock("Rock2", 4, 0), Rock("Rock3", 9, 0), Log()];

    private static Part Rock(string name, int seed, int refinements)
    {
        var shape = new Shape(seed) { Material = "Stone" };
        shape.Lump(new Vector3(0f, 0.32f, 0f), new Vector3(1f, 0.72f, 0.82f), 0.2f, Tones.Hex(0x6A675F), Tones.Hex(0x8B877C),
            refinements);
        shape.BakeSky(new SkyRays { Count = 24, Ground = 0f, Least = 0.35f });
        return new Part(name, shape).Solid(new Vector3(-0.7f, -0.3f, -0.58f), new Vector3(0.7f, 0.85f, 0.58f));
    }

    private static Part Log()
    {
        var shape = new Shape(5) { Variety = 0.08f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x6A5645), cut = Tones.Hex(0xB09570);
        var from = new Vector3(-1.3f, 0.18f, 0f);
        var to = new Vector3(1.2f, 0.22f, 0.2f);
        shape.Tube(from, to, 0.22f, 0.19f, 6, bark * 0.85f, colorTo: bark);
        shape.Tube(from, from - new Vector3(0.01f, 0f, 0f), 0.22f, 0f, 6, cut);
        shape.Tube(to, to + new Vector3(0.01f, 0f, 0f), 0.19f, 0f, 6, cut);
        shape.Tube(new Vector3(0.3f, 0.3f, 0f), new Vector3(0.7f, 0.7f, 0.5f), 0.07f, 0.03f, 3, bark);
        return new Part("Log", shape).Solid(new Vector3(-1.3f, 0f, -0.15f), new Vector3(1.2f, 0.4f, 0.3f));
    }
}
