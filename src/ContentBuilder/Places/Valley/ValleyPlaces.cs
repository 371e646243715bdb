/*
 * Sets the small landmarks of the valley onto the land, all from the constructor. Solid parts go
 * into the craft's Things, while glowing parts go into Glow, Burning or Wildfire, each with its
 * own list of lights. A glowing facet and its light are separate entries that share a position
 * only because both are written from the same point. Most places are laid out as offsets from one
 * point of ValleyLand, but the roadside fires and the wildfire have fixed coordinates.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>The places of the valley in small, each as one knows it from within.</summary>
internal sealed class ValleyPlaces
{
    private static readonly Vector3 s_bark = Tones.Hex(0x6A5240);
    private static readonly Vector3 s_cut = Tones.Hex(0xC59F6E);

    private readonly ValleyCraft _craft;
    /// <summary>
    /// Shared by AddSawmill, AddMoor and AddAdit, in that order. A draw added to or taken from one
    /// of them changes the logs, blooms or trunks that come after it.
    /// </summary>
    private readonly Dice _dice = new(43);

    public ValleyPlaces(ValleyCraft craft)
    {
        _craft = craft;
        AddFarm(ValleyLand.Farm);
        AddQuarry(ValleyLand.Quarry);
        AddSawmill(ValleyLand.Sawmill);
        AddMoor(ValleyLand.Moor);
        AddAdit(ValleyLand.Adit);
        AddWildfire();

        // Fires by the road. Who sits there depends on the story.
        _craft.Fire(new Vector2(-7.6f, -4.6f), 0.8f);
        _craft.Fire(new Vector2(5.4f, -3f), 0.8f);
        _craft.Fire(new Vector2(4.4f, 6f), 0.8f);
    }

    private Shape Things => _craft.Things;

    private void AddFarm(Vector2 at)
    {
        _craft.House(at + new Vector2(0.5f, 0.9f), 12f, new Vector3(1.7f, 0.95f, 1.1f), 0xD8CBAA, 0xA64E38);
        _craft.House(at + new Vector2(2.4f, 1.7f), 60f, new Vector3(1.9f, 0.8f, 1.2f), 0xB07A50, 0x8A4A34, isLit: false);
        _craft.House(at + new Vector2(-0.9f, 1.5f), 95f, new Vector3(0.8f, 0.5f, 0.6f), 0x8A7358, 0x6E5A4C, isLit: false);
        // Nine stripes, each 0.17 wide at steps of 0.26, leave furrows of 0.09 between them.
        for (int i = 0; i < 9; i++)
        {
            // The field, in stripes.
            float x = at.X - 3f + (i * 0.26f);
            Vector3 color = Tones.Hex(i % 3 == 2 ? 0xB99A4E : 0xE0BC62);
            // The heights are fixed numbers and not read from the ground, unlike those of the
            // trees below, so moving the farm or reshaping its land means setting them again.
            Things.Box(new Vector3(x, 0.7f, at.Y - 1.7f), new Vector3(x + 0.17f, 1.22f, at.Y + 0.5f), color, Sides.Bottom);
        }

        _craft.Tree(ValleyCraft.On(at + new Vector2(1f, 2.9f)), 1.3f, isFir: false);
        _craft.Tree(ValleyCraft.On(at + new Vector2(-0.3f, -0.6f)), 1.2f, isFir: false);
        _craft.Flag(at + new Vector2(0.2f, 2.1f), 0xD9A441);
    }

    private void AddQuarry(Vector2 at)
    {
        // The whole crane is measured from this single ground point, so it keeps its shape
        // whatever the slope under its arm.
        Vector3 foot = ValleyCraft.On(at + new Vector2(0.2f, 0f));
        Vector3 top = foot + new Vector3(0f, 2f, 0f), tip = foot + new Vector3(-1.1f, 1.75f, 0.5f);
        Things.Board(foot, top, 0.1f, 0.1f, Palette.Boards);
        Things.Board(foot + new Vector3(0f, 0.4f, 0f), tip, 0.08f, 0.08f, Palette.Boards);
        Things.Board(top, tip, 0.03f, 0.03f, Palette.Rope);
        Things.Board(tip, tip - new Vector3(0f, 0.9f, 0f), 0.03f, 0.03f, Palette.Rope);
        // The rope ends 0.9 below the tip and the top of the stone is at 0.88, so the rope reaches
        // 0.02 into it and no gap shows.
        Things.Block(tip - new Vector3(0f, 1f, 0f), new Vector3(0.36f, 0.24f, 0.26f), Tones.Hex(0xCFC4AE));
        foreach ((float x, float z, float yaw) in (ReadOnlySpan<(float, float, float)>)
            [(-0.9f, -0.7f, 20f), (0.9f, 0.8f, 60f), (0.95f, -0.5f, 5f), (-0.4f, 1.1f, 40f)])
        {
            // A stone 0.32 high with its middle 0.1 above the ground sits 0.06 deep, which hides
            // its lower edge on uneven land.
            Things.Within(ValleyCraft.On(at + new Vector2(x, z), 0.1f), yaw,
                () => Things.Block(Vector3.Zero, new Vector3(0.46f, 0.32f, 0.32f), Tones.Hex(0xD3C8B2)));
        }

        _craft.House(at + new Vector2(-2.6f, -2.4f), 30f, new Vector3(0.9f, 0.55f, 0.7f), 0x8A7358, 0x6E5A4C);

        // An ember that nobody has taken yet.
        Vector3 ember = ValleyCraft.On(at + new Vector2(0.6f, -1f), 0.08f);
        _craft.Glow.Lump(ember, new Vector3(0.13f, 0.1f, 0.13f), 0.2f, Tones.Hex(0xFF6A20), Tones.Hex(0xFFB048));
        // The lump only looks hot; this entry is the light that belongs to it, so move the two
        // together.
        _craft.Lights.Add((ember, 0.8f, 0xFF7A2C));
        _craft.Flag(at + new Vector2(2.2f, 3f), 0xC9C0AC, 2.6f);
    }

    private void AddSawmill(Vector2 at)
    {
        const int Logs = 62;
        for (int i = 0; i < Logs; i++)
        {
            float turn = i * MathF.Tau / Logs;
            // The logs stand about 0.101 apart in angle, so 52, 53 and 54 are left out, at 5.27,
            // 5.37 and 5.47. Another number of logs changes the width of the gate.
            if (turn is > 5.2f and < 5.5f)
            {
                continue; // the gate
            }

            // Every log reads the ground at its own foot and is sunk by 0.1, so the fence follows
            // the slope. The ring is an ellipse, wider along X than along Z.
            Vector3 foot = ValleyCraft.On(at + new Vector2(MathF.Cos(turn) * 3.25f, MathF.Sin(turn) * 2.7f), -0.1f);
            Vector3 head = foot + new Vector3(0f, 0.72f, 0f);
            Things.Tube(foot, head, 0.13f, 0.12f, 5, s_bark * _dice.Range(1.1f, 1.5f));
            Things.Tube(head, head + new Vector3(0f, 0.23f, 0f), 0.12f, 0f, 5, s_cut);
        }

        _craft.House(at + new Vector2(-0.6f, 1.3f), 8f, new Vector3(2.3f, 0.8f, 1.1f), 0x8B6A4C, 0x7A4E3E);
        _craft.House(at + new Vector2(-1.9f, -0.4f), 80f, new Vector3(0.95f, 0.75f, 0.8f), 0x6E9088, 0x9A4B38);
        _craft.House(at + new Vector2(-1f, -1.6f), 40f, new Vector3(0.9f, 1.1f, 0.8f), 0xC29A4A, 0x5D4A44);
        _craft.House(at + new Vector2(1.8f, 0.5f), 100f, new Vector3(1.05f, 0.7f, 0.8f), 0xA4583F, 0x6A5648);
        _craft.Fire(at + new Vector2(0.1f, -0.5f), 0.9f);
        AddTower(ValleyCraft.On(at + new Vector2(1.9f, -2f)));
        for (int i = 0; i < 6; i++)
        {
            // Two layers of three: logs 0 to 2 lie at 0.12, logs 3 to 5 at 0.32. The ground is
            // read at one point for all six, which keeps the pile level.
            Vector3 log = ValleyCraft.On(at + new Vector2(0.9f, 1.6f), i > 2 ? 0.32f : 0.12f) + new Vector3(0f, 0f, i % 3 * 0.24f);
            var half = new Vector3(0.5f, 0f, 0f);
            Things.Tube(log - half, log + half, 0.11f, 0.11f, 6, s_bark * 1.2f, true, true);
        }

        _craft.Flag(at + new Vector2(-3f, 3.2f), 0x6E9088);
    }

    /// <summary>
    /// Four legs lean inward from 0.4 to 0.25 and carry the platform. The lamp at 1.8 hangs in the
    /// open space between the platform's top at 1.65 and the roof's foot at 1.95.
    /// </summary>
    private void AddTower(Vector3 foot)
    {
        foreach ((int x, int z) in (ReadOnlySpan<(int, int)>)[(-1, -1), (1, -1), (-1, 1), (1, 1)])
        {
            Things.Board(foot + new Vector3(x * 0.4f, 0f, z * 0.4f), foot + new Vector3(x * 0.25f, 1.5f, z * 0.25f), 0.1f, 0.1f, Palette.Boards);
        }

        Things.Block(foot + new Vector3(0f, 1.5f, 0f), new Vector3(0.75f, 0.3f, 0.75f), Palette.Boards * 1.1f);
        Things.Tube(foot + new Vector3(0f, 1.95f, 0f), foot + new Vector3(0f, 2.45f, 0f), 0.6f, 0f, 4, Tones.Hex(0xA64E38), true);
        Vector3 lamp = foot + new Vector3(0f, 1.8f, 0f);
        _craft.Glow.Lump(lamp, new Vector3(0.13f), 0f, Tones.Hex(0xFFB04A), Tones.Hex(0xFFCE80));
        _craft.Lights.Add((lamp, 1.7f, 0xFFC163));
    }

    private void AddMoor(Vector2 at)
    {
        for (int i = 0; i < 8; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / 8f);
            Vector3 stone = ValleyCraft.On(at + new Vector2(1.2f + (cosine * 1.05f), -0.9f + (sine * 0.95f)), -0.1f);
            // The height comes from a hash of the stone's number and not from the dice, so
            // changing the ring leaves the later draws alone.
            Things.Tube(stone, stone + new Vector3(0.04f, 0.75f + (0.3f * Pattern.Hash(i, 3)), 0f), 0.17f, 0.09f, 5, Tones.Hex(0x9A978C), closeTo: true);
        }

        Vector3 mast = ValleyCraft.On(at + new Vector2(-1.8f, 1.9f));
        for (int i = 0; i < 6; i++)
        {
            // Each section starts with the radius at which the one below ends: 0.2 to 0.173, then
            // 0.173 to 0.146. Six of them reach 3.6, just under the light at 3.7.
            Things.Tube(mast + new Vector3(0f, i * 0.6f, 0f), mast + new Vector3(0f, (i + 1) * 0.6f, 0f), 0.2f - (i * 0.027f),
                0.173f - (i * 0.027f), 3, Tones.Hex(i % 2 == 0 ? 0xB4523A : 0xD8CCB0));
        }

        Vector3 light = mast + new Vector3(0f, 3.7f, 0f);
        _craft.Glow.Lump(light, new Vector3(0.1f, 0.12f, 0.1f), 0f, Tones.Hex(0xFF3A22), Tones.Hex(0xFF4A2C));
        _craft.Lights.Add((light, 1.1f, 0xFF3018));

        // The raiders' camp round an old coach.
        Vector2 camp = at + new Vector2(-3.2f, -0.7f);
        Things.Within(ValleyCraft.On(camp), 30f, () =>
        {
            Things.Box(new Vector3(-0.35f, 0.08f, -0.8f), new Vector3(0.35f, 0.6f, 0.8f), Tones.Hex(0xA4583F));
            // This dark band is 0.02 larger than the coach body on its four sides, so it shows in
            // front of the paint and does not share its planes.
            Things.Box(new Vector3(-0.37f, 0.34f, -0.82f), new Vector3(0.37f, 0.5f, 0.82f), Tones.Hex(0x2E3436));
            Things.Box(new Vector3(-0.35f, 0.6f, -0.8f), new Vector3(0.35f, 0.7f, 0.8f), Tones.Hex(0xD8CCB0));
        });
        foreach ((float x, float z, int color) in (ReadOnlySpan<(float, float, int)>)[(1.1f, 0.5f, 0xB5622E), (0.7f, -0.9f, 0x48676F)])
        {
            Vector3 tent = ValleyCraft.On(camp + new Vector2(x, z));
            Things.Tube(tent, tent + new Vector3(0f, 0.62f, 0f), 0.5f, 0f, 4, Tones.Hex(color));
        }

        _craft.Fire(camp + new Vector2(0.9f, -0.15f), 0.8f);
        for (int i = 0; i < 130; i++)
        {
            Vector2 place = at + new Vector2(_dice.Range(-5f, 5f), _dice.Range(-3.6f, 3.6f));
            float size = _dice.Range(0.08f, 0.17f);
            // Keeps blooms off the rim of the model and off the ways, whose strips reach 0.24 to
            // either side of their middle.
            if (place.Y < ValleyLand.HalfZ - 0.3f && ValleyLand.GetWayDistance(place) > 0.4f)
            {
                // This draw happens only for a bloom that is kept, so a change to the ways or to
                // the limits above also changes the places drawn afterwards, and the trunks in
                // AddAdit.
                Vector3 bloom = Tones.Hex(_dice.Pick(0xB47A98, 0xA8687C, 0xC6A05E));
                Things.Lump(ValleyCraft.On(place), new Vector3(size, size * 0.8f, size), 0.1f, Tones.Hex(0x7A4E64), bloom);
            }
        }

        _craft.Flag(at + new Vector2(3.4f, 0.8f), 0x9A5F7C, 2.7f);
    }

    /// <summary>A mouth that glows, cracks in the mountain, burnt trunks.</summary>
    private void AddAdit(Vector2 at)
    {
        Vector3 mouth = ValleyCraft.On(at + new Vector2(0.4f, 1.2f));
        Things.Within(mouth, 200f, () =>
        {
            foreach (int side in (ReadOnlySpan<int>)[-1, 1])
            {
                Things.Block(new Vector3(side * 0.6f, 0.55f, 0.1f), new Vector3(0.2f, 1.3f, 0.3f), Palette.Boards);
            }

            Things.Block(new Vector3(0f, 1.25f, 0.1f), new Vector3(1.7f, 0.22f, 0.36f), Palette.Boards * 1.1f);
        });
        // Same point and same turn as the timber frame above, though in another shape; change both
        // or the glow slips out of its frame.
        _craft.Burning.Within(mouth, 200f, () =>
        {
            _craft.Burning.Block(new Vector3(0f, 0.55f, -0.05f), new Vector3(1f, 1.15f, 0.1f), Tones.Hex(0xC23A12));
            // The brighter block is smaller and stands 0.07 further out than the red one, so it
            // shows as a hot core with a red border.
            _craft.Burning.Block(new Vector3(0f, 0.35f, 0.02f), new Vector3(0.55f, 0.6f, 0.1f), Tones.Hex(0xFF9A3C));
        });
        _craft.BurningLights.Add((mouth + new Vector3(0f, 0.6f, 0f), 2.4f, 0xFF6A24));
        foreach ((float x, float z, float yaw, float size) in (ReadOnlySpan<(float, float, float, float)>)
            [(2.2f, 2f, 30f, 1f), (-1.4f, 1.9f, 110f, 0.8f), (3.6f, -0.4f, 70f, 0.9f), (1.8f, -1.6f, 10f, 0.6f), (4.6f, 2.4f, 140f, 0.8f)])
        {
            // One size scales both the crack and the second number of its light, so small cracks
            // also shine less.
            AddCrack(_craft.Burning, at + new Vector2(x, z), yaw, size);
            _craft.BurningLights.Add((ValleyCraft.On(at + new Vector2(x, z), 0.2f), 1.2f * size, 0xFF5A1E));
        }

        for (int i = 0; i < 26; i++)
        {
            (float sine, float cosine) = MathF.SinCos(_dice.Range(0f, MathF.Tau));
            Vector2 place = at + (new Vector2(cosine, sine) * _dice.Range(1.8f, 4.2f));
            Vector3 foot = ValleyCraft.On(place, -0.05f);
            // Trunks are left out high on the mountain and near the ways. As this is the last user
            // of the dice, a change here moves nothing in the other places.
            if (foot.Y < 6f && ValleyLand.GetWayDistance(place) > 0.5f)
            {
                Things.Tube(foot, foot + new Vector3(_dice.Range(-0.1f, 0.1f), _dice.Range(0.5f, 0.95f), 0f), 0.06f, 0.015f, 4, Tones.Hex(0x3E3430));
            }
        }

        _craft.Flag(at + new Vector2(-2.6f, 0.2f), 0xB23A24, 2.8f);
    }

    /// <summary>The seam follows the ways through the valley. Its smoke is wool on a wire.</summary>
    private void AddWildfire()
    {
        Shape fire = _craft.Wildfire;
        foreach ((float x, float z, float yaw, float size) in (ReadOnlySpan<(float, float, float, float)>)
            [(9.4f, 2.6f, 30f, 1.3f), (5.6f, -0.6f, 10f, 1.1f), (10.2f, -6.2f, 70f, 1.5f), (4.6f, -7.6f, 160f, 1.2f), (0.8f, -6.6f, 60f, 1f),
                (-6.4f, -5.4f, 150f, 1.3f), (-8.4f, -1.2f, 80f, 1.1f), (-2.4f, 9.8f, 20f, 1.2f), (-7.2f, 10f, 130f, 1.1f)])
        {
            var at = new Vector2(x, z);
            // Has to be set in each round, because the smoke of the round before leaves the shape
            // on "Cloth".
            fire.Material = "Glow";
            AddCrack(fire, at, yaw, size);
            // A smaller crack, turned by 65 degrees and set a little aside, makes the fire look
            // forked.
            AddCrack(fire, at + new Vector2(0.25f, 0.3f), yaw + 65f, size * 0.7f);
            _craft.WildfireLights.Add((ValleyCraft.On(at, 0.2f), 1.8f * size, 0xFF5A1E));
            fire.Material = "Cloth";
            for (int i = 0; i < 5; i++)
            {
                // The height grows evenly and the drift along X with the square of i, so the plume
                // bends over. At size 1 the last puff is 2.18 above the ground and 0.8 to the
                // side.
                Vector3 puff = ValleyCraft.On(at, 0.5f + (i * 0.42f * size)) + new Vector3(i * i * 0.05f, 0f, i * 0.04f);
                Vector3 gray = Vector3.Lerp(Tones.Hex(0x4E4844), Tones.Hex(0xA8A29A), i / 4f);
                fire.Lump(puff, new Vector3(0.17f + (i * 0.075f)) * size, 0.2f, gray * 0.85f, gray, 1);
            }
        }
    }

    /// <summary>
    /// Lays five short boards in turn on two lines that cross at the given point, about 20 degrees
    /// to either side of yaw, which is in degrees. The caller chooses the material beforehand.
    /// </summary>
    private static void AddCrack(Shape shape, Vector2 at, float yaw, float size)
    {
        for (int i = 0; i < 5; i++)
        {
            (float sine, float cosine) = MathF.SinCos((yaw * MathF.PI / 180f) + (i % 2 == 0 ? 0.35f : -0.35f));
            var along = new Vector2(cosine, sine);
            // Steps of 0.32 with boards of 0.36 overlap by 0.04. At size 1 they run from -0.8 to
            // 0.84, and board 2, the bright one, covers the middle.
            float from = (i - 2.5f) * 0.32f * size;
            // Both ends read the ground for themselves, so each board tilts with the slope.
            shape.Board(ValleyCraft.On(at + (along * from), 0.05f), ValleyCraft.On(at + (along * (from + (0.36f * size))), 0.05f),
                0.13f * size, 0.1f, Tones.Hex(i == 2 ? 0xFFA040 : 0xE04A18));
        }
    }
}
