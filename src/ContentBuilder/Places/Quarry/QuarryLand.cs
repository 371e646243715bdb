using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A hillside into which stone cutters have dug a pit with two benches, open to the road in the south. Its middle is at 0,
/// x goes east and z north; the pit's floor is at the height of 0.
/// </summary>
internal static class QuarryLand
{
    public const float PoolLevel = -0.5f;
    public const float RoadZ = -60f;
    public const float GateZ = -50f;

    /// <summary>How far up the first bench is.</summary>
    public const float Bench = 5f;

    public static readonly Vector2 Middle = new(0f, 2f);
    public static readonly Vector2 Pool = new(15f, 14f);
    public static readonly Vector2 Heap = new(20f, -13f);
    public static readonly Vector2 Hut = new(14.5f, -25f);
    public static readonly Vector2 RampFoot = new(-20f, -9f);
    public static readonly Vector2 RampTop = new(-30.5f, 15f);

    /// <summary>Ember fields, round which nothing grows.</summary>
    public static readonly Vector2 Burning = new(-2.5f, 21f);
    public static readonly Vector2 Poisoned = new(17.5f, 1f);
    public static readonly Vector2 Crackling = new(-20f, 11f);
    public static readonly Vector2 Pressing = new(-13f, -27f);

    /// <summary>The middle of where the first bench was dug wider, for a shed that was never built.</summary>
    public static readonly Vector2 Post = new(1f, 34f);

    /// <summary>From the road to the foot of the rock.</summary>
    public static readonly Trail Drive = new(
        new(-6f, -62f), new(-6f, -50f), new(-5f, -38f), new(-1f, -24f), new(1f, -10f), new(-4f, 4f), new(-8f, 16f));

    /// <summary>Where carts have gone for years: to the crane, up the ramp and to the stones that wait.</summary>
    private static readonly Trail[] s_cartWays =
    [
        Drive, new(new(0.5f, -16f), new(3f, -8f), new(8f, -2f), new(9f, 4f)),
        new(new(0.4f, -14f), new(-7f, -11.5f), new(-15f, -12f), RampFoot, new(-27f, 7f)),
        new(new(-1f, -2f), new(-1.5f, 6f), new(-5.5f, 11f), new(-13f, 14.5f)),
    ];

    private static readonly Vector2 s_reach = new(30f, 26f);

    public static float GetHeight(float x, float z)
    {
        var place = new Vector2(x, z);
        float outward = GetFaceDistance(place);

        // Above the benches the land keeps behind the walls that stand before it.
        float dug = (Bench * Tones.Smooth(0f, 1.8f, outward)) + (Bench * Tones.Smooth(7.7f, 9.5f, outward - GetWidening(place)))
            + (14f * Tones.Smooth(14.2f, 16.7f, outward)) + (0.35f * (Pattern.Fractal(x * 0.11f, z * 0.11f, 2) - 0.5f));
        float height = MathF.Min(GetWild(x, z), dug);
        height = MathF.Max(height, 3.4f - (Vector2.Distance(place, Heap) * 0.55f));
        height = float.Lerp(height, -1.9f, Tones.Smooth(9.5f, 5.5f, Vector2.Distance(place, Pool)
            + ((Pattern.Value(x * 0.25f, z * 0.25f) - 0.5f) * 3f)));

        // The ramp up to the first bench.
        height = float.Lerp(height, Bench * GetRampShare(place), Tones.Smooth(4.6f, 2.6f, GetRampDistance(place)));
        height = float.Lerp(height, 0.1f, Tones.Smooth(6f, 3.5f, Vector2.Distance(place, Hut)));

        // Here hill and pit meet in an edge, which would come through what the field draws on the ground.
        height = float.Lerp(height, 0.2f, Tones.Smooth(9.5f, 6f, Vector2.Distance(place, Pressing)));
        height -= 0.14f * Tones.Smooth(2.4f, 0.9f, Drive.DistanceTo(place));
        return float.Lerp(height, 0f, Tones.Smooth(12f, 4.5f, MathF.Abs(z - RoadZ)) * Tones.Smooth(120f, 90f, MathF.Abs(x)));
    }

    public static float GetRampDistance(Vector2 place) => Vector2.Distance(place, Vector2.Lerp(RampFoot, RampTop, GetRampShare(place)));

    /// <summary>How far up the ramp a place lies, or the place of it that is nearest.</summary>
    public static float GetRampShare(Vector2 place)
    {
        Vector2 way = RampTop - RampFoot;
        return Math.Clamp(Vector2.Dot(place - RampFoot, way) / way.LengthSquared(), 0f, 1f);
    }

    /// <summary>The metres from the foot of the rock face outward, less than 0 in the pit.</summary>
    public static float GetFaceDistance(Vector2 place)
    {
        float rough = (Pattern.Value((place.X * 0.16f) + 31f, place.Y * 0.16f) - 0.5f) * 6f;
        return ((((place - Middle) / s_reach).Length() - 1f) * 28f) + rough;
    }

    /// <summary>How much farther outward than elsewhere the second wall stands there, in metres: at the post as far as the third.</summary>
    public static float GetWidening(Vector2 place) =>
        6.6f * Tones.Smooth(22f, 14f, MathF.Abs(place.X - Post.X)) * Tones.Smooth(20f, 24f, place.Y);

    /// <summary>How thick the wood is, 0 to 1: it begins behind the pit's rim.</summary>
    public static float GetWood(float x, float z)
    {
        var place = new Vector2(x, z);
        float patches = Pattern.Fractal((x * 0.024f) + 61f, (z * 0.024f) + 23f, 3);
        float wood = Tones.Smooth(0.46f, 0.6f, patches + (Tones.Smooth(40f, 110f, place.Length()) * 0.22f));
        return wood * Tones.Smooth(16f, 21f, GetFaceDistance(place)) * Tones.Smooth(5f, 13f, Drive.DistanceTo(place))
            * MathF.Max(Tones.Smooth(6f, 13f, MathF.Abs(z - RoadZ)), Tones.Smooth(100f, 125f, MathF.Abs(x)));
    }

    /// <summary>How much dust, rock and forest floor there is; the rest is grass.</summary>
    public static Vector3 GetCover(float x, float z)
    {
        var place = new Vector2(x, z);
        float wobble = Pattern.Value(x * 0.9f, z * 0.9f) - 0.5f, outward = GetFaceDistance(place);
        float dust = Tones.Smooth(2.3f, 1f, Drive.DistanceTo(place) + (wobble * 0.9f));

        // Grass has come back here and there in the pit and on its benches.
        float bare = Tones.Smooth(0.56f, 0.48f, Pattern.Fractal((x * 0.09f) + 5f, z * 0.09f, 3));
        dust = MathF.Max(dust, Tones.Smooth(15f, 12f, outward) * (0.25f + (0.75f * bare))
            * MathF.Max(Tones.Smooth(1f, -2f, outward), Tones.Smooth(1f, 2.5f, GetHeight(x, z))));
        dust = MathF.Max(dust, Tones.Smooth(7.5f, 5f, Vector2.Distance(place, Heap) + wobble));
        dust = MathF.Max(dust, Tones.Smooth(4.6f, 3f, Vector2.Distance(place, Hut) + wobble));
        foreach (Vector2 field in (ReadOnlySpan<Vector2>)[Burning, Poisoned, Crackling, Pressing])
        {
            dust = MathF.Max(dust, Tones.Smooth(5f, 3.5f, Vector2.Distance(place, field) + wobble));
        }

        dust = MathF.Max(dust, 0.75f * Tones.Smooth(4.4f, 2.8f, MathF.Abs(z - RoadZ) + (wobble * 1.5f)));

        // Wheels have pressed the dust away from the stone below.
        float ruts = GetRuts(place);
        dust = MathF.Max(dust, 0.9f * ruts);

        // Rubble lies above and below each face.
        dust = MathF.Max(dust, Tones.Smooth(0.95f, 0.87f, Place.GetNormal(GetHeight, x, z, 2.6f).Y));

        // The rock shows its layers.
        float rock = Tones.Smooth(0.95f, 0.87f, Place.GetNormal(GetHeight, x, z, 1.4f).Y), height = GetHeight(x,
            z) + (wobble * 0.5f);
        float layer = Tones.Smooth(0.5f, 0.62f, Pattern.Value(height * 1.1f, 3f)) * 0.55f;
        return new Vector3(float.Lerp(dust, layer, rock), MathF.Max(rock * (1f - layer), 0.9f * ruts * (1f - rock)), GetWood(x, z));
    }

    /// <summary>How deep a place lies in the track of a wheel, 0 to 1.</summary>
    public static float GetRuts(Vector2 place)
    {
        const float FromMiddle = 0.78f, Wide = 0.34f;
        float deepest = 0f;
        foreach (Trail way in s_cartWays)
        {
            float away = MathF.Abs(way.DistanceTo(place) - FromMiddle);
            float worn = Tones.Smooth(0.08f, 0.3f, Pattern.Value((place.X * 0.35f) + 3f, place.Y * 0.35f));
            deepest = MathF.Max(deepest, worn * Tones.Smooth(Wide, 0.1f, away + ((Pattern.Value(place.X * 2f, place.Y * 2f) - 0.5f) * 0.2f)));
        }

        return deepest;
    }

    /// <summary>The hill before anybody dug.</summary>
    private static float GetWild(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + (z * z));
        float height = 18f * Tones.Smooth(-28f, 44f, z + ((Pattern.Fractal((x * 0.03f) + 2f, z * 0.03f, 2) - 0.5f) * 16f));
        height += (Pattern.Fractal((x * 0.06f) + 19f, z * 0.06f, 2) - 0.45f) * 1.6f;

        // Banks on both sides of the way in.
        height += 7f * Tones.Smooth(17f, 40f, MathF.Abs(x + 4f)) * Tones.Smooth(-57f, -40f, z);
        height += Tones.Smooth(75f, 420f, away) * (30f + (60f * Pattern.Fractal((x * 0.0065f) + 43f, (z * 0.0065f) + 18f)));
        return height + (Tones.Smooth(300f, 700f, away) * 70f * Pattern.Fractal((x * 0.004f) + 33f, z * 0.004f, 3));
    }
}
