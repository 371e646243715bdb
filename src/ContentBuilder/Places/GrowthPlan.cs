using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What grows on a land. The woods of all lands are strewn alike; the rest is up to each.</summary>
internal abstract class GrowthPlan(Place place, int seed)
{
    /// <summary>Beyond this distance from the middle nobody gets, and only trees stand.</summary>
    protected const float Near = 110f;
    private const float Farthest = 430f;

    private static readonly string[] s_pines = ["Pine1", "Pine2", "Pine3"];
    private static readonly string[] s_birches = ["Birch1", "Birch2"];

    public List<Growth> All { get; } = new();

    protected Place Place { get; } = place;

    protected Dice Dice { get; } = new(seed);

    protected static Vector2 On(float angle, float distance) => new(MathF.Cos(angle) * distance, MathF.Sin(angle) * distance);

    /// <summary>How likely a tree stands at a place, 0 to 1.</summary>
    protected virtual float GetWood(Vector2 place) => Place.GetCover(place.X, place.Y).Z * 0.5f;

    /// <summary>Whether a slope that nobody gets to is open grass, so that the wood behind it shows how far away it is.</summary>
    protected virtual bool IsMeadow(Vector2 place) => false;

    /// <summary>The height of the land's normal there: trees keep off steep slopes.</summary>
    protected float GetFlatness(Vector2 place) => Place.GetNormal(Place.GetHeight, place.X, place.Y, 2f).Y;

    protected void AddWood()
    {
        for (int i = 0; i < 26000; i++)
        {
            Vector2 place = On(Dice.Range(0f, MathF.Tau), MathF.Sqrt(Dice.Next()) * Farthest);
            if (Dice.Next() > GetWood(place) || GetFlatness(place) < 0.72f)
            {
                continue;
            }

            float away = place.Length();
            AddTree(Choose(place, away), place, Dice.Range(0.75f, 1.3f) * (1f + (0.5f * Tones.Smooth(120f, 250f, away))));
        }
    }

    protected void AddTree(string kind, Vector2 place, float size)
    {
        bool isFar = place.Length() > 95f;
        float shade = Dice.Vary(0.1f), turn = Dice.Range(0f, 360f);
        bool isFarBroad = isFar && !kind.StartsWith("Pine", StringComparison.Ordinal);
        if (!isFar || !IsMeadow(place))
        {
            All.Add(new Growth(kind, place, turn, size, isFarBroad ? shade * 0.82f : shade, Growth.OfTree));
        }
    }

    /// <summary>
    /// A thicket all round the walkable land, just behind where bodies are stopped. Where a road runs through it, boulders
    /// have come down.
    /// </summary>
    protected void AddThicket(float roadZ = float.PositiveInfinity)
    {
        const float Step = 1.35f;
        (Vector2 low, Vector2 high) = (Place.EdgeLow, Place.EdgeHigh);
        Span<Vector2> corners = [low, new(high.X, low.Y), high, new(low.X, high.Y)];
        for (int side = 0; side < 4; side++)
        {
            Vector2 from = corners[side], way = corners[(side + 1) % 4] - from, along = Vector2.Normalize(way);
            var outward = new Vector2(along.Y, -along.X);
            for (float at = 0f; at < way.Length(); at += Step)
            {
                Vector2 place = from + (along * (at + Dice.Range(-0.25f, 0.25f)));
                if (Place.LeadsOut(place))
                {
                    continue;
                }

                if (MathF.Abs(place.Y - roadZ) < 6f)
                {
                    AddToThicket("Boulder", place + (outward * Dice.Range(1f, 1.7f)), Dice.Range(1.3f, 1.9f));
                    continue;
                }

                AddToThicket(Dice.Pick("Thicket1", "Thicket1", "Thicket2", "Thicket3", "Thicket3"),
                    place + (outward * Dice.Range(0.9f, 1.5f)), Dice.Range(1.4f, 1.9f));
                if (Dice.Below(2) == 0)
                {
                    AddToThicket(Dice.Pick("Thicket1", "Thicket3"), place + (outward * Dice.Range(2.4f, 3.2f)),
                        Dice.Range(2f, 2.6f));
                }
            }
        }
    }

    private void AddToThicket(string kind, Vector2 place, float size) =>
        All.Add(new Growth(kind, place, Dice.Range(0f, 360f), size, Dice.Range(0.85f, 1.1f),
            kind == "Boulder" ? Growth.OfStone : Growth.OfBush));

    /// <summary>Pines, green and red broadleaf trees stand in groups of their own; far off the pines rule.</summary>
    private string Choose(Vector2 place, float away)
    {
        bool isFar = away > 118f;
        float chance = Pattern.Fractal((place.X * 0.018f) + 77f, place.Y * 0.018f, 2) + Dice.Range(-0.13f, 0.13f)
            * (isFar ? 0.25f : 0.6f);
        if (chance < (isFar ? 0.64f : 0.5f))
        {
            return Dice.Pick<string>(s_pines);
        }

        if (chance < 0.66f)
        {
            float red = Pattern.Fractal((place.X * 0.03f) + 31f, (place.Y * 0.03f) + 5f, 2);
            return red + Dice.Range(-0.08f, 0.08f) > 0.5f ? "Maple" : "Oak";
        }

        return chance < 0.72f ? Dice.Pick<string>(s_birches) : Dice.Pick("Pine1", "Pine2", "Oak", "Maple", "Birch1", "DeadTree");
    }
}
