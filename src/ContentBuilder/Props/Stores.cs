/*
 * Builds the meshes and solid volumes of crates, a barrel, drums, a bucket, a milk can and a
 * woodpile. MakeAll calls the methods below it, where Crate and Drum serve two parts each through
 * their arguments. Each method fills its own Shape, bakes the sky light once the last piece is in,
 * and wraps the shape in a Part with a solid box or pillar. A material set on the shape holds for
 * the pieces added after it, so the order of the steps counts.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Crates, barrels and other things to keep things in.</summary>
internal sealed class Stores : PropFamily
{
    /// <summary>
    /// Shared by the methods below. Bucket, MilkCan and Woodpile change a copy made by "with",
    /// which leaves this one as it is for the others.
    /// </summary>
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 1.2f, Ground = 0f, Inwards = 0.45f };

    /// <summary>
    /// These repeat names given in MakeAll, so a part renamed there must be renamed here too.
    /// Bucket and MilkCan, the two with IsStatic off, aren't among them.
    /// </summary>
    protected override string[] Lying => ["Crate", "SmallCrate", "Barrel", "Drum", "FuelDrum", "Woodpile"];

    protected override string[] Searched => ["Crate"];

    protected override Part[] MakeAll() => [Crate("Crate", 10, 0.8f, 0.72f), Crate("SmallCrate", 16, 0.5f, 0.42f), Barrel(),
        Drum("Drum", 0x7D5A3E, 0x7D5A3E), Drum("FuelDrum", 0xA3402B, 0xD9C9A0),
        Bucket(), MilkCan(), Woodpile()];

    private static Part Crate(string name, int seed, float width, float height)
    {
        var shape = new Shape(seed) { Variety = 0.07f, Material = "Wood" };
        Vector3 color = Tones.Hex(0x927655);
        // For "Crate" half is 0.4, inner 0.37 and rim 0.108. The frame's bars are 0.06 thick and
        // centred on inner, so they end exactly at half, as the solid box does.
        float half = width / 2f, inner = half - 0.03f, rim = height * 0.15f;
        int boards = width > 0.6f ? 4 : 3;
        for (int i = 0; i < boards; i++)
        {
            // Equal shares of the height, less a slit of 0.012: the first board of "Crate" goes
            // from 0 to 0.168 and the next starts at 0.18. The last argument of Box names faces to
            // leave out, so the topmost board alone keeps its top, as the lid.
            float low = height * i / boards, high = (height * (i + 1) / boards) - 0.012f;
            shape.Box(new Vector3(-inner, low, -inner), new Vector3(inner, high, inner), color * 0.84f,
                i == boards - 1 ? Sides.Bottom : Sides.Bottom | Sides.Top);
        }

        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            foreach (float y in (ReadOnlySpan<float>)[0f, height - rim])
            {
                shape.Box(new Vector3(-half, y, (side * inner) - 0.03f), new Vector3(half, y + rim, (side * inner) + 0.03f),
                    color);
                // These bars run into the ones along x, which hide their ends; that is why the
                // front and back faces are left out.
                shape.Box(new Vector3((side * inner) - 0.03f, y, -inner), new Vector3((side * inner) + 0.03f, y + rim, inner),
                    color, Sides.Front | Sides.Back);
            }

            foreach (int end in (ReadOnlySpan<int>)[-1, 1])
            {
                // Corner posts fill the height between the rims, 0.504 for "Crate". At 0.056 they
                // are thinner than the rims, which stand out by 0.002.
                shape.Block(new Vector3(side * (half - 0.05f), height / 2f, end * inner),
                    new Vector3(0.1f, height - (2f * rim), 0.056f), color * 0.95f, Sides.Top | Sides.Bottom);
            }

            shape.Board(new Vector3(half * -0.75f, rim, side * (inner + 0.005f)),
                new Vector3(half * 0.75f, height - rim, side * (inner + 0.005f)), 0.04f, 0.1f, color);
        }

        shape.BakeSky(s_light);
        return new Part(name, shape).Solid(new Vector3(-half, 0f, -half), new Vector3(half, height, half));
    }

    private static Part Barrel()
    {
        var shape = new Shape(11) { Variety = 0.08f, Material = "Wood" };
        Vector3 color = Tones.Hex(0x84664A);
        // Points are radius and height, from the foot up. The last ones turn inwards and down to
        // the axis, for a lid 0.05 below the edge.
        shape.Lathe(Vector3.Zero, [new(0.29f, 0f), new(0.355f, 0.3f), new(0.355f, 0.6f), new(0.3f, 0.92f), new(0.27f, 0.92f),
            new(0.27f, 0.87f), new(0f, 0.87f)], 10, color);
        shape.Material = "Metal";
        foreach ((float y, float low, float high) in (ReadOnlySpan<(float, float, float)>)[(0.12f, 0.325f, 0.34f),
            (0.7f, 0.35f, 0.335f)])
        {
            // A hoop follows the slope of the staves about 0.01 outside them: at height 0.12 the
            // barrel is 0.316 wide in radius, the hoop 0.325. Its edges go 0.02 inwards, into the
            // wood, so no gap shows behind it.
            shape.Lathe(new Vector3(0f, y, 0f), [new(low - 0.02f, 0f), new(low, 0f), new(high, 0.07f), new(high - 0.02f, 0.07f)],
                10, Palette.Iron);
        }

        shape.BakeSky(s_light);
        return new Part("Barrel", shape).SolidPillar(0.34f, 0.92f);
    }

    /// <summary>Its middle may bear another colour: a warning, if it isn't empty.</summary>
    private static Part Drum(string name, int paint, int band)
    {
        var shape = new Shape(17) { Variety = 0.06f, Material = "Metal" };
        Vector3 color = Tones.Hex(paint);
        // Three lathes instead of one, since each takes a single colour. They meet at 0.32 and
        // 0.58, radius 0.29; move one of these ends alone and the drum gets a gap.
        shape.Lathe(Vector3.Zero, [new(0.29f, 0f), new(0.29f, 0.28f), new(0.305f, 0.3f), new(0.29f, 0.32f)], 10, color);
        shape.Lathe(Vector3.Zero, [new(0.29f, 0.32f), new(0.29f, 0.58f)], 10, Tones.Hex(band));
        shape.Lathe(
            Vector3.Zero,
            [
                new(0.29f, 0.58f), new(0.305f, 0.6f), new(0.29f, 0.62f), new(0.29f, 0.88f), new(0.27f, 0.88f), new(0.27f, 0.86f),
                new(0f, 0.86f),
            ],
            10,
            color);
        shape.Tube(new Vector3(0.14f, 0.86f, 0.05f), new Vector3(0.14f, 0.885f, 0.05f), 0.035f, 0.035f, 6, Palette.DarkIron,
            closeTo: true);
        shape.BakeSky(s_light);
        return new Part(name, shape).SolidPillar(0.3f, 0.88f);
    }

    private static Part Bucket()
    {
        var shape = new Shape(18) { Variety = 0.05f, Material = "Metal" };
        Vector3 color = Tones.Hex(0x8A8F8A);
        shape.Lathe(Vector3.Zero, [new(0.11f, 0f), new(0.15f, 0.28f), new(0.14f, 0.28f), new(0.105f, 0.03f), new(0f, 0.03f)], 8,
            color);
        for (int i = 0; i < 4; i++)
        {
            // A point on the handle's half circle: step 0 is at x 0.148, step 2 at the top, 0.38
            // high, and step 4 at x -0.148. Four steps of 45 degrees thus need four boards.
            Vector3 At(int step) => new(MathF.Cos(step * MathF.PI / 4f) * 0.148f,
                0.27f + (MathF.Sin(step * MathF.PI / 4f) * 0.11f), 0f);
            shape.Board(At(i), At(i + 1), 0.012f, 0.012f, color * 0.7f);
        }

        shape.BakeSky(s_light with { Reach = 0.4f });
        return new Part("Bucket", shape) { IsStatic = false }.SolidPillar(0.15f, 0.3f);
    }

    private static Part MilkCan()
    {
        var shape = new Shape(461) { Variety = 0.04f, Material = "Metal" };
        Vector3 tin = Tones.Hex(0x9AA19C);
        shape.Lathe(Vector3.Zero, [new(0.15f, 0f), new(0.17f, 0.03f), new(0.17f, 0.4f), new(0.1f, 0.5f), new(0.1f, 0.57f),
            new(0.125f, 0.58f), new(0.125f, 0.64f), new(0.05f, 0.66f), new(0f, 0.66f)], 10, tin);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Two boards make a bent handle. It leaves the shoulder at 0.12, where the can's
            // radius is 0.121, and comes back to 0.16, inside the body's 0.17, so both ends are
            // sunk in the tin.
            shape.Board(new Vector3(side * 0.12f, 0.47f, 0f), new Vector3(side * 0.2f, 0.5f, 0f), 0.02f, 0.03f, tin * 0.7f);
            shape.Board(new Vector3(side * 0.2f, 0.5f, 0f), new Vector3(side * 0.16f, 0.37f, 0f), 0.02f, 0.03f, tin * 0.7f);
        }

        shape.BakeSky(s_light with { Reach = 0.4f });
        return new Part("MilkCan", shape) { IsStatic = false }.SolidPillar(0.17f, 0.66f);
    }

    private static Part Woodpile()
    {
        var shape = new Shape(19) { Variety = 0.12f, Material = "Wood" };
        Vector3 bark = Tones.Hex(0x66513F), cut = Tones.Hex(0xB79B74), between = Tones.Hex(0x8A6E50);
        const float Radius = 0.12f;
        const int Rows = 5;
        // A filler behind the log ends, which reach at least 0.22 while it stops at 0.2. It closes
        // the view between the logs, so the inner ones needn't be whole.
        shape.Box(new Vector3(-0.92f, 0f, -0.2f), new Vector3(0.9f, Rows * Radius * 1.6f, 0.2f), between, Sides.Bottom);
        for (int row = 0; row < Rows; row++)
        {
            for (int i = 0; i < 8 - (row % 2); i++)
            {
                // Odd rows have seven logs instead of eight and start half a step later, so they
                // lie in the hollows: row 0 starts at x -0.85, row 1 at -0.732. Rows rise by
                // 0.2016, less than two radii, for the same reason.
                float x = -0.85f + ((i + (row % 2 * 0.5f)) * Radius * 1.96f), y = Radius + (row * Radius * 1.68f);
                float size = Radius * shape.Dice.Range(0.99f, 1.16f), end = shape.Dice.Range(0.22f, 0.28f);
                bool isOutside = row == Rows - 1 || i == 0 || i == 7 - (row % 2);
                Vector3 front = new(x, y, end), back = new(x, y, -end);
                // Logs at the top or at either end of a row show their whole length. The others
                // get bark for just the last 0.08 at the front.
                shape.Tube(isOutside ? back : front - new Vector3(0f, 0f, 0.08f), front, size, size, 6, bark);
                // A tube that shrinks to nothing within 0.004 serves as a nearly flat disc in the
                // colour of cut wood.
                shape.Tube(front, front + new Vector3(0f, 0f, 0.004f), size, 0f, 6, cut);
                shape.Tube(back, back - new Vector3(0f, 0f, 0.004f), size, 0f, 6, cut * 0.9f);
            }
        }

        foreach (float x in (ReadOnlySpan<float>)[-1.02f, 0.97f])
        {
            // The posts go from -0.2 to 1.2, so their feet are in the ground and their tops stand
            // above the solid box, which ends at 1.04.
            shape.Block(new Vector3(x, 0.5f, 0f), new Vector3(0.08f, 1.4f, 0.08f), Palette.Timber);
        }

        shape.BakeSky(s_light with { Reach = 0.6f, Least = 0.45f });
        return new Part("Woodpile", shape).Solid(new Vector3(-1.12f, 0f, -0.27f), new Vector3(1.04f, 1.04f, 0.27f));
    }
}
