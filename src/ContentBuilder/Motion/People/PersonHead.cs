/*
 * Builds the skin of a head, with its mouth and ears, from half a grid that is mirrored and
 * reshaped by the numbers of a Face. Add lets Sculpt place each point, gives it a weight, tint and
 * normal, and joins neighbours into triangles except where IsHidden says they are covered; eyes,
 * mouth and ears follow as separate pieces. GetSkin reads Sculpt too, so whatever is placed
 * through it fits the same face, while Pin bypasses Sculpt and takes plain grid units. Sculpted
 * points aren't stored, so they follow figure.Look as it is at the time of the call.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A head is one grid: twelve rows from the crown to the throat, twelve columns from the nose round the ears to the back. Hair,
/// beards and hoods are shells over parts of it.
/// </summary>
internal sealed class PersonHead(Figure figure)
{
    /// <summary>A unit of the table below, in metres; the eyes' line is 0.</summary>
    public const float Unit = 0.0114f;

    /// <summary>
    /// The height in metres that stands for y = 0 in the grid: a y of 6 lands at 1.632 + 0.068 =
    /// 1.700.
    /// </summary>
    public const float EyeLine = 1.632f;

    /// <summary>
    /// Column 0 is the nose, 1 to 5 the side of positive x, 6 the back and 7 to 11 the other side.
    /// The fixed 6 in GetHalf and Sculpt and the seven points in each grid row all rest on this
    /// being 12.
    /// </summary>
    public const int Columns = 12;

    // Half a face, its middle first; x outwards, y up, z ahead.
    private static readonly Vector3[][] s_grid =
    [
        [new(0, 13.6f, 5.2f), new(3, 13.5f, 4.8f), new(5.8f, 12.8f, 3), new(7.3f, 12.2f, -.4f), new(6.9f, 12.3f, -4),
        new(4.4f, 12.6f, -7), new(0, 12.8f, -8.2f)],
        [new(0, 10.2f, 8.8f), new(3.7f, 10, 8.2f), new(7.2f, 9.2f, 5.6f), new(9.3f, 8.5f, .6f), new(9.4f, 8.6f, -4),
        new(6.4f, 8.8f, -9.4f), new(0, 9, -11.4f)],
        [new(0, 6, 10.3f), new(4, 5.9f, 9.7f), new(7.7f, 5.2f, 6.9f), new(9.9f, 4.6f, 1.6f), new(10.3f, 4.5f, -3.2f),
        new(7.2f, 4.5f, -10), new(0, 4.5f, -12.4f)],
        [new(0, 2.9f, 10.7f), new(2.9f, 3.1f, 11), new(7.4f, 2.5f, 8.6f), new(9.8f, 1.9f, 3), new(10.2f, 1.4f, -2.6f),
        new(7.2f, 1.2f, -9.8f), new(0, 1.2f, -12.2f)],
        [new(0, .6f, 10.3f), new(2.1f, .2f, 8.9f), new(7.3f, -.2f, 7.3f), new(9.6f, -.6f, 3), new(9.9f, -1, -2.4f),
        new(6.8f, -2, -9.2f), new(0, -2, -11.4f)],
        [new(0, -1.8f, 12.2f), new(1.9f, -2.6f, 9.9f), new(6.7f, -2.9f, 8.9f), new(9.4f, -3.2f, 3.3f), new(9.5f, -4, -2),
        new(6.2f, -5.2f, -7.6f), new(0, -5.2f, -9.8f)],
        [new(0, -4.3f, 13.9f), new(2.2f, -4.9f, 10.8f), new(6.1f, -5.3f, 8.9f), new(8.9f, -5.9f, 3.2f), new(8.7f, -6.8f, -1.6f),
        new(5.4f, -8, -6), new(0, -8, -7.8f)],
        [new(0, -5.5f, 11.4f), new(2, -5.8f, 11), new(5.5f, -6.9f, 8.9f), new(8.1f, -7.9f, 3), new(7.4f, -8.8f, -1.3f),
        new(4.8f, -10.4f, -5), new(0, -10.6f, -6.4f)],
        [new(0, -7.3f, 11.5f), new(2.7f, -7.4f, 10.7f), new(4.9f, -8.5f, 8.7f), new(7.2f, -9.9f, 2.8f), new(6, -10.8f, -1),
        new(4.4f, -12, -4.4f), new(0, -12.2f, -5.8f)],
        [new(0, -9.2f, 10.8f), new(2.8f, -9.3f, 10.1f), new(4.5f, -10, 8), new(6.2f, -10.9f, 2.6f), new(5.3f, -11.9f, -.8f),
        new(4.2f, -13.4f, -4), new(0, -13.8f, -5.4f)],
        [new(0, -11.4f, 11), new(2.3f, -11.4f, 10.2f), new(4, -11.4f, 7.2f), new(5, -11.9f, 2.4f), new(4.6f, -13, -.6f),
        new(4, -15, -3.8f), new(0, -15.4f, -5)],
        [new(0, -12.7f, 8.2f), new(1.9f, -12.6f, 7.4f), new(3.2f, -12.6f, 4.8f), new(4.2f, -12.8f, 1.6f),
        new(4.4f, -14.6f, -.6f), new(3.8f, -16.5f, -3.6f), new(0, -17, -4.8f)],
    ];

    private PersonLook Look => figure.Look;

    private Face Face => figure.Look.Face;

    /// <summary>0 at the nose to 6 at the back, on either side.</summary>
    public static int GetHalf(int column) => column <= 6 ? column : Columns - column;

    /// <summary>A point of the head between rows, so many metres off the skin.</summary>
    public Vector3 GetSkin(float row, int column, float outwards = 0f)
    {
        // Stops at 10 so that whole + 1 stays inside the grid; row 11 is then row 10 with a share
        // of 1. Vector3.Lerp doesn't clamp its share, so rows below 0 or above 11 run on in a
        // straight line.
        int whole = Math.Clamp((int)row, 0, s_grid.Length - 2);
        Vector3 at = Vector3.Lerp(Sculpt(whole, column), Sculpt(whole + 1, column), row - whole);
        // Outwards is measured from a point inside the head, two units over the eyes and a
        // centimetre back, not from the slope of the skin.
        Vector3 off = at - new Vector3(0f, EyeLine + (2f * Unit), -0.01f);
        // From row 4 down the vertical part counts only a quarter, so shells stand off sideways
        // from jaw and throat rather than dropping below them.
        return at + (Turn.Normal(off * new Vector3(1f, row < 4f ? 0.9f : 0.25f, 1f)) * outwards);
    }

    /// <summary>A point by the table's units.</summary>
    public SkinPoint Pin(float x, float y, float z, SkinWeight weight) =>
        new(new Vector3(x * Unit, EyeLine + (y * Unit), z * Unit), weight);

    public void Add()
    {
        var rows = new SkinPoint[s_grid.Length][];
        for (int row = 0; row < rows.Length; row++)
        {
            rows[row] = new SkinPoint[Columns];
            for (int column = 0; column < Columns; column++)
            {
                // Weight and tint go by the half column and so match on both sides. Position and
                // normal need the full column, as their x changes sign.
                rows[row][column] = new SkinPoint(Sculpt(row, column),
                    Weigh(row, GetHalf(column))) { Tint = GetComplexion(row, GetHalf(column)), Normal = GetOutwards(row, column) };
            }
        }

        // HairCut.Ring counts as bald and Hat.Bandana as no hat: with these the crown has to be
        // built.
        bool isBald = Look.HairCut is HairCut.None or HairCut.Ring, hasHat = Look.Hat is not (Hat.None or Hat.Bandana);
        // A bare crown starts at row 0 and is closed on top further down. Otherwise the faces
        // between rows 0 and 1 and the top are both left out.
        int first = isBald && !hasHat ? 0 : 1;
        for (int row = first; row + 1 < rows.Length; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                if (!IsHidden(row, column))
                {
                    // Column 11 joins back to column 0, which closes the loop.
                    int next = (column + 1) % Columns;
                    AddSkin(rows[row][column], rows[row][next], rows[row + 1][column], rows[row + 1][next]);
                }
            }
        }

        if (first == 0)
        {
            // The closing point is 15.4 units up, while row 0 lies between 12.2 and 13.6, so the
            // skull ends in a low dome.
            figure.Shape.Close(rows[0], new Vector3(0f, EyeLine + (15.4f * Unit), -1.4f * Unit), SkinWeight.Of(figure.Head),
                Look.Skin);
        }

        new PersonEyes(figure, this).Add();
        if (!Look.Has(Wear.Mask))
        {
            AddMouth();
        }

        if (Look.Hat is not (Hat.Hood or Hat.EarFlaps or Hat.Headscarf) && Look.HairCut != HairCut.Bob)
        {
            AddEar(-1f);
            AddEar(1f);
        }
    }

    /// <summary>Divided where it bends least, or low light would draw stripes over both cheeks.</summary>
    private void AddSkin(SkinPoint a, SkinPoint b, SkinPoint c, SkinPoint d)
    {
        // The points a and b are neighbours in one row, c and d lie below them. The first call
        // measures the fold along c-b, the second along d-a, and the larger cosine is the flatter
        // fold. On a tie, as in a flat face, the cut runs from a to d.
        if (GetBend(a.At, c.At, b.At, d.At) > GetBend(c.At, d.At, a.At, b.At))
        {
            figure.Shape.Triangle(a, c, b, Look.Skin);
            figure.Shape.Triangle(b, c, d, Look.Skin);
            return;
        }

        figure.Shape.Triangle(a, c, d, Look.Skin);
        figure.Shape.Triangle(a, d, b, Look.Skin);

        // The cosine between two triangles that share the edge from the second to the third point.
        static float GetBend(Vector3 first, Vector3 from, Vector3 to, Vector3 last)
        {
            // The two products go round their triangles in the same sense, so a flat pair gives 1
            // and a sharp fold less. Swapping the points in one of them would turn the test upside
            // down.
            Vector3 one = Vector3.Cross(from - first, to - first), other = Vector3.Cross(to - last, from - last);
            return Vector3.Dot(Turn.Normal(one), Turn.Normal(other));
        }
    }

    /// <summary>Which way the head looks at a point of the grid. Faces are round, as opposed to clothes.</summary>
    private Vector3 GetOutwards(int row, int column)
    {
        // Columns wrap round, but rows stop at the edges, so rows 0 and 11 take their slope from
        // one side only.
        Vector3 across = Sculpt(row, (column + 1) % Columns) - Sculpt(row, (column + Columns - 1) % Columns);
        Vector3 down = Sculpt(Math.Min(row + 1, s_grid.Length - 1), column) - Sculpt(Math.Max(row - 1, 0), column);
        // The order of the product decides which way is out: at the nose, down is about -y and
        // across is +x, which gives +z, ahead.
        return Turn.Normal(Vector3.Cross(down, across));
    }

    /// <summary>The grid with the numbers of this face worked in.</summary>
    private Vector3 Sculpt(int row, int column)
    {
        // Work is done in grid units on the side of positive x; metres and the sign come last. No
        // step moves half columns 0 and 6 off x = 0, so the two sides meet without a gap.
        int half = GetHalf(column);
        // Vector3 is a struct, so this is a copy and the shared grid stays as it is.
        Vector3 point = s_grid[row][half];
        point.X *= 1f + (0.07f * Face.Width);
        if (row >= 5)
        {
            // Jaw and length come in by degrees: 0.25 in row 5, 0.5 in row 6, 0.75 in row 7 and 1
            // from row 8 down. The tip of the nose thus drops half as far as the chin.
            float low = MathF.Min(1f, (row - 4) / 4f);
            point.X *= 1f + (0.16f * Face.Jaw * low);
            point.Y -= Face.Length * low * 0.9f;
        }

        // A point gets one of these offsets at most. The one for (6, 1) is a share of point.X
        // after width and jaw have been applied, so it grows with them.
        point += (row, half) switch
        {
            (3, <= 2) => new Vector3(0f, 0f, Face.Ridge * 0.7f),
            (4, 0) => new Vector3(0f, 0f, Face.Nose * 0.2f),
            (5, 0) => new Vector3(0f, 0f, (Face.Nose + Face.Hook) * 0.9f),
            (6, 0) => new Vector3(0f, -(Face.Nose * 0.5f) - (Face.Hook * 0.9f),
            (Face.Nose * 1.2f) - (Face.Hook * 0.1f) + (Face.Bulb * 0.5f)),
            (6, 1) => new Vector3(point.X * 0.35f * Face.Bulb, 0f, Face.Bulb * 0.5f),
            (5 or 6, 2) => new Vector3(Face.Cheeks * 0.45f, Face.Smile * 0.2f, Face.Cheeks * 0.55f),
            (5 or 6, 3) => new Vector3(Face.Cheeks * 0.45f, 0f, Face.Cheeks * 0.2f),
            (7, 2) => new Vector3(Face.Cheeks * 0.23f, Face.Smile * 0.2f, Face.Cheeks * 0.28f),
            (7, 3) => new Vector3(Face.Cheeks * 0.23f, 0f, Face.Cheeks * 0.1f),
            (9 or 10, <= 2) => new Vector3(0f, 0f, Face.Chin * 0.8f),
            _ => default,
        };

        // Cheeks fall in with the years.
        if (half is 2 or 3 && row is 6 or 7 or 8)
        {
            // At age 1, half column 2 of row 7 goes in by 0.45 and back by 0.7 units, about 5 and
            // 8 mm. Rows 6 and 8 get six tenths of that, which softens the edges of the hollow.
            float hollow = Face.Age * (row == 7 ? 1f : 0.6f);
            point -= new Vector3(hollow * 0.45f, 0f, hollow * (half == 2 ? 0.7f : 0.2f));
        }

        point *= Unit;
        return new Vector3(column > 6 ? -point.X : point.X, EyeLine + point.Y, point.Z);
    }

    /// <summary>Chin and lower lip follow the jaw, the corners of the mouth a smile, the throat the neck.</summary>
    private SkinWeight Weigh(int row, int half)
    {
        // Must be asked before the neck: the front of rows 10 and 11 goes with the jaw, and only
        // half columns 4 to 6 reach the neck weights below. In row 8, half column 2 has 0.7 * 0.45
        // = 0.315 on the jaw.
        if (row >= 8 && half <= 3)
        {
            float share = half <= 1 ? 1f : half == 2 ? 0.7f : 0.2f;
            return SkinWeight.Of(figure.Rig["jaw"], share * (row == 8 ? 0.45f : 1f), figure.Head);
        }

        return row is 6 or 7 && half == 2 ? SkinWeight.Of(figure.Rig["smile"], 0.5f, figure.Head)
            : row >= 10 ? SkinWeight.Of(figure.Head, row == 10 ? 0.7f : 0.4f, figure.Neck) : SkinWeight.Of(figure.Head);
    }

    /// <summary>What hair or a hat hides is left out.</summary>
    private bool IsHidden(int row, int column)
    {
        // A face lies between two columns and counts as the one nearer the nose, so it is hidden
        // only if both are far enough back. Columns 3 and 4 give 3 and are hidden in row 1;
        // columns 2 and 3 give 2 and stay.
        int half = Math.Min(GetHalf(column), GetHalf((column + 1) % Columns));
        bool hasHair = Look.HairCut is not (HairCut.None or HairCut.Ring);
        // The back of rows 8 and below is left out whatever the person wears. HairCut.Ring hides
        // only the back of rows 3 to 5, since it leaves the top bare.
        return (row is 1 or 2 && half >= 3 && (hasHair || Look.Hat != Hat.None)) || (row >= 8 && half >= 5)
            || (row is >= 3 and <= 5 && half >= 5 && Look.HairCut != HairCut.None);
    }

    /// <summary>Warm cheeks and nose, dark sockets, the shadow of a beard.</summary>
    private Vector3 GetComplexion(int row, int half)
    {
        Vector3 tint = (row, half) switch
        {
            (5 or 6, 2) or (6, <= 1) => new Vector3(1.05f, 0.9f, 0.86f),
            (4, 1 or 2) => new Vector3(0.9f, 0.82f, 0.8f),
            _ => Vector3.One,
        };
        if (Look.BeardCut != BeardCut.None && row >= 7 && half <= 3)
        {
            // Hair divided by skin is the factor that turns the one colour into the other, so it
            // can be blended with a tint; no channel of the skin may be 0. With skin 0.8 and hair
            // 0.2 the factor is 0.25, and a share of 0.36 takes a tint of 1 to 0.73.
            tint = Vector3.Lerp(tint, Look.Hair / Look.Skin, row == 7 && half >= 2 ? 0.2f : 0.36f);
        }

        return row >= 6 ? tint * (1f - (0.05f * Face.Age)) : tint;
    }

    /// <summary>A dark gap between two lips, of which the lower one goes with the jaw.</summary>
    private void AddMouth()
    {
        SkinWeight head = SkinWeight.Of(figure.Head), jaw = SkinWeight.Of(figure.Rig["jaw"], 0.8f, figure.Head);
        SkinWeight smile = SkinWeight.Of(figure.Rig["smile"]);
        Vector3 bowTint = new(0.98f, 0.8f, 0.76f);
        var lipTint = Vector3.Lerp(new Vector3(0.97f, 0.82f, 0.78f), new Vector3(1f, 0.68f, 0.63f), Face.Lips);
        float full = 0.75f + (0.35f * Face.Lips);
        // The middle reaches only 0.8 of the height beside it, which makes the dip in the upper
        // lip.
        SkinPoint[] bow = Row([0f, full, full * 0.8f, full, 0f], -0.05f, head, bowTint);
        SkinPoint[] upper = Row([0f, 0.12f, 0.12f, 0.12f, 0f], 0.12f, head, lipTint);
        // This edge goes with the jaw and the one above with the head, so the lips part when the
        // jaw turns.
        SkinPoint[] lower = Row([0f, -0.14f, -0.14f, -0.14f, 0f], 0.12f, jaw, lipTint);
        float under = -1.05f - (0.4f * Face.Lips);
        SkinPoint[] rim = Row([-0.05f, under, under, under, -0.05f], 0f, jaw, lipTint);
        figure.Shape.Strip(bow, upper, Look.Skin, 0.92f);
        figure.Shape.Strip(lower, rim, Look.Skin);
        // Lies 0.24 units behind the lips' inner edges and reaches past them, 0.2 against 0.12 and
        // 0.14. As its edges belong to head and jaw in the same way, it stretches to fill the
        // mouth as it opens.
        figure.Shape.Strip(
            Row([0f, 0.2f, 0.2f, 0.2f, 0f], -0.12f, head, Vector3.One),
            Row([0f, -0.2f, -0.2f, -0.2f, 0f], -0.12f, jaw, Vector3.One), PersonTones.Dark);

        // Gives five points from corner to corner. The ends take the smile weight whatever weight
        // is passed, so the corners of all the strips move together.
        SkinPoint[] Row(float[] up, float ahead, SkinWeight weight, Vector3 tint)
        {
            ReadOnlySpan<float> across = [-3f, -1.3f, 0f, 1.3f, 3f], depths = [10.95f, 11.72f, 11.95f, 11.72f, 10.95f];
            var row = new SkinPoint[5];
            for (int i = 0; i < 5; i++)
            {
                bool isEnd = i is 0 or 4;
                // Length lowers the mouth by the full 0.9, just as Sculpt lowers row 8, whose
                // middle is at -7.3. Changing one without the other would slide the lips off the
                // face.
                float y = -7.35f - (Face.Length * 0.9f) + (isEnd ? Face.Smile * 0.7f : 0f) + up[i];
                row[i] = Pin(across[i] * (1f + (0.1f * Face.Jaw)), y, depths[i] + ahead,
                    isEnd ? smile : weight) with { Tint = tint };
            }

            return row;
        }
    }

    private void AddEar(float x)
    {
        Vector3 warm = new(1.04f, 0.86f, 0.82f), dark = new(0.8f, 0.68f, 0.66f);
        SkinPoint At(float away, float y, float z, Vector3 tint)
        {
            // Uses the same 0.07 for width as Sculpt, so the ear stays at the side of a wide or
            // narrow head.
            return Pin(x * away * (1f + (0.07f * Face.Width)), y, z, SkinWeight.Of(figure.Head)) with { Tint = tint };
        }

        SkinPoint[] rim =
        [
            At(9.9f, -3.8f, 0.3f, warm), At(9.8f, 0.9f, 0.5f, warm), At(11.2f, 2.6f, -1.6f, warm), At(11.5f, 0.8f, -3.2f, warm),
            At(10.8f, -3.2f, -1.8f, warm),
        ];
        SkinPoint hollow = At(10.2f, -0.6f, -1f, dark), back = At(9.4f, -0.8f, -2.8f, dark);
        // A fan round the hollow, with % 5 joining the last rim point to the first. Only the two
        // rear edges, from point 2 to 3 and 3 to 4, also get a triangle behind.
        for (int i = 0; i < 5; i++)
        {
            figure.Shape.Triangle(rim[i], hollow, rim[(i + 1) % 5], Look.Skin);
            if (i is 2 or 3)
            {
                figure.Shape.Triangle(rim[i], back, rim[(i + 1) % 5], Look.Skin);
            }
        }
    }
}
