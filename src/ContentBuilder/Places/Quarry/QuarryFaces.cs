using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The walls of the pit as cutters leave them: broken along beds of light and dark stone, and standing before the land, whose
/// slopes are too soft for rock. Where the land is flat they sink into it.
/// </summary>
internal static class QuarryFaces
{
    public const int Count = 16;

    private const int ColumnsEach = 7;
    private const int Columns = Count * ColumnsEach;
    private const float LeastRise = 1.4f;
    private const float FullRise = 3.4f;

    /// <summary>The lowest wall ends at a bank, before which it stands as long as it can.</summary>
    private const float LowestFullRise = 2.2f;

    /// <summary>Where the top of a wall rises farther than this to the ground behind it, no dust lies on it.</summary>
    private const float Steep = 0.5f;

    private static readonly Vector3 s_stone = Tones.Hex(0x957657);

    /// <summary>The colour of the dust on top of the walls.</summary>
    private static readonly Vector3 s_dust = Tones.Hex(0x716B61);

    /// <summary>The beds from below, each with its shade.</summary>
    private static readonly float[] s_beds = [0.6f, 0.98f, 0.72f, 1.2f, 0.8f, 1.1f];

    /// <summary>Where each wall begins and ends, in metres outward from the foot of the lowest one.</summary>
    private static readonly (float From, float To)[] s_walls = [(0f, 1.8f), (6.4f, 8.2f), (13f, 15.5f)];

    /// <summary>In the south, where the road comes in, there is nothing to cut.</summary>
    public static bool IsMouth(int piece) => piece is >= 10 and <= 12;

    public static string GetTemplate(int piece) => $"Props/RockFace{piece + 1}";

    /// <summary>One piece of all the walls, of those that go round the pit; in the land's own metres.</summary>
    public static Part Make(int piece, Func<float, float, float> getHeight)
    {
        var shape = new Shape(150 + piece) { Variety = 0.02f, Material = "Stone" };
        foreach ((float from, float to) in s_walls)
        {
            for (int i = 0; i < ColumnsEach; i++)
            {
                int column = (piece * ColumnsEach) + i;
                AddColumn(shape, column, from, to, getHeight);
            }
        }

        shape.BakeSky(new SkyRays { Count = 24, Reach = 3f, Ground = 0f, Least = 0.45f });
        return new Part($"RockFace{piece + 1}", shape)
            .Has("MeshCollider", $"mesh: \"Models/RockFace{piece + 1}\", isGround: true").SoundsLike(Footing.Stone);
    }

    /// <summary>The place in a direction from the middle that lies so far outward.</summary>
    public static Vector2 Find(float angle, float outward) => Find(angle, outward, QuarryLand.GetFaceDistance);

    private static void AddColumn(Shape shape, int column, float from, float to, Func<float, float, float> getHeight)
    {
        Span<Vector3> left = stackalloc Vector3[s_beds.Length + 2];
        Span<Vector3> right = stackalloc Vector3[s_beds.Length + 2];
        if (!Trace(left, column, from, to, getHeight) & !Trace(right, column + 1, from, to, getHeight))
        {
            return;
        }

        for (int row = 0; row + 1 < left.Length; row++)
        {
            bool isDusty = row == s_beds.Length && MathF.Max(left[^1].Y - left[^2].Y, right[^1].Y - right[^2].Y) < Steep;
            Vector3 color = (isDusty ? s_dust : s_stone * s_beds[row % s_beds.Length]) * shape.Dice.Range(0.98f, 1.02f);
            if ((column + row) % 2 == 0)
            {
                shape.Triangle(left[row], right[row], right[row + 1], color);
                shape.Triangle(left[row], right[row + 1], left[row + 1], color);
            }
            else
            {
                shape.Triangle(left[row], right[row], left[row + 1], color);
                shape.Triangle(right[row], right[row + 1], left[row + 1], color);
            }
        }
    }

    /// <summary>The line of a wall from its foot to the ground above it. False where there is hardly one.</summary>
    private static bool Trace(Span<Vector3> points, int column, float from, float to, Func<float, float, float> getHeight)
    {
        float angle = column % Columns * MathF.Tau / Columns;

        // Where the second bench was dug away, the wall before it goes back until the highest one hides its end.
        bool isSecond = from == s_walls[1].From;
        Vector2 On(float outward) => isSecond
            ? Find(angle, outward, place => QuarryLand.GetFaceDistance(place) - QuarryLand.GetWidening(place)) : Find(angle, outward);
        Vector2 foot = On(from - 1.5f), edge = On(to + 1.5f), top = On(to + 3f);
        float low = getHeight(foot.X, foot.Y), high = getHeight(edge.X, edge.Y), end = getHeight(top.X, top.Y);
        float strength = Tones.Smooth(LeastRise, from == 0f ? LowestFullRise : FullRise, high - low);
        if (isSecond)
        {
            float bench = low + QuarryLand.Bench + 0.4f;
            (high, end) = (MathF.Min(high, bench), MathF.Min(end, bench));
            strength *= Tones.Smooth(6.5f, 5.8f, QuarryLand.GetWidening(foot));
        }

        if (from == 0f)
        {
            // The ramp leads over it.
            strength *= Tones.Smooth(3f, 5.5f, QuarryLand.GetRampDistance(Find(angle, to)));
        }

        // The lowest wall has the whole pit before it; the others leave room to walk on their benches, and all of them on the
        // ramp.
        float before = 1.1f + (from > 0f ? 0f : 1.3f * Tones.Smooth(5f, 9f, QuarryLand.GetRampDistance(foot)));

        // Beds of a low wall lie too close to each other to stand back, or it would fray where it ends.
        float depth = Tones.Smooth(2f, 5f, high - low);

        // The ground before the highest wall is uneven but at the post. There its lowest bed must not stand back, either.
        bool isUneven = from == s_walls[2].From && QuarryLand.GetWidening(foot) == 0f;
        float bulge = isUneven ? GetBulge(angle, from + 1.8f) : 0f;
        for (int row = 0; row < points.Length - 1; row++)
        {
            // Each bed stands out or back as a whole, and every stone of it a little more.
            float share = row / (points.Length - 2f);
            float rough = (Pattern.Hash((column % Columns) + 7, (row * 13) + (int)from) - 0.5f) * 0.42f;
            float back = rough + (isUneven && row == 1 ? 0f : (row & 1) * 0.62f);
            float outward = float.Lerp(from - before, to - before + 0.6f, share * share) + (back * depth) + (2.2f * (1f - strength)) - bulge;
            Vector2 place = On(outward);
            points[row] = new Vector3(place.X, float.Lerp(low - 0.6f, high + 0.1f, share) + (rough * 0.3f * share) - (0.7f * (1f - strength)),
                place.Y);
        }

        points[^1] = new Vector3(top.X, end - 0.05f - (1f - strength), top.Y);
        return strength > 0f;
    }

    /// <summary>How far the land bends towards the pit between a column and those beside it.</summary>
    private static float GetBulge(float angle, float outward)
    {
        float Reach(float columns) =>
            Vector2.Distance(Find(angle + (columns * MathF.Tau / Columns), outward), QuarryLand.Middle);
        float Bend(float side) => ((Reach(0f) + Reach(side)) / 2f) - Reach(side / 2f);
        return MathF.Max(0f, MathF.Max(Bend(1f), Bend(-1f)));
    }

    private static Vector2 Find(float angle, float outward, Func<Vector2, float> getDistance)
    {
        (float sine, float cosine) = MathF.SinCos(angle);
        float near = 5f, far = 90f;
        for (int i = 0; i < 22; i++)
        {
            float middle = (near + far) / 2f;
            bool isBeyond = getDistance(QuarryLand.Middle + (new Vector2(cosine, sine) * middle)) > outward;
            (near, far) = isBeyond ? (near, middle) : (middle, far);
        }

        return QuarryLand.Middle + (new Vector2(cosine, sine) * near);
    }
}
