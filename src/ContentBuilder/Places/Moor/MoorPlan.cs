/*
 * Turns a spot on the moor and a yaw in degrees into the things of a group. List ties names to
 * spots and to the methods that make the groups. Nothing is made until such a method is called,
 * and ring, barricades and stone row come one by one as their result is enumerated. At adds
 * offsets to the middle, while the stone row reckons its own positions.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Groups of things on the moor, which its lists name.</summary>
internal static class MoorPlan
{
    /// <summary>
    /// Ring and Barricades drop the yaw they are given, so they can't be turned from outside.
    /// </summary>
    public static ThingList List { get; } = new()
    {
        Spots = new Dictionary<string, Vector2>
        {
            ["Mast"] = MoorLand.Mast, ["Camp"] = MoorLand.Camp, ["TollGate"] = MoorLand.TollGate, ["Ring"] = MoorLand.Ring,
            ["Shepherd"] = MoorLand.Shepherd, ["NorthShaft"] = MoorLand.NorthShaft, ["SouthShaft"] = MoorLand.SouthShaft,
        },
        Groups = new Dictionary<string, Func<Vector2, float, IEnumerable<Thing>>>
        {
            ["Ring"] = (at, _) => MakeRing(at), ["Barricades"] = (at, _) => MakeBarricades(at), ["Resting"] = MakeRestingPlace,
            ["Peat"] = MakePeat, ["StoneRow"] = MakeRow, ["ShaftYard"] = MakeShaftYard,
        },
    };

    /// <summary>
    /// Offsets run along the world's axes and don't turn with yaw. The Y of the middle is the
    /// land's z.
    /// </summary>
    private static Thing At(Vector2 middle, string template, float x, float z, float yaw = 0f, float shade = 0f)
    {
        return new Thing(template, middle.X + x, middle.Y + z, yaw, shade);
    }

    /// <summary>Eight of nine stones on the knoll, two that have fallen.</summary>
    private static IEnumerable<Thing> MakeRing(Vector2 middle)
    {
        const float Radius = 7.2f;
        for (int i = 0; i < 9; i++)
        {
            if (i != 7)
            {
                float turn = (i * MathF.Tau / 9f) + 0.2f;
                // The templates go round as 1, 3, 2. A yaw of 90 less the turn looks straight
                // outward, and each stone is twisted 7 degrees more than the last.
                yield return At(middle, $"Props/StandingStone{1 + (i * 2 % 3)}", MathF.Cos(turn) * Radius,
                    MathF.Sin(turn) * Radius, 90f - (turn * 180f / MathF.PI) + (i * 7f), 1.2f);
            }
        }

        // Lies near the gap of stone 7, which would stand at about (2.6, -6.7).
        yield return At(middle, "Props/FallenStone", 5.2f, -7f, 30f, 1.2f);
        yield return At(middle, "Props/FallenStone", -0.5f, 0f, 100f, 1.2f);
    }

    /// <summary>In a bow on the side from which people come, with a gap at the path.</summary>
    private static IEnumerable<Thing> MakeBarricades(Vector2 middle)
    {
        for (float angle = -64f; angle < 70f; angle += 10.6f)
        {
            // Of the angles only -0.4 is left out; its neighbours, -11 and 10.2, become the corner
            // pieces. Another start or step can move or close the gap.
            if (angle is <= -8f or >= 10f)
            {
                (float sine, float cosine) = MathF.SinCos(angle * MathF.PI / 180f);
                bool isAtGap = angle is > -12f and < 12f;
                string piece = isAtGap ? "Props/BarricadeCorner" : PickBarricade((int)angle);
                // Angle 0 is east, and 270 less the angle looks back at the middle.
                yield return At(middle, piece, cosine * 14.5f, sine * 14.5f, 270f - angle, 0.4f);
            }
        }
    }

    private static string PickBarricade(int place) => Pattern.Hash(place, 3) < 0.5f ? "Props/Barricade1" : "Props/LowBarricade";

    /// <summary>Somebody slept here, and meant to come back.</summary>
    private static Thing[] MakeRestingPlace(Vector2 middle, float yaw)
    {
        // Only the tent turns with yaw.
        return
        [
            At(middle, "Props/Tent", -3.2f, 0.6f, yaw, 1.6f), At(middle, "Props/Campfire", 0f, 0f),
            At(middle, "Props/LogSeat", 1.6f, 0.4f, 80f, 0.8f),
            At(middle, "Props/Sack", -1.8f, 2f, 40f, 0.4f), At(middle, "Props/SmallCrate", 0.5f, -1.8f, 30f, 0.4f),
        ];
    }

    private static Thing[] MakePeat(Vector2 middle, float yaw)
    {
        return
        [
            At(middle, "Props/PeatStack", 0f, 0f, yaw, 0.9f), At(middle, "Props/PeatStack", 2.2f, 2.1f, yaw + 6f, 0.9f),
            At(middle, "Props/PeatStack", -1.9f, 2.6f, yaw - 8f, 0.9f),
        ];
    }

    /// <summary>
    /// Yaw counts from east towards north here: 0 runs the row east, 90 north. The first stone
    /// stands on the start, the last 25.6 from it.
    /// </summary>
    private static IEnumerable<Thing> MakeRow(Vector2 start, float yaw)
    {
        (float sine, float cosine) = MathF.SinCos(yaw * MathF.PI / 180f);
        for (int i = 0; i < 5; i++)
        {
            string template = i == 3 ? "Props/FallenStone" : $"Props/StandingStone{1 + (i % 3)}";
            yield return new Thing(template, start.X + (cosine * i * 6.4f), start.Y + (sine * i * 6.4f), 20f + (i * 31f), 1.2f);
        }
    }

    private static Thing[] MakeShaftYard(Vector2 shaft, float yaw)
    {
        (float sine, float cosine) = MathF.SinCos(yaw * MathF.PI / 180f);
        // Turns the offsets with the yard: at yaw 90, ahead is east and right is south.
        Thing Beside(string template, float right, float ahead, float turn, float shade) =>
            At(shaft, template, (cosine * right) + (sine * ahead), (cosine * ahead) - (sine * right), yaw + turn, shade);
        // Wagon and track share offset and turn, so move them together.
        return
        [
            Beside("Props/Wagon", 4.2f, 0.8f, 12f, 1.2f), Beside("Props/Track", 4.2f, 0.8f, 12f, 0f),
            Beside("Props/StoneSlabs", -4.4f, -1.6f, 40f, 1.1f),
            Beside("Props/StoneBlock2", -3.4f, 1.9f, 70f, 0.7f), Beside("Props/Drum", 3.2f, 3.4f, 0f, 0.5f),
            Beside("Props/LampPost", -2.4f, 3f, 130f, 0f),
        ];
    }
}
