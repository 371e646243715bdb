using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Heather, tussocks, boulders, and birches in small groups that lean to the east; hardly a wood far and wide.</summary>
internal sealed class MoorGrowth(Moor moor)
{
    /// <summary>Trees of a sector get another name in the land that is seen from afar: there they are pictures alone.</summary>
    private const string FromAfar = "Afar";

    /// <summary>What is solid keeps off the seams, since ways are found for each sector by itself.</summary>
    private const float SeamMargin = 2.5f;

    private static readonly string[] s_trees = ["MoorBirch1", "MoorBirch2", "Pine1", "Pine2", "Pine3", "DeadTree"];

    /// <summary>Plants that the moor has for itself.</summary>
    public static string Plants => """

            { name: "MoorBirch1", mesh: "Models/MoorBirch1", flatFrom: 70, trunkRadius: 0.16 },
            { name: "MoorBirch2", mesh: "Models/MoorBirch2", flatFrom: 70, trunkRadius: 0.16 },
            { name: "Heather1", mesh: "Models/Heather1", hiddenFrom: 48, shadowUpTo: 0 },
            { name: "Heather2", mesh: "Models/Heather2", hiddenFrom: 48, shadowUpTo: 0 },
            { name: "Heather3", mesh: "Models/Heather3", hiddenFrom: 48, shadowUpTo: 0 },
            { name: "Tussock", mesh: "Models/Tussock", hiddenFrom: 46, shadowUpTo: 0 },
        """;

    public static string PlantsFromAfar => string.Concat(s_trees.Select(tree =>
        $"\n    {{ name: \"{tree}{FromAfar}\", mesh: \"Models/{tree}\", flatFrom: {(IsBirch(tree) ? 70 : 58)}, onlyFlat: true }},"));

    public List<Growth> Grow(Vector2 middle, int seed)
    {
        var all = new List<Growth>();
        var dice = new Dice(seed);
        AddLowPlants(all, dice, middle);
        AddTrees(all, dice, middle);
        AddEdge(all, dice, middle);
        AddScree(all, dice, middle);
        return all;
    }

    /// <summary>All trees of the sectors, and the woods on the slopes beyond.</summary>
    public IEnumerable<Growth> GrowFar(IEnumerable<Growth> near)
    {
        const float Wide = 7f;
        var woods = new ForestMaker(new Dice(99), "Pine1", "Pine2", "Pine3").Plant(126, Wide);
        return near.Where(one => s_trees.Contains(one.Kind))
            .Select(one => one with { Kind = one.Kind + FromAfar, Height = GetHeight(one.Place) - LandWriter.Lowest })
            .Concat(woods.Where(IsInFarWood));
    }

    private static bool IsBirch(string tree) => tree.StartsWith("Moor", StringComparison.Ordinal);

    private static bool IsInFarWood(Growth tree)
    {
        float away = MathF.Max(MathF.Abs(tree.Place.X), MathF.Abs(tree.Place.Y));
        float wood = Pattern.Fractal((tree.Place.X * 0.011f) + 9f, (tree.Place.Y * 0.011f) + 2f, 3);
        return away is > MoorLand.Half + 6f and < 880f && wood + (0.1f * (tree.Shade - 1f)) > 0.53f
            && MoorLand.GetPathDistance(tree.Place) > 7f
            && Place.GetNormal(MoorLand.Far.GetHeight, tree.Place.X, tree.Place.Y, 4f).Y > 0.78f;
    }

    private float GetHeight(Vector2 place) => moor.Land.GetHeight(place.X, place.Y);

    private void AddLowPlants(List<Growth> all, Dice dice, Vector2 middle)
    {
        const float Half = MoorLand.Sector / 2f;
        for (int i = 0; i < 34000; i++)
        {
            Vector2 place = middle + new Vector2(dice.Range(-Half, Half), dice.Range(-Half, Half));
            float chance = dice.Next(), turn = dice.Range(0f, 360f), size = dice.Next(), shade = dice.Range(0.88f, 1.12f);
            float height = GetHeight(place), dryness = MoorLand.GetDryness(place, height);
            if (dryness < 0.1f)
            {
                if (dryness > -0.4f && chance < 0.3f)
                {
                    all.Add(new Growth("Reeds", place, turn, 0.6f + (size * 0.4f), shade));
                }

                continue;
            }

            if (MoorLand.GetPathDistance(place) < 1.3f || moor.IsTaken(place, 0.6f)
                || Vector2.Distance(place, MoorLand.Camp) < 11f)
            {
                continue;
            }

            if (chance < MoorLand.GetHeather(place.X, place.Y, height) * 0.8f)
            {
                string kind = dice.Pick("Heather1", "Heather1", "Heather2", "Heather3");
                all.Add(new Growth(kind, place, turn, 0.75f + (size * 0.7f), shade));
            }
            else if (chance is > 0.4f and < 0.62f)
            {
                all.Add(new Growth("Tussock", place, turn, 0.75f + (size * 0.6f), shade));
            }
            else if (chance > 0.9945f && IsOffSeams(place, middle))
            {
                float large = 0.25f + (size * size * size * 2.1f);
                all.Add(new Growth(dice.Pick("Rock1", "Rock2", "Rock3"), place, turn, large, shade * 1.05f, Growth.OfStone));
            }
        }
    }

    private void AddTrees(List<Growth> all, Dice dice, Vector2 middle)
    {
        const float Reach = 114f;
        for (int group = 0; group < 24; group++)
        {
            Vector2 grove = middle + new Vector2(dice.Range(-Reach, Reach), dice.Range(-Reach, Reach));
            int count = 2 + dice.Below(4);
            string other = dice.Below(7) == 0 ? "DeadTree" : "MoorBirch2";
            for (int i = 0; i < count; i++)
            {
                Vector2 place = grove + new Vector2(dice.Range(-5.5f, 5.5f), dice.Range(-5.5f, 5.5f));
                float height = GetHeight(place), size = dice.Range(0.85f, 1.35f), turn = dice.Range(-14f, 14f),
                    shade = dice.Vary(0.1f);
                if (IsOffSeams(place, middle) && MoorLand.GetDryness(place, height) > 0.2f && !moor.IsTaken(place, 2.5f)
                    && MoorLand.GetPathDistance(place) > 2f && Vector2.Distance(place, MoorLand.Camp) > 15f)
                {
                    all.Add(new Growth(dice.Pick("MoorBirch1", other), place, turn, size, shade, Growth.OfTree));
                }
            }
        }
    }

    /// <summary>Stones lie along the borders of bare rock, so that it breaks out of the grass instead of lying on it.</summary>
    private void AddScree(List<Growth> all, Dice dice, Vector2 middle)
    {
        const float Half = MoorLand.Sector / 2f;
        for (int i = 0; i < 14000; i++)
        {
            Vector2 place = middle + new Vector2(dice.Range(-Half, Half), dice.Range(-Half, Half));
            float size = dice.Next(), turn = dice.Range(0f, 360f), shade = dice.Vary(0.08f);
            float rock = moor.GetCover(place.X, place.Y).Y;
            if (rock is > 0.25f and < 0.75f && Vector2.Distance(place, MoorLand.Mast) > 14f && IsOffSeams(place, middle) && !moor.IsTaken(place, 1.5f)
                && MoorLand.GetPathDistance(place) > 2f)
            {
                all.Add(new Growth(dice.Pick("Rock1", "Rock2"), place, turn, 0.3f + (size * size * 1.4f), shade * 1.05f, Growth.OfStone));
            }
        }
    }

    /// <summary>Boulders where nobody gets on, so that one sees why. The road leads out between them.</summary>
    private void AddEdge(List<Growth> all, Dice dice, Vector2 middle)
    {
        const float Step = 2.1f, Outside = 1.6f, Gap = 4.6f;
        float edge = moor.EdgeHigh.X + Outside;
        for (float at = -edge; at < edge; at += Step)
        {
            foreach (Vector2 place in (ReadOnlySpan<Vector2>)[new(at, -edge), new(at, edge), new(-edge, at), new(edge, at)])
            {
                if (IsOffSeams(place, middle))
                {
                    Vector2 shift = new(dice.Range(-0.7f, 0.7f), dice.Range(-0.7f, 0.7f));

                    // Made also where none is wanted, or all that come after it would look different.
                    var boulder = new Growth("Boulder", place + shift, dice.Range(0f, 360f), dice.Range(1.1f, 2f), dice.Vary(0.1f),
                        Growth.OfStone);
                    if (MoorLand.GetPathDistance(place) > Gap)
                    {
                        all.Add(boulder);
                    }
                }
            }
        }
    }

    private static bool IsOffSeams(Vector2 place, Vector2 middle)
    {
        Vector2 away = Vector2.Abs(place - middle);
        return MathF.Max(away.X, away.Y) < (MoorLand.Sector / 2f) - SeamMargin;
    }
}
