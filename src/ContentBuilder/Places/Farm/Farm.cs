using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Where everything stands that people made. It becomes the template "Places/Farm", which a level places as a whole.
/// </summary>
internal sealed class Farm : Place
{
    private static readonly Thing[] s_things =
    [
        new("Places/FurnishedFarmhouse", 12f, 30f, 180f, 6f, Name: "FurnishedFarmhouse"),
        new("Places/FurnishedShed", FarmLand.ShedFloor.X, FarmLand.ShedFloor.Y, 200f, 2.6f, Name: "FurnishedShed"),
        new("Places/FurnishedBarn", FarmLand.Barn.X, FarmLand.Barn.Y, 222f, 5f, Name: "FurnishedBarn"),
        new("Props/Well", 2.6f, 24f, 18f, 1.3f),
        new("Props/CarWreck", 34f, 10.5f, 222f, 1.9f),
        new("Props/Cart", 18.8f, 20.6f, 118f, 1.2f),
        new("Props/Woodpile", 21.6f, 33f, 90f, 0.9f),
        new("Props/ChoppingBlock", 22.6f, 30.4f, 20f, 0.5f),

        // The yard.
        new("Props/Barrel", 5.9f, 26.3f, 0f, 0.5f), new("Props/Barrel", 6.3f, 27.2f, 40f, 0.5f),
        new("Props/Crate", 18.2f, 25.4f, 12f, 0.6f, Name: "YardCrate"),
        new("Props/SmallCrate", 19.1f, 25.9f, 40f, 0.4f), new("Props/Crate", 18.5f, 26.6f, -6f, 0.6f),
        new("Props/Bucket", 3.9f, 23.1f),
        new("Props/Crate", 25.1f, 15f, 24f, 0.6f, Name: "ShedCrate"),
        new("Props/Drum", 25.3f, 13.6f, 0f, 0.5f), new("Props/Drum", 26f, 13.1f, 50f, 0.5f),
        new("Props/Sack", 24.3f, 16f, 10f, 0.4f),
        new("Props/LampPost", 3.4f, 13.4f, 75f, Name: "YardLamp"),

        // The field.
        new("Props/HayBale", 26f, -22f, 30f, 1f), new("Props/HayBale", 29.5f, -6f, 105f, 1f), new("Props/HayBale", 33f, -28f, 70f,
        1f),
        new("Props/HayBale", 34.5f, -13f, 10f, 1f),
        new("Props/HayBale", 24.5f, -3f, 85f, 1f),

        // The camp.
        new("Fields/SmallPoisonedField", -18f, 18f, 144f, Clearing: 3.5f, Name: "SmallPoisonedField"),
        new("Props/Campfire", -5.5f, 1f, Name: "Campfire"), new("Props/LogSeat", -7.4f, 1.5f, 104f, 0.8f),
        new("Props/LogSeat", -5f, 3f, 8f, 0.8f),
        new("Props/Tent", FarmLand.Tent.X, FarmLand.Tent.Y, 143f, 1.6f), new("Props/SmallCrate", -6.9f, 4.2f, 30f, 0.4f),
        new("Props/Pack", -7.4f, 3.2f, 115f, 0.3f, Name: "Pack"),

        // At the road and on the way.
        new("Props/Gate", -8f, -86f, Name: "Gate"), new("Props/LampPost", -4.9f, -85f, 200f, Name: "GateLamp"),
        new("Props/NoticeBoard", -12.2f, -84f, 24f, 0.5f),
        new("Props/DriveSignpost", 3.9f, -9.5f, 0f, 0f), new("Props/YardSignpost", -0.6f, 15.6f, 0f, 0f),

        // The hunter's stand in the wood.
        new("Props/Lookout", 2f, 94f, 180f, 2f), new("Props/SmallCrate", 4.6f, 92f, 10f, 0.4f, Name: "LookoutCrate"),
        new("Props/LogSeat", -1.4f, 89f, 60f, 0.8f),
    ];

    public Farm()
        : base(s_things)
    {
    }

    public override Vector2 EdgeLow => new(-118f);

    public override Vector2 EdgeHigh => new(118f);

    public override float GetHeight(float x, float z) => FarmLand.GetHeight(x, z);

    public override Vector3 GetCover(float x, float z) => FarmLand.GetCover(x, z);

    protected override GrowthPlan Grow() => new FarmGrowth(this);

    protected override void Build(ContentOutput output)
    {
        AddWater(output, "Pond", FarmLand.Pond, FarmLand.PondLevel, 0f, 8f, 13f, 15f, 17f, 19f, 21f, 23f, 25f, 27f, 30f);
        AddThings();
        AddFences();
        AddRoad(-8f, FarmLand.RoadZ, 8);
    }

    /// <summary>The land lies below the house's cellar; the slope up from there is hidden by its foundation.</summary>
    protected override void Dig(HeightGrid land)
    {
        int column = (int)MathF.Round((FarmLand.House.X + land.Half) / land.Cell),
            row = (int)MathF.Round((FarmLand.House.Y + land.Half) / land.Cell);
        float depth = land[column, row] - 2.7f;
        for (int i = 0; i < 9; i++)
        {
            land[column - 1 + (i % 3), row - 1 + (i / 3)] = depth;
        }
    }

    private void AddFences()
    {
        AddFence(FarmLand.Drive.Walk(Fences.Length, 2.8f), place => place.Y is > -80f and < -36f);
        AddFence(FarmLand.Drive.Walk(Fences.Length, 2.8f), place => place.Y is > -30f and < 8f);
        AddFence(FarmLand.Drive.Walk(Fences.Length, -2.8f), place => place.Y is > -82f and < -52f);
        AddFence(FarmLand.Drive.Walk(Fences.Length, -2.8f), place => place.Y is > -46f and < -8f);
        AddFence(FarmLand.Drive.Walk(Fences.Length, -3.4f), place => place.Y is > 6f and < 13f);

        // Half round the yard, behind the house.
        var yard = new List<Vector2>();
        for (float angle = 0.1f; angle < 2.9f; angle += Fences.Length / 17f)
        {
            yard.Add(FarmLand.House + (new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * 17f));
        }

        AddFence(yard, _ => true);

        // Along the road, on both sides of the gate.
        AddFence(new Trail(new(-10.2f, -86f), new(-60f, -87f)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(-5.8f, -86f), new(44f, -87f)).Walk(Fences.Length), _ => true);
        AddFieldFence();
    }

    private void AddFieldFence()
    {
        (Vector2 low, Vector2 high) = (FarmLand.FieldLow, FarmLand.FieldHigh);
        const float GateAt = -12f;
        Add("Props/Gate", Stand(low.X, GateAt), 90f);
        AddFence(new Trail(new(low.X, GateAt + 2.2f), new(low.X, high.Y)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(low.X, high.Y), new(high.X, high.Y)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(high.X, high.Y), new(high.X, low.Y)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(high.X, low.Y), new(low.X, low.Y)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(low.X, low.Y), new(low.X, GateAt - 2.2f)).Walk(Fences.Length), _ => true);
    }
}
