/*
 * Furnishes three places in the mine: the wall with its door, the lamp room with its racks, and
 * the landing above each ladder. The constructor calls AddDoorWall, AddLampRoom and AddLandings in
 * turn, and each sets the material it needs on the shared Shape. Woodwork is drawn in local
 * coordinates inside Shape.Within, whereas lamps and fittings get world positions, because they go
 * to other collections.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <content>The wall with the numbered door, the lamp room, and the landings of both ladders.</content>
internal sealed partial class AditWorks
{
    /// <summary>Where one steps off a ladder.</summary>
    public const float Landing = 2.95f;

    /// <summary>
    /// Local z of the hatch at the landing's back. Posts, slats and the sheet of daylight are all
    /// placed from it, so they move together.
    /// </summary>
    private const float LandingBack = -2.5f;

    /// <summary>Its outer face looks out of the mine.</summary>
    public static Wall DoorWall { get; } = new(new Vector3(AditRock.DoorX, 0f, AditRock.DoorZ - 0.125f), 180f,
        new Patch(-2.7f, 2.7f, -0.2f, 3.8f), 0.25f, new Patch(Doors.OpeningWidth / -2f, Doors.OpeningWidth / 2f, 0f, Doors.OpeningHeight));

    /// <summary>From where a little day falls onto a landing.</summary>
    public static Vector3 GetDaylight(Vector3 foot, float yaw) => foot + Vector3.Transform(
        V(0f, Landing + 1.5f, -1.5f), Matrix4x4.CreateRotationY(yaw * MathF.PI / 180f));

    private void AddDoorWall()
    {
        Shape.Material = "Stone";
        Vector3 color = Tones.Hex(0x8B8272);
        DoorWall.AddOuter(Shape, DoorWall.Area, color, 0.45f);
        DoorWall.AddInner(Shape, DoorWall.Area, color, 0.45f);
        DoorWall.AddReveals(Shape, color);
        // One lantern hangs on either side of the wall, since the wall stands between them; the
        // second is the weaker, 0.8 against the usual 1.15.
        AddLantern(V(AditRock.DoorX - 1f, 2.25f, AditRock.DoorZ - 0.5f), 0.13f);
        AddLantern(V(AditRock.DoorX + 0.95f, 2.3f, AditRock.DoorZ + 0.5f), 0.13f, 0.8f);
    }

    /// <summary>Two racks of numbered hooks. Some lamps still burn, many never came back.</summary>
    private void AddLampRoom()
    {
        const int Rows = 3, Columns = 9;
        const float Apart = 0.42f, Lowest = 0.75f, Between = 0.55f;
        Dice dice = Shape.Dice;
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The rack stands 0.32 from the end wall on this side. Y is set to 0 so that the
            // heights below count from there and not from the room's own centre.
            Vector3 middle = AditRock.LampRoom with { Y = 0f } + V(0f, 0f, side * (AditRock.LampRoomHalf.Z - 0.32f));
            Shape.Within(middle, side < 0 ? 0f : 180f, () =>
            {
                Shape.Material = "Wood";
                float half = Columns * Apart / 2f;
                foreach (float x in (ReadOnlySpan<float>)[-half, 0f, half])
                {
                    Shape.Board(V(x, -0.1f, 0f), V(x, 2.25f, 0f), 0.09f, 0.09f, s_timber);
                }

                for (int row = 0; row < Rows; row++)
                {
                    // Each rail runs 0.2 above its row of hooks. A lamp's wire reaches 0.22 up, so
                    // its end sits 2 cm inside the wood.
                    float y = Lowest + (row * Between) + 0.2f;
                    Shape.Box(V(-half, y, -0.03f), V(half, y + 0.12f, 0.03f), Tones.Hex(0x9A7B58), grid: 0.7f);
                }
            });
            for (int i = 0; i < Rows * Columns; i++)
            {
                // Leaves the hook empty. This is drawn before the lit ones are chosen, so a hook
                // meant for a burning lamp can be bare too.
                if (dice.Next() < 0.35f)
                {
                    continue;
                }

                // Centres nine columns on the rack: column 0 is at -1.68, column 4 at 0, column 8
                // at 1.68. The row below comes from whole-number division, so i = 10 is row 1,
                // column 1.
                float x = ((i % Columns) - ((Columns - 1) / 2f)) * Apart;
                Vector3 at = middle + V(x, Lowest + (i / Columns * Between), side * -0.09f);
                AddMinersLamp(at, isLit: i % 5 == 1);
            }
        }

        // The lamps that burn light the room together, and a lantern its table; the corners stay dark.
        foreach (float x in (ReadOnlySpan<float>)[-1.5f, 1.4f])
        {
            // Stands in for the small flames, which add no entry to Lamps themselves. It has no
            // halo, as nothing is drawn at this spot.
            Lamps.Add(new Lamp(AditRock.LampRoom + V(x, 0.2f, 0f), 0.16f, 4f, HasHalo: false));
        }

        AddStandingLantern(V(-6.55f, 0.9f, -32.45f), 0.1f);
    }

    private void AddMinersLamp(Vector3 at, bool isLit)
    {
        // The body is built around the flame's place: brass below -0.04, the cap from 0.05 up.
        // Flame or dull glass fills the space between, so a change to one height needs the others
        // changed too.
        Fittings.Material = "Metal";
        Fittings.Tube(at - V(0f, 0.11f, 0f), at - V(0f, 0.04f, 0f), 0.055f, 0.055f, 6, Palette.Brass * 0.8f, true);
        Fittings.Tube(at + V(0f, 0.05f, 0f), at + V(0f, 0.12f, 0f), 0.055f, 0.02f, 6, Palette.DarkIron);
        Fittings.Board(at + V(0f, 0.12f, 0f), at + V(0f, 0.22f, 0f), 0.012f, 0.012f, Palette.DarkIron);
        if (isLit)
        {
            AddFlame(at, 0.035f, 0.05f);
        }
        else
        {
            Fittings.Tube(at - V(0f, 0.04f, 0f), at + V(0f, 0.05f, 0f), 0.045f, 0.045f, 6, Palette.Glass * 0.5f);
        }
    }

    /// <summary>Boards to step off on, and behind them a hatch through whose gaps one sees the day.</summary>
    private void AddLandings()
    {
        // Foot and yaw place the woodwork in Shape, and the same pair must place the sheet in
        // Daylight, or the day would no longer lie behind the hatch.
        foreach ((Vector3 foot, float yaw) in AditRock.Ladders)
        {
            Shape.Within(foot, yaw, () =>
            {
                Shape.Material = "Wood";
                for (int i = 0; i < 9; i++)
                {
                    float x = -1.3f + (i * 0.29f);
                    // Boards are 0.275 wide and start 0.29 apart, which leaves gaps of 1.5 cm.
                    // Their upper face is exactly at Landing.
                    Shape.Box(V(x, Landing - 0.08f, LandingBack - 0.2f), V(x + 0.275f, Landing, -0.08f),
                        Tones.Hex(0x8F7152) * Shape.Dice.Vary(0.1f), Sides.Back, 0.7f);
                }

                Shape.Box(V(-1.4f, Landing - 0.26f, -0.26f), V(1.4f, Landing - 0.08f, -0.1f), s_timber, grid: 0.7f);
                foreach (int side in (ReadOnlySpan<int>)[-1, 1])
                {
                    // These posts end inside the crossbeam, which spans Landing - 0.26 to Landing
                    // - 0.08, so no gap shows under it.
                    AddLog(V(side * 0.95f, -0.2f, -0.2f), V(side * 0.95f, Landing - 0.2f, -0.2f), 0.1f);
                    AddLog(V(side * 0.72f, Landing, LandingBack), V(side * 0.72f, Landing + 1.75f, LandingBack), 0.08f);
                }

                AddLog(V(-0.95f, Landing + 1.75f, LandingBack), V(0.95f, Landing + 1.75f, LandingBack), 0.09f, isCut: true);
                for (int i = 0; i < 5; i++)
                {
                    float x = -0.63f + (i * 0.255f);
                    // Slats leave gaps of 3 cm, and the daylight hangs 4 cm behind them. Its sheet
                    // is slightly larger than the slats, so its edges end behind the posts and the
                    // log on top.
                    Shape.Box(V(x, Landing + 0.05f, LandingBack - 0.04f), V(x + 0.225f, Landing + 1.66f, LandingBack),
                        Tones.Hex(0x7A6048) * Shape.Dice.Vary(0.1f), Sides.Back, 0.6f);
                }

                Shape.Box(V(-0.62f, Landing + 0.4f, LandingBack), V(0.62f, Landing + 0.52f, LandingBack + 0.03f), s_timber, Sides.Back);
                Shape.Box(V(-0.62f, Landing + 1.2f, LandingBack), V(0.62f, Landing + 1.32f, LandingBack + 0.03f), s_timber, Sides.Back);
            });

            // As bright as the sky in the mouth: more would still shine at night.
            Daylight.Within(foot, yaw, () => Daylight.Quad(V(-0.66f, Landing, LandingBack - 0.08f), V(0.66f, Landing, LandingBack - 0.08f),
                V(0.66f, Landing + 1.7f, LandingBack - 0.08f), V(-0.66f, Landing + 1.7f, LandingBack - 0.08f),
                AditView.Paint(Tones.Hex(0xE0DED4), 0f)));
        }
    }
}
