/*
 * Sets up the quarry on the given heights: the pool, the listed things, a line of track, two
 * fences, the road and the walls at the edge. The constructor does it all through the helpers of
 * PlacePlan, and the finished tree is read from Place. The list is static, so Shades and IsTaken
 * answer from it without a plan being built.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Where everything stands in the old quarry. It becomes the template "Places/Quarry".</summary>
internal sealed class QuarryPlan : PlacePlan
{
    /// <summary>
    /// The order decides the names, as Count numbers repeats: the wagons become "Wagon" and
    /// "Wagon2". Shade also widens the room IsTaken keeps free: 1.5 + 2.6 * 1.4 = 5.14 round the
    /// shed, and still 1.5 round the campfire with its 0.
    /// </summary>
    private static readonly (string Template, float X, float Z, float Yaw, float Shade)[] s_things =
    [
        ("Props/Derrick", 4f, 2f, 318f, 1.4f),
        ("Props/Wagon", -13f, 7.5f, 0f, 1.2f), ("Props/Wagon", -10.2f, -8.5f, 64f, 1.2f),
        ("Props/Shed", QuarryLand.Hut.X, QuarryLand.Hut.Y, 196f, 2.6f), ("Props/Workbench", 15.64f, -24.29f, 196f, 0f),

        // Stones that wait for a cart, some of them as steps.
        ("Props/StoneBlock1", -3.4f, 13.6f, 12f, 0.9f), ("Props/StoneBlock1", -1.6f, 14.4f, 24f, 0.9f),
        ("Props/StoneBlock2", -3.2f, 11.9f, 70f, 0.7f), ("Props/StoneBlock1", 6.5f, -7f, 80f, 0.9f),
        ("Props/StoneBlock2", 8.2f, -6.1f, 20f, 0.7f), ("Props/StoneSlabs", 5.4f, -4.6f, 100f, 1.1f),
        ("Props/StoneSlabs", -6.4f, -14f, 8f, 1.1f), ("Props/StoneBlock1", 24.5f, 1.5f, 40f, 0.9f),
        ("Props/StoneBlock2", -9.6f, -40f, 10f, 0.7f), ("Props/StoneBlock1", 1.4f, -35.5f, 75f, 0.9f),
        ("Props/StoneBlock2", 2.6f, -33.8f, 30f, 0.7f), ("Props/Cart", 3.2f, -30.6f, 196f, 1.2f),
        ("Props/StoneBlock1", -18f, 19.5f, 130f, 0.9f),

        // The cutters' hut and the fire before it.
        ("Props/Campfire", 9.2f, -20.4f, 0f, 0f), ("Props/LogSeat", 7.4f, -19.2f, 58f, 0.8f),
        ("Props/LogSeat", 9.8f, -18.1f, 172f, 0.8f), ("Props/Sack", 11.4f, -22.2f, 30f, 0.4f),
        ("Props/SmallCrate", 11.8f, -19.6f, 24f, 0.4f), ("Props/Barrel", 11.7f, -26.4f, 0f, 0.5f),
        ("Props/Drum", 17.4f, -23f, 0f, 0.5f), ("Props/Woodpile", 15.6f, -22.1f, 196f, 0.9f),

        // Up on the bench.
        ("Props/Crate", -28.6f, 18.4f, 35f, 0.6f), ("Props/Barrel", -29.6f, 17.2f, 0f, 0.5f),

        // At the road.
        ("Props/Gate", -6f, QuarryLand.GateZ, 0f, 0f), ("Props/LampPost", -3f, -48.8f, 200f, 0f),
        ("Props/NoticeBoard", -10.4f, -47.4f, 20f, 0.5f), ("Props/Signpost", -2.6f, -56f, 10f, 0f),
    ];

    public QuarryPlan(HeightGrid land)
        : base("Quarry", land)
    {
        // Stands at the water's level, not on the ground as the rest does.
        Place.With(new Part("Pool") { Template = "Props/Pool",
            Position = new Vector3(QuarryLand.Pool.X, QuarryLand.PoolLevel, QuarryLand.Pool.Y) });
        Add(s_things);
        // Each piece takes its own ground height but no lean, as it does not go through Add.
        for (int i = 0; i < 7; i++)
        {
            Place.With(new Part(Count("Props/Track")) { Template = "Props/Track",
                Position = Stand(-13f, -5f + (i * Quarrying.TrackLength)) });
        }

        // Two runs that start 2.2 to either side of the gate's middle at -6, which leaves the
        // opening free.
        AddFence(new Trail(new(-8.2f, QuarryLand.GateZ), new(-44f, -51f)).Walk(Fences.Length), _ => true);
        AddFence(new Trail(new(-3.8f, QuarryLand.GateZ), new(42f, -51f)).Walk(Fences.Length), _ => true);
        AddRoad(-6f, QuarryLand.RoadZ, 7);
        AddEdge(QuarryLand.EdgeLow, QuarryLand.EdgeHigh);
    }

    public static IEnumerable<Vector3> Shades => GetShades(s_things);

    /// <summary>
    /// Knows only the listed things, not pool, track, fences or road.
    /// </summary>
    public static bool IsTaken(Vector2 place) => IsTaken(s_things, place);
}
