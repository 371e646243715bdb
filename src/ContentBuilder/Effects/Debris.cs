/*
 * Builds a single model file with one named node for each kind of debris. Each Make method returns
 * a new Shape, and the chips and boards share a method that takes what differs. Most shapes reach
 * from about −1 to 1 along their longest side; the boards alone are given in real metres.
 */
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The solid pieces that effects throw about, about 2 m long: an effect says how large they are.</summary>
public sealed class Debris : IContentMaker
{
    public void Make(ContentOutput output)
    {
        byte[] model = new ModelWriter()
            .Add(new ModelNode("Stone", MakeChip(1, 0x8F897C, "Stone")))
            .Add(new ModelNode("Earth", MakeChip(2, 0x5A4634, "Solid")))
            .Add(new ModelNode("Hot", MakeChip(3, 0xFFB050, "Glow")))
            .Add(new ModelNode("Dark", MakeChip(4, 0x463C58, "Stone")))
            .Add(new ModelNode("Glass", MakeChip(5, 0xA9CDD2, "Solid")))
            .Add(new ModelNode("Wood", MakeSplinter()))
            .Add(new ModelNode("Board", MakeBoard(0.78f, 0.15f)))
            .Add(new ModelNode("ShortBoard", MakeBoard(0.42f, 0.11f)))
            .Add(new ModelNode("Metal", MakeScrap()))
            .Add(new ModelNode("Fire", MakeFireBall()))
            .Add(new ModelNode("Casing", MakeCasing()))
            .ToBytes();
        output.Write("Models/Debris.glb", model);
    }

    /// <summary>
    /// One colour serves for both that the lump takes, at 0.75 and 1.1 times its strength. The half
    /// sizes of 1, 0.7 and 0.85 make the chip longest along x.
    /// </summary>
    private static Shape MakeChip(int seed, int color, string material)
    {
        var shape = new Shape(230 + seed) { Variety = 0.12f, Material = material };
        shape.Lump(Vector3.Zero, new Vector3(1f, 0.7f, 0.85f), 0.25f, Tones.Hex(color) * 0.75f, Tones.Hex(color) * 1.1f);
        return shape;
    }

    private static Shape MakeSplinter()
    {
        var shape = new Shape(235) { Variety = 0.14f };
        // Both tubes use this point, the thickness 0.2 and the bark colour where they meet, so the
        // joint shows no step. Lying off the axis, the point gives the splinter its bend.
        Vector3 middle = new(0.05f, 0.2f, 0f), bark = Tones.Hex(0x9A7A55);
        shape.Tube(new Vector3(0f, -1f, 0f), middle, 0.02f, 0.2f, 4, Tones.Hex(0xC9A577), colorTo: bark);
        shape.Tube(middle, new Vector3(0f, 1f, 0.05f), 0.2f, 0.02f, 4, bark, colorTo: Tones.Hex(0xD8B88A));
        return shape;
    }

    /// <summary>What is left of a crate's board, in its own metres: one end is sawn, the other broken.</summary>
    private static Shape MakeBoard(float length, float width)
    {
        var shape = new Shape(239) { Variety = 0.08f, Material = "Wood" };
        // The outline is laid round the origin, so halves are needed. A length of 0.78 puts the
        // sawn end at x = −0.39, while the broken one zigzags between 0.234 and 0.39.
        float end = length / 2f, side = width / 2f;
        shape.Extrude([new(-end, -side), new(end * 0.8f, -side), new(end, -side * 0.3f), new(end * 0.7f, side * 0.1f),
            new(end * 0.95f, side * 0.6f), new(end * 0.6f, side), new(-end, side)], 0.028f, Tones.Hex(0x927655));
        return shape;
    }

    private static Shape MakeScrap()
    {
        var shape = new Shape(236) { Variety = 0.14f };
        // The corners go round counter-clockwise, as they do for the boards; keep them in order,
        // or the outline crosses itself.
        shape.Extrude([new(-0.8f, -0.5f), new(0.5f, -0.7f), new(0.9f, 0.1f), new(0.1f, 0.7f), new(-0.6f, 0.4f)], 0.12f,
            Tones.Hex(0x6E4A3A));
        return shape;
    }

    /// <summary>Its tint says how hot it is; below it stays hot for longer.</summary>
    private static Shape MakeFireBall()
    {
        var shape = new Shape(237) { Variety = 0.16f, Material = "Glow" };
        shape.Lump(Vector3.Zero, Vector3.One, 0.2f, Tones.Hex(0xFFFFFF), Tones.Hex(0xD8A088), 1);
        return shape;
    }

    private static Shape MakeCasing()
    {
        var shape = new Shape(238) { Variety = 0.1f, Material = "Metal" };
        // From −1 to 1 along y the casing is 2 long, in keeping with the other pieces, and it
        // narrows slightly from 0.3 to 0.27.
        shape.Tube(-Vector3.UnitY, Vector3.UnitY, 0.3f, 0.27f, 6, Tones.Hex(0xD8A850), true, true);
        return shape;
    }
}
