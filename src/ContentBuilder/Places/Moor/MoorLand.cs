using System;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Wide swells of heather and straw with dark pools in the peat, and mountains round them. Three by three sectors can be walked
/// on; the wind comes from the west, which is −x.
/// </summary>
internal static class MoorLand
{
    public const int Side = 3;
    public const float Sector = 256f;
    public const float Half = Side * Sector / 2f;

    /// <summary>The lowest places are about as wet as the pools in the middle, whose water stands at this height.</summary>
    public const float WaterLevel = -1.25f;

    public static readonly Vector2 Ring = new(-16f, 9f);
    public static readonly Vector2 Mast = new(-66f, 66f);
    public static readonly Vector2 Camp = new(-52f, -16f);
    public static readonly Vector2 TollGate = new(37.4f, -92f);
    public static readonly Vector2 NorthShaft = new(172f, 262f);
    public static readonly Vector2 SouthShaft = new(222f, -236f);
    public static readonly Vector2 Entry = new(58f, -364f);
    public static readonly Vector2 Shepherd = new(286f, 52f);

    private const int FarCells = 224;
    private const float FarCell = 8f;

    /// <summary>Within this distance of a seam all land eases into the straight lines that the far land has there.</summary>
    private const float SeamReach = 12f;

    /// <summary>From the bell at the deepest pool to whoever rings it from the water.</summary>
    private static readonly Trail s_bell = new(new(-226f, 44f), new(-232f, 45f));

    private static readonly Trail[] s_paths =
    [
        new(new(74f, -560f), new(50f, -500f), new(64f, -440f), new(58f, -396f), Entry - new Vector2(0f, 12f), Entry,
            new(50f, -300f), new(58f, -220f), new(50f, -160f), new(44f, -112f), new(30f, -70f),
            new(16f, -40f), new(8f, -12f), new(-6f, 4f), new(-30f, 8f), new(-46f, 26f), new(-58f, 46f), new(-64f, 60f)),
        new(new(2f, -4f), new(-16f, -8f), new(-34f, -8f), new(-50f, -14f)),
        new(new(6f, -6f), new(24f, 10f), new(34f, 60f), new(64f, 130f), new(120f, 214f), NorthShaft + new Vector2(-3f, -4f)),
        new(new(54f, -190f), new(110f, -206f), new(170f, -212f), SouthShaft + new Vector2(-4f, 2f)),
        new(new(-46f, 26f), new(-104f, 22f), new(-170f, 6f), new(-218f, 20f)),
        new(new(30f, 36f), new(92f, 52f), new(190f, 44f), Shepherd + new Vector2(-7f, -3f)),
    ];

    /// <summary>Middle and radius of the level ground below what people have built.</summary>
    private static readonly Vector3[] s_yards =
    [
        new(TollGate, 8f), new(NorthShaft, 7f), new(SouthShaft, 7f), new(Shepherd, 9f), new(-42f, -232f, 7f),
        new(-262f, 232f, 7f),
        new(Entry, 6f),
    ];

    /// <summary>From the fire to the tent, where somebody has slept.</summary>
    private static readonly Trail[] s_restingPlaces =
    [
        new(new(-42f, -232f), new(-45.2f, -231.4f)), new(new(-262f, 232f), new(-265.2f, 232.6f)),
    ];

    private static readonly Lazy<TerrainGenerator> s_mountains = new(() =>
        new TerrainGenerator(new HeightMapGenerator { Seed = 29, InitialScale = 5f }, FarCells + 1)
            .GenerateHeightMap().Erode(60000, 7));

    /// <summary>Made by several threads, which couldn't use this class before it is ready.</summary>
    private static readonly Lazy<HeightGrid> s_far = new(() =>
        new HeightGrid(FarCells, FarCell, (x, z) => Round(GetShape(x, z))));

    /// <summary>The first ones lie in the middle; the deepest one is the last.</summary>
    public static MoorPool[] Pools { get; } =
    [
        new(new(6f, 26f), 9f, WaterLevel, 1.3f), new(new(-34f, 24f), 7f, WaterLevel, 1.3f),
        new(new(34f, -24f), 11f, WaterLevel, 1.5f), new(new(-14f, -34f), 8f, WaterLevel, 1.3f),
        new(new(52f, 40f), 12f, WaterLevel, 1.5f), MakePool(-206f, 82f, 10f, 1.3f), MakePool(226f, -44f, 15f, 1.6f),
        MakePool(186f, 196f, 11f, 1.4f), MakePool(-196f, -246f, 13f, 1.5f), MakePool(2f, -262f, 9f, 1.3f),
        MakePool(-12f, 250f, 14f, 1.5f), MakePool(-252f, 38f, 25f, 3.4f),
    ];

    /// <summary>What is seen from afar, in one piece. The seams of the sectors follow its lines.</summary>
    public static HeightGrid Far => s_far.Value;

    public static float GetHeight(float x, float z)
    {
        if (MathF.Max(MathF.Abs(x), MathF.Abs(z)) > Half)
        {
            return Far.GetHeight(x, z);
        }

        return float.Lerp(Far.GetHeight(x, z), GetShape(x, z), Tones.Smooth(0f, SeamReach, GetSeamDistance(x, z)));
    }

    public static float GetPathDistance(Vector2 place) => s_paths.Min(path => path.DistanceTo(place));

    /// <summary>Heather grows in broad drifts, on the drier ground.</summary>
    public static float GetHeather(float x, float z, float height)
    {
        float drift = Pattern.Fractal((x * 0.02f) + 31f, (z * 0.032f) + 7f, 3);
        return Tones.Smooth(0.44f, 0.54f, drift) * Tones.Smooth(WaterLevel + 0.5f, WaterLevel + 1.1f, height);
    }

    /// <summary>Peat, rock, heather; the rest is straw-coloured grass.</summary>
    public static Vector3 GetCover(float x, float z, HeightGrid land)
    {
        var place = new Vector2(x, z);
        float height = land.GetHeight(x, z), wobble = Pattern.Value(x * 0.9f, z * 0.9f) - 0.5f;
        float peat = Tones.Smooth(0.55f, 0.15f, GetDryness(place, height) + (wobble * 0.3f));
        if (MathF.Max(MathF.Abs(x), MathF.Abs(z)) < Half)
        {
            peat = MathF.Max(peat, 0.9f * Tones.Smooth(1.2f, 0.4f, GetPathDistance(place) + wobble));
        }
        else if (z < 0f && MathF.Abs(x - Entry.X) < 40f)
        {
            // Beyond the edge the road goes on, painted as broad as the far land's coarse picture needs.
            peat = MathF.Max(peat, 0.9f * Tones.Smooth(4f, 1.5f, GetPathDistance(place)));
        }

        peat = MathF.Max(peat, Tones.Smooth(13f, 7f, Vector2.Distance(place, Camp) + (wobble * 3f)));
        peat = MathF.Max(peat, 0.6f * Tones.Smooth(8f, 4.5f, Vector2.Distance(place, Mast) + wobble));
        peat = MathF.Max(peat, GetTrodden(place, wobble));
        float rock = Tones.Smooth(0.89f, 0.8f, Place.GetNormal(land.GetHeight, x, z, 1.5f).Y);
        return new Vector3(peat, rock, GetHeather(x, z, height) * (1f - peat));
    }

    /// <summary>How high the ground lies above the water that is near.</summary>
    public static float GetDryness(Vector2 place, float height)
    {
        float level = WaterLevel;
        foreach (MoorPool pool in Pools)
        {
            level = Vector2.Distance(place, pool.Middle) < pool.Radius + 12f ? pool.Level : level;
        }

        return height - level;
    }

    /// <summary>Nothing grows in a shaft, below a roof, in a fire and below cloth.</summary>
    private static float GetTrodden(Vector2 place, float wobble)
    {
        float away = MathF.Min(Vector2.Distance(place, NorthShaft), Vector2.Distance(place, SouthShaft));
        float trodden = MathF.Max(Tones.Smooth(2.6f, 1.9f, away), Tones.Smooth(3.5f, 2.7f, Vector2.Distance(place, Shepherd)));
        return MathF.Max(trodden, Tones.Smooth(3.4f, 2.3f, s_restingPlaces.Min(resting => resting.DistanceTo(place)) + wobble));
    }

    private static MoorPool MakePool(float x, float z, float radius, float depth)
    {
        return new MoorPool(new(x, z), radius, GetWild(x, z) - 0.9f, depth);
    }

    /// <summary>To the nearest line between two sectors, or to the end of all.</summary>
    private static float GetSeamDistance(float x, float z)
    {
        static float ToSeam(float at) => MathF.Abs(at + Half - (MathF.Round((at + Half) / Sector) * Sector));
        return MathF.Min(ToSeam(x), ToSeam(z));
    }

    /// <summary>Rounds a height as the file of the far land does, so that the near land meets it exactly.</summary>
    private static float Round(float height)
    {
        const float Step = LandWriter.OuterRange / ushort.MaxValue;
        return (MathF.Round((height - LandWriter.Lowest) / Step) * Step) + LandWriter.Lowest;
    }

    private static float GetShape(float x, float z)
    {
        var place = new Vector2(x, z);
        float height = GetWild(x, z);
        if (MathF.Max(MathF.Abs(x), MathF.Abs(z)) > Half + FarCell)
        {
            return height;
        }

        height = float.Lerp(height, GetWild(Ring.X, Ring.Y) + 1.9f, Tones.Smooth(24f, 8f, Vector2.Distance(place, Ring)));
        height = RaiseMast(height, place);
        height = float.Lerp(height, 0.2f, Tones.Smooth(26f, 13f, Vector2.Distance(place, Camp)));
        foreach (Vector3 yard in s_yards)
        {
            float away = Vector2.Distance(place, new Vector2(yard.X, yard.Y));
            height = float.Lerp(height, GetWild(yard.X, yard.Y), Tones.Smooth(yard.Z * 2.2f, yard.Z, away));
        }

        foreach (MoorPool pool in Pools)
        {
            float wobble = Pattern.Value((x * 0.2f) + 3f, z * 0.2f) - 0.5f;
            float away = Vector2.Distance(place, pool.Middle) - pool.Radius + (wobble * 5f);
            height = float.Lerp(height, pool.Level + 0.35f, Tones.Smooth(9f, 1.5f, away));

            // The deeper it is, the longer its banks are, so that one can walk out. Only below the bell they are steep.
            float gentle = Tones.Smooth(1.4f, 4f, s_bell.DistanceTo(place));
            float bottom = float.Lerp(-3f, MathF.Min(-3f, 5f * (1f - pool.Depth)), gentle);
            height = float.Lerp(height, pool.Level - pool.Depth, Tones.Smooth(0.6f, bottom, away));
        }

        return height - (0.14f * Tones.Smooth(1.8f, 0.6f, GetPathDistance(place)));
    }

    /// <summary>A rocky hill that is flat on top.</summary>
    private static float RaiseMast(float height, Vector2 place)
    {
        const float High = 17f;
        float away = Vector2.Distance(place, Mast);
        float rough = (Pattern.Fractal((place.X * 0.055f) + 71f, (place.Y * 0.055f) + 12f, 3) - 0.5f) * 9f;
        height += (High * Tones.Smooth(52f, 5f, away)) + (rough * Tones.Smooth(50f, 26f, away) * Tones.Smooth(6f, 16f, away));
        return float.Lerp(height, GetWild(Mast.X, Mast.Y) + High, Tones.Smooth(9f, 5f, away));
    }

    /// <summary>The land before water and people.</summary>
    private static float GetWild(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + (z * z));
        float height = (Pattern.Fractal((x * 0.011f) + 15f, (z * 0.015f) + 4f, 3) - 0.5f) * 11f;
        height += (Pattern.Fractal((x * 0.07f) + 9f, z * 0.07f, 2) - 0.5f) * 1.1f;

        // No lower than where grass grows.
        float dry = height + 0.1f;
        height = (0.5f * (dry + MathF.Sqrt((dry * dry) + 1.2f))) - 0.35f;
        float swell = Pattern.Fractal((x * 0.0045f) + 51f, (z * 0.0045f) + 17f, 2);
        height += Tones.Smooth(0.48f, 0.75f, swell) * 22f * Tones.Smooth(130f, 230f, away);
        if (away < 400f)
        {
            return height;
        }

        float mountain = GetMountain(x, z);
        return height + (Tones.Smooth(400f, 640f, away) * 46f * mountain)
            + (Tones.Smooth(480f, 860f, away) * 130f * mountain * mountain);
    }

    private static float GetMountain(float x, float z)
    {
        float u = Math.Clamp((x / FarCell) + (FarCells / 2f), 0f, FarCells - 0.001f);
        float v = Math.Clamp((z / FarCell) + (FarCells / 2f), 0f, FarCells - 0.001f);
        int column = (int)u, row = (int)v;
        TerrainGenerator map = s_mountains.Value;
        return float.Lerp(float.Lerp(map[column, row], map[column + 1, row], u - column),
            float.Lerp(map[column, row + 1], map[column + 1, row + 1], u - column), v - row);
    }
}
