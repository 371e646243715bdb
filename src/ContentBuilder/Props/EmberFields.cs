/*
 * Builds four fields of obstacles that stand in a circle about the origin, with room left near
 * angle 0, which is +z. Fingers, Bulbs, Needles and Rings place their pieces with Round and draw
 * the tapering ones with AddStalk. Fingers and Bulbs sort each piece by height into a high shape
 * or a low one; Needles has only a high one and Rings only a low one. Finish then bakes these
 * shapes and gives them colliders, so it has to come after the last piece. What turns is kept in
 * parts of its own, made by MakeTurning.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What has grown, melted or come loose round an ember. Each kind has an outline of its own, so that one knows from afar, by day
/// and by night, what the air does there: fingers burn, bulbs poison, needles crackle, and rings press on the mind. All leave a
/// way in towards z. Who runs in elsewhere is stopped by what he has before his eyes, never by what is below them.
/// </summary>
internal sealed class EmberFields : PropFamily
{
    private const int Young = 3;

    /// <summary>As high as a chest. Whoever runs against something lower doesn't see what holds him.</summary>
    private const float Seen = 1.4f;

    private static readonly SkyRays s_light = new() { Count = 32, Reach = 2f, Ground = 0f, Least = 0.35f, Inwards = 0.3f };

    /// <summary>Direction in degrees, distance from the middle, and size.</summary>
    private static readonly (float Angle, float Away, float Size)[] s_bulbs =
    [
        (60f, 2.1f, 1.1f), (105f, 2.5f, 0.5f), (140f, 1.9f, 0.75f), (182f, 2.8f, 0.45f), (215f, 2.1f, 1.3f), (255f, 2.6f, 0.5f),
        (290f, 1.7f, 0.55f), (322f, 2.5f, 0.7f), (80f, 3.4f, 0.28f), (236f, 3.5f, 0.3f), (305f, 3.4f, 0.24f), (160f, 3.6f, 0.2f),
    ];

    private static readonly (float Angle, float Away, float Size)[] s_needles =
    [
        (38f, 2.7f, 4.7f), (84f, 3f, 2.6f), (132f, 2.4f, 3.7f), (176f, 3.1f, 2f), (216f, 2.5f, 5.4f), (266f, 3.1f, 2.8f),
        (318f, 2.6f, 4.1f),
    ];

    /// <summary>Radius, height, how many splinters of which size, degrees a second, and how it leans.</summary>
    private static readonly (float Radius, float Height, int Count, float Size, float Speed, Vector3 Lean)[] s_rings =
    [
        (3.4f, 1.2f, 13, 0.44f, 6f, new(7f, 0f, 4f)), (2.7f, 3f, 10, 0.36f, -9f, new(-10f, 0f, 7f)),
        (1.7f, 4.4f, 8, 0.28f, 14f, new(9f, 0f, -12f)),
    ];

    protected override Part[] MakeAll() => [Fingers(), Bulbs(), Needles(), Rings()];

    /// <summary>
    /// Angle 0 points along z and 90 along x. A negative distance gives the opposite direction, so
    /// Round(angle, -1f) is a step of length 1 towards the middle.
    /// </summary>
    private static Vector3 Round(float degrees, float away, float height = 0f)
    {
        (float sine, float cosine) = MathF.SinCos(degrees * MathF.PI / 180f);
        return new Vector3(sine * away, height, cosine * away);
    }

    /// <summary>Eleven fingers of basalt that close round the ember like a hand, and still glow inside.</summary>
    private static Part Fingers()
    {
        Shape shape = new(201) { Variety = 0.1f, Material = "Stone" }, lower = new();
        Dice dice = shape.Dice;
        Vector3 black = Tones.Hex(0x221F20), grey = Tones.Hex(0x3C3634);
        for (int i = 1; i <= 11; i++)
        {
            // Fingers 1, 4, 7 and 10 are tall. Counting from 1 to 11 at 30 degrees leaves out
            // angle 0, and with 5 degrees of chance the way in stays open from −25 to 25.
            bool isTall = i % 3 == 1;
            float angle = (i * 30f) + dice.Range(-5f, 5f), height = isTall ? dice.Range(2.9f, 3.7f) : dice.Range(1f, 1.9f);
            float away = isTall ? 2.3f : dice.Range(2f, 2.9f), thick = 0.17f + (height * 0.07f);
            // MoveTo takes what was added from this index on, so a finger has to be moved before
            // the next one is begun.
            int first = shape.Facets.Length;
            // The finger first bulges outwards and then bends in over the middle. At height 3.5
            // and distance 2.3 the knuckle is 2.76 out, the bend 2.37 and the tip 2.3 − 1.05 =
            // 1.25.
            Vector3 foot = Round(angle, away, -0.4f), knuckle = Round(angle, away + (height * 0.13f), height * 0.42f);
            Vector3 bend = Round(angle, away + (height * 0.02f), height * 0.78f), tip = Round(angle, away - (height * 0.3f), height);
            AddStalk(shape, 5, (foot, thick, black), (knuckle, thick * 0.95f, black * 1.15f), (bend, thick * 0.62f, grey),
                (tip, 0f, grey * 1.3f));

            Vector3 inward = Round(angle, -1f), side = Round(angle + 90f, thick * 0.3f);
            // Moved inwards by slightly more than the finger's radius there, so that the seam lies
            // on the stone and isn't buried in it.
            Vector3 low = Vector3.Lerp(foot, knuckle, 0.3f) + (inward * thick * 1.04f), middle = knuckle + (inward * thick * 1.02f);
            Pieces.Glow(shape, () =>
            {
                // Neighbouring strips share their end points and the colour there, so the glow
                // fades without a break from foot to tip.
                AddSeam(shape, low, middle, side, 0xFF9A38, 0xFF6A1C);
                AddSeam(shape, middle, bend + (inward * thick * 0.7f), side * 0.75f, 0xFF6A1C, 0xC0380E);
                AddSeam(shape, bend + (inward * thick * 0.7f), tip, side * 0.45f, 0xC0380E, 0x702008);
            });
            // Set again after the glow, so that the next finger and the loose stones are of stone.
            shape.Material = "Stone";
            if (height < Seen)
            {
                shape.MoveTo(lower, first);
            }
        }

        int stones = shape.Facets.Length;
        for (int i = 0; i < 12; i++)
        {
            shape.Lump(Round(dice.Range(20f, 340f), dice.Range(1.2f, 3.6f), 0.03f), new Vector3(dice.Range(0.1f, 0.26f)), 0.25f, black,
                grey);
        }

        shape.MoveTo(lower, stones);
        return Finish("EmberFingers", shape, lower);
    }

    /// <summary>Bulbs like those of a fungus, swollen with what they breathe out.</summary>
    private static Part Bulbs()
    {
        Shape shape = new(202) { Variety = 0.07f }, lower = new();
        Dice dice = shape.Dice;
        Vector3 pale = Tones.Hex(0xA5A868), sick = Tones.Hex(0x7C7F44), stalk = Tones.Hex(0x5E5438);
        foreach ((float angle, float away, float size) in s_bulbs)
        {
            int first = shape.Facets.Length;
            float lean = dice.Range(0.05f, 0.3f) * size;
            Vector3 foot = Round(angle, away, -0.2f), neck = Round(angle, away + lean, size * 0.75f);
            Vector3 top = neck + new Vector3(0f, size * 0.55f, 0f), girth = new(size * 0.78f, size * 0.56f, size * 0.78f);
            // AddStalk leaves its ends open. The foot is below ground and the upper end inside the
            // bulb, so neither hole is seen.
            AddStalk(shape, 6, (foot, size * 0.36f, stalk * 0.8f),
                (Vector3.Lerp(foot, neck, 0.55f) - Round(angle, lean * 0.5f), size * 0.17f, stalk), (neck, size * 0.24f, sick * 0.8f),
                (top, size * 0.5f, sick * 0.7f));
            shape.Lump(top, girth, 0.13f, sick * 0.62f, pale, 1);
            for (int i = 0; i < Young; i++)
            {
                float small = size * dice.Range(0.14f, 0.26f);
                shape.Lump(foot + Round(dice.Range(0f, 360f), size * 0.5f, 0.2f + (small * 0.6f)),
                    new Vector3(small, small * 1.15f, small), 0.1f, sick * 0.6f, pale * 0.95f);
            }

            for (int i = 0; i < 7; i++)
            {
                // The direction is scaled by the bulb's girth to find a point on its skin. At 0.95
                // the open base of the pore is just inside the skin, and the point stands out.
                Vector3 way = Vector3.Normalize(Round(dice.Range(0f, 360f), 1f, dice.Range(-0.1f, 0.8f)));
                Vector3 pore = top + (way * girth * 0.95f);
                float width = size * dice.Range(0.06f, 0.11f);
                Pieces.Glow(shape, () => AddStalk(shape, 4, (pore, width, Tones.Hex(0x6E7420)),
                    (pore + (way * size * 0.07f), 0f, Tones.Hex(0xA0A040))));
            }

            shape.Material = "Solid";
            // The top is at size × (0.75 + 0.55 + 0.56) = 1.86 × size. A size of 0.75 gives 1.395
            // and counts as low, so only the bulbs of 1.1 and 1.3 remain high.
            if (top.Y + girth.Y < Seen)
            {
                shape.MoveTo(lower, first);
            }
        }

        return Finish("EmberBulbs", shape, lower);
    }

    /// <summary>Needles of glass that lightning has melted out of the ground, with stones that can't lie still.</summary>
    private static Part Needles()
    {
        var shape = new Shape(203) { Variety = 0.12f };
        Dice dice = shape.Dice;
        Vector3 dark = Tones.Hex(0x3A3E44), glass = Tones.Hex(0x8C9CA4), light = Tones.Hex(0xDCEAEE);
        foreach ((float angle, float away, float height) in s_needles)
        {
            Vector3 foot = Round(angle, away, -0.3f), tip = Round(angle, away * 0.72f, height);
            float thick = 0.12f + (height * 0.028f);
            Vector3 Bend(float share)
            {
                return Vector3.Lerp(foot, tip, share) + new Vector3(dice.Range(-0.13f, 0.13f), 0f, dice.Range(-0.13f, 0.13f));
            }

            // Bend draws new numbers at each call, so its results are kept. Calling it again for a
            // twig would give another point, and the twig would start beside the needle.
            Vector3 low = Bend(0.25f), middle = Bend(0.5f), high = Bend(0.76f);
            AddStalk(shape, 4, (foot, thick, dark), (low, thick * 0.8f, Tones.Mix(dark, glass, 0.3f)),
                (middle, thick * 0.6f, Tones.Mix(dark, glass, 0.7f)), (high, thick * 0.35f, Tones.Mix(glass, light, 0.3f)),
                (tip, 0f, light));
            foreach (Vector3 fork in (ReadOnlySpan<Vector3>)[middle, high])
            {
                Vector3 twig = fork + new Vector3(dice.Range(-0.5f, 0.5f), dice.Range(0.25f, 0.6f), dice.Range(-0.5f, 0.5f));
                shape.Tube(fork, twig, thick * 0.3f, 0.005f, 3, glass * 0.85f, colorTo: light);
            }

            Pieces.Glow(shape, () => shape.Lump(tip, new Vector3(0.045f), 0.1f, Tones.Hex(0x7FD8FF), Tones.Hex(0xE0FAFF)));
            shape.Material = "Solid";
        }

        var stones = new Shape(213) { Variety = 0.1f, Material = "Stone" };
        for (int i = 0; i < 16; i++)
        {
            Dice own = stones.Dice;
            stones.Lump(Round(own.Range(0f, 360f), own.Range(0.7f, 2.8f), own.Range(0.25f, 1.5f)), new Vector3(own.Range(0.04f, 0.12f)),
                0.3f, Tones.Hex(0x4A5058), Tones.Hex(0x8A929A));
        }

        // The shortest needle is 2 high, above Seen, so there is no low shape. The stones are a
        // separate part about the same origin and therefore circle the middle.
        return Finish("EmberNeedles", shape).With(MakeTurning("Stones", stones, 5f));
    }

    /// <summary>Three rings of black splinters that turn against one another in the air, and stones below them.</summary>
    private static Part Rings()
    {
        var ground = new Shape(204) { Variety = 0.1f, Material = "Stone" };
        Vector3 dark = Tones.Hex(0x2C2735), violet = Tones.Hex(0x5A4E6E);
        for (int i = 1; i < 10; i++)
        {
            ground.Lump(Round((i * 36f) + ground.Dice.Range(-11f, 11f), ground.Dice.Range(2.9f, 3.6f), 0.02f),
                new Vector3(ground.Dice.Range(0.12f, 0.3f)), 0.3f, dark, violet);
        }

        // No high shape: the field itself has no mesh, and its stones become the low part.
        Part field = Finish("EmberRings", null, ground);
        for (int i = 0; i < s_rings.Length; i++)
        {
            (float radius, float height, int count, float size, float speed, Vector3 lean) = s_rings[i];
            var ring = new Shape(214 + i) { Variety = 0.12f, Material = "Stone" };
            for (int k = 0; k < count; k++)
            {
                float large = size * ring.Dice.Range(0.65f, 1.25f);
                Vector3 at = Round(k * 360f / count, radius * ring.Dice.Vary(0.04f), ring.Dice.Range(-0.08f, 0.08f));
                var tilt = new Vector3(ring.Dice.Range(-0.1f, 0.1f) * large, large * 1.5f, ring.Dice.Range(-0.1f, 0.1f) * large);
                // From a point through a girth to a point again: a splinter 2.6 times as long as
                // large.
                AddStalk(ring, 5, (at - new Vector3(0f, large * 1.1f, 0f), 0f, dark * 0.7f), (at, large * 0.42f, dark),
                    (at + tilt, 0f, violet * 1.25f));
            }

            // Two parts, one inside the other: the outer one holds height and lean, the inner one
            // turns about its own upright axis. In this way a ring spins within its slanting plane
            // and the lean stays as it is.
            field.With(new Part($"Lean{i + 1}") { Position = new Vector3(0f, height, 0f), Rotation = lean, IsStatic = false }
                .With(MakeTurning($"Ring{i + 1}", ring, speed)));
        }

        return field;
    }

    /// <summary>People and beasts go round it. The player runs through what is low, which shots meet all the same.</summary>
    private static Part Finish(string name, Shape? high, Shape? low = null)
    {
        // The area reaches 3.5 to each side of the middle and from −1 to 3 in height.
        Part field = new Part(name, high).Has("NavigationArea", "area: 0, cost: 0, center: [0, 1, 0], size: [7, 4, 7]");
        if (high is not null)
        {
            // Each shape is baked with the other one beside it, so that high and low pieces can
            // shade one another though they are separate meshes. An empty shape stands in where
            // there is no other.
            high.BakeSky(s_light, low ?? new Shape());
            field.Has("MeshCollider", $"mesh: \"Models/{name}#{name}\"");
        }

        if (low is not null)
        {
            low.BakeSky(s_light, high ?? new Shape());
            // The collider names its mesh by model and part, so "Low" has to be the same in both
            // places. The layer is what sets this part off from the high one.
            field.With(new Part("Low", low) { Layer = Part.SteppedOver }.Has("MeshCollider", $"mesh: \"Models/{name}#Low\""));
        }

        return field;
    }

    private static Part MakeTurning(string name, Shape shape, float degrees)
    {
        // Invariant formatting, because a decimal comma would split one number of the list into
        // two.
        return new Part(name, shape) { IsStatic = false }.Has("zt_Spin", FormattableString.Invariant($"RotationSpeed: [0, {degrees}, 0]"));
    }

    /// <summary>A tube through rings that share their corners, so that it has no gaps. A radius of 0 is a point.</summary>
    private static void AddStalk(Shape shape, int sides, params ReadOnlySpan<(Vector3 At, float Radius, Vector3 Color)> rings)
    {
        // Needs at least two rings, with the first and last at different points, or there is no
        // direction to normalize.
        Vector3 whole = Vector3.Normalize(rings[^1].At - rings[0].At);
        // The cross product vanishes for parallel vectors, so a steep stalk is crossed with x and
        // a flat one with y.
        Vector3 side = Vector3.Cross(whole, MathF.Abs(whole.Y) > 0.8f ? Vector3.UnitX : Vector3.UnitY);
        Span<Vector3> former = stackalloc Vector3[sides], present = stackalloc Vector3[sides];
        for (int i = 0; i < rings.Length; i++)
        {
            (Vector3 at, float radius, Vector3 color) = rings[i];
            // The direction at a ring runs from the ring before it to the one after. Min and Max
            // hold the index in range, so the two end rings use their single neighbour.
            Vector3 along = Vector3.Normalize(rings[Math.Min(i + 1, rings.Length - 1)].At - rings[Math.Max(i - 1, 0)].At);
            // Removing the part of side that lies along the stalk leaves a vector square to it. As
            // every ring starts from the same side, corner k stays in line from ring to ring and
            // the tube doesn't twist.
            Vector3 right = Vector3.Normalize(side - (along * Vector3.Dot(side, along))), up = Vector3.Cross(right, along);
            for (int k = 0; k < sides; k++)
            {
                (float sine, float cosine) = MathF.SinCos(k * MathF.Tau / sides);
                present[k] = at + (((right * cosine) + (up * sine)) * radius);
            }

            // The first ring has nothing below it to join, so it only fills the corners for the
            // next.
            for (int k = 0; i > 0 && k < sides; k++)
            {
                int next = (k + 1) % sides;
                Vector3 below = rings[i - 1].Color;
                // Where a ring is a point, its corners coincide and one of the two triangles would
                // have no area, so it is left out. A finger with 5 sides and 4 rings gets 10 + 10
                // + 5 = 25 triangles.
                if (rings[i - 1].Radius > 0f)
                {
                    shape.Triangle(former[k], present[next], former[next], below, color, below);
                }

                if (radius > 0f)
                {
                    shape.Triangle(former[k], present[k], present[next], below, color, color);
                }
            }

            present.CopyTo(former);
        }
    }

    /// <summary>A flat strip that is seen from both sides.</summary>
    private static void AddSeam(Shape shape, Vector3 from, Vector3 to, Vector3 side, int color, int colorTo)
    {
        Vector3 a = Tones.Hex(color), b = Tones.Hex(colorTo);
        // The side vector is half the strip's width. The first two triangles are one face; the
        // other two have the same corners in reverse order, with the colours moved along with
        // them.
        shape.Triangle(from - side, from + side, to + side, a, a, b);
        shape.Triangle(from - side, to + side, to - side, a, b, b);
        shape.Triangle(from + side, from - side, to + side, a, a, b);
        shape.Triangle(to + side, from - side, to - side, b, a, b);
    }
}
