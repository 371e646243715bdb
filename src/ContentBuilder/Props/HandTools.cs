/*
 * Builds small props and two pieces of work furniture, each in a method of its own that shares no
 * state with the others. A method fills a new Shape with simple solids and wraps it in a Part;
 * MakeAll gathers the results. Material holds for whatever is added after it, so the order of the
 * lines matters. The anvil and the bench are given solid bounds, while the rest are marked as not
 * static.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people hold at work and at rest, and what they work on. A handle runs along y.</summary>
internal sealed class HandTools : PropFamily
{
    protected override Part[] MakeAll() =>
        [Broom(), Hammer(), Mug(), TeaKettle(), Bread(), Pipe(), Flute(), Cards(), Anvil(), PlankBench(), Collar()];

    /// <summary>A dog's, round the z axis, and wide enough for a wolf.</summary>
    private static Part Collar()
    {
        const int Steps = 12;
        var shape = new Shape(90) { Variety = 0.05f, Material = "Cloth" };
        // A point on an upright oval, 0.14 m to the side and 0.158 m up. Step 3 gives the top,
        // step 9 the bottom, and step 12 comes round to step 0, which closes the ring without a
        // special case.
        Vector3 On(int step)
        {
            (float sine, float cosine) = MathF.SinCos(step * MathF.Tau / Steps);
            return new Vector3(cosine * 0.14f, sine * 0.158f, 0f);
        }

        for (int i = 0; i < Steps; i++)
        {
            shape.Board(On(i), On(i + 1), 0.05f, 0.016f, Tones.Hex(0x8E3A28));
        }

        shape.Material = "Metal";
        // Hangs at the ring's lowest point: its top edge, at -0.165, lies just under -0.158.
        shape.Block(new Vector3(0f, -0.19f, 0.01f), new Vector3(0.04f, 0.05f, 0.008f), Tones.Hex(0xC9A54A));
        return new Part("Collar", shape) { IsStatic = false };
    }

    private static Part Broom()
    {
        var shape = new Shape(80) { Variety = 0.06f, Material = "Wood" };
        shape.Tube(new Vector3(0f, -0.86f, 0f), new Vector3(0f, 0.52f, 0f), 0.014f, 0.015f, 5, Tones.Hex(0x9A7A52), true, true);
        for (int i = 0; i < 9; i++)
        {
            float x = (i - 4) * 0.02f;
            // Each straw starts at half of x and ends at 2.1 times x, which makes the fan. The
            // last, i = 8, has x = 0.08 and runs from 0.04 out to 0.168. The remainder by 3 deals
            // the tips into three rows, at z = -0.025, 0 and 0.025.
            shape.Tube(new Vector3(x * 0.5f, -0.80f, 0f), new Vector3(x * 2.1f, -1.13f, ((i % 3) - 1) * 0.025f), 0.012f, 0.012f, 4,
                Tones.Hex(0xB08E50), closeTo: true);
        }

        shape.Block(new Vector3(0f, -0.85f, 0f), new Vector3(0.10f, 0.035f, 0.05f), Tones.Hex(0x8A4A34));
        return new Part("Broom", shape) { IsStatic = false };
    }

    private static Part Hammer()
    {
        var shape = new Shape(81) { Variety = 0.05f, Material = "Wood" };
        shape.Tube(new Vector3(0f, -0.07f, 0f), new Vector3(0f, 0.26f, 0f), 0.016f, 0.014f, 5, Tones.Hex(0x8A6642), true, true);
        shape.Material = "Metal";
        // Centred on the handle's end, so the wood stops inside the metal.
        shape.Block(new Vector3(0f, 0.26f, 0.01f), new Vector3(0.045f, 0.045f, 0.13f), Tones.Hex(0x6E7478));
        return new Part("Hammer", shape) { IsStatic = false };
    }

    private static Part Mug()
    {
        var shape = new Shape(82) { Variety = 0.03f, Material = "Solid" };
        Vector3 tin = Tones.Hex(0xB9B4A4);
        shape.Tube(new Vector3(0f, -0.05f, 0f), new Vector3(0f, 0.05f, 0f), 0.036f, 0.04f, 8, tin, closeFrom: true);
        shape.Tube(new Vector3(0f, 0.05f, 0f), new Vector3(0f, -0.03f, 0f), 0.037f, 0.033f, 8, tin * 0.6f);
        // The drink is a cone only 1 mm high, in effect a disc. Its radius of 0.036 is a hair more
        // than the inner wall's 0.0358 at this height, so no gap shows, and it hides the open
        // bottom of the inner wall.
        shape.Tube(new Vector3(0f, 0.025f, 0f), new Vector3(0f, 0.026f, 0f), 0.036f, 0f, 8, Tones.Hex(0x3E2A20));
        return new Part("Mug", shape) { IsStatic = false };
    }

    /// <summary>Of enamel, for a table. Its spout points along x.</summary>
    private static Part TeaKettle()
    {
        var shape = new Shape(89) { Variety = 0.04f, Material = "Solid" };
        Vector3 enamel = Tones.Hex(0x3F6E86), rim = Tones.Hex(0x2A3338);
        // Each pair is a radius and a height, from the foot upwards. The last radius is 0, which
        // closes the top at 0.15; the knob starts just below that.
        shape.Lathe(Vector3.Zero, [new(0.085f, 0f), new(0.095f, 0.04f), new(0.085f, 0.1f), new(0.05f, 0.135f), new(0f, 0.15f)], 10, enamel);
        shape.Tube(new Vector3(0f, 0.145f, 0f), new Vector3(0f, 0.17f, 0f), 0.012f, 0.016f, 6, rim, closeTo: true);
        // Starts inside the body, which is about 0.093 m in radius at this height, so the open end
        // is hidden.
        shape.Tube(new Vector3(0.07f, 0.05f, 0f), new Vector3(0.15f, 0.13f, 0f), 0.024f, 0.012f, 6, enamel * 0.9f, closeTo: true);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(new Vector3(side * 0.075f, 0.115f, 0f), new Vector3(side * 0.06f, 0.21f, 0f), 0.01f, 0.01f, rim);
        }

        shape.Board(new Vector3(-0.065f, 0.21f, 0f), new Vector3(0.065f, 0.21f, 0f), 0.018f, 0.018f, Tones.Hex(0x8A5A34));
        return new Part("TeaKettle", shape) { IsStatic = false };
    }

    private static Part Bread()
    {
        var shape = new Shape(83) { Variety = 0.08f, Material = "Solid" };
        shape.Lump(Vector3.Zero, new Vector3(0.05f, 0.035f, 0.07f), 0.15f, Tones.Hex(0x9A6A3A), Tones.Hex(0xD2A262));
        return new Part("Bread", shape) { IsStatic = false };
    }

    /// <summary>The bowl at 0, the stem along z.</summary>
    private static Part Pipe()
    {
        var shape = new Shape(84) { Variety = 0.03f, Material = "Wood" };
        Vector3 briar = Tones.Hex(0x5A3422);
        shape.Tube(new Vector3(0f, -0.02f, 0f), new Vector3(0f, 0.03f, 0f), 0.014f, 0.02f, 7, briar, closeFrom: true);
        shape.Tube(new Vector3(0f, -0.012f, 0f), new Vector3(0f, 0.012f, 0.11f), 0.007f, 0.005f, 5, briar * 0.6f, closeTo: true);
        shape.Material = "Glow";
        // Lies 8 mm below the rim, where the bowl is about 0.019 m in radius, so the ember stays
        // within it.
        shape.Tube(new Vector3(0f, 0.022f, 0f), new Vector3(0f, 0.024f, 0f), 0.016f, 0f, 7, Tones.Hex(0xD0501A));
        return new Part("Pipe", shape) { IsStatic = false };
    }

    private static Part Flute()
    {
        var shape = new Shape(87) { Variety = 0.03f, Material = "Wood" };
        Vector3 box = Tones.Hex(0xD8B070);
        shape.Tube(new Vector3(0f, -0.27f, 0f), new Vector3(0f, 0.19f, 0f), 0.014f, 0.015f, 7, box, closeFrom: true);
        // Wider than the 0.015 m body it sits on, so its lower end is closed to cover the step.
        shape.Tube(new Vector3(0f, 0.19f, 0f), new Vector3(0f, 0.26f, 0f), 0.017f, 0.01f, 7, box * 0.6f, true, true);
        return new Part("Flute", shape) { IsStatic = false };
    }

    /// <summary>A fan of five. The hand turns its palm to whoever holds them.</summary>
    private static Part Cards()
    {
        // Half a card's width, as it is laid off to both sides of the foot; Long is the whole
        // length.
        const float Wide = 0.032f;
        const float Long = 0.1f;
        var shape = new Shape(88) { Variety = 0.02f };
        shape.Within(Vector3.Zero, -60f, () =>
        {
            for (int i = -2; i <= 2; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * 0.26f);
                // Cards stand 0.26 rad, about 15°, apart. The foot moves 2 mm along z for each, so
                // that no two lie in one plane and flicker.
                Vector3 up = new Vector3(sin, cos, 0f) * Long, side = new Vector3(cos, -sin, 0f) * Wide, foot = new(0f, -0.02f, i * 0.002f);
                shape.Quad(foot - side, foot + side, foot + side + up, foot - side + up, Palette.White);
                // The same four corners taken the other way round, so this quad faces backwards
                // and the card is white on one side and red on the other.
                shape.Quad(foot + side, foot - side, foot - side + up, foot + side + up, Palette.Red);
            }
        });
        return new Part("Cards", shape) { IsStatic = false };
    }

    private static Part Anvil()
    {
        var shape = new Shape(85) { Variety = 0.06f, Material = "Wood" };
        shape.Tube(Vector3.Zero, new Vector3(0f, 0.58f, 0f), 0.24f, 0.22f, 8, Tones.Hex(0x6E5540));
        shape.Tube(new Vector3(0f, 0.58f, 0f), new Vector3(0f, 0.585f, 0f), 0.22f, 0f, 8, Tones.Hex(0xA88C66));
        shape.Material = "Metal";
        Vector3 iron = Tones.Hex(0x54595C);
        // The iron is stacked from the stump's top at 0.585: foot to 0.655, waist from 0.65 to
        // 0.75, face up to 0.83. Move one block and its neighbours must follow.
        shape.Block(new Vector3(0f, 0.62f, 0f), new Vector3(0.30f, 0.07f, 0.20f), iron);
        shape.Block(new Vector3(0f, 0.70f, 0f), new Vector3(0.18f, 0.10f, 0.12f), iron);
        shape.Block(new Vector3(0f, 0.79f, 0f), new Vector3(0.36f, 0.08f, 0.16f), iron * 1.15f);
        shape.Tube(new Vector3(0.18f, 0.79f, 0f), new Vector3(0.36f, 0.81f, 0f), 0.055f, 0.012f, 6, iron * 1.1f, closeTo: true);
        shape.Material = "Glow";
        shape.Block(new Vector3(-0.02f, 0.845f, 0f), new Vector3(0.22f, 0.025f, 0.035f), Tones.Hex(0xE0702A));
        // The height is that of the anvil's face. The hot bar above it and the horn, which reaches
        // x = 0.36, lie outside the pillar.
        return new Part("Anvil", shape).SolidPillar(0.26f, 0.83f);
    }

    /// <summary>1.9 m long and 0.41 m high, for three.</summary>
    private static Part PlankBench()
    {
        var shape = new Shape(86) { Variety = 0.07f, Material = "Wood" };
        Vector3 wood = Tones.Hex(0x8A6D4F);
        // The two planks leave a gap of 15 mm between them. Their undersides are at 0.36, just
        // where the legs end.
        shape.Block(new Vector3(0f, 0.385f, -0.09f), new Vector3(1.9f, 0.05f, 0.165f), wood);
        shape.Block(new Vector3(0f, 0.385f, 0.09f), new Vector3(1.9f, 0.05f, 0.165f), wood * 1.06f);
        foreach (float x in (ReadOnlySpan<float>)[-0.75f, 0.75f])
        {
            shape.Block(new Vector3(x, 0.18f, 0f), new Vector3(0.07f, 0.36f, 0.30f), wood * 0.8f);
        }

        // Comes last, so that planks and legs are all in the shape when it is baked.
        shape.BakeSky(new SkyRays { Count = 24, Reach = 0.8f, Ground = 0f, Least = 0.25f });
        return new Part("PlankBench", shape).SolidAll();
    }
}
