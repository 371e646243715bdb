using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What people made: fences, road and pond, besides the things of its list. It becomes the template "Places/Farm", which a level places as a whole.
/// </summary>
internal sealed class Farm : Place
{
    public override Vector2 EdgeLow => new(-118f);

    public override Vector2 EdgeHigh => new(118f);

    protected override Dictionary<string, Vector2> Spots => new()
    {
        ["ShedFloor"] = FarmLand.ShedFloor, ["Barn"] = FarmLand.Barn, ["Tent"] = FarmLand.Tent,
    };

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
        (int column, int row) = land.FindPoint(FarmLand.House);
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

        // Along the road, on both sides of the gate. By the holes in it come the wolves.
        AddFence(new Trail(new(-10.2f, -86f), new(-60f, -87f)).Walk(Fences.Length), _ => true,
            static place => place.X is < -17f and > -22f);
        AddFence(new Trail(new(-5.8f, -86f), new(44f, -87f)).Walk(Fences.Length), _ => true,
            static place => place.X is > 1f and < 6f);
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
