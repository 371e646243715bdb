/*
 * Builds the gate at the gangway's end: stones around an arched gap, darkness and a gleam of river
 * behind it, a platform in front, and the plate and wheel. The constructor calls AddMasonry, which
 * writes to the shared Shape, Fittings and Lamps and calls AddRiver on the way. MakePlate and
 * MakeWheel return shapes of their own instead. Plate and stones take their depth from GateZ, the
 * front of the masonry; larger z lies towards the river.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <content>The dam gate: masonry that closes off the river, an iron plate that hangs over a gap, and a wheel on either side.</content>
internal sealed partial class AditWorks
{
    /// <summary>How far the plate hangs above where it would hold the river.</summary>
    public const float GateLift = 2.9f;

    /// <summary>The hub of the right wheel; the left one is as far on the other side.</summary>
    public static readonly Vector3 Wheel = new(4.35f, 1.75f, GateZ - 0.55f);

    /// <summary>
    /// Half the width of the gap. Plate, cut stones, arch and river all derive from it and so stay
    /// in line; the racks' places are fixed numbers.
    /// </summary>
    private const float GateHalf = 3.3f;
    private const float MasonryHalf = 12f;
    /// <summary>
    /// Upper end of the dark sheets. The twelfth course ends at -1.5 + 11 * 0.93 + 0.9 = 9.63, so
    /// they stay 3 cm below the stones' top.
    /// </summary>
    private const float MasonryTop = 9.6f;

    private static readonly Vector3 s_iron = Tones.Hex(0x6E6A62);
    private static readonly Vector3 s_rust = Tones.Hex(0x8A5A42);

    /// <summary>Plates with ribs and rivets between two toothed racks, let down.</summary>
    public static Shape MakePlate()
    {
        var shape = new Shape(504) { Variety = 0.07f, Material = "Metal" };
        // Heights are those of the lowered plate, whose foot is at -1.5. Hung GateLift higher, the
        // foot is at 1.4, just above the river's gleam, which ends at 1.3.
        shape.Within(Matrix4x4.CreateTranslation(0f, 0f, GateZ), () =>
        {
            for (int row = 0; row < 7; row++)
            {
                float low = -1.4f + (row * 1.4f);
                for (int column = 0; column < 3; column++)
                {
                    float left = -GateHalf + (column * GateHalf * 2f / 3f);
                    shape.Box(V(left + 0.01f, low + 0.1f, 0.2f), V(left + (GateHalf * 2f / 3f) - 0.01f, low + 1.3f, 0.36f),
                        Vector3.Lerp(s_iron, s_rust, shape.Dice.Next() * 0.8f), Sides.Front | Sides.Left | Sides.Right, 0.5f);
                }

                // Covers the 0.2 left open between two rows: panels end at low + 1.3 and the next
                // row's begin at low + 1.5.
                shape.Box(V(-GateHalf, low - 0.1f, 0.08f), V(GateHalf, low + 0.1f, 0.36f), s_rust * 0.9f, Sides.Front, 0.7f);
                for (int i = 0; i < 12; i++)
                {
                    shape.Block(V(-GateHalf + 0.25f + (i * 0.56f), low, 0.06f), V(0.08f, 0.08f, 0.06f), s_iron * 1.25f, Sides.Front);
                }
            }

            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                shape.Box(V((side * 1.7f) - 0.15f, -1.5f, 0.04f), V((side * 1.7f) + 0.15f, 8.2f, 0.12f), s_iron * 0.95f, Sides.Front, 0.45f);
                for (int i = 0; i < 22; i++)
                {
                    shape.Block(V(side * 1.7f, -1.2f + (i * 0.4f), 0.03f), V(0.2f, 0.14f, 0.05f), s_iron * 0.85f, Sides.Front);
                }
            }
        });
        return shape;
    }

    /// <summary>Round its hub, which stands off the wall by its shaft.</summary>
    public static Shape MakeWheel()
    {
        const int Steps = 12;
        const float Reach = 0.95f;
        var shape = new Shape(505) { Variety = 0.07f, Material = "Metal" };
        Vector3 paint = Tones.Hex(0xA8442E);
        // With the hub at Wheel, 0.55 before the stones, the shaft's far end sits 5 cm inside
        // them.
        shape.Tube(V(0f, 0f, -0.05f), V(0f, 0f, 0.6f), 0.09f, 0.09f, 7, s_iron, true);
        Vector3 On(float step, float reach)
        {
            (float sine, float cosine) = MathF.SinCos(step * MathF.Tau / Steps);
            return V(cosine * reach, sine * reach, 0f);
        }

        for (int i = 0; i < Steps; i++)
        {
            // Each piece overruns its corner by 0.03 of a step, so that neighbours overlap and the
            // rim has no open joints.
            shape.Board(On(i, Reach), On(i + 1.03f, Reach), 0.13f, 0.13f, paint);
            if (i % 3 == 0)
            {
                shape.Board(Vector3.Zero, On(i, Reach - 0.02f), 0.11f, 0.11f, paint);
                shape.Block(On(i, Reach) - V(0f, 0f, 0.12f), V(0.07f, 0.07f, 0.2f), s_iron * 1.2f);
            }
        }

        return shape;
    }

    /// <summary>What one sees of the water behind the gap: a faint gleam that fades upwards.</summary>
    private void AddRiver() => Pieces.Glow(Fittings, () =>
    {
        // High is the height of one band, not an upper limit: fourteen bands climb from -1.5 to
        // 1.3. Z is 5 cm before the dark sheet behind the gap, which would otherwise hide them.
        const float Low = -1.5f, High = 0.2f, Z = GateZ + 1.55f;
        const int Steps = 14;
        for (int i = 0; i < Steps; i++)
        {
            float from = Low + (High * i), to = from + High;
            Vector3 color = Vector3.Lerp(Tones.Hex(0x434B4C), Tones.Hex(0x14171A), i / (Steps - 1f));
            Fittings.Quad(V(GateHalf, from, Z), V(-GateHalf, from, Z), V(-GateHalf, to, Z), V(GateHalf, to, Z), color);
        }
    });

    private void AddMasonry()
    {
        const float Course = 0.93f, Long = 1.6f, ArchFrom = 4.3f;
        Dice dice = Shape.Dice;
        Shape.Material = "Stone";
        Shape.Variety = 0.1f;
        for (int row = 0; row < 12; row++)
        {
            float low = -1.5f + (row * Course);
            for (float x = -MasonryHalf - (row % 2 * Long / 2f); x < MasonryHalf; x += Long)
            {
                // Stones end at the opening, up to the arch's crown.
                float left = x, right = x + Long - 0.03f;
                // Cuts the rows that start below 7.2, which are the first ten. The hole itself is
                // square-topped; the arch stones give it its round head.
                bool isAtOpening = low < ArchFrom + GateHalf - 0.4f && left < GateHalf && right > -GateHalf;
                // A stone is 1.57 wide and the gap 6.6, so it crosses one edge at most. One from
                // 2.4 to 3.97 shrinks to 3.3 to 3.97; one wholly inside gets no width and is
                // dropped below.
                if (isAtOpening)
                {
                    (left, right) = right > GateHalf ? (GateHalf, right) : left < -GateHalf ? (left, -GateHalf) : (0f, 0f);
                }

                if (right - left > 0.1f)
                {
                    Shape.Box(V(left, low, GateZ), V(right, low + Course - 0.03f, GateZ + 1.2f), Tones.Hex(0x857C6C) * dice.Vary(0.1f),
                        Sides.Front | Sides.Bottom, 0.85f);
                }
            }
        }

        // Behind the joints and through the gap it is dark, whatever burns there.
        Vector3 dark = Tones.Hex(0x1C1A18);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            (float from, float to) = side < 0 ? (-MasonryHalf - 1f, -GateHalf) : (GateHalf, MasonryHalf + 1f);
            // Lies within the stones' depth of 1.2, and goes 1 past MasonryHalf because odd
            // courses end at 12.77.
            Shape.Quad(V(to, -1.6f, GateZ + 0.4f), V(from, -1.6f, GateZ + 0.4f), V(from, MasonryTop, GateZ + 0.4f),
                V(to, MasonryTop, GateZ + 0.4f), dark);
        }

        Shape.Quad(V(GateHalf, -1.6f, GateZ + 1.6f), V(-GateHalf, -1.6f, GateZ + 1.6f), V(-GateHalf, MasonryTop, GateZ + 1.6f),
            V(GateHalf, MasonryTop, GateZ + 1.6f), dark * 0.5f);
        AddRiver();
        for (int i = 0; i < 11; i++)
        {
            // The half step centres the ring: the sixth stone stands at exactly 90 degrees, the
            // crown, and isn't tilted.
            float angle = MathF.PI * (i + 0.5f) / 11f;
            // The stone turns about its own middle first and is moved afterwards; the other way
            // round it would swing about the origin.
            Matrix4x4 place = Matrix4x4.CreateRotationZ(angle - (MathF.PI / 2f)) * Matrix4x4.CreateTranslation(
                MathF.Cos(angle) * (GateHalf + 0.35f), ArchFrom + (MathF.Sin(angle) * (GateHalf + 0.15f)), GateZ - 0.1f);
            Shape.Within(place, () => Shape.Block(Vector3.Zero, V(0.98f, 0.95f, 0.75f), Tones.Hex(0x9A8F7A) * dice.Vary(0.07f)));
        }

        // Back to the value Shape was created with, or the constructor's later steps would inherit
        // the stones' 0.1.
        Shape.Variety = 0.08f;
        Shape.Material = "Wood";
        Shape.Box(V(-5.6f, -0.05f, 26.4f), V(5.6f, Deck, GateZ), Tones.Hex(0x8A6D50), Sides.Bottom, 1f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddLog(V(side * 5.4f, -1.6f, 26.6f), V(side * 5.4f, 1.2f, 26.6f), 0.13f, isCut: true);
            AddLog(V(side * 3.3f, -1.6f, 26.5f), V(side * 3.3f, 1.2f, 26.5f), 0.1f, isCut: true);

            // Whoever steps back from a wheel to see the plate fall is held here.
            foreach (float height in (ReadOnlySpan<float>)[0.6f, 1.05f])
            {
                Shape.Board(V(side * 1.2f, height, 26.5f), V(side * 5.4f, height, 26.6f), 0.05f, 0.08f, s_timber);
                Shape.Board(V(side * 5.45f, height, 26.6f), V(side * 5.45f, height, GateZ), 0.05f, 0.08f, s_timber);
            }
        }

        AddLantern(V(-3.4f, 3.3f, GateZ - 0.55f), 0.16f, 1.8f);
        AddLantern(V(3.4f, 3.3f, GateZ - 0.55f), 0.16f, 1.8f);
        Shape.Board(V(0f, 8.5f, GateZ + 0.2f), V(0f, 8.5f, GateZ - 1.6f), 0.12f, 0.14f, s_timber);
        Shape.Board(V(0f, 8.5f, GateZ - 1.5f), V(0f, 5.6f, GateZ - 1.5f), 0.03f, 0.03f, Palette.DarkIron);
        AddLantern(V(0f, 5f, GateZ - 1.5f), 0.26f, 6f);
        // Replaces the entry that AddLantern has just appended, to widen its range from 8.5. No
        // other lamp may be added in between.
        Lamps[^1] = Lamps[^1] with { Range = 15f };
    }
}
