/*
 * Makes hair, beards and moustaches as thin sheets over the head's grid, whose row numbers grow
 * downwards from the crown and whose columns run round the head. Add looks at the hat first, then
 * AddCut picks row limits for the haircut and hands them to AddShell, which builds the mesh; beard
 * and moustache lay their own strips. PersonHead.GetHalf folds left and right into one index from
 * 0 at the nose to 6 at the nape, so the limits are the same on both sides. The sheets draw from
 * figure.Dice, so the order of calls affects the result.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Hair and beards as shells over the head: from which row of its grid to which one, for each half column from the nose to the
/// nape, and how thick.
/// </summary>
internal sealed class PersonHair(Figure figure, PersonHead head)
{
    private const int Columns = PersonHead.Columns;
    private const float Unit = PersonHead.Unit;
    private const float EyeLine = PersonHead.EyeLine;

    private readonly SkinWeight _head = SkinWeight.Of(figure.Head);

    private PersonLook Look => figure.Look;

    /// <summary>
    /// A shell whose lower edge is tucked in. Where both rows are the same there is none. Strands are lighter and darker in
    /// turns.
    /// </summary>
    public void AddShell(
        float[] from, float[] to, float thickness, float wildness, int levels, Vector3 color, bool isClosed, float strands = 0f,
        float hang = 0f)
    {
        // One row more than the levels need: the last repeats the lower edge just under the skin
        // and hides the shell's open rim. With two levels the shares are 0, 0.5, 1 and 1. Levels
        // must be at least 1, as share divides by it.
        var rows = new SkinPoint[levels + 2][];
        for (int level = 0; level < rows.Length; level++)
        {
            rows[level] = new SkinPoint[Columns];
            float share = MathF.Min(1f, (float)level / levels);
            for (int column = 0; column < Columns; column++)
            {
                int half = PersonHead.GetHalf(column);
                // The shell swells and thins again: the factor is 0.75 at the top, 1.2 at a share
                // of 0.625 and about 1.01 at the edge.
                float body = thickness * (0.75f + (0.45f * MathF.Sin(share * MathF.PI * 0.8f)))
                    * (1f + (wildness * (figure.Dice.Next() - 0.4f)));
                Vector3 at = head.GetSkin(float.Lerp(from[half], to[half], share), column,
                    level > levels ? -0.004f : body * Unit);
                // Ragged ends are given to the outer lower edge alone, and by less near the face,
                // where half is 2 or below.
                at.Y -= level == levels ? wildness * Unit * 1.6f * figure.Dice.Next() * (half <= 2 ? 0.6f : 1f) : 0f;
                // Lets the sides and back drop beyond a share of 0.6. With a hang of 0.02 and
                // three levels, the level at 0.667 sinks by about 0.003 and the edge by 0.02. The
                // tucked row has a share of 1 too and so goes along.
                at.Y -= share > 0.6f && half >= 3 ? hang * ((share - 0.6f) / 0.4f) : 0f;
                float shade = 1f + ((column & 1) == 0 ? -strands : strands * 0.5f) + (0.1f * (figure.Dice.Next() - 0.5f));
                SkinWeight weight = at.Y < 1.5f ? SkinWeight.Of(figure.Head, 0.5f, figure.Neck) : _head;
                rows[level][column] = new SkinPoint(at, weight) { Tint = new Vector3(shade) };
            }
        }

        for (int level = 0; level <= levels; level++)
        {
            // A quad is left out if both its columns are bare. With one bare column it stays and
            // narrows to nothing there, which gives the hair a tapering edge.
            figure.Shape.Bridge(
                rows[level], rows[level + 1], column => IsBare(column) && IsBare(column + 1) ? null : color,
                level == levels ? 0.8f : 1f);
        }

        if (isClosed)
        {
            // The tip sits above the crown, so closing fits shells whose first row starts at 0, as
            // AddCut's do without a hat.
            figure.Shape.Close(rows[0], new Vector3(0f, EyeLine + ((15.2f + thickness) * Unit), -1.8f * Unit), _head, color);
        }

        bool IsBare(int column)
        {
            // The caller also asks for column + 1, which after the last column has to mean the
            // first.
            int half = PersonHead.GetHalf(column % Columns);
            return to[half] <= from[half] + 0.01f;
        }
    }

    public void Add()
    {
        if (Look.Hat is Hat.Hood or Hat.Headscarf)
        {
            if (Look.HairCut is HairCut.Fringe or HairCut.Bob or HairCut.Braid)
            {
                // From half column 4 on both limits are 1, so just the hair round the face is
                // built and the nape stays bare.
                AddShell([1.2f, 1.2f, 1.2f, 1.2f, 1, 1, 1], [2f, 2.2f, 3f, 4f, 1, 1, 1], 0.7f, 0.5f, 2, Look.Hair, false, 0.16f);
            }
        }
        else
        {
            // A bandana counts as no hat here, so the hair below it still covers the crown.
            AddCut(Look.Hat is not (Hat.None or Hat.Bandana));
        }

        if (Look.BeardCut is not (BeardCut.None or BeardCut.Stubble))
        {
            AddBeard();
        }
    }

    /// <summary>Below a hat, all hair begins where that ends.</summary>
    private void AddCut(bool hasHat)
    {
        // Zeros stand for row 0, the crown. Below a hat the shell starts at row 2, and limits of 2
        // in the arrays below then mean no hair in that half column.
        float[] top = hasHat ? [2f, 2f, 2f, 2f, 2f, 2f, 2f] : new float[7];
        void Shell(float thickness, float wildness, float[] free, float[] belowHat, float hang = 0f)
        {
            AddShell(top, hasHat ? belowHat : free, thickness, wildness, hasHat ? 2 : 3, Look.Hair, !hasHat, 0.16f, hang);
        }

        switch (Look.HairCut)
        {
            case HairCut.Crop:
                // Half column 4 stops at 2.9 between 4 and 6.8, which keeps the ear free.
                Shell(0.75f, 0.4f, [0.95f, 1.05f, 1.5f, 4f, 2.9f, 6.8f, 7.4f], [2f, 2f, 2f, 4f, 2.9f, 6.8f, 7.4f]);
                break;
            case HairCut.Tousled:
                Shell(1.7f, 0.9f, [1.7f, 1.5f, 2.1f, 4f, 6f, 8.3f, 8.6f], [2f, 2f, 2.6f, 4.3f, 6.2f, 8.4f, 8.6f]);
                break;
            case HairCut.Swept:
                Shell(1.35f, 0.3f, [0.7f, 0.9f, 1.25f, 3.5f, 2.8f, 8f, 8.8f], [2f, 2f, 2f, 3.7f, 2.9f, 8.2f, 8.8f]);
                break;
            case HairCut.Ring:
                // Goes past Shell because the crown stays bald with or without a hat: hair starts
                // near row 1.7, and the three half columns at the front have equal limits and so
                // none.
                AddShell(
                    [1.6f, 1.6f, 1.8f, 1.8f, 1.7f, 1.7f, 1.7f], [1.6f, 1.6f, 1.8f, 4f, 3f, 7.4f, 7.6f], 1.4f, 0.9f, 2, Look.Hair,
                    false, 0.16f);
                break;
            case HairCut.Fringe:
                Shell(1.2f, 0.35f, [1.9f, 2f, 3f, 4.6f, 3f, 7.4f, 7.6f], [2f, 2.2f, 3.2f, 4.6f, 3f, 7.4f, 7.6f]);
                break;
            case HairCut.Braid:
                Shell(1.2f, 0.35f, [1.9f, 2f, 3f, 4.6f, 3f, 7.4f, 7.6f], [2f, 2.2f, 3.2f, 4.6f, 3f, 7.4f, 7.6f]);
                AddBraid();
                break;
            case HairCut.Bun:
                Shell(1.1f, 0.2f, [0.85f, 0.95f, 1.4f, 3.4f, 2.8f, 6.6f, 7f], [2f, 2f, 2f, 3.2f, 2.9f, 6.6f, 7f]);
                // Under a hat the knot sits 0.075 lower and a little closer to the head.
                Vector3 knot = hasHat ? new Vector3(0f, EyeLine, -0.17f) : new Vector3(0f, EyeLine + 0.075f, -0.185f);
                figure.Lump(knot, new Vector3(0.06f, 0.06f, 0.045f), Look.Hair, _head);
                break;
            case HairCut.Bob:
                Shell(1.6f, 0.3f, [1.9f, 1.8f, 2.6f, 7.2f, 8f, 8.8f, 9f], [2f, 2.1f, 2.8f, 7.4f, 8f, 8.8f, 9f], 0.02f);
                break;
        }
    }

    /// <summary>Over the left shoulder: knots, a ribbon, a tip.</summary>
    private void AddBraid()
    {
        // The weights pass from head over neck to chest on the way down, so the braid bends when
        // the head turns and its tip rests on the chest.
        SkinWeight neck = SkinWeight.Of(figure.Neck, 0.5f, figure.Chest), chest = SkinWeight.Of(figure.Chest);
        Knot(new(-0.095f, 1.55f, -0.055f), 0.034f, Look.Hair, _head);
        Knot(new(-0.115f, 1.485f, -0.005f), 0.036f, Look.Hair, neck);
        Knot(new(-0.115f, 1.43f, 0.065f), 0.035f, Look.Hair, chest);
        Knot(new(-0.11f, 1.365f, 0.115f), 0.033f, Look.Hair, chest);
        Knot(new(-0.105f, 1.30f, 0.14f), 0.029f, Look.Scarf, chest);
        Knot(new(-0.10f, 1.235f, 0.15f), 0.018f, Look.Hair, chest);

        void Knot(Vector3 at, float size, Vector3 color, SkinWeight weight)
        {
            figure.Lump(at, new Vector3(size, size * 1.15f, size), color, weight, 4);
        }
    }

    private void AddBeard()
    {
        if (Look.BeardCut != BeardCut.Goatee)
        {
            AddMoustache();
        }

        if (Look.BeardCut is BeardCut.Moustache or BeardCut.Walrus)
        {
            return;
        }

        // From ear to ear below the mouth; what is below the chin hangs.
        (float thickness, float length) = Look.BeardCut switch
        {
            BeardCut.Short => (0.55f, 0.4f),
            BeardCut.Full => (1.25f, 3.2f),
            BeardCut.Long => (1.5f, 13f),
            _ => (0.9f, 1.6f),
        };
        // Upper limits from the chin outwards, lowest in the middle to leave room for the mouth.
        // Reach must not exceed 4, the last index.
        ReadOnlySpan<float> tops = [8.75f, 8.15f, 7.35f, 5.5f, 4.6f];
        int reach = Look.BeardCut == BeardCut.Goatee ? 1 : 4, levels = Look.BeardCut == BeardCut.Long ? 4 : 3;
        SkinPoint[] former = [];
        for (int level = 0; level <= levels; level++)
        {
            var row = new SkinPoint[(reach * 2) + 1];
            for (int i = 0; i < row.Length; i++)
            {
                int side = i - reach, half = Math.Abs(side);
                float off = level == 0 ? 0.12f : thickness * (half == 4 ? 0.4f : 1f);
                // The first three levels run down to row 10.8 and later ones stay there, so
                // further length comes from the drop alone. Negative sides count back from the end
                // of the grid: -1 is the last column.
                Vector3 at = head.GetSkin(float.Lerp(tops[half], 10.8f, MathF.Min(1f, level / 2f)),
                    side < 0 ? Columns + side : side, off * Unit);
                if (level >= 2)
                {
                    // For three levels this gives 0.5 and 1, for four a third, two thirds and 1,
                    // so the last level gets the full length whatever the count.
                    float down = (level - 1f) / (levels - 1f);
                    float drop = length * (half <= 1 ? 1f : half == 2 ? 0.62f : 0.12f) * down * figure.Dice.Vary(0.125f) * Unit;
                    // Long beards draw in towards the middle: from a length of 6 on by a fifth at
                    // the tip, at 3.2 by about 0.107.
                    float narrowed = half <= 2 ? 0.2f * down * MathF.Min(1f, length / 6f) : 0f;
                    at = new Vector3(at.X * (1f - narrowed), at.Y - drop, at.Z + MathF.Min(0.028f, drop * 0.22f));
                }

                SkinWeight weight = half <= 2 ? SkinWeight.Of(figure.Rig["jaw"], half == 2 ? 0.6f : 0.9f, figure.Head) : _head;
                row[i] = new SkinPoint(at, weight) { Tint = new Vector3(figure.Dice.Range(0.86f, 1.06f)) };
            }

            if (level > 0)
            {
                // Level 0 has no row above it to join and just becomes the first former row.
                figure.Shape.Strip(former, row, Look.Hair);
            }

            former = row;
        }

        // A fan to this one point shuts the underside, which would else be open when seen from
        // below.
        SkinPoint throat = head.Pin(0f, -12.6f, 3f, _head);
        for (int i = 0; i + 1 < former.Length; i++)
        {
            figure.Shape.Triangle(former[i], throat, former[i + 1], Look.Hair, 0.75f);
        }
    }

    /// <summary>Five points from corner to corner, thickest beside the nose.</summary>
    private void AddMoustache()
    {
        bool isWalrus = Look.BeardCut == BeardCut.Walrus;
        float size = Look.BeardCut switch { BeardCut.Walrus => 1.5f, BeardCut.Moustache => 1.1f, BeardCut.Short => 0.75f,
            _ => 1.05f };
        // Both strips use this one row, so they meet without a gap along the thickest line.
        SkinPoint[] ridge = Row(0.1f, 0.95f, true);
        figure.Shape.Strip(Row(0.9f, 0f, false), ridge, Look.Hair, 1.04f);
        figure.Shape.Strip(ridge, Row(-0.75f, 0.5f, true), Look.Hair, 0.9f);

        SkinPoint[] Row(float up, float ahead, bool hasTips)
        {
            ReadOnlySpan<float> across = [-4.3f, -2.1f, 0f, 2.1f, 4.3f];
            var row = new SkinPoint[5];
            for (int i = 0; i < 5; i++)
            {
                bool isEnd = i is 0 or 4;
                // The ends droop by 1.3, or 2.2 for a walrus, and the middle lifts by 0.25. Up is
                // cut to 0.3 at the ends, so the sheet narrows there.
                float sag = isEnd ? (isWalrus ? -2.2f : -1.3f) : i == 2 ? 0.25f : 0f;
                float y = -6.9f - Look.Face.Length + (up * size * (isEnd ? 0.3f : 1f)) + sag;
                float z = (isEnd ? 9.9f : i == 2 ? 11.5f : 11.3f) + (isEnd && !hasTips ? 0f : ahead * size);
                // The ends go mostly with the smile bone, so the moustache follows the corners of
                // the mouth while its middle stays with the head.
                row[i] = head.Pin(across[i], y, z, isEnd ? SkinWeight.Of(figure.Rig["smile"], 0.6f, figure.Head) : _head);
            }

            return row;
        }
    }
}
