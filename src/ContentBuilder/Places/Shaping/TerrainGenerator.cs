/*
 * Wears a noise height map down with simulated drops of water. GenerateHeightMap comes first, as
 * Erode and the indexer work on the map it makes; both methods return the generator, so that calls
 * can be chained. A margin of BrushRadius cells lies round the land, and the indexer hides it: its
 * column 0 is the fourth in the map. Run moves one drop, asks Measure for height and slope, and
 * trades earth with the land through Leave and Take. Each drop meets the land as earlier ones left
 * it, so their order counts.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Mountains as rain has left them. Drops run down over the noise, take earth along where they are fast and leave it where they
/// get slow: gullies and ridges come of themselves.
/// </summary>
internal sealed class TerrainGenerator(HeightMapGenerator noise, int mapSize)
{
    /// <summary>Steps that a drop runs at most.</summary>
    private const int Lifetime = 30;

    /// <summary>Earth isn't taken from one point but from all round it, or each drop would dig a furrow.</summary>
    private const int BrushRadius = 3;

    /// <summary>
    /// The share of its old direction that a drop keeps at each step; the slope gives the other
    /// 0.7.
    /// </summary>
    private const float Inertia = 0.3f;
    private const float Capacity = 3f;
    /// <summary>
    /// Lets a drop carry a little even where the fall is close to 0.
    /// </summary>
    private const float LeastCapacity = 0.01f;
    private const float Deposit = 0.3f;
    private const float Erosion = 0.3f;
    private const float Evaporation = 0.01f;
    private const float Gravity = 4f;

    /// <summary>Drops may run out over the edge, where nobody sees what becomes of the land.</summary>
    private readonly int _side = mapSize + (2 * BrushRadius);
    private readonly List<(int Offset, float Weight)> _brush = new();
    private float[] _map = [];

    /// <summary>Heights by column and row, about 0 to 1.</summary>
    public float this[int column, int row] => _map[((row + BrushRadius) * _side) + column + BrushRadius];

    public TerrainGenerator GenerateHeightMap()
    {
        _map = noise.GenerateHeightMap(_side);
        return this;
    }

    public TerrainGenerator Erode(int drops, int seed)
    {
        MakeBrush();
        var dice = new Dice(seed);
        for (int i = 0; i < drops; i++)
        {
            Run(new Vector2(BrushRadius + dice.Below(mapSize), BrushRadius + dice.Below(mapSize)));
        }

        return this;
    }

    private void MakeBrush()
    {
        float sum = 0f;
        for (int y = -BrushRadius; y <= BrushRadius; y++)
        {
            for (int x = -BrushRadius; x <= BrushRadius; x++)
            {
                // Weight falls from 1 in the middle to 0 at a distance of 3, so 25 cells remain, a
                // square of 5 by 5. Its corners still weigh about 0.06.
                float weight = 1f - (MathF.Sqrt((x * x) + (y * y)) / BrushRadius);
                if (weight > 0f)
                {
                    _brush.Add(((y * _side) + x, weight));
                    sum += weight;
                }
            }
        }

        // Shares that add up to 1 let Take spread an amount without changing its total.
        for (int i = 0; i < _brush.Count; i++)
        {
            _brush[i] = (_brush[i].Offset, _brush[i].Weight / sum);
        }
    }

    private void Run(Vector2 place)
    {
        Vector2 way = Vector2.Zero;
        float speed = 1f, water = 1f, earth = 0f;
        for (int step = 0; step < Lifetime; step++)
        {
            int at = ((int)place.Y * _side) + (int)place.X;
            var within = new Vector2(place.X - (int)place.X, place.Y - (int)place.Y);
            (float height, Vector2 slope) = Measure(place);
            // The slope points uphill, so it is subtracted.
            way = (way * Inertia) - (slope * (1f - Inertia));
            // Normalizing a zero vector would give NaN; a drop that starts on level ground ends
            // here.
            if (way == Vector2.Zero)
            {
                return;
            }

            way = Vector2.Normalize(way);
            place += way;
            // Has to come before the new place is measured: within these bounds the brush and the
            // neighbours that Measure reads stay inside the map.
            if (MathF.Min(place.X, place.Y) < BrushRadius || MathF.Max(place.X, place.Y) >= mapSize + BrushRadius - 1)
            {
                return;
            }

            float rise = Measure(place).Height - height;
            // An empty drop whose first step falls by 0.1 can carry 0.1 * 1 * 1 * 3 = 0.3 and
            // takes 0.3 * 0.3 = 0.09, which is less than the fall.
            float capacity = MathF.Max(-rise * speed * water * Capacity, LeastCapacity);
            if (earth > capacity || rise > 0f)
            {
                // Uphill, the drop fills the hollow behind it by no more than the rise; otherwise
                // it sheds a share of its surplus.
                float left = rise > 0f ? MathF.Min(rise, earth) : (earth - capacity) * Deposit;
                earth -= left;
                Leave(at, within, left);
            }
            else
            {
                // The fall is the limit, or the drop would dig a pit below the place it runs to.
                earth += Take(at, MathF.Min((capacity - earth) * Erosion, -rise));
            }

            speed = MathF.Sqrt(MathF.Max(0f, (speed * speed) - (rise * Gravity)));
            water *= 1f - Evaporation;
        }
    }

    /// <summary>
    /// Blends the four cells round a place by its fractions, so height changes smoothly between
    /// cells.
    /// </summary>
    private (float Height, Vector2 Slope) Measure(Vector2 place)
    {
        int at = ((int)place.Y * _side) + (int)place.X;
        float u = place.X - (int)place.X, v = place.Y - (int)place.Y;
        float a = _map[at], b = _map[at + 1], c = _map[at + _side], d = _map[at + _side + 1];
        var slope = new Vector2(float.Lerp(b - a, d - c, v), float.Lerp(c - a, d - b, u));
        return (float.Lerp(float.Lerp(a, b, u), float.Lerp(c, d, u), v), slope);
    }

    private void Leave(int at, Vector2 within, float earth)
    {
        _map[at] += earth * (1f - within.X) * (1f - within.Y);
        _map[at + 1] += earth * within.X * (1f - within.Y);
        _map[at + _side] += earth * (1f - within.X) * within.Y;
        _map[at + _side + 1] += earth * within.X * within.Y;
    }

    private float Take(int at, float earth)
    {
        float taken = 0f;
        foreach ((int offset, float weight) in _brush)
        {
            // A cell gives no more than it has, so heights don't sink below 0, and the drop gets
            // only what was really taken.
            float part = MathF.Min(_map[at + offset], earth * weight);
            _map[at + offset] -= part;
            taken += part;
        }

        return taken;
    }
}
