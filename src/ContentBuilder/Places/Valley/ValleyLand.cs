using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The valley as somebody has modelled it on a table, twenty times as large: 48 m from west to east and 30 m deep.</summary>
internal static class ValleyLand
{
    public const float HalfX = 24f;
    public const float HalfZ = 15f;

    /// <summary>Where the model is sawn off below.</summary>
    public const float Base = -3.4f;

    public static readonly Vector2 Farm = new(-2.5f, -7.4f);
    public static readonly Vector2 Quarry = new(10.5f, -6.8f);
    public static readonly Vector2 Sawmill = new(-13.5f, -1.2f);
    public static readonly Vector2 Moor = new(-5.5f, 8.6f);
    public static readonly Vector2 Adit = new(13f, 5.2f);
    public static readonly Vector2 Pond = new(-17.2f, 0.6f);

    /// <summary>Where the ways cross the river, with the direction of the way in degrees.</summary>
    public static readonly (Vector2 Place, float Yaw)[] Bridges = [(new(1.95f, 1.95f), 4f), (new(-9.5f, 2.9f), -6f)];

    public static readonly Trail River = new(
        new(11.5f, 9f), new(8.4f, 4.6f), new(4f, 2.4f), new(-2f, 1.6f), new(-8f, 2.6f), new(-13f, 3.6f), new(-17f, 1f), new(-20f, -4f),
        new(-24.5f, -6f));

    public static readonly Trail[] Ways =
    [
        new(new(-2.5f, -15.5f), new(-2.2f, -11f), new(-1.4f, -8.6f)),
        new(new(-1.4f, -8.6f), new(2.6f, -9.4f), new(6.4f, -8.8f), new(9.2f, -7.8f)),
        new(new(-1.6f, -8f), new(-6.4f, -6.4f), new(-9f, -4f), new(-11.6f, -2.6f)),
        new(new(-11.4f, -2f), new(-9.7f, 0.8f), new(-9.4f, 4f), new(-7.6f, 4.8f), new(-5.7f, 5.7f), new(-5.3f, 7.1f)),
        new(new(-1.2f, -7.4f), new(1.4f, -3.6f), new(2f, 0.4f), new(2.4f, 4.4f), new(-1.6f, 7.1f), new(-4.4f, 8f)),
        new(new(2f, 1f), new(6.2f, 0.4f), new(9.6f, 1.6f), new(11.4f, 3.4f)),
    ];

    /// <summary>Where ways climb to the moor. They are cut into its slope, which nobody could walk up.</summary>
    private static readonly List<Vector2>[] s_climbs =
    [
        new Trail(new(-9.4f, 4.2f), new(-7.6f, 4.8f), new(-5.7f, 5.7f), new(-5.3f, 7.1f)).Walk(0.15f),
        new Trail(new(2.4f, 4.4f), new(-1.6f, 7.1f)).Walk(0.15f),
    ];

    public static float GetHeight(float x, float z)
    {
        var place = new Vector2(x, z);
        float height = 0.9f + ((Pattern.Fractal((x * 0.11f) + 5f, (z * 0.11f) + 8f, 3) - 0.5f) * 2.6f);

        // Hills in the north, round the quarry and at the western edge; the moor lies high and level; a mountain over the mine.
        height += 3.1f * Tones.Smooth(3f, 12f, z + ((Pattern.Value((x * 0.2f) + 4f, 3f) - 0.5f) * 5f));
        height += 2.6f * Tones.Smooth(9f, 2.5f, Vector2.Distance(place, Quarry + new Vector2(1.6f, 1f)));
        height += 1.6f * Tones.Smooth(-16f, -23f, x);
        float plateau = 4.1f + ((Pattern.Value(x * 0.5f, z * 0.5f) - 0.5f) * 0.5f);
        height = float.Lerp(height, plateau, Tones.Smooth(7.5f, 4.4f, GetMoorDistance(place, 1.25f)));
        float peak = Tones.Smooth(9.5f, 0f, Vector2.Distance(place, Adit + new Vector2(3.2f, 4.2f)));
        height += 7.4f * MathF.Pow(peak, 1.35f) * (0.78f + (0.44f * Pattern.Fractal((x * 0.4f) + 9f, z * 0.4f, 2)));

        // Where people are, it is level; the quarry goes down in steps.
        height = float.Lerp(height, 0.95f, Tones.Smooth(5f, 2.6f, Vector2.Distance(place, Farm)));
        height = float.Lerp(height, 0.95f, Tones.Smooth(5.2f, 3.4f, Vector2.Distance(place, Sawmill)));
        height = MathF.Max(CutClimbs(height, place), GetBank(place));
        float step = Vector2.Distance(place, Quarry) switch { < 1.75f => 0.75f, < 2.6f => 1.45f, < 3.4f => 2.2f, _ => float.MaxValue };
        height = MathF.Min(height, step);
        height = float.Lerp(height, 2.1f, Tones.Smooth(2.6f, 1.3f, Vector2.Distance(place, Adit)));
        float bed = MathF.Min(height, GetWater(x) - 0.3f);
        return float.Lerp(height, bed, Tones.Smooth(1f, 0.15f, GetWaterDistance(place)));
    }

    private static float CutClimbs(float height, Vector2 place)
    {
        const float Foot = 1.4f, Top = 4.05f;
        foreach (List<Vector2> climb in s_climbs)
        {
            int nearest = 0;
            for (int i = 1; i < climb.Count; i++)
            {
                nearest = Vector2.DistanceSquared(climb[i], place) < Vector2.DistanceSquared(climb[nearest], place) ? i : nearest;
            }

            float way = float.Lerp(Foot, Top, nearest / (climb.Count - 1f));
            height = float.Lerp(height, way, Tones.Smooth(1.5f, 0.7f, Vector2.Distance(climb[nearest], place)));
        }

        return height;
    }

    /// <summary>Where the river leaves the mountain, its banks begin: land that lies above the water and goes down gently behind.</summary>
    private static float GetBank(Vector2 place)
    {
        const float High = 0.3f, Wide = 1.2f, Slope = 0.35f;
        return GetWater(MathF.Min(place.X, 8f)) + High - (Slope * MathF.Max(0f, GetWaterDistance(place) - Wide));
    }

    /// <summary>The river falls from east to west.</summary>
    public static float GetWater(float x) => x > 8f ? 1.5f + ((x - 8f) * 0.32f) : 0.55f + ((x + 24f) * 0.0297f);

    public static float GetWaterDistance(Vector2 place)
    {
        return MathF.Min(River.DistanceTo(place) - 0.42f, Vector2.Distance(place, Pond) - 1.9f);
    }

    public static float GetWayDistance(Vector2 place)
    {
        float nearest = float.MaxValue;
        foreach (Trail way in Ways)
        {
            nearest = MathF.Min(nearest, way.DistanceTo(place));
        }

        return nearest;
    }

    /// <summary>The moor is wider than deep.</summary>
    public static float GetMoorDistance(Vector2 place, float squeeze)
    {
        return new Vector2(place.X - Moor.X, (place.Y - Moor.Y) * squeeze).Length();
    }

    /// <summary>How thick the wood is, 0 to 1.</summary>
    public static float GetWood(Vector2 place)
    {
        float patches = Pattern.Fractal((place.X * 0.17f) + 31f, (place.Y * 0.17f) + 6f, 3);
        float wood = Tones.Smooth(0.46f, 0.56f, patches + (Tones.Smooth(3f, 9f, MathF.Abs(place.Y + 2f)) * 0.09f));
        wood *= Tones.Smooth(0.45f, 0.95f, GetWayDistance(place)) * Tones.Smooth(0.5f, 1f, GetWaterDistance(place));
        wood *= Tones.Smooth(7.6f, 6.2f, GetHeight(place.X, place.Y)) * Tones.Smooth(4f, 5.6f, GetMoorDistance(place, 1.2f));
        foreach ((Vector2 clearing, float from, float to) in (ReadOnlySpan<(Vector2, float, float)>)
            [(Farm, 3.6f, 4.4f), (Sawmill, 3.9f, 4.5f), (Quarry, 3.9f, 4.6f), (Adit, 2.6f, 4.4f)])
        {
            wood *= Tones.Smooth(from, to, Vector2.Distance(place, clearing));
        }

        return wood;
    }
}
