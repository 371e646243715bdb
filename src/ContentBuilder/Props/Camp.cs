/*
 * Builds four props for a fireside: the fire itself, a log to sit on, a tent and a rucksack.
 * MakeAll calls one method per prop, which fills a Shape about the origin and returns it in a Part
 * with its solids. Material applies to what is added after it is set, so the order of steps
 * matters. Where BakeSky is called, it follows the last piece of geometry, so that all of it is
 * taken into account. The tent's cloth goes through Sheet and Flap, which draw both of its faces.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What stands round a fire in the open.</summary>
internal sealed class Camp : PropFamily
{
    /// <summary>Ground that beasts don't enter: the light of a fire.</summary>
    private const int FireArea = 3;

    protected override string[] Lying => ["LogSeat"];

    protected override Part[] MakeAll() => [Campfire(), LogSeat(), Tent(), Pack()];

    private static Part Campfire()
    {
        var shape = new Shape(7) { Variety = 0.1f, Material = "Stone" };
        for (int i = 0; i < 10; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * 0.628f);
            shape.Lump(new Vector3(cosine * 0.62f, 0.08f, sine * 0.62f), new Vector3(0.17f, 0.14f, 0.15f), 0.2f,
                Tones.Hex(0x4F4B46), Tones.Hex(0x8A857A));
        }

        // The count before the ash is added is the index of its first facet. KeepSnowOff takes it
        // to tell the ash from the stones before it, so the count must be read right here and the
        // logs come only after the call.
        int ashes = shape.Facets.Length;
        shape.Lump(new Vector3(0f, 0.02f, 0f), new Vector3(0.52f, 0.07f, 0.52f), 0.1f, Tones.Hex(0x2E2A28), Tones.Hex(0x4A443F), 1);
        shape.KeepSnowOff(ashes);
        shape.Material = "Wood";
        Vector3 charred = Tones.Hex(0x3E2F26);
        // Six logs a sixth of a turn apart lean together. Each ends 0.05 beyond the middle, at
        // 0.48 high, so that their tops cross instead of meeting in one point.
        for (int i = 0; i < 6; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i * 1.047f) + 0.3f);
            shape.Tube(new Vector3(cosine * 0.45f, 0.04f, sine * 0.45f), new Vector3(cosine * -0.05f, 0.48f, sine * -0.05f),
                0.065f, 0.05f, 5,
                charred * 1.5f, closeTo: true, colorTo: charred * 0.5f);
        }

        shape.BakeSky(new SkyRays { Reach = 0.6f, Ground = 0f, Least = 0.3f });
        return new Part("Campfire", shape)
            .Solid(new Vector3(-0.7f, -0.1f, -0.7f), new Vector3(0.7f, 0.22f, 0.7f))
            .With(new Part("Flames", Embers()) { IsStatic = false }
                .Burns(3)
                .Has("NavigationArea", $"area: {FireArea}, size: [10, 6, 10]"))
            .With(new Part("Hearth").ClosesWays(0.9f, 0.9f))
            .Light(new Vector3(0f, 0.75f, 0f), 0xFFA04A, 5f, 11f, 1.9f);
    }

    /// <summary>What glows below the flames.</summary>
    private static Shape Embers()
    {
        var shape = new Shape(7) { Variety = 0.25f, Material = "Glow" };
        for (int i = 0; i < 16; i++)
        {
            // Evenly strewn: each a golden angle further round.
            (float sine, float cosine) = MathF.SinCos(i * 2.4f);
            // The root keeps the embers evenly dense, as the area of a disc grows with the square
            // of its radius. The first lies in the middle and the last, i = 15, at 0.09 × 3.87 =
            // 0.35, well within the ash of 0.52.
            float away = 0.09f * MathF.Sqrt(i), size = shape.Dice.Range(0.035f, 0.06f);
            shape.Lump(new Vector3(cosine * away, 0.07f, sine * away), new Vector3(size, size * 0.7f, size), 0.2f,
                Tones.Hex(0x8A2408), Tones.Hex(i % 3 == 0 ? 0xFF8A30 : 0xD04A14));
        }

        return shape;
    }

    private static Part LogSeat()
    {
        var shape = new Shape(8) { Variety = 0.07f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x715A46), cut = Tones.Hex(0xB79B74);
        var left = new Vector3(-0.95f, 0.2f, 0f);
        var right = new Vector3(0.95f, 0.2f, 0f);
        shape.Tube(left, right, 0.21f, 0.2f, 7, bark);
        // A tube 0.01 long that shrinks to nothing closes the end in the colour of cut wood. Its
        // first radius must be that of the trunk at the same end, 0.21 here and 0.2 at the right,
        // or a rim would show.
        shape.Tube(left, left - new Vector3(0.01f, 0f, 0f), 0.21f, 0f, 7, cut);
        shape.Tube(right, right + new Vector3(0.01f, 0f, 0f), 0.2f, 0f, 7, cut);
        shape.BakeSky(new SkyRays { Count = 24, Reach = 1f, Ground = 0f, Least = 0.2f });
        return new Part("LogSeat", shape).SolidAll();
    }

    private static Part Tent()
    {
        const float Height = 1.45f, Width = 1.15f, Length = 1.35f;
        var shape = new Shape(9) { Variety = 0.04f, Material = "Cloth" };
        Vector3 cloth = Tones.Hex(0x7A7B58), end = Tones.Hex(0x5D5E45);
        Vector3[] ridge = [new(0f, Height, -Length), new(0f, Height - 0.12f, 0f), new(0f, Height, Length)];
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Vector3[] foot = [new(side * Width, 0f, -Length - 0.1f), new(side * Width * 1.06f, 0f, 0f),
                new(side * Width, 0f, Length + 0.1f)];
            var middle = new Vector3[3];
            for (int i = 0; i < 3; i++)
            {
                // Halfway up, the cloth hangs in and down, most at i = 1. For side 1 and i = 0 the
                // halfway point (0.575, 0.725) becomes (0.485, 0.675).
                middle[i] = Vector3.Lerp(foot[i], ridge[i], 0.5f)
                    - new Vector3(side * (i == 1 ? 0.12f : 0.09f), i == 1 ? 0.08f : 0.05f, 0f);
            }

            for (int i = 0; i < 2; i++)
            {
                // Both strips use the same middle points, so there is no gap where they meet. The
                // right side is a mirror image, which would turn the bright face inwards if the
                // order of corners weren't reversed there.
                Sheet(shape, foot[i], foot[i + 1], middle[i + 1], middle[i], cloth * 0.93f, side > 0);
                Sheet(shape, middle[i], middle[i + 1], ridge[i + 1], ridge[i], cloth, side > 0);
            }

            // The back is closed; in front one half hangs open.
            Vector3 back = new(0f, 0f, -Length), folded = new(side * Width, 0f, Length + 0.1f),
                inner = new(side * 0.55f, 0f, Length + 0.45f);
            // The back looks along −z and the front along +z, so the two need opposite tests of
            // side to show their full colour outside. The front flaps end 0.55 from the middle,
            // which leaves a way in 1.1 wide at the ground.
            Flap(shape, back, foot[0], middle[0], end, side < 0);
            Flap(shape, back, middle[0], ridge[0], end, side < 0);
            Flap(shape, inner, folded, middle[2], end, side > 0);
            Flap(shape, inner, middle[2], ridge[2], end, side > 0);
        }

        shape.Box(new Vector3(-0.9f, 0.01f, -1f), new Vector3(0.5f, 0.07f, 1.2f), Tones.Hex(0x6B4034), Sides.Bottom);
        shape.Material = "Wood";
        shape.Tube(new Vector3(0f, -0.1f, Length + 0.02f), new Vector3(0f, Height + 0.12f, Length + 0.02f), 0.03f, 0.03f, 4,
            Palette.Timber);
        shape.Board(new Vector3(0f, Height, Length), new Vector3(0.1f, 0f, Length + 1.5f), 0.04f, 0.04f, Palette.Rope);
        var roof = new Vector3(1.9f, 0.06f, 2.7f);
        // The slope rises at atan2(1.45, 1.15) = 51.6 degrees and is 1.85 long, so a slab of 1.9
        // covers it. Two thin slabs and a low back wall keep the inside free, where one box would
        // fill it.
        float angle = MathF.Atan2(Height, Width) * 180f / MathF.PI;
        return new Part("Tent", shape)
            .Solid(new Vector3(Width / 2f, Height / 2f, 0f), roof, new Vector3(0f, 0f, -angle), Footing.Grass)
            .Solid(new Vector3(Width / -2f, Height / 2f, 0f), roof, new Vector3(0f, 0f, angle), Footing.Grass)
            .Solid(new Vector3(-Width, 0f, -Length - 0.05f), new Vector3(Width, Height * 0.7f, -Length + 0.05f));
    }

    /// <summary>Cloth is seen from both sides, darker from below.</summary>
    private static void Sheet(Shape shape, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color, bool turn)
    {
        // Exchanging a with b and c with d reverses the way round the quad and so the face it
        // shows. Both ways are drawn; turn only chooses which one gets the full colour.
        shape.Quad(turn ? b : a, turn ? a : b, turn ? d : c, turn ? c : d, color);
        shape.Quad(turn ? a : b, turn ? b : a, turn ? c : d, turn ? d : c, color * 0.5f);
    }

    private static void Flap(Shape shape, Vector3 a, Vector3 b, Vector3 c, Vector3 color, bool turn)
    {
        // Here true keeps the order a, b, c, while in Sheet it reverses the order.
        shape.Triangle(turn ? a : b, turn ? b : a, c, color);
        shape.Triangle(turn ? b : a, turn ? a : b, c, color * 0.5f);
    }

    /// <summary>A canvas rucksack that stands on its bottom, with a rolled blanket tied on top.</summary>
    private static Part Pack()
    {
        var shape = new Shape(12) { Variety = 0.04f, Material = "Cloth" };
        Vector3 canvas = Tones.Hex(0x6D7355), lid = Tones.Hex(0x565C42), leather = Tones.Hex(0x4B3D33),
            blanket = Tones.Hex(0x4C5A5E);
        shape.Extrude([new(-0.18f, 0f), new(-0.23f, 0.1f), new(-0.21f, 0.42f), new(-0.15f, 0.5f), new(0.15f, 0.5f),
            new(0.21f, 0.42f), new(0.23f, 0.1f), new(0.18f, 0f)], 0.26f, canvas, 0.05f);
        shape.Within(new Vector3(0f, 0.36f, 0.015f), 0f, () => shape.Extrude([new(-0.21f, 0f), new(-0.22f, 0.08f),
            new(-0.15f, 0.16f), new(0.15f, 0.16f), new(0.22f, 0.08f), new(0.21f, 0f)], 0.3f, lid, 0.03f));
        // A pocket's front looks along its own z, so a yaw of −90 or 90 turns those at the sides
        // outwards.
        Pocket(new Vector3(0f, 0.06f, 0.15f), 0f, 0.24f);
        Pocket(new Vector3(-0.25f, 0.08f, 0f), -90f, 0.17f);
        Pocket(new Vector3(0.25f, 0.08f, 0f), 90f, 0.17f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Down over the lid in front, and the straps for the shoulders behind.
            shape.Block(new Vector3(side * 0.08f, 0.35f, 0.17f), new Vector3(0.025f, 0.2f, 0.015f), leather);
            shape.Board(new Vector3(side * 0.06f, 0.46f, -0.13f), new Vector3(side * 0.13f, 0.25f, -0.2f), 0.05f, 0.02f, leather);
            shape.Board(new Vector3(side * 0.13f, 0.25f, -0.2f), new Vector3(side * 0.16f, 0.05f, -0.12f), 0.04f, 0.02f, leather);

            // The blanket's end shows how it is rolled.
            var end = new Vector3(side * 0.27f, 0.59f, 0f);
            shape.Tube(end, end + new Vector3(side * 0.004f, 0f, 0f), 0.085f, 0.05f, 8, blanket * 0.7f);
            shape.Tube(end, end + new Vector3(side * 0.006f, 0f, 0f), 0.05f, 0f, 8, blanket * 1.15f);
            shape.Tube(new Vector3((side * 0.12f) - 0.015f, 0.59f, 0f), new Vector3((side * 0.12f) + 0.015f, 0.59f, 0f), 0.092f,
                0.092f, 8, leather, true, true);
        }

        // The underside of the roll is at 0.59 − 0.085 = 0.505, a little inside the lid, whose top
        // is at 0.36 + 0.16 = 0.52, so no gap shows between them.
        shape.Tube(new Vector3(-0.27f, 0.59f, 0f), new Vector3(0.27f, 0.59f, 0f), 0.085f, 0.085f, 8, blanket);
        shape.BakeSky(new SkyRays { Reach = 0.5f, Ground = 0f, Least = 0.4f });
        return new Part("Pack", shape).SolidAll();

        void Pocket(Vector3 foot, float yaw, float width)
        {
            shape.Within(foot, yaw, () =>
            {
                shape.Block(new Vector3(0f, 0.09f, 0f), new Vector3(width, 0.18f, 0.08f), canvas * 0.92f);
                // Slightly wider and further forward than the bag, so that their surfaces don't
                // coincide and flicker.
                shape.Block(new Vector3(0f, 0.16f, 0.005f), new Vector3(width + 0.01f, 0.06f, 0.085f), lid);
            });
        }
    }
}
