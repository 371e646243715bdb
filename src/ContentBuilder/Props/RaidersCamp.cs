/*
 * Models a raiders' camp: two sheets on poles, a fire in a drum, two barricades, a banner and a
 * toll gate, beside a coach that comes from Coach.Make. Each method fills a Shape from fixed
 * measures and a seed, and returns a Part with colliders for PropFamily to write. Tarp and Banner
 * compute the points of a curved cloth in a local function At and join them with faces for both
 * sides. Barricade sets sheets from AddCorrugated in a row, each with its own collider.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What the raiders of the moor live in and behind: things that were driven here and never left, and sheets that the wind tugs
/// at.
/// </summary>
internal sealed class RaidersCamp : PropFamily
{
    private static readonly SkyRays s_light = new() { Count = 32, Reach = 1.6f, Ground = 0f, Least = 0.3f, Inwards = 0.3f };

    public static Vector3 Olive => Tones.Hex(0x6B6A45);
    private static Vector3 Sand => Tones.Hex(0xB7A27A);
    private static Vector3 Orange => Tones.Hex(0xB5622E);
    private static Vector3 Petrol => Tones.Hex(0x48676F);

    protected override string[] Lying => ["Barricade1", "Barricade2"];

    protected override Part[] MakeAll() =>
    [
        Tarp("Tarp1", 430, Orange, Olive), Tarp("Tarp2", 431, Petrol, Sand), Coach.Make(s_light), DrumFire(),
        Barricade("Barricade1", 434, 1.62f, 1.95f), Barricade("Barricade2", 435, 0.94f, 1.08f), Banner(), TollGate(),
    ];

    /// <summary>A patched sheet on poles, high in front (z) and pegged to the ground behind; the wind fills it.</summary>
    private static Part Tarp(string name, int seed, Vector3 color, Vector3 patch)
    {
        const int Columns = 6, Rows = 4;
        const float Wide = 5.4f, Deep = 4.2f, High = 2.75f;
        var shape = new Shape(seed) { Variety = 0.03f, Material = "Cloth" };
        Vector3 At(int column, int row)
        {
            // u runs along the width and v from the pegged edge at the back to the front; arch is
            // 0 at both sides and 1 in the middle.
            float u = column / (float)Columns, v = row / (float)Rows, arch = MathF.Sin(u * MathF.PI);
            // The front edge sags by 0.32 in the middle, from 2.75 to 2.43, and the wind adds up
            // to 0.45 halfway back: the middle of the sheet is at 1.63 - 0.16 + 0.45 = 1.92.
            float height = float.Lerp(0.12f, High, MathF.Pow(v, 0.8f)) - (arch * 0.32f * v)
                + (arch * MathF.Sin(v * MathF.PI) * 0.45f);
            return new Vector3((u - 0.5f) * Wide, height, (-Deep / 2f) + (v * Deep) + (MathF.Sin(u * MathF.PI * 3f) * 0.07f));
        }

        for (int i = 0; i < Columns * Rows; i++)
        {
            (int column, int row) = (i % Columns, i / Columns);
            Vector3 shade = Pattern.Hash(column + seed, row * 3) < 0.2f ? patch : color * (0.94f + (0.1f * (column % 2)));
            Vector3 a = At(column, row), b = At(column + 1, row), c = At(column + 1, row + 1), d = At(column, row + 1);
            shape.Quad(b, a, d, c, shade);
            shape.Quad(a, b, c, d, shade * 0.62f);
        }

        shape.Material = "Wood";
        // Both ends and the middle of the front edge. The numbers belong to 6 columns and must
        // change with Columns.
        foreach (int column in (ReadOnlySpan<int>)[0, 3, 6])
        {
            Vector3 top = At(column, Rows);
            shape.Board(new Vector3(top.X * 0.98f, -0.4f, top.Z - 0.1f), top + new Vector3(0f, 0.15f, 0f), 0.09f, 0.09f,
                Palette.Timber * 1.2f);
            shape.Board(top, new Vector3(top.X * 1.1f, 0f, top.Z + 1.7f), 0.045f, 0.045f, Palette.Rope);
        }

        // A sleeper's blankets below the sheet.
        shape.Material = "Cloth";
        ReadOnlySpan<(float X, float Yaw, Vector3 Color)> mats =
            [(-1.7f, 8f, Olive), (-0.4f, -5f, Tones.Hex(0x7A4034)), (1.6f, 3f, Petrol)];
        foreach ((float x, float yaw, Vector3 blanket) in mats)
        {
            shape.Within(new Vector3(x, 0f, -0.2f), yaw, () =>
            {
                shape.Box(new Vector3(-0.38f, 0f, -0.95f), new Vector3(0.38f, 0.11f, 0.95f), blanket, Sides.Bottom);
                shape.Tube(new Vector3(-0.33f, 0.17f, -0.8f), new Vector3(0.33f, 0.17f, -0.8f), 0.12f, 0.12f, 7, Sand, true,
                    true);
            });
        }

        shape.BakeSky(s_light);
        // One tilted plate stands for the sheet: a rise of 2.63 over 4.2 gives about 32 degrees
        // and a length of 4.96. Its tilt, height and depth are written out and do not follow High
        // and Deep.
        return new Part(name, shape)
            .Solid(new Vector3(0f, 1.4f, 0f), new Vector3(Wide, 0.08f, 4.9f), new Vector3(-33f, 0f, 0f), Footing.Grass)
            .Solid(new Vector3(-Wide / 2f, 0f, 1.9f), new Vector3((-Wide / 2f) + 0.15f, 2.6f, 2.1f))
            .Solid(new Vector3((Wide / 2f) - 0.15f, 0f, 1.9f), new Vector3(Wide / 2f, 2.6f, 2.1f));
    }

    private static Part DrumFire()
    {
        var shape = new Shape(433) { Variety = 0.08f, Material = "Metal" };
        // Radius and height of each point: up the outside with a rib at 0.32, over the rim at 0.84
        // and down inside to a floor at 0.6, where the embers and flames sit.
        shape.Lathe(Vector3.Zero, [new(0.29f, 0f), new(0.29f, 0.3f), new(0.305f, 0.32f), new(0.29f, 0.34f), new(0.29f, 0.84f),
            new(0.26f, 0.84f), new(0.25f, 0.6f), new(0f, 0.6f)], 10, Tones.Hex(0x6E4534));
        // A shape of its own, so the BakeSky below does not touch what glows.
        var embers = new Shape(433) { Variety = 0.2f, Material = "Glow" };
        for (int i = 0; i < 8; i++)
        {
            // Holes through which it glows, and what burns.
            (float sine, float cosine) = MathF.SinCos((i * 0.785f) + 0.3f);
            embers.Block(new Vector3(cosine * 0.292f, 0.2f + (0.07f * (i % 2)), sine * 0.292f), new Vector3(0.05f),
                Tones.Hex(0xFF7A2C));
            embers.Lump(new Vector3(cosine * 0.14f, 0.62f, sine * 0.14f), new Vector3(0.08f, 0.06f, 0.08f), 0.2f,
                Tones.Hex(0x8A2408),
                Tones.Hex(0xFF8A30));
        }

        // The with expression makes a copy, so the shared s_light keeps its Reach of 1.6.
        shape.BakeSky(s_light with { Reach = 1f });
        return new Part("DrumFire", shape).SolidPillar(0.3f, 0.86f).With(new Part("Embers", embers) { IsStatic = false })
            .With(new Part("Flames") { Position = new Vector3(0f, 0.6f, 0f), IsStatic = false }
                .Burns(2))
            .Light(new Vector3(0.2f, 1.2f, 0f), 0xFF9A44, 5f, 11f, 1.7f);
    }

    /// <summary>
    /// 2.6 m along x of doors, sheets and stakes. Each sheet is as solid as it looks: what goes over it hits nothing.
    /// </summary>
    private static Part Barricade(string name, int seed, float lowest, float highest)
    {
        var shape = new Shape(seed) { Variety = 0.07f, Material = "Metal" };
        var part = new Part(name, shape);
        Dice dice = shape.Dice;
        // x is below 2.5 here, so at least 0.25 is left for a sheet and the loop moves on each
        // time. Neighbours overlap by 8%: a sheet from 0 to 1 is followed by one from 0.92, so no
        // gap opens.
        for (float x = 0f; x < 2.5f;)
        {
            float wide = MathF.Min(dice.Range(0.4f, 1.1f), 2.75f - x), high = dice.Range(lowest, highest), z = dice.Range(-0.09f, 0.09f);
            Vector3 paint = Tones.Hex(dice.Pick(0x7A5240, 0x5E6A62, 0x84503A, 0x77705E, 0x4E6064));
            Vector3 color = Vector3.Lerp(paint, Tones.Hex(0x6A4C3C), dice.Next() * 0.6f) * dice.Vary(0.12f);
            // First the tilt about the sheet's own foot, then the move. The other way round it
            // would turn about the start of the barricade, and sheets far along would rise or
            // sink.
            Matrix4x4 pose = Matrix4x4.CreateRotationZ(dice.Range(-0.04f, 0.04f))
                * Matrix4x4.CreateTranslation(x + (wide / 2f), 0f, z);
            shape.Within(pose, () => AddCorrugated(shape, wide, high, color));
            part.Solid(new Vector3(x, -0.3f, z - 0.04f), new Vector3(x + wide, high, z + 0.08f));
            x += wide * 0.92f;
        }

        shape.Material = "Wood";
        for (int i = 0; i < 2; i++)
        {
            float at = 0.4f + (i * 1.5f) + dice.Range(-0.2f, 0.2f), lean = dice.Range(-0.4f, 0.4f);
            var top = new Vector3(at + lean, highest + 0.1f, 0.55f);
            shape.Tube(new Vector3(at, -0.3f, -0.6f), top, 0.07f, 0.06f, 5, Tones.Hex(0x6A5240));
            shape.Tube(top, top + new Vector3(lean * 0.2f, 0.33f, 0.19f), 0.06f, 0f, 5, Tones.Hex(0x9E7F58));
        }

        shape.Board(new Vector3(-0.1f, 0.7f, 0.14f), new Vector3(2.7f, 0.9f, 0.14f), 0.06f, 0.18f, Palette.Wood);
        shape.BakeSky(s_light);
        return part;
    }

    private static void AddCorrugated(Shape shape, float wide, float high, Vector3 color)
    {
        int ribs = (int)(wide / 0.16f);
        for (int i = 0; i < ribs; i++)
        {
            // bulge alternates between 0.05 and 0, and a rib ends at 0.05 - bulge, which is where
            // the next one starts, so the folds join.
            float left = (-wide / 2f) + (i * wide / ribs), right = left + (wide / ribs), bulge = i % 2 == 0 ? 0.05f : 0f;
            Vector3 a = new(left, -0.3f, bulge), b = new(right, -0.3f, 0.05f - bulge);
            Vector3 c = new(right, high, 0.05f - bulge), d = new(left, high, bulge);
            var back = new Vector3(0f, 0f, -0.01f);
            shape.Quad(a, b, c, d, color * (i % 2 == 0 ? 1f : 0.82f));
            shape.Quad(b + back, a + back, d + back, c + back, color * (i % 2 == 0 ? 0.8f : 0.95f));
        }
    }

    /// <summary>A torn cloth on a pole streams to +x.</summary>
    private static Part Banner()
    {
        const int Columns = 7;
        Vector3 red = Tones.Hex(0x8A2F24), gold = Tones.Hex(0xD9A24A);
        var shape = new Shape(436) { Variety = 0.04f, Material = "Wood" };
        shape.Board(new Vector3(0f, -0.5f, 0f), new Vector3(0.06f, 5.4f, 0f), 0.09f, 0.09f, Palette.Timber * 1.2f);
        shape.Material = "Cloth";
        Vector3 At(int column, float low)
        {
            float u = column / (float)Columns;
            // low is 0 at the upper edge and 1 at the lower. The cloth narrows from 1.35 at the
            // pole to 0.75 at the free end, which also hangs 0.35 lower.
            float height = 5.2f - (low * float.Lerp(1.35f, 0.75f, u)) - (u * u * 0.35f) + (MathF.Sin(u * 8f) * 0.09f);
            return new Vector3(0.05f + (u * 2.7f), height, MathF.Sin((u * 7f) + low) * 0.24f * u);
        }

        for (int i = 0; i < Columns * 3; i++)
        {
            (int column, int row) = (i / 3, i % 3);
            // The pattern takes 2 or 3 together, so gold needs the middle row and either of these
            // columns.
            Vector3 shade = row == 1 && column is 2 or 3 ? gold : red;
            Vector3 a = At(column, (row + 1) / 3f), b = At(column + 1, (row + 1) / 3f);
            Vector3 c = At(column + 1, row / 3f), d = At(column, row / 3f);
            // At the free end the upper and lower rows keep only the triangle without corner b,
            // which makes the edge look torn.
            if (column == Columns - 1 && row != 1)
            {
                shape.Triangle(a, c, d, shade);
                shape.Triangle(a, d, c, shade * 0.8f);
                continue;
            }

            shape.Quad(a, b, c, d, shade);
            shape.Quad(b, a, d, c, shade * 0.85f);
        }

        return new Part("Banner", shape).SolidPillar(0.06f, 4f);
    }

    /// <summary>
    /// Two posts, and between them a beam with a stone at its short end. It is up: whoever wants to pass is looked at, not
    /// stopped.
    /// </summary>
    private static Part TollGate()
    {
        const float Half = 2.5f;
        var shape = new Shape(437) { Variety = 0.06f, Material = "Wood" };
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            float x = side * Half;
            shape.Tube(new Vector3(x, -0.7f, 0f), new Vector3(x + (side * 0.06f), 3.3f, 0.04f), 0.15f, 0.12f, 7,
                Tones.Hex(0x6A5240),
                closeTo: true);
            shape.Board(new Vector3(x, 0f, 1f), new Vector3(x, 1.3f, 0.08f), 0.1f, 0.1f, Palette.Timber);
        }

        shape.Board(new Vector3(-Half - 0.5f, 3.1f, 0f), new Vector3(Half + 0.5f, 3.2f, 0f), 0.16f, 0.16f, Tones.Hex(0x75593F));
        shape.Block(new Vector3(0.1f, 2.72f, 0.02f), new Vector3(1.9f, 0.5f, 0.05f), Tones.Hex(0xA08A66));
        foreach (float x in (ReadOnlySpan<float>)[-0.65f, 0.85f])
        {
            // The ropes start inside the sign, whose top is at 2.97, and end inside the beam
            // above, so no gaps show.
            shape.Board(new Vector3(x, 2.9f, 0f), new Vector3(x, 3.12f, 0f), 0.03f, 0.03f, Palette.Rope);
        }

        // Three coins: everybody can read that.
        shape.Material = "Metal";
        foreach (float x in (ReadOnlySpan<float>)[-0.42f, 0.1f, 0.62f])
        {
            shape.Tube(new Vector3(x, 2.72f, -0.04f), new Vector3(x, 2.72f, 0.08f), 0.15f, 0.15f, 9, Tones.Hex(0xC79A45), true,
                true);
        }

        // The beam turns about a peg on the left post.
        Vector3 peg = new(-Half + 0.02f, 1.05f, 0.24f), way = Vector3.Normalize(new Vector3(0.42f, 0.9f, 0f));
        for (int i = 0; i < 7; i++)
        {
            // way has a length of 1, so the factors are true distances: 7 pieces of 0.62 reach
            // 4.34 beyond the peg, and the odd count puts red at both ends.
            Vector3 from = peg + (way * i * 0.62f);
            shape.Board(from, from + (way * 0.62f), 0.12f, 0.12f, i % 2 == 0 ? Tones.Hex(0xA03B2B) : Tones.Hex(0xD3C8AC));
        }

        shape.Board(peg, peg - (way * 0.95f), 0.13f, 0.13f, Palette.Timber);
        shape.Material = "Stone";
        // Beam, short end and stone are all measured from peg along way, so they turn together
        // when way changes. At 1.02 the stone covers the short end, which stops at 0.95.
        shape.Lump(peg - (way * 1.02f), new Vector3(0.26f, 0.24f, 0.22f), 0.2f, Tones.Hex(0x5E5A50), Tones.Hex(0x8C8A80));
        shape.BakeSky(s_light);
        // The boxes stand at the posts and leave the way from -2.2 to 2.32 open. The left one is
        // wider and deeper to take in the beam near its peg.
        return new Part("TollGate", shape)
            .Solid(new Vector3(-Half - 0.18f, -0.5f, -0.18f), new Vector3(-Half + 0.3f, 3.2f, 0.36f))
            .Solid(new Vector3(Half - 0.18f, -0.5f, -0.18f), new Vector3(Half + 0.18f, 3.2f, 0.18f));
    }
}
