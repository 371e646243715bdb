using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The shape of the land round the farm and what covers it. Its middle is at 0, x goes east and z north. A valley with a
/// pond lies among wooded hills that hide the world's end.
/// </summary>
internal static class FarmLand
{
    public const float PondLevel = -1.1f;
    public const float RoadZ = -96f;

    /// <summary>From one row of the field to the next.</summary>
    public const float Furrow = 1.5f;

    public static readonly Vector2 House = new(12f, 30f);
    public static readonly Vector2 Fire = new(-5.5f, 1f);
    public static readonly Vector2 Tent = new(-9.1f, 4.4f);

    /// <summary>Whoever wades to its middle stands in it up to the hips.</summary>
    public static readonly Vector2 Pond = new(-34f, 40f);
    public static readonly Vector2 Lookout = new(2f, 92f);
    public static readonly Vector2 Shed = new(27f, 15.5f);
    public static readonly Vector2 ShedFloor = new(28f, 17f);
    public static readonly Vector2 Barn = new(43f, 14f);
    public static readonly Vector2 FieldLow = new(21f, -34f);
    public static readonly Vector2 FieldHigh = new(57f, 2f);

    /// <summary>From the gate at the road to the house.</summary>
    public static readonly Trail Drive = new(
        new(-8f, -98f), new(-8f, -84f), new(-9f, -68f), new(-6f, -50f), new(-3f, -32f), new(0f, -16f), new(3f, -2f), new(6f, 10f),
        new(10f, 19f), new(12f, 23f));

    public static readonly Trail WoodPath = new(
        new(5f, 6f), new(-4f, 18f), new(-9f, 34f), new(-6f, 55f), new(5f, 74f), new(2f, 90f));

    private static readonly Vector2 s_well = new(2.6f, 24f);
    private static readonly float s_houseLevel = MathF.Max(GetWild(House.X, House.Y) + 0.2f, PondLevel + 0.9f);
    private static readonly float s_fireLevel = GetWild(Fire.X, Fire.Y);
    private static readonly float s_shedLevel = GetWild(Shed.X, Shed.Y) + 0.7f;
    private static readonly float s_barnLevel = GetWild(Barn.X, Barn.Y) + 0.2f;
    private static readonly float s_lookoutLevel = GetWild(Lookout.X, Lookout.Y);
    private static readonly float s_roadLevel = GetWild(-8f, RoadZ);

    public static float GetHeight(float x, float z)
    {
        var place = new Vector2(x, z);
        float height = GetWild(x, z);
        height = float.Lerp(height, s_houseLevel, Tones.Smooth(21f, 11f, Vector2.Distance(place, House)));
        height = float.Lerp(height, s_shedLevel, Tones.Smooth(9f, 5f, Vector2.Distance(place, Shed)));
        height = float.Lerp(height, s_barnLevel, Tones.Smooth(15f, 8f, Vector2.Distance(place, Barn)));
        height = float.Lerp(height, s_fireLevel, Tones.Smooth(8f, 3.5f, Vector2.Distance(place, Fire)));
        height = float.Lerp(height, s_lookoutLevel, Tones.Smooth(12f, 4f, Vector2.Distance(place, Lookout)));
        float toPond = Vector2.Distance(place, Pond) + ((Pattern.Value(x * 0.12f, z * 0.12f) - 0.5f) * 9f);
        float shore = MathF.Max(height, PondLevel + 0.3f + (0.4f * Pattern.Value(x * 0.2f, z * 0.2f)));
        height = float.Lerp(height, shore, Tones.Smooth(60f, 40f, toPond));
        height = float.Lerp(height, PondLevel - 0.85f, Tones.Smooth(24f, 14f, toPond));
        height -= 0.18f * Tones.Smooth(2.2f, 0.8f, GetTrailDistance(place));
        return float.Lerp(height, s_roadLevel, Tones.Smooth(12f, 4.5f, MathF.Abs(z - RoadZ))
            * Tones.Smooth(100f, 72f, MathF.Abs(x + 8f)));
    }

    public static float GetTrailDistance(Vector2 place) => MathF.Min(Drive.DistanceTo(place), WoodPath.DistanceTo(place) + 0.15f);

    /// <summary>How thick the wood is, 0 to 1.</summary>
    public static float GetWood(float x, float z)
    {
        var place = new Vector2(x, z);
        float away = place.Length();
        float patches = Pattern.Fractal((x * 0.022f) + 40f, (z * 0.022f) + 11f, 3);

        // North of the farm the wood begins, and the path leads through it.
        float north = Tones.Smooth(44f, 62f, z + ((patches - 0.5f) * 40f));
        float wood = Tones.Smooth(0.5f, 0.62f, patches + (Tones.Smooth(30f, 110f, away) * 0.2f) + (north * 0.16f) - 0.05f);
        wood *= Tones.Smooth(float.Lerp(6f, 2.4f, north), float.Lerp(14f, 5f, north), GetTrailDistance(place))
            * Tones.Smooth(17f, 28f, Vector2.Distance(place, House)) * Tones.Smooth(11f, 17f, Vector2.Distance(place, Barn));
        wood *= Tones.Smooth(9f, 16f, Vector2.Distance(place, Fire)) * Tones.Smooth(19f, 30f, Vector2.Distance(place, Pond));
        wood *= Tones.Smooth(8f, 13f, Vector2.Distance(place, Lookout)) * Tones.Smooth(2f, 9f, GetFieldDistance(place));
        return wood * MathF.Max(Tones.Smooth(6f, 13f, MathF.Abs(z - RoadZ)), Tones.Smooth(70f, 95f, MathF.Abs(x + 8f)));
    }

    /// <summary>The metres to the fenced field, 0 within it.</summary>
    public static float GetFieldDistance(Vector2 place)
    {
        return Vector2.Max(Vector2.Max(FieldLow - place, place - FieldHigh), Vector2.Zero).Length();
    }

    /// <summary>How open the slopes round the farm are, beyond where anybody gets.</summary>
    public static float GetMeadow(float x, float z)
    {
        return Tones.Smooth(112f, 150f, MathF.Sqrt((x * x) + (z * z)))
            * Tones.Smooth(0.5f, 0.56f, Pattern.Fractal((x * 0.013f) + 71f, (z * 0.013f) + 23f, 3));
    }

    /// <summary>How much bare earth, rock and forest floor there is; the rest is grass.</summary>
    public static Vector3 GetCover(float x, float z)
    {
        var place = new Vector2(x, z);
        float toTrail = GetTrailDistance(place), wobble = Pattern.Value(x * 0.9f, z * 0.9f) - 0.5f;
        float earth = Tones.Smooth(2.1f, 0.9f, toTrail + (wobble * 0.9f));

        // Grass grows here and there between the ruts.
        earth *= 1f - (0.62f * MathF.Exp(toTrail * toTrail * -7f)
            * Tones.Smooth(0.2f, 0.6f, Pattern.Value((x * 0.5f) + 9f, z * 0.5f)));
        earth = MathF.Max(earth, Tones.Smooth(4.5f, 1.5f, Vector2.Distance(place, Fire)));
        earth = MathF.Max(earth, Tones.Smooth(5.5f, 2f, Vector2.Distance(place, Lookout) + wobble));

        // Below a roof and below cloth nothing grows, nor in a well.
        earth = MathF.Max(earth, Tones.Smooth(1.6f, 1.1f, Vector2.Distance(place, s_well)));
        float covered = MathF.Max(Tones.Smooth(3.7f, 2.9f, Vector2.Distance(place, ShedFloor)),
            Tones.Smooth(2.4f, 1.8f, Vector2.Distance(place, Tent)));
        earth = MathF.Max(earth, covered);
        earth = MathF.Max(earth, Tones.Smooth(9.5f, 6.8f, Vector2.Distance(place, Barn) + (wobble * 1.6f)));
        float toHouse = Vector2.Distance(place, House + new Vector2(0f, -2f)) + ((Pattern.Value(x * 0.5f, z * 0.5f) - 0.5f) * 3f);
        earth = MathF.Max(earth, 0.8f * Tones.Smooth(11.5f, 7.5f, toHouse));
        earth = MathF.Max(earth, Tones.Smooth(PondLevel + 0.3f, PondLevel + 0.05f, GetHeight(x, z))
            * Tones.Smooth(34f, 26f, Vector2.Distance(place, Pond)));
        earth = MathF.Max(earth, 0.75f * Tones.Smooth(4.4f, 2.8f, MathF.Abs(z - RoadZ) + (wobble * 1.5f))
            * Tones.Smooth(95f, 75f, MathF.Abs(x + 8f)));

        // The field was ploughed from south to north.
        float furrow = 0.5f - (0.5f * MathF.Cos((x - FieldLow.X) * MathF.Tau / Furrow));
        earth = MathF.Max(earth, Tones.Smooth(0.8f, 0f, GetFieldDistance(place) + wobble) * (0.42f + (0.5f * furrow)));
        return new Vector3(earth, Tones.Smooth(0.86f, 0.7f, Place.GetNormal(GetHeight, x, z, 1.5f).Y),
            GetWood(x, z) * (1f - covered) * (1f - GetMeadow(x, z)));
    }

    /// <summary>The land before anybody lived on it.</summary>
    private static float GetWild(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + (z * z));
        float height = (Pattern.Fractal((x * 0.014f) + 5f, z * 0.014f) - 0.5f) * 11f;
        height += (Pattern.Fractal((x * 0.06f) + 9f, z * 0.06f, 2) - 0.5f) * 1.5f;
        height += Tones.Smooth(70f, 420f, away) * (34f + (62f * Pattern.Fractal((x * 0.0065f) + 3f, (z * 0.0065f) + 8f)));
        return height + (Tones.Smooth(300f, 700f, away) * 70f * Pattern.Fractal((x * 0.004f) + 13f, z * 0.004f, 3));
    }
}
