/*
 * Fills the list All with the plants, rocks and logs of the farm land, as Growth entries with a
 * kind, place, turn, size and shade. The constructor does all the work, running one pass after
 * another: wood, placed trees, undergrowth, reeds and wheat. The passes draw from the same _dice,
 * so their order, and the order of draws within them, decides the result; an added draw shifts
 * what comes after it. Places are Vector2 values whose Y is the world's z.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Strews trees, bushes and stones over the land, thickest in the woods, with a few trees set by hand for the view.
/// </summary>
internal sealed class FarmGrowth
{
    /// <summary>Beyond this distance from the middle nobody gets, and only trees stand.</summary>
    private const float Near = 110f;
    /// <summary>
    /// Radius of the disc that AddWood fills with trees, whereas Near is half the side of a square.
    /// </summary>
    private const float Farthest = 430f;

    private static readonly string[] s_pines = ["Pine1", "Pine2", "Pine3"];
    private static readonly string[] s_broad = ["Oak", "Maple"];
    private static readonly string[] s_birches = ["Birch1", "Birch2"];

    private readonly Dice _dice = new(11);

    /// <summary>
    /// The initializers of _dice and All run before this body, so the passes can use both at once.
    /// </summary>
    public FarmGrowth()
    {
        AddWood();
        AddPlacedTrees();
        AddUndergrowth();
        AddReeds();
        AddWheat();
    }

    public List<Growth> All { get; } = new();

    private static Vector2 On(float angle, float distance) => new(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance);

    private void AddWood()
    {
        for (int i = 0; i < 26000; i++)
        {
            // The square root spreads places evenly over the disc. A draw of 0.25 gives half the
            // radius, and the inner half holds just a quarter of the area; without the root, trees
            // would crowd the middle.
            Vector2 place = On(_dice.Range(0f, MathF.Tau), MathF.Sqrt(_dice.Next()) * Farthest);
            float away = place.Length();
            // A tree survives with a chance of the wood value times a factor: beyond 100, a wood
            // value of 0.8 gives 0.4. Ground whose normal has a Y below 0.72 is too steep. IsFree
            // is not asked, so GetWood alone keeps trees off open ground.
            if (_dice.Next() > FarmLand.GetWood(place.X, place.Y)
                * (away < 100f ? 0.3f + (0.3f * Tones.Smooth(45f, 60f, place.Y)) : 0.5f)
                || FarmLand.GetNormal(place.X, place.Y, 2f).Y < 0.72f)
            {
                continue;
            }

            AddTree(Choose(place, away), place, _dice.Range(0.75f, 1.3f) * (1f + (0.5f * Tones.Smooth(120f, 250f, away))));
        }
    }

    /// <summary>Pines and broadleaf trees stand in groups of their own; far off the pines rule.</summary>
    private string Choose(Vector2 place, float away)
    {
        bool isFar = away > 118f;
        // The slow pattern forms the groups and the jitter blurs their edges, by 0.13 near and
        // 0.052 far off. Near, values below 0.5 give pines, then broadleaf up to 0.66, birches up
        // to 0.72 and a mixture above. Far off, pines reach 0.64, leaving broadleaf a thin band.
        float chance = Pattern.Fractal((place.X * 0.018f) + 77f, place.Y * 0.018f, 2) + _dice.Range(-0.13f, 0.13f)
            * (isFar ? 0.4f : 1f);
        if (chance < (isFar ? 0.64f : 0.5f))
        {
            return _dice.Pick<string>(s_pines);
        }

        return chance < 0.66f ? _dice.Pick<string>(s_broad) : chance < 0.72f ? _dice.Pick<string>(s_birches)
            : _dice.Pick("Pine1", "Pine2", "Oak", "Maple", "Birch1", "DeadTree");
    }

    private void AddTree(string kind, Vector2 place, float size)
    {
        bool isFar = place.Length() > 95f;
        float shade = _dice.Vary(isFar ? 0.18f : 0.1f);
        // Distant trees other than pines are given 0.82 of their shade, dead trees included.
        bool isFarBroad = isFar && !kind.StartsWith("Pine", StringComparison.Ordinal);
        All.Add(new Growth(kind, place, _dice.Range(0f, 360f), size, isFarBroad ? shade * 0.82f : shade));
    }

    private void AddPlacedTrees()
    {
        // These go through AddTree for a random turn and shade, but are not checked against the
        // wood already placed.
        foreach ((float x, float z, string kind, float size) in (ReadOnlySpan<(float, float, string, float)>)
        [
            (23.5f, 27f, "Oak", 1.35f), (-13f, 12f, "Birch1", 1.15f), (-15f, 14.5f, "Birch2", 1f), (8.5f, -9f, "Pine1", 1.2f),
            (11f, -7f, "Pine2", 0.95f),
            (-12f, -9f, "Maple", 1.2f), (24f, 39f, "Pine2", 1.3f), (1f, 44f, "Maple", 1.1f), (-14f, -22f, "Pine3", 1.2f),
            (8f, -27f, "Birch2", 1.1f),
            (-19f, 22f, "DeadTree", 1.1f), (2.6f, 36f, "Oak", 1.5f), (20f, 42f, "Pine3", 1.4f), (16f, 44f, "Pine1", 1.5f),
            (7f, 46f, "Pine3", 1.5f),
            (27f, 33f, "Birch1", 1.3f), (11f, 50f, "Pine2", 1.3f), (23f, 48f, "Pine3", 1.6f), (-18f, -2f, "Pine2", 1.25f),
            (-21f, -5f, "Pine1", 1.05f),
            (-14f, -78f, "Oak", 1.2f), (-2f, -80f, "Birch1", 1.1f),
        ])
        {
            AddTree(kind, new Vector2(x, z), size);
        }
    }

    private void AddUndergrowth()
    {
        for (int i = 0; i < 5000; i++)
        {
            // The square's corners lie about 156 from the middle, so some undergrowth stands
            // further out than Near.
            var place = new Vector2(_dice.Range(-Near, Near), _dice.Range(-Near, Near));
            if (!IsFree(place))
            {
                continue;
            }

            float wood = FarmLand.GetWood(place.X, place.Y), chance = _dice.Next(), turn = _dice.Range(0f, 360f),
                shade = _dice.Range(0.85f, 1.12f);
            // One draw picks the kind by bands that widen with the wood. At wood 0, bushes take
            // 0.1 to 0.2 and ferns up to 0.25; at wood 1 they reach 0.45 and 0.6. Logs take the
            // top 0.007.
            if (chance < 0.1f)
            {
                bool isHuge = chance < 0.015f;
                var rock = new Growth(_dice.Pick("Rock1", "Rock2", "Rock3"), place, turn,
                    _dice.Range(0.25f, 0.9f) * (isHuge ? 1.8f : 1f), shade);
                // Huge rocks need 4 units of clearance, or they are dropped. The rock is made
                // before the test, so its draws are spent either way.
                if (!isHuge || !FarmPlan.IsTaken(place, margin: 4f))
                {
                    All.Add(rock);
                }
            }
            else if (chance < 0.2f + (0.25f * wood))
            {
                All.Add(new Growth(_dice.Pick("Bush1", "Bush2", "Bush3"), place, turn, _dice.Range(0.5f, 1.15f), shade));
            }
            else if (chance < 0.25f + (0.35f * wood))
            {
                All.Add(new Growth("Fern", place, turn, _dice.Range(0.6f, 1.2f), shade));
            }
            else if (chance > 0.993f)
            {
                All.Add(new Growth("Log", place, turn, _dice.Range(0.8f, 1.2f), shade));
            }
        }
    }

    private static bool IsFree(Vector2 place)
    {
        // Within 34 of the pond's middle, ground counts as free only if it lies higher than 0.2
        // below the water level.
        return FarmLand.GetTrailDistance(place) > 2.3f && Vector2.Distance(place, FarmLand.House) > 10f
            && Vector2.Distance(place, FarmLand.Fire) > 4.5f
            && Vector2.Distance(place, FarmLand.Lookout) > 5f && FarmLand.GetFieldDistance(place) > 1f
            && MathF.Abs(place.Y - FarmLand.RoadZ) > 4f
            && (Vector2.Distance(place, FarmLand.Pond) > 34f || FarmLand.GetHeight(place.X, place.Y) > FarmLand.PondLevel - 0.2f)
            && !FarmPlan.IsTaken(place);
    }

    /// <summary>The eastern half of the field still stands; the rest has been cut.</summary>
    private void AddWheat()
    {
        (Vector2 low, Vector2 high) = (FarmLand.FieldLow + new Vector2(FarmLand.Furrow, 1.5f),
            FarmLand.FieldHigh - new Vector2(1f, 1.5f));
        // Rows follow the furrows, so Furrow must be above zero or the loop would not end.
        for (float x = low.X; x < high.X; x += FarmLand.Furrow)
        {
            for (float z = low.Y; z < high.Y; z += 1.1f)
            {
                // The pattern makes the cut edge ragged: a value of 0 puts it at x 39, a value of
                // 1 at x 34. Cut ground keeps about a third of its places, as short stubble.
                bool isCut = x + (Pattern.Value(z * 0.3f, 7f) * 5f) < 39f;
                if (_dice.Next() < (isCut ? 0.35f : 0.93f))
                {
                    var place = new Vector2(x + _dice.Range(-0.15f, 0.15f), z + _dice.Range(-0.2f, 0.2f));
                    All.Add(new Growth("Wheat", place, _dice.Range(-14f, 14f),
                        isCut ? _dice.Range(0.3f, 0.4f) : _dice.Range(0.85f, 1.15f), _dice.Range(0.88f, 1.08f)));
                }
            }
        }
    }

    private void AddReeds()
    {
        for (int i = 0; i < 240; i++)
        {
            Vector2 place = FarmLand.Pond + On(_dice.Range(0f, MathF.Tau), _dice.Range(14f, 24f));
            float height = FarmLand.GetHeight(place.X, place.Y) - FarmLand.PondLevel;
            // Only the shore qualifies, from 0.35 below the water to 0.5 above, so fewer than 240
            // may result.
            if (height is > -0.35f and < 0.5f)
            {
                All.Add(new Growth(_dice.Below(4) == 0 ? _dice.Pick("Rock1", "Rock2", "Rock3") : "Reeds", place,
                    _dice.Range(0f, 360f), _dice.Range(0.7f, 1.2f), _dice.Range(0.85f, 1.1f)));
            }
        }
    }
}
