using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The settlement behind its log wall: homes, market and mill round a fire, and all that its people sit on.</summary>
internal sealed class Sawmill : Place
{
    private static readonly Thing[] s_things =
    [
        new("Places/FurnishedMill", -6.5f, 15.5f, 188f, 6f, Name: "FurnishedMill"), new("Props/LogStack", 8f, 19.5f, 14f, 2.4f),
        new("Props/LogStack", 14.6f, 15.2f, 44f, 2.4f), new("Props/BoardStack", 3.4f, 12f, 98f, 1.4f),
        new("Props/BoardStack", 5.3f, 11.9f, 92f, 1.4f), new("Props/SawdustHeap", 2.6f, 16.4f, 0f, 1.3f),
        new("Props/SawdustHeap", 3.7f, 17.8f, 70f, 1.3f), new("Props/Cart", -0.4f, 9.2f, 250f, 1.2f),
        new("Props/Woodcutting", 10.2f, 6f, 40f, 0.5f), new("Props/Woodpile", 9.7f, 7.9f, 236f, 0.9f),

        // Homes: two by the pond, three round the yard.
        new("Places/FurnishedBlueHouse", -15.8f, 2.4f, 96f, 3f, Name: "HealersHouse"),
        new("Places/FurnishedYellowHouse", -16.5f, -6.6f, 70f, 3f, Name: "StoreHouse"),
        new("Places/FurnishedRedHouse", 14.4f, 8.8f, 236f, 3f, Name: "GuestHouse"),
        new("Places/FurnishedBlueHouse", 16f, -4.5f, 280f, 3f, Name: "BergsHouse"),
        new("Places/FurnishedYellowHouse", 7.6f, -15.6f, 334f, 3f, Name: "WardensHouse"),

        // Round the fire.
        new("Props/Campfire", SawmillLand.Fire.X, SawmillLand.Fire.Y, Name: "Campfire"),
        new("Props/Kettle", SawmillLand.Fire.X, SawmillLand.Fire.Y),
        new("Props/Bench", 0.5f, -2.5f, 350f, 0.5f), new("Props/Bench", -2.6f, -0.4f, 82f, 0.5f),
        new("Props/Bench", 2.5f, 0.7f, 254f, 0.5f), new("Props/LogSeat", -0.6f, 2.6f, 168f, 0.6f),
        new("Props/LongTable", 5.6f, -4.4f, 40f, 0.9f), new("Props/Bench", 5f, -5.15f, 40f, 0.4f),
        new("Props/Bench", 6.2f, -3.65f, 220f, 0.4f), new("Props/NoticeBoard", 1.2f, -7.6f, 205f, 0.5f),
        new("Props/LanternRopes", 3.4f, 3f, Name: "LanternRopes"), new("Props/Well", 8f, 1.8f, 30f, 1.3f), new("Props/Bucket", 6.7f, 2.6f),
        new("Props/WashingLine", 7.6f, -9f, 20f, 1.6f),

        // Two who trade, six metres apart.
        new("Props/FoodStand", -8.8f, -6f, 62f, 1.6f), new("Props/GunStand", -8.2f, -12f, 78f, 1.6f),
        new("Props/Barrel", -9.4f, -3.4f, 0f, 0.5f), new("Props/Barrel", -10.1f, -3.9f, 40f, 0.5f),
        new("Props/Crate", -8.2f, -8.8f, 50f, 0.6f, Name: "MarketCrate"), new("Props/SmallCrate", -7.3f, -8.9f, 20f, 0.4f),
        new("Props/Sack", -9.1f, -8.4f, 10f, 0.4f), new("Props/Crate", 1.9f, 9.4f, 50f, 0.6f), new("Props/Barrel", -12.8f, 9.8f, 50f, 0.5f),

        // Where they shoot at boards.
        new("Props/Table", -24.5f, -8.5f, 281f, 0.6f), new("Props/Crate", -24f, -10.4f, 12f, 0.6f, Name: "ShootingCrate"),
        new("Props/LogSeat", -21.6f, -9f, 281f, 0.8f),

        // At the gate.
        new("Props/LogGate", -4f, -25f, 180f, 1f), new("Props/WatchTower", -11.6f, -20f, 20f, 2.4f),
        new("Props/WatchTower", 17f, -12.6f, 312f, 2.4f), new("Props/Crate", -7.6f, -21.6f, 12f, 0.6f, Name: "GateCrate"),
        new("Props/Drum", 0.6f, -21.6f, 0f, 0.5f),
        new("Props/LogStack", 5f, -32f, 100f, 2.4f), new("Props/Cart", -9f, -30f, 35f, 1.2f),
        new("Props/Bench", -0.7f, -20.6f, 262f, 0.5f), new("Props/CarWreck", 13.5f, -18.4f, 130f, 1.9f),
    ];

    public Sawmill()
        : base(s_things)
    {
    }

    public override Vector2 EdgeLow => new(-84f, -72f);

    public override Vector2 EdgeHigh => new(76f, 70f);

    public override string OwnPlants => """

            { name: "Stump1", mesh: "Models/Stump1", hiddenFrom: 60, shadowUpTo: 20, trunkRadius: 0.3, trunkHeight: 0.4 },
            { name: "Stump2", mesh: "Models/Stump2", hiddenFrom: 60, shadowUpTo: 20, trunkRadius: 0.3, trunkHeight: 0.4 },
        """;

    public override float GetHeight(float x, float z) => SawmillLand.GetHeight(x, z);

    public override Vector3 GetCover(float x, float z) => SawmillLand.GetCover(x, z);

    protected override GrowthPlan Grow() => new SawmillGrowth(this);

    protected override void Build(ContentOutput output)
    {
        Template.Has("BuiltUpArea", "center: [-9, 6, 1], size: [64, 16, 52]");
        AddWater(output, "MillPond", SawmillLand.Pond, SawmillLand.PondLevel, 0f, 6f, 9f, 11f, 13f, 15f, 17f, 20f);
        foreach ((float x, float z, float yaw) in (ReadOnlySpan<(float, float, float)>)[(-22f, 8f, 20f), (-28f, 17f, 70f), (-28.5f, 8f, 130f)])
        {
            Add("Props/FloatingLogs", new Vector3(x, SawmillLand.PondLevel, z), yaw);
        }

        for (int i = 0; i < SawmillLand.Puddles.Length; i++)
        {
            Vector2 puddle = SawmillLand.Puddles[i];
            float level = Stand(puddle.X, puddle.Y).Y + (SawmillLand.PuddleDepth * 0.55f);
            AddWater(output, $"Puddle{i + 1}", puddle, level, 0f, 0.5f, 0.9f, 1.2f, 1.5f);
        }

        AddThings();
        AddLogWall(SawmillLand.LogWall.Walk(LogWalls.Length - 0.1f));
        AddRoad(6f, SawmillLand.RoadZ, 8);
        foreach (Trail way in SawmillLand.Boardwalks)
        {
            List<Vector2> places = way.Walk(2.1f);
            for (int i = 0; i < places.Count; i++)
            {
                Vector2 along = i + 1 < places.Count ? places[i + 1] - places[i] : places[i] - places[i - 1];
                Add("Props/Boardwalk", Stand(places[i].X, places[i].Y), MathF.Atan2(along.X, along.Y) * 180f / MathF.PI);
            }
        }
    }

    /// <summary>Its pieces stand upright, each on the lower one of its two ends.</summary>
    private void AddLogWall(List<Vector2> posts)
    {
        for (int i = 0; i + 1 < posts.Count; i++)
        {
            Vector3 start = Stand(posts[i].X, posts[i].Y), to = Stand(posts[i + 1].X, posts[i + 1].Y), way = to - start;
            Add(Pattern.Hash(i, 5) < 0.5f ? "Props/LogWall1" : "Props/LogWall2", start with { Y = MathF.Min(start.Y, to.Y) + 0.05f },
                MathF.Atan2(-way.Z, way.X) * 180f / MathF.PI);
        }
    }
}
