namespace Emberwold.ContentBuilder;

/// <summary>Land from noise: large hills with ever smaller ones on them.</summary>
internal sealed class HeightMapGenerator
{
    public int Seed { get; init; }

    public int OctaveCount { get; init; } = 7;

    /// <summary>How high the hills of an octave are, and how many more there are of them, as a share of the one before.</summary>
    public float Persistence { get; init; } = 0.5f;
    public float Lacunarity { get; init; } = 2f;

    /// <summary>How many of the largest hills lie across the map.</summary>
    public float InitialScale { get; init; } = 2f;

    /// <summary>Rows of heights, the lowest 0 and the highest 1.</summary>
    public float[] GenerateHeightMap(int mapSize)
    {
        const int Farthest = 1000;
        var dice = new Dice(Seed);
        var map = new float[mapSize * mapSize];
        float frequency = InitialScale, amplitude = 1f;
        for (int octave = 0; octave < OctaveCount; octave++)
        {
            int offsetX = dice.Below(2 * Farthest) - Farthest, offsetY = dice.Below(2 * Farthest) - Farthest;
            for (int i = 0; i < map.Length; i++)
            {
                float x = i % mapSize / (float)mapSize * frequency, y = i / mapSize / (float)mapSize * frequency;
                map[i] += amplitude * Pattern.Value(offsetX + x, offsetY + y);
            }

            frequency *= Lacunarity;
            amplitude *= Persistence;
        }

        Spread(map);
        return map;
    }

    private static void Spread(float[] map)
    {
        float lowest = float.MaxValue, highest = float.MinValue;
        foreach (float height in map)
        {
            (lowest, highest) = (float.Min(lowest, height), float.Max(highest, height));
        }

        for (int i = 0; i < map.Length && highest > lowest; i++)
        {
            map[i] = (map[i] - lowest) / (highest - lowest);
        }
    }
}
