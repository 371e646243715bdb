using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Where everything stands in the old quarry. It becomes the template "Places/Quarry".</summary>
internal class Quarry : Place
{
    /// <summary>Below the stone that hangs from the derrick.</summary>
    private static readonly Vector2 s_load = new(0.25f, 6.2f);

    private static readonly Thing[] s_things =
    [
        new("Props/Derrick", 4f, 2f, 318f, 1.4f),
        new("Props/Wagon", -13f, 7.5f, 0f, 1.2f), new("Props/Wagon", -10.2f, -8.5f, 64f, 1.2f),
        new("Props/Track", -10.2f, -8.5f, 64f),
        new("Places/FurnishedShed", QuarryLand.Hut.X, QuarryLand.Hut.Y, 196f, 2.6f, Name: "FurnishedShed"),

        // Somebody still keeps the lamps.
        new("Props/LampPost", 1.2f, 0.2f, 120f, Name: "PitLamp"), new("Props/LampPost", 11f, -17.2f, 230f, Name: "HutLamp"),

        // Stones that wait for a cart, some of them as steps.
        new("Props/StoneBlock1", -3.4f, 13.6f, 12f, 0.9f), new("Props/StoneBlock1", -1.6f, 14.4f, 24f, 0.9f),
        new("Props/StoneBlock2", -3.2f, 11.9f, 70f, 0.7f), new("Props/StoneBlock1", 6.5f, -7f, 80f, 0.9f),
        new("Props/StoneBlock2", 8.2f, -6.1f, 20f, 0.7f), new("Props/StoneSlabs", 5.4f, -4.6f, 100f, 1.1f),
        new("Props/StoneSlabs", -6.4f, -14f, 8f, 1.1f), new("Props/StoneBlock1", 24.5f, 1.5f, 40f, 0.9f),
        new("Props/StoneBlock2", -9.6f, -40f, 10f, 0.7f), new("Props/StoneBlock1", 1.4f, -35.5f, 75f, 0.9f),
        new("Props/StoneBlock2", 2.6f, -33.8f, 30f, 0.7f), new("Props/Cart", 3.2f, -30.6f, 196f, 1.2f),
        new("Props/StoneBlock1", -18f, 19.5f, 130f, 0.9f),

        // The cutters' hut and the fire before it.
        new("Props/Campfire", 9.2f, -20.4f), new("Props/LogSeat", 7.4f, -19.2f, 58f, 0.8f),
        new("Props/LogSeat", 9.8f, -18.1f, 172f, 0.8f), new("Props/Sack", 11.4f, -22.2f, 30f, 0.4f),
        new("Props/SmallCrate", 11.8f, -19.6f, 24f, 0.4f, Name: "HutCrate"),
        new("Props/Barrel", 11.7f, -26.4f, 0f, 0.5f),
        new("Props/Drum", 17.4f, -23f, 0f, 0.5f), new("Props/Woodpile", 15.6f, -22.1f, 196f, 0.9f),

        // Up on the bench.
        new("Props/Crate", -28.6f, 18.4f, 35f, 0.6f, Name: "BenchCrate"), new("Props/Barrel", -29.6f, 17.2f, 0f, 0.5f),

        // The raiders' post on the wide bench: they sit in the east, and whoever comes up the ramp comes from the west.
        new("Props/StoneCover", -12.5f, 31.4f, 82f, 1f), new("Props/StoneCover", -9.2f, 34.8f, 100f, 1f),
        new("Props/StoneWall", -4.4f, 35.3f, 93f, 1.6f),
        new("Props/StoneCover", 0.6f, 33.2f, 92f, 1f), new("Props/SlabCover", 2.6f, 36.8f, 78f, 1.1f),
        new("Props/WoodCover", 5.2f, 31.8f, 100f, 0.9f), new("Props/StoneCover", 7.6f, 35f, 88f, 1f),
        new("Props/BarricadeCorner", 10.2f, 33.2f, 84f, 1f), new("Props/BarricadeCorner", -0.6f, 38f, 96f, 1f),
        new("Props/Tent", 15.2f, 35.6f, 262f, 1.6f),
        new("Props/Campfire", 12.4f, 35.2f), new("Props/LogSeat", 12.2f, 37.2f, 175f, 0.8f),
        new("Props/Barrel", 14.6f, 32.4f, 0f, 0.5f), new("Props/Sack", 10.8f, 37.6f, 70f, 0.4f),
        new("Props/FuelCanister", 6.3f, 36.4f, 0f, 0.3f), new("Props/FuelCanister", 9.2f, 31.2f, 0f, 0.3f),

        // Konrad keeps his books at the head of the ramp.
        new("Props/Table", -30.4f, 13.1f, 75f, 0.7f, 2.6f), new("Props/Chair", -31.2f, 14.6f, 200f, 0.4f),

        // What the cutters dug too deep for.
        new("Fields/BurningField", QuarryLand.Burning.X, QuarryLand.Burning.Y, 180f, Clearing: 5f, Name: "BurningField"),
        new("Fields/PoisonedField", QuarryLand.Poisoned.X, QuarryLand.Poisoned.Y, 250f, Clearing: 5f, Name: "PoisonedField"),
        new("Fields/CracklingField", QuarryLand.Crackling.X, QuarryLand.Crackling.Y, 120f, Clearing: 5f, Name: "CracklingField"),
        new("Fields/PressingField", QuarryLand.Pressing.X, QuarryLand.Pressing.Y, 60f, Clearing: 5f, Name: "PressingField"),

        // At the road.
        new("Props/Gate", -6f, QuarryLand.GateZ, Name: "Gate"), new("Props/LampPost", -3f, -48.8f, 200f, 0f),
        new("Props/QuarrySignpost", -2.6f, -56f, 0f, 0f),
    ];

    public Quarry()
        : this(s_things)
    {
    }

    protected Quarry(Thing[] things)
        : base(things)
    {
    }

    protected static IEnumerable<Thing> AllThings => s_things;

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

    /// <summary>All but the water.</summary>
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
