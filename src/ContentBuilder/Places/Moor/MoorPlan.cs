using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What stands where on the moor.</summary>
internal static class MoorPlan
{
    /// <summary>Seen from sectors away, so they belong to none and are always there.</summary>
    public static Thing[] Landmarks { get; } =
    [
        At(MoorLand.Mast, "Props/RadioMast", 0f, 0f, 160f, 2f), At(MoorLand.Camp, "Props/Coach", -7.5f, 4f, 24f, 3f),
        At(MoorLand.Camp, "Props/Banner", 12.6f, 3.6f), At(MoorLand.Camp, "Props/Banner", 12.8f, -3.4f),
        At(MoorLand.Camp, "Props/Banner", -9.6f, 8.4f), At(MoorLand.TollGate, "Props/TollGate", 0f, 0f, -19f, 1.6f),
        At(MoorLand.TollGate, "Props/Banner", -3.6f, 0.6f), At(MoorLand.NorthShaft, "Props/ShaftHead", 0f, 0f, 215f, 1.6f),
        At(MoorLand.SouthShaft, "Props/ShaftHead", 0f, 0f, 290f, 1.6f),
        .. MakeRing(),
    ];

    /// <summary>What comes and goes with the sector in which it stands.</summary>
    public static Thing[] Things { get; } =
    [
        .. MakeCamp(), .. MakeTollGate(),
        new("Props/MoorSignpost", 4f, -7f), At(MoorLand.Mast, "Props/Drum", 4.5f, -4f, 0f, 0.5f),
        At(MoorLand.Mast, "Props/Crate", 3.4f, -5.4f, 20f, 0.6f),

        // Along the road from the valley.
        .. MakeWayPosts(), new("Props/CarWreck", 68f, -326f, 40f, 1.9f),
        new("Props/Drum", 65.4f, -323f, 0f, 0.5f), new("Props/StandingStone2", 44f, -268f, 30f, 1.2f),
        new("Props/FallenStone", 47f, -262f, 100f, 1.2f), .. MakeFire(-42f, -232f, 25f), new("Props/Cart", 66f, -198f, 70f, 1.2f),
        .. MakePeat(-86f, -262f, 15f), new("Props/CarWreck", -94f, -176f, 250f, 1.9f),

        // Round both shafts lies what came out of them.
        .. MakeShaftYard(MoorLand.NorthShaft, 215f), .. MakeShaftYard(MoorLand.SouthShaft, 290f),
        new("Props/CarWreck", 304f, -172f, 110f, 1.9f), new("Props/Drum", 306.6f, -170.4f, 0f, 0.5f),
        new("Props/StandingStone1", 334f, -300f, 20f, 1.2f), new("Props/StandingStone3", 338f, -296f, 70f, 1.2f),
        .. MakeRow(262f, 318f, 24f), new("Props/DeadTree", 214f, 330f, 0f, 0.8f),

        // A shepherd's hut, and what he burnt.
        At(MoorLand.Shepherd, "Props/Shed", 0f, 0f, 250f, 2.6f),
        At(MoorLand.Shepherd, "Props/Woodpile", 4.6f, -2.4f, 250f, 0.9f),
        At(MoorLand.Shepherd, "Props/ChoppingBlock", -4.4f, -3.4f, 0f, 0.4f),
        At(MoorLand.Shepherd, "Props/Trough", -6f, 3.6f, 30f, 0.7f),
        At(MoorLand.Shepherd, "Props/LogSeat", -4.8f, -0.4f, 340f, 0.8f),
        .. MakePeat(196f, -12f, 60f), new("Props/Cart", 330f, -66f, 200f, 1.2f),

        // The north: cut turf, and a row of stones that leads nowhere.
        .. MakePeat(34f, 284f, 0f), .. MakePeat(-72f, 206f, 40f), .. MakeRow(-60f, 336f, -12f),
        new("Props/Wagon", 82f, 176f, 80f, 1.2f), new("Props/Track", 82f, 176f, 80f),

        // The west, where it is deep.
        new("Props/BellPost", -227f, 44f, 200f, 0.4f), new("Props/StandingStone1", -300f, 96f, 60f, 1.2f),
        new("Props/FallenStone", -296f, 91f, 20f, 1.2f), .. MakePeat(-180f, -62f, 80f),
        new("Props/CarWreck", -322f, -60f, 20f, 1.9f),
        .. MakeFire(-262f, 232f, 130f), new("Props/StandingStone3", -190f, 322f, 10f, 1.2f),
        new("Props/Barrel", -204f, 74f, 0f, 0.5f),
        .. MakePeat(-246f, -300f, 30f), .. MakeRow(-310f, -210f, 70f), new("Props/Crate", -186f, -222f, 30f, 0.6f),
        new("Props/Drum", -184.6f, -223f, 0f, 0.5f),
    ];

    private static Thing At(Vector2 middle, string template, float x, float z, float yaw = 0f, float shade = 0f)
    {
        return new Thing(template, middle.X + x, middle.Y + z, yaw, shade);
    }

    /// <summary>Eight of nine stones on the knoll, two that have fallen.</summary>
    private static IEnumerable<Thing> MakeRing()
    {
        const float Radius = 7.2f;
        for (int i = 0; i < 9; i++)
        {
            if (i != 7)
            {
                float turn = (i * MathF.Tau / 9f) + 0.2f;
                yield return At(MoorLand.Ring, $"Props/StandingStone{1 + (i * 2 % 3)}", MathF.Cos(turn) * Radius,
                    MathF.Sin(turn) * Radius, 90f - (turn * 180f / MathF.PI) + (i * 7f), 1.2f);
            }
        }

        yield return At(MoorLand.Ring, "Props/FallenStone", 5.2f, -7f, 30f, 1.2f);
        yield return At(MoorLand.Ring, "Props/FallenStone", -0.5f, 0f, 100f, 1.2f);
    }

    /// <summary>They lead from the road to the toll gate, on the left of the path. Two have fallen.</summary>
    private static Thing[] MakeWayPosts() =>
    [
        new("Props/WayPost", 53f, -354f, 170f, 0.3f), new("Props/WayPost", 48.6f, -324f, 40f, 0.3f),
        new("Props/WayPost", 46f, -294f, 115f, 0.3f), new("Props/FallenWayPost", 52f, -236f, 200f, 0.3f),
        new("Props/WayPost", 52.6f, -206f, 75f, 0.3f), new("Props/WayPost", 47.6f, -174f, 300f, 0.3f),
        new("Props/FallenWayPost", 43.6f, -144f, 130f, 0.3f), new("Props/WayPost", 39.6f, -114f, 20f, 0.3f),
    ];

    private static IEnumerable<Thing> MakeCamp()
    {
        ReadOnlySpan<(string Template, float X, float Z, float Yaw, float Shade)> things =
        [
            ("CarWreck", 6.5f, -8.5f, 300f, 1.9f), ("CarWreck", 8.6f, 8.8f, 60f, 1.9f), ("Tarp1", -1.5f, 8.6f, 170f, 2.4f),
            ("Tarp2", -4.5f, -7f, 32f, 2.4f), ("Tent", 3.4f, 6.4f, 205f, 1.6f), ("DrumFire", 0.6f, 0.5f, 0f, 0.5f),
            ("DrumFire", 10.8f, 2.6f, 0f, 0.5f), ("LogSeat", -1.2f, 1.3f, 70f, 0.8f), ("Crate", 1.7f, -1.7f, 20f, 0.6f),
            ("Crate", -0.3f, -3f, 60f, 0.6f), ("SmallCrate", 2.6f, -2.2f, 50f, 0.4f), ("Drum", -4.2f, 1.6f, 0f, 0.5f),
            ("Drum", -4.4f, 0.8f, 40f, 0.5f), ("Barrel", -5.2f, -3.4f, 0f, 0.5f), ("Table", 1.9f, 3.1f, 15f, 0.7f),
        ];
        var all = new List<Thing>();
        foreach ((string template, float x, float z, float yaw, float shade) in things)
        {
            all.Add(At(MoorLand.Camp, "Props/" + template, x, z, yaw, shade));
        }

        // Barricades in a bow on the side from which people come, with a gap at the path.
        for (float angle = -64f; angle < 70f; angle += 10.6f)
        {
            if (angle is <= -8f or >= 10f)
            {
                (float sine, float cosine) = MathF.SinCos(angle * MathF.PI / 180f);
                bool isAtGap = angle is > -12f and < 12f;
                string piece = isAtGap ? "Props/BarricadeCorner" : PickBarricade((int)angle);
                all.Add(At(MoorLand.Camp, piece, cosine * 14.5f, sine * 14.5f, 270f - angle, 0.4f));
            }
        }

        return all;
    }

    private static string PickBarricade(int place) => Pattern.Hash(place, 3) < 0.5f ? "Props/Barricade1" : "Props/LowBarricade";

    /// <summary>Who takes the toll has a fire, a seat and something to hide behind.</summary>
    private static Thing[] MakeTollGate()
    {
        Vector2 gate = MoorLand.TollGate;
        return
        [
            At(gate, "Props/BarricadeCorner", 2.9f, -1.2f, -24f, 0.4f), At(gate, "Props/LowBarricade", 5.4f, -0.2f, -34f, 0.4f),
            At(gate, "Props/BarricadeCorner", -5.8f, 1.6f, -10f, 0.4f), At(gate, "Props/Barricade1", -8.3f, 1.4f, 2f, 0.4f),
            At(gate, "Props/DrumFire", -4.4f, 4.4f, 0f, 0.5f), At(gate, "Props/LogSeat", -5.8f, 5.4f, 60f, 0.8f),
            At(gate, "Props/Crate", 4f, 2.6f, 20f, 0.6f), At(gate, "Props/Barrel", 5.2f, 2.2f, 0f, 0.5f),
        ];
    }

    /// <summary>Somebody slept here, and meant to come back.</summary>
    private static Thing[] MakeFire(float x, float z, float yaw)
    {
        var middle = new Vector2(x, z);
        return
        [
            At(middle, "Props/Tent", -3.2f, 0.6f, yaw, 1.6f), At(middle, "Props/Campfire", 0f, 0f),
            At(middle, "Props/LogSeat", 1.6f, 0.4f, 80f, 0.8f),
            At(middle, "Props/Sack", -1.8f, 2f, 40f, 0.4f), At(middle, "Props/SmallCrate", 1.2f, -1.9f, 30f, 0.4f),
        ];
    }

    private static Thing[] MakePeat(float x, float z, float yaw)
    {
        var middle = new Vector2(x, z);
        return
        [
            At(middle, "Props/PeatStack", 0f, 0f, yaw, 0.9f), At(middle, "Props/PeatStack", 2.2f, 2.1f, yaw + 6f, 0.9f),
            At(middle, "Props/PeatStack", -1.9f, 2.6f, yaw - 8f, 0.9f),
        ];
    }

    private static IEnumerable<Thing> MakeRow(float x, float z, float yaw)
    {
        (float sine, float cosine) = MathF.SinCos(yaw * MathF.PI / 180f);
        for (int i = 0; i < 5; i++)
        {
            string template = i == 3 ? "Props/FallenStone" : $"Props/StandingStone{1 + (i % 3)}";
            yield return new Thing(template, x + (cosine * i * 6.4f), z + (sine * i * 6.4f), 20f + (i * 31f), 1.2f);
        }
    }

    private static Thing[] MakeShaftYard(Vector2 shaft, float yaw)
    {
        (float sine, float cosine) = MathF.SinCos(yaw * MathF.PI / 180f);
        Thing Beside(string template, float right, float ahead, float turn, float shade) =>
            At(shaft, template, (cosine * right) + (sine * ahead), (cosine * ahead) - (sine * right), yaw + turn, shade);
        return
        [
            Beside("Props/Wagon", 4.2f, 0.8f, 12f, 1.2f), Beside("Props/Track", 4.2f, 0.8f, 12f, 0f),
            Beside("Props/StoneSlabs", -4.4f, -1.6f, 40f, 1.1f),
            Beside("Props/StoneBlock2", -3.4f, 1.9f, 70f, 0.7f), Beside("Props/Drum", 3.2f, 3.4f, 0f, 0.5f),
            Beside("Props/LampPost", -2.4f, 3f, 130f, 0f),
        ];
    }
}
