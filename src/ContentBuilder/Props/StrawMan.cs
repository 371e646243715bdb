/*
 * Builds one scarecrow as a single mesh with a solid pillar around it. Figure works outwards from
 * a pole and crossbar to the clothes, the head, the straw and the hat, and bakes the sky light
 * last. Material and Variety are state of the shape and hold until they are set again, so a piece
 * moved to another place in the order changes its look. AddStraw draws from the same shape's dice,
 * so the straws come out alike on each build with the same seed.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Keeps the crows off a field, in a coat that fits somebody.</summary>
internal sealed class StrawMan : PropFamily
{
    public const int Coat = 0x7A5C3A;
    public const int Hat = 0x8C7440;
    public const int Scarf = 0x9C4630;

    protected override Part[] MakeAll() => [Figure()];

    private static Part Figure()
    {
        var shape = new Shape(61) { Variety = 0.08f, Material = "Wood" };
        shape.Tube(new Vector3(0f, -0.5f, 0f), new Vector3(0.02f, 1.5f, 0f), 0.045f, 0.04f, 6, Palette.Timber);
        // The bar reaches 0.78 to each side and the sleeves end at 0.62, so the wood sticks out of
        // them; hence both its ends are closed.
        shape.Tube(new Vector3(-0.78f, 1.36f, 0f), new Vector3(0.78f, 1.32f, 0f), 0.028f, 0.025f, 5, Palette.Wood, true, true);

        shape.Material = "Cloth";
        Vector3 coat = Tones.Hex(Coat);
        shape.Lathe(new Vector3(0f, 0f, 0f),
            [new(0.34f, 0.52f), new(0.27f, 0.8f), new(0.21f, 1.02f), new(0.25f, 1.25f), new(0.2f, 1.42f), new(0.07f, 1.5f)], 9, coat);
        shape.Lathe(new Vector3(0f, 0f, 0f), [new(0.07f, 1.46f), new(0.13f, 1.49f), new(0.11f, 1.56f), new(0.05f, 1.57f)], 8,
            Tones.Hex(Scarf));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Tube(new Vector3(side * 0.16f, 1.36f, 0f), new Vector3(side * 0.62f, 1.3f, 0.02f), 0.1f, 0.085f, 7, coat * 0.94f);
        }

        shape.Material = "Straw";
        shape.Variety = 0.16f;
        shape.Lump(new Vector3(0.01f, 1.67f, 0f), new Vector3(0.12f, 0.145f, 0.125f), 0.06f, Tones.Hex(0xA08C5C),
            Tones.Hex(0xC2AC78), 1);
        AddStraw(shape, new Vector3(-0.62f, 1.3f, 0.02f), new Vector3(-0.2f, -0.05f, 0f));
        AddStraw(shape, new Vector3(0.62f, 1.3f, 0.02f), new Vector3(0.2f, -0.05f, 0f));
        AddStraw(shape, new Vector3(0f, 0.56f, 0f), new Vector3(0f, -0.2f, 0f));

        shape.Variety = 0.05f;
        Vector3 hat = Tones.Hex(Hat);
        // Still in the "Straw" material set for the head; just the variety is lowered first.
        shape.Lathe(new Vector3(0.01f, 0f, 0f), [new(0.1f, 1.74f), new(0.27f, 1.72f), new(0.27f, 1.735f), new(0.13f, 1.77f),
            new(0.11f, 1.88f), new(0f, 1.91f)], 10, hat);
        shape.Material = "Solid";
        // Here side is the x of an eye itself, not a sign as in the loop over the sleeves.
        foreach (float side in (ReadOnlySpan<float>)[-0.045f, 0.05f])
        {
            shape.Block(new Vector3(side, 1.68f, 0.12f), new Vector3(0.03f, 0.03f, 0.02f), Tones.Hex(0x2A221C));
        }

        shape.BakeSky(new SkyRays { Count = 32, Ground = 0f });
        // The pillar is narrower than the hem of the coat, 0.34, and leaves the arms out.
        return new Part("StrawMan", shape).SolidPillar(0.28f, 1.9f);
    }

    /// <summary>What has come out of a sleeve.</summary>
    private static void AddStraw(Shape shape, Vector3 from, Vector3 way)
    {
        for (int i = 0; i < 9; i++)
        {
            var stray = new Vector3(shape.Dice.Range(-0.07f, 0.07f), shape.Dice.Range(-0.07f, 0.07f), shape.Dice.Range(-0.07f, 0.07f));
            // The start gets 0.6 of the random offset and the end gets it whole, so the bundle
            // spreads: at most 0.042 off on an axis where it leaves the cloth, 0.07 at the tips.
            shape.Tube(from + (stray * 0.6f), from + way + stray, 0.012f, 0.004f, 3, Tones.Hex(0xC9AE6C));
        }
    }
}
