using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What the old quarry has besides the things of its list: walls, pool, tracks, fences and road. It becomes the template
/// "Places/Quarry".
/// </summary>
internal class Quarry : Place
{
    /// <summary>Below the stone that hangs from the derrick.</summary>
    private static readonly Vector2 s_load = new(0.25f, 6.2f);

    public override Vector2 EdgeLow => new(-48f, -66f);

    public override Vector2 EdgeHigh => new(48f, 46f);

    /// <summary>Pale stone, dust and dry grass.</summary>
    public override Ground[] Grounds =>
    [
        new(0x53623B, 0x747449, 0.8f), new(0x6C675E, 0x7A746A, Grit: 0.35f), new(0x594C3F, 0x6B5C4B, Grit: 0.3f),
        new(0x4A4A30, 0x565136, 0.25f),
    ];

    public override string OwnPlants => """

            { name: "Gravel1", mesh: "Models/Gravel1", hiddenFrom: 26, shadowUpTo: 0 },
            { name: "Gravel2", mesh: "Models/Gravel2", hiddenFrom: 26, shadowUpTo: 0 },
            { name: "Rock1", mesh: "Models/Rock1", hiddenFrom: 70, shadowUpTo: 30, trunkRadius: 0.75, trunkHeight: 0.8, isStone: true },
            { name: "Rock2", mesh: "Models/Rock2", hiddenFrom: 60, shadowUpTo: 26, trunkRadius: 0.7, trunkHeight: 0.8, isStone: true },
            { name: "Rock3", mesh: "Models/Rock3", hiddenFrom: 60, shadowUpTo: 26, trunkRadius: 0.7, trunkHeight: 0.8, isStone: true },
        """;

    protected override Dictionary<string, Vector2> Spots => new()
    {
        ["Gate"] = new Vector2(-6f, QuarryLand.GateZ), ["Hut"] = QuarryLand.Hut, ["Burning"] = QuarryLand.Burning,
        ["Poisoned"] = QuarryLand.Poisoned, ["Crackling"] = QuarryLand.Crackling, ["Pressing"] = QuarryLand.Pressing,
    };

    /// <inheritdoc/>
    public override bool IsTaken(Vector2 place, float margin = 1.5f) =>
        Vector2.Distance(place, s_load) < 3f || base.IsTaken(place, margin);

    public override float GetHeight(float x, float z) => QuarryLand.GetHeight(x, z);

    public override Vector3 GetCover(float x, float z) => QuarryLand.GetCover(x, z);

    protected override GrowthPlan Grow() => new QuarryGrowth(this);

    protected override void Build(ContentOutput output)
    {
        AddWater(output, "Pool", QuarryLand.Pool, QuarryLand.PoolLevel, 0f, 4f, 5.5f, 7f, 8.5f, 10f, 12f);
        for (int i = 0; i < QuarryFaces.Count; i++)
        {
            if (!QuarryFaces.IsMouth(i))
            {
                new PropWriter(output).Write("Props", QuarryFaces.Make(i, (x, z) => Stand(x, z).Y));
            }
        }

        AddWorks();
    }

    /// <summary>
    /// Between the ramp and the wall beside it there is no room for a slope of the land, which would come through the wall. The gap is
    /// filled as high as the ramp.
    /// </summary>
    protected override void Dig(HeightGrid land)
    {
        foreach (Vector2 place in (ReadOnlySpan<Vector2>)[new(-30f, 2f), new(-30f, 4f), new(-32f, 4f), new(-30f, 6f)])
        {
            (int column, int row) = land.FindPoint(place);
            land[column, row] = QuarryLand.Bench * QuarryLand.GetRampShare(place);
        }
    }

    /// <summary>Adds all but the water.</summary>
    protected void AddWorks()
    {
        for (int i = 0; i < QuarryFaces.Count; i++)
        {
            if (!QuarryFaces.IsMouth(i))
            {
                Add(QuarryFaces.GetTemplate(i), Vector3.Zero);
            }
        }

        AddThings();
        for (int i = 0; i < 7; i++)
        {
            Add("Props/Track", Stand(-13f, -5f + (i * Quarrying.TrackLength)));
        }

        AddFence(new Trail(new(-8.2f, QuarryLand.GateZ), new(-44f, -51f)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(-3.8f, QuarryLand.GateZ), new(42f, -51f)).Walk(Fences.Length), _ => true);
        AddRoad(-6f, QuarryLand.RoadZ, 7);
    }
}
