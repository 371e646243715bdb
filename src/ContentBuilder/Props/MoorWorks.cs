/*
 * Builds the works on the moor as parts with meshes, colliders and lights: the mast with its hut,
 * the cable ends of the hut's dead box, the shaft's head and the snap trap in two states. MakeAll
 * calls one method for each part; that method fills a Shape with boards, tubes and boxes, mostly
 * bakes the sky's light into it, and wraps it in a Part. The helpers tie the pieces together:
 * GetLeg places the lattice, the upper ends of the stays and the colliders, and GetWire gives both
 * sets of wires the same upper ends. Geometry that is to get the baked light has to be added
 * before BakeSky.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What was built on the moor while somebody paid for it: the radio mast, and the heads of the mine's ladder shafts.
/// </summary>
internal sealed class MoorWorks : PropFamily
{
    /// <summary>
    /// The lattice, duct, pole, upper two dishes and top lamp follow this height, while the stays,
    /// the lowest dish and the lower lamp have fixed heights. Keep it a multiple of the lattice's
    /// step of 2: at 29 the lattice would still end at 28, but the duct would go on to 29.
    /// </summary>
    private const float MastHeight = 28f;

    private static readonly SkyRays s_light = new() { Count = 32, Reach = 2f, Ground = 0f, Least = 0.35f, Inwards = 0.3f };

    protected override Part[] MakeAll() =>
    [
        RadioMast(), BareWires(), MendedWires(), ShaftHead(), SnapTrap("SnapTrap", isShut: false), SnapTrap("SprungTrap", isShut: true),
    ];

    /// <summary>Two bows of iron teeth round a plate, open or snapped together above it, with its chain and peg.</summary>
    private static Part SnapTrap(string name, bool isShut)
    {
        const int Teeth = 14;
        var shape = new Shape(422) { Variety = 0.08f, Material = "Metal" };
        // Open, the bow is a level circle. Shut, x stays, the distance along z is folded up into
        // y, and the height only decides how far the point keeps from the middle plane. For step 3
        // the rim (0.24, 0.04) comes to y 0.27 and z 0.036, the tip (0.2, 0.11) to y 0.24 and z
        // 0.008, so the teeth of both halves nearly meet.
        Vector3 At(int step, float radius, float height)
        {
            (float sine, float cosine) = MathF.SinCos(step * MathF.Tau / Teeth);
            return isShut
                ? new Vector3(cosine * radius, 0.04f + (MathF.Abs(sine) * radius), MathF.Sign(sine) * (0.13f - height) * 0.4f)
                : new Vector3(cosine * radius, height, sine * radius);
        }

        for (int i = 0; i < Teeth; i++)
        {
            // The last piece asks for step 14, which is a full turn and so closes the ring.
            shape.Board(At(i, 0.24f, 0.04f), At(i + 1, 0.24f, 0.04f), 0.025f, 0.02f, Palette.Rust);
            shape.Board(At(i, 0.24f, 0.04f), At(i, 0.2f, 0.11f), 0.018f, 0.012f, Palette.Iron * 1.5f);
        }

        shape.Block(new Vector3(0f, 0.03f, 0f), new Vector3(0.13f, 0.015f, 0.13f), Palette.Iron * 1.3f);
        shape.Board(new Vector3(-0.34f, 0.03f, 0f), new Vector3(0.34f, 0.03f, 0f), 0.035f, 0.015f, Palette.DarkIron);
        shape.Board(new Vector3(0.34f, 0.03f, 0f), new Vector3(0.75f, 0.02f, 0.2f), 0.02f, 0.02f, Palette.Iron);
        shape.Board(new Vector3(0.75f, -0.1f, 0.2f), new Vector3(0.75f, 0.16f, 0.2f), 0.035f, 0.035f, Palette.Rust);
        shape.BakeSky(s_light);
        return new Part(name, shape) { IsStatic = false };
    }

    /// <summary>
    /// The middle line of one of three legs, which draw together from 1.15 at the ground to 0.34 at
    /// the top. Legs count round the circle, so leg 3 lies where leg 0 does and callers may pass
    /// leg + 1 without a remainder.
    /// </summary>
    private static Vector3 GetLeg(int leg, float height)
    {
        (float sine, float cosine) = MathF.SinCos((leg * MathF.Tau / 3f) + 0.5f);
        float reach = float.Lerp(1.15f, 0.34f, height / MastHeight);
        return new Vector3(cosine * reach, height, sine * reach);
    }

    /// <summary>Rusty lattice with red lamps, stayed by ropes, and a hut in which something hums.</summary>
    private static Part RadioMast()
    {
        const float Step = 2f;
        var shape = new Shape(420) { Variety = 0.07f, Material = "Metal" };
        var far = new Shape(420) { Variety = 0.03f, Material = "Metal" };
        // Three legs on each of 14 floors make 42 rounds. Each adds a piece of leg, a diagonal to
        // the next leg and the bar that closes the floor above.
        for (int i = 0; i < (int)(MastHeight / Step) * 3; i++)
        {
            int leg = i % 3, floor = i / 3;
            float low = floor * Step, high = low + Step;
            // Bands of 6 metres: floors from 0, 2 and 4 are red, those from 6, 8 and 10 pale.
            // AddDuct reckons in the same way, so change both together.
            Vector3 paint = (int)(low / 6f) % 2 == 0 ? Tones.Hex(0xA6503A) : Tones.Hex(0xC3B79E);
            shape.Board(GetLeg(leg, low), GetLeg(leg, high), 0.11f, 0.11f, paint);
            shape.Board(GetLeg(leg, low), GetLeg(leg + 1, high), 0.06f, 0.06f, paint * 0.85f);
            shape.Board(GetLeg(leg, high), GetLeg(leg + 1, high), 0.06f, 0.06f, paint * 0.85f);

            // Thin bars would flicker from afar.
            far.Board(GetLeg(leg, low), GetLeg(leg, high), 0.17f, 0.17f, paint);
            // One diagonal spans two floors here, so only even floors start one. The last starts
            // at 24 and ends at 28, just at the top.
            if (floor % 2 == 0)
            {
                far.Board(GetLeg(leg, low), GetLeg(leg + 1, high + Step), 0.11f, 0.11f, paint * 0.85f);
            }
        }

        AddDuct(shape, 0.1f);
        AddDuct(far, 0.26f);
        AddDishes(shape, 0.1f);
        AddDishes(far, 0.2f);
        // The stays are only in the near shape. Their angle is the one from GetLeg, so each runs
        // straight out from its leg to a point 13 metres from the middle and below the ground.
        foreach (float height in (ReadOnlySpan<float>)[13f, 25f])
        {
            for (int leg = 0; leg < 3; leg++)
            {
                (float sine, float cosine) = MathF.SinCos((leg * MathF.Tau / 3f) + 0.5f);
                shape.Board(GetLeg(leg, height), new Vector3(cosine * 13f, -1.5f, sine * 13f), 0.08f, 0.08f, Palette.Iron * 1.1f);
            }
        }

        AddHut(shape);
        AddHut(far);
        shape.BakeSky(s_light);
        var lamps = new Shape(421) { Variety = 0f, Material = "Glow" };
        // The bars keep bodies out of the lattice but let shots through. The closed area is given
        // by its size alone, so to reach the hut's far wall at 5.1 it has to be twice as wide,
        // 10.2, and likewise 2.8 deep for 1.4.
        Part mast = new Part("RadioMast", shape) { FarShape = far, FarFrom = 64f }
            .Bars(new Vector3(-1f, -0.5f, -1f), new Vector3(1f, 12f, 1f))
            .Solid(new Vector3(1.9f, -0.8f, -1.4f), new Vector3(5.1f, 2.6f, 1.4f))
            .ClosesWays(10.2f, 2.8f);
        for (int leg = 0; leg < 3; leg++)
        {
            // These stop shots as well, which the bars between the legs don't. They end at 12, as
            // the bars do.
            mast.SolidPost(GetLeg(leg, 0f), GetLeg(leg, 12f), 0.12f);
        }

        foreach (float height in (ReadOnlySpan<float>)[14f, MastHeight + 4.6f])
        {
            var place = new Vector3(0f, height, 0f);
            lamps.Lump(place, new Vector3(0.2f, 0.24f, 0.2f), 0f, Tones.Hex(0xFF3A22), Tones.Hex(0xFF4A2C));
            // The number in the name counts the parts already there: the bars and three leg posts
            // make four, so these are Lamp5 and Lamp6. Adding parts before this loop, or moving
            // it, renames them.
            mast.With(new Part($"Lamp{mast.Parts.Count + 1}") { Position = place, IsStatic = false }
                .Has("Light", "kind: \"Point\", color: \"#FF3018\", intensity: 0.5, range: 0, halo: 3"));
        }

        return mast.With(new Part("Lamps", lamps) { IsStatic = false });
    }

    /// <summary>A duct for cables. From afar it is all that is left of the lattice, so it has the same paint.</summary>
    private static void AddDuct(Shape shape, float radius)
    {
        for (float low = 0f; low < MastHeight; low += 6f)
        {
            Vector3 paint = (int)(low / 6f) % 2 == 0 ? Tones.Hex(0xA6503A) : Tones.Hex(0xC3B79E);
            // The last piece is cut off at the top and is 4 metres long instead of 6. Each piece
            // starts thinner than the one below: with radius 0.1 the second starts at 0.091, where
            // the first ends at 0.093.
            float high = MathF.Min(low + 6f, MastHeight), thin = radius * (1f - (0.4f * low / MastHeight));
            shape.Tube(new Vector3(0f, low, 0f), new Vector3(0f, high, 0f), thin, thin * 0.93f, 4, paint * 0.9f);
        }
    }

    /// <summary>
    /// The pole's thickness is the only thing that differs between near and far; the dishes are the
    /// same in both.
    /// </summary>
    private static void AddDishes(Shape shape, float pole)
    {
        shape.Board(new Vector3(0f, MastHeight, 0f), new Vector3(0f, MastHeight + 4.5f, 0f), pole, pole, Palette.Rust);
        ReadOnlySpan<(float Height, float Yaw)> dishes = [(MastHeight - 2.5f, 70f), (MastHeight - 6.4f, 200f), (16f, 310f)];
        foreach ((float height, float yaw) in dishes)
        {
            shape.Within(new Vector3(0f, height, 0f), yaw, () =>
            {
                // Two cones, one within the other, make the bowl: the first widens from 0.12 to 1
                // going outwards, the second narrows from 1 back to 0.1 and stays inside it.
                shape.Tube(new Vector3(0f, 0f, 0.75f), new Vector3(0f, 0.05f, 1.15f), 0.12f, 1f, 10, Tones.Hex(0xB9B2A0), true);
                shape.Tube(new Vector3(0f, 0.05f, 1.14f), new Vector3(0f, 0f, 0.8f), 1f, 0.1f, 10, Tones.Hex(0x8E8878), false,
                    true);
                shape.Board(new Vector3(0f, 0f, 0.2f), new Vector3(0f, 0f, 0.8f), 0.14f, 0.14f, Palette.Iron);
            });
        }
    }

    private static void AddHut(Shape shape)
    {
        // The material holds for all that is added after it, so it is set again before the door.
        // The shape is left at Metal.
        shape.Material = "Concrete";
        shape.Box(new Vector3(1.9f, -0.8f, -1.4f), new Vector3(5.1f, 2.5f, 1.4f), Tones.Hex(0x8F8A7C), Sides.Bottom);
        shape.Box(new Vector3(1.7f, 2.5f, -1.6f), new Vector3(5.3f, 2.72f, 1.6f), Tones.Hex(0x77736A));
        shape.Material = "Metal";
        shape.Block(new Vector3(3f, 1f, 1.42f), new Vector3(0.95f, 2f, 0.06f), Tones.Hex(0x5F6E6A));
        AddDeadBox(shape, new Vector3(4.4f, 1.55f, 1.42f));
        shape.Board(new Vector3(1.9f, 2.2f, 0f), new Vector3(0.5f, 3.2f, 0f), 0.1f, 0.06f, Palette.DarkIron);
    }

    /// <summary>Those of the dead box hang from its upper edge. It is looked at from z, and they lie before its middle.</summary>
    private static Part BareWires()
    {
        var shape = new Shape(446) { Variety = 0.05f, Material = "Solid" };
        for (int i = 0; i < 4; i++)
        {
            // The ends spread sideways by -0.03 to 0.06 and hang 0.17, 0.21, 0.25 and again 0.17
            // deep, so that they don't look combed.
            Vector3 from = GetWire(i), to = from + new Vector3(0.03f * (i - 1), -0.17f - (0.04f * (i % 3)), 0.05f);
            shape.Tube(from, to, 0.012f, 0.012f, 5, GetInsulation(i));
            shape.Tube(to, to + new Vector3(0.01f, -0.05f, 0.01f), 0.007f, 0.005f, 4, Tones.Hex(0xE08A4A));
        }

        return new Part("BareWires", shape) { IsStatic = false };
    }

    /// <summary>The same ones, brought to the board.</summary>
    private static Part MendedWires()
    {
        var shape = new Shape(447) { Variety = 0.05f, Material = "Solid" };
        for (int i = 0; i < 4; i++)
        {
            // The further left a wire starts, the deeper it drops before it turns right: 0.25 for
            // the first, 0.1 for the last. So each crosses below those that start to its right.
            // They end at x 0.06, just over the left edge of the pale place in AddDeadBox.
            Vector3 from = GetWire(i), low = from + new Vector3(0.02f, -0.1f - (0.05f * (3 - i)), 0.03f);
            shape.Tube(from, low, 0.012f, 0.012f, 5, GetInsulation(i));
            shape.Tube(low, new Vector3(0.06f, low.Y - 0.02f, 0.05f), 0.012f, 0.01f, 5, GetInsulation(i));
        }

        return new Part("MendedWires", shape) { IsStatic = false };
    }

    /// <summary>
    /// Relative to the middle of the dead box: x from -0.27 to -0.03, and just below the upper
    /// frame, whose lower face is at 0.23.
    /// </summary>
    private static Vector3 GetWire(int number) => new(-0.27f + (number * 0.08f), 0.21f, 0.04f);

    private static Vector3 GetInsulation(int number) => Tones.Hex(number % 2 == 0 ? 0xC2542E : 0x3F78A8);

    /// <summary>Its door stands open, and where the board was there is a pale place.</summary>
    private static void AddDeadBox(Shape shape, Vector3 middle)
    {
        const float Wide = 0.35f, High = 0.25f, Deep = 0.07f;
        Vector3 paint = Tones.Hex(0x8D9A8C);
        shape.Block(middle, new Vector3(Wide * 2f, High * 2f, 0.05f), Palette.DarkIron);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The uprights are longer by the frame's thickness and so fill the corners that the
            // level pieces leave open.
            shape.Block(middle + new Vector3(side * Wide, 0f, Deep / 2f), new Vector3(0.04f, (High * 2f) + 0.04f, Deep + 0.05f), paint);
            shape.Block(middle + new Vector3(0f, side * High, Deep / 2f), new Vector3(Wide * 2f, 0.04f, Deep + 0.05f), paint);
        }

        // The leaf starts at x 0 of the turned space, so it turns about its edge and not about its
        // middle.
        shape.Within(middle + new Vector3(Wide + 0.02f, 0f, Deep), 70f,
            () => shape.Box(new Vector3(0f, -High, -0.015f), new Vector3(Wide * 1.9f, High, 0.015f), paint));
        shape.Block(middle + new Vector3(0.15f, -0.03f, 0.03f), new Vector3(0.24f, 0.3f, 0.01f), Tones.Hex(0xB9B29A));
    }

    /// <summary>
    /// A kerb of stones round a black hole, the end of a ladder, and a frame with a winch below a small roof. Nobody gets
    /// past the kerb.
    /// </summary>
    private static Part ShaftHead()
    {
        const float Half = 0.95f, High = 0.62f;
        var shape = new Shape(440) { Variety = 0.09f, Material = "Stone" };
        Dice dice = shape.Dice;
        for (int i = 0; i < 12; i++)
        {
            // Four sides of three stones.
            int side = i / 3;
            // Middles at -0.84, 0 and 0.84 with stones 0.82 wide leave gaps of 0.02. The heights
            // vary round 0.62, while the colliders below take 0.62 itself.
            float at = ((i % 3) - 1) * 0.84f, high = High * dice.Vary(0.08f);
            shape.Within(Vector3.Zero, side * 90f, () => shape.Box(new Vector3(at - 0.41f, -0.5f, Half),
                new Vector3(at + 0.41f, high, Half + 0.34f), Palette.Stone * dice.Vary(0.12f), Sides.Bottom));
        }

        shape.Variety = 0f;
        shape.Material = "Solid";
        // Taken before the quad is added, so that it is the index of the quad's first facet.
        // Without variety the black stays even.
        int hole = shape.Facets.Length;
        shape.Quad(new Vector3(-Half, 0.03f, Half), new Vector3(Half, 0.03f, Half), new Vector3(Half, 0.03f, -Half),
            new Vector3(-Half, 0.03f, -Half), Tones.Hex(0x0B0A0A));
        shape.KeepSnowOff(hole, 0f);
        shape.Variety = 0.08f;
        shape.Material = "Wood";
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            shape.Board(new Vector3(side * 0.24f, 0.03f, 0.42f), new Vector3(side * 0.24f, 1.25f, 0.86f), 0.07f, 0.07f,
                Palette.Wood);
            shape.Board(new Vector3(side * 1.12f, -0.4f, -1.12f), new Vector3(side * 1.12f, 2.9f, -0.2f), 0.15f, 0.15f,
                Palette.Timber);
            shape.Board(new Vector3(side * 1.12f, -0.4f, 1.12f), new Vector3(side * 1.12f, 2.9f, 0.1f), 0.15f, 0.15f,
                Palette.Timber);
            // Here the side picks front or back rather than left or right: both slopes rise by 0.7
            // from their eaves at z 1.05 and -1.05 and meet over the middle.
            Roofs.AddShingles(shape, new Vector3(-1.5f, 2.55f, 1.05f * side), new Vector3(1.5f, 2.55f, 1.05f * side),
                new Vector3(0f, 0.7f, -1.05f * side), 3, 0.6f, Palette.Timber * 1.3f);
        }

        for (int rung = 0; rung < 4; rung++)
        {
            // The rails lean by 0.44 over a height of 1.22, which is 0.36 for each metre, so the
            // rungs lie between them. The top one, at 1.05, comes to z 0.8.
            float up = 0.15f + (rung * 0.3f), z = 0.42f + (up * 0.36f);
            shape.Board(new Vector3(-0.24f, up, z), new Vector3(0.24f, up, z), 0.045f, 0.045f, Palette.PaleWood);
        }

        shape.Tube(new Vector3(-1.2f, 1.9f, -0.1f), new Vector3(1.2f, 1.9f, -0.1f), 0.12f, 0.12f, 7, Palette.Wood, true, true);
        // It hangs from the drum's side: the axis is at z -0.1 and the radius is 0.12.
        shape.Board(new Vector3(0.1f, 1.85f, -0.22f), new Vector3(0.1f, 0.05f, -0.22f), 0.03f, 0.03f, Palette.Rope);
        shape.BakeSky(s_light with { Reach = 1.4f });
        Part head = new Part("ShaftHead", shape).ClosesWays((Half + 0.34f) * 2f, (Half + 0.34f) * 2f);
        head.Solid(new Vector3(-Half, -0.5f, -Half), new Vector3(Half, 0.03f, Half));

        // Or one could jump over the kerb and stand on the black.
        head.Bars(new Vector3(-Half, 0.03f, -Half), new Vector3(Half, 2.6f, Half));
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float inner = side * Half, outer = side * (Half + 0.34f);
            // On the negative side the outer edge is the smaller number, so the corners are
            // sorted; otherwise the box would get a negative size. This pair takes in the corners,
            // and the next fills only the stretch between them.
            head.Solid(new Vector3(MathF.Min(inner, outer), -0.5f, -1.3f), new Vector3(MathF.Max(inner, outer), High, 1.3f));
            head.Solid(new Vector3(-Half, -0.5f, MathF.Min(inner, outer)), new Vector3(Half, High, MathF.Max(inner, outer)));
        }

        return head;
    }
}
