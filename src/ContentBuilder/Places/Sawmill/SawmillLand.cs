using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A clearing by a mill pond at the foot of wooded hills. Its middle, the fire, is at 0 and the yard round it level; x goes east
/// and z north.
/// </summary>
internal static class SawmillLand
{
    public const float PondLevel = -0.75f;
    public const float RoadZ = -64f;
    public const float PuddleDepth = 0.16f;

    public static readonly Vector2 Pond = new(-26.5f, 11f);
    public static readonly Vector2 Fire = Vector2.Zero;

    /// <summary>The log wall goes round from one gate post to the other.</summary>
    public static readonly Trail LogWall = new(
        new(0.4f, -25f), new(12f, -23f), new(21f, -14f), new(24f, -1f), new(22f, 12f), new(14f, 22f), new(2f, 27f), new(-12f, 28.5f),
        new(-27f, 28f), new(-39f, 21f), new(-44f, 8f), new(-41f, -6f), new(-31f, -17f), new(-19f, -23f), new(-8.4f, -25f));

    /// <summary>From the road to the mill.</summary>
    public static readonly Trail Drive = new(
        new(6f, -66f), new(2f, -54f), new(-3f, -42f), new(-4f, -25f), new(-3.5f, -14f), new(-2f, -4f), new(-4f, 6f), new(-5f, 11f));

    /// <summary>Where boards lie on the mud: from the gate to the fire, to the pond, to the mill and to the houses in the east.</summary>
    public static readonly Trail[] Boardwalks =
    [
        new(new(-4f, -21f), new(-3.4f, -13f), new(-2.4f, -5.5f)), new(new(-3.6f, 1.6f), new(-8f, 2.6f), new(-10.4f, 2.2f)),
        new(new(-2.4f, 3.6f), new(-4.4f, 7f), new(-5.6f, 10.4f)), new(new(3.8f, -1.4f), new(7f, -2.4f), new(10.4f, -3f)),
    ];

    /// <summary>At the gate, where one has to walk round it, and behind the saw. Points of the land's grid.</summary>
    public static readonly Vector2[] Puddles = [new(-2f, -22f), new(-6f, 22f)];

    /// <summary>Where they shoot at boards, away from the houses.</summary>
    private static readonly Trail s_shootingStand = new(new(-24.5f, -8.5f), new(-35f, -6.5f));

    private static readonly Vector2 s_well = new(8f, 1.8f);

    public static float GetHeight(float x, float z)
    {
        var place = new Vector2(x, z);
        float outward = new Vector2(x + 9f, (z - 2f) * 1.25f).Length() + ((Pattern.Value(x * 0.07f, z * 0.07f) - 0.5f) * 6f);
        float yard = 0.12f * (Pattern.Value(x * 0.2f, z * 0.2f) - 0.5f);
        float height = float.Lerp(GetWild(x, z), yard, Tones.Smooth(56f, 35f, outward));
        height = float.Lerp(height, PondLevel - 1.5f, Tones.Smooth(1.2f, -4.5f, GetPondDistance(place)));
        foreach (Vector2 puddle in Puddles)
        {
            height -= PuddleDepth * MathF.Max(0f, 1f - (Vector2.Distance(place, puddle) / 2f));
        }

        height -= 0.12f * Tones.Smooth(2.6f, 0.8f, Drive.DistanceTo(place)) * Tones.Smooth(-28f, -34f, z);
        return float.Lerp(height, -0.6f, Tones.Smooth(12f, 4.5f, MathF.Abs(z - RoadZ)) * Tones.Smooth(120f, 90f, MathF.Abs(x)));
    }

    /// <summary>The metres to the pond's shore, less than 0 in it.</summary>
    public static float GetPondDistance(Vector2 place)
    {
        Vector2 way = (place - Pond) * new Vector2(1f, 0.92f);
        return way.Length() - 13f + ((Pattern.Value((place.X * 0.16f) + 4f, place.Y * 0.16f) - 0.5f) * 4f);
    }

    public static bool IsInside(Vector2 place) => new Vector2((place.X + 10f) / 35f, (place.Y - 1.5f) / 28f).LengthSquared() < 1f;

    /// <summary>How thick the wood is, 0 to 1: they have cut all that was near, and only in the north it comes down to the wall.</summary>
    public static float GetWood(float x, float z)
    {
        var place = new Vector2(x, z);
        if (IsInside(place))
        {
            return 0f;
        }

        float patches = Pattern.Fractal((x * 0.024f) + 11f, (z * 0.024f) + 53f, 3) - 0.06f;
        float outward = (Tones.Smooth(58f, 100f, place.Length()) * 0.35f) + (Tones.Smooth(36f, 52f, z) * 0.3f);
        return Tones.Smooth(0.4f, 0.56f, patches + outward) * Tones.Smooth(3f, 9f, LogWall.DistanceTo(place))
            * Tones.Smooth(4f, 11f, Drive.DistanceTo(place))
            * MathF.Max(Tones.Smooth(6f, 13f, MathF.Abs(z - RoadZ)), Tones.Smooth(100f, 125f, MathF.Abs(x)));
    }

    /// <summary>How much trodden earth, rock and forest floor there is; the rest is grass.</summary>
    public static Vector3 GetCover(float x, float z)
    {
        var place = new Vector2(x, z);
        float wobble = Pattern.Value(x * 0.9f, z * 0.9f) - 0.5f;

        // Outside the wall only carts go there: two tracks, with grass between them.
        float toDrive = Drive.DistanceTo(place), outside = Tones.Smooth(-30f, -36f, z);
        float tracks = Tones.Smooth(0.62f, 0.3f, MathF.Abs(toDrive - 0.85f) + (wobble * 0.25f));
        float earth = float.Lerp(Tones.Smooth(2.8f, 1.1f, toDrive + wobble),
            MathF.Max(tracks, 0.55f * Tones.Smooth(2f, 1.1f, toDrive + wobble)), outside);
        earth = MathF.Max(earth, Tones.Smooth(7.5f, 3.5f, Vector2.Distance(place, Fire) + (wobble * 2.5f)));

        foreach (Trail way in Boardwalks)
        {
            earth = MathF.Max(earth, Tones.Smooth(1.7f, 1f, way.DistanceTo(place)));
        }

        // At the well, before the mill, at the gate, on the shore, before the targets, on the road.
        earth = MathF.Max(earth, Tones.Smooth(1.6f, 1.1f, Vector2.Distance(place, s_well)));
        earth = MathF.Max(earth, Tones.Smooth(8.5f, 5.5f, new Vector2((x + 4f) * 0.5f, (z - 14f) * 0.9f).Length() + (wobble * 2.5f)));
        earth = MathF.Max(earth, Tones.Smooth(8f, 5f, Vector2.Distance(place, new Vector2(-4f, -24f)) + wobble));
        earth = MathF.Max(earth, 0.9f * Tones.Smooth(2f, 0.6f, GetPondDistance(place) + wobble));
        earth = MathF.Max(earth, 0.8f * Tones.Smooth(2.6f, 1.2f, s_shootingStand.DistanceTo(place) + wobble));
        earth = MathF.Max(earth, 0.75f * Tones.Smooth(4.4f, 2.8f, MathF.Abs(z - RoadZ) + (wobble * 1.5f)));
        float worn = IsInside(place) ? 0.3f * Tones.Smooth(0.45f, 0.6f, Pattern.Fractal((x * 0.11f) + 3f, z * 0.11f, 2)) : 0f;
        return new Vector3(MathF.Max(earth, worn), Tones.Smooth(0.86f, 0.7f, Place.GetNormal(GetHeight, x, z, 1.5f).Y), GetWood(x, z));
    }

    private static float GetWild(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + (z * z));
        float height = (Pattern.Fractal((x * 0.016f) + 35f, z * 0.016f) - 0.5f) * 9f;
        height += (9f * Tones.Smooth(34f, 100f, z)) + (4f * Tones.Smooth(44f, 100f, -x));
        height += Tones.Smooth(75f, 420f, away) * (30f + (66f * Pattern.Fractal((x * 0.0065f) + 73f, (z * 0.0065f) + 28f)));
        return height + (Tones.Smooth(300f, 700f, away) * 70f * Pattern.Fractal((x * 0.004f) + 53f, z * 0.004f, 3));
    }
}
