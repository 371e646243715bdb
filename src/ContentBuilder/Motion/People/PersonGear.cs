/*
 * Adds what a figure wears over its clothes, piece by piece as the look's Wear flags ask, with
 * pocket flaps that depend on the coat. Most places on the trunk are given as a height, an angle
 * in degrees and a distance outwards, which figure.GetSkin and GetPoint turn into points; 0 is the
 * front, 90 the right side, 180 the back. Things on the face are pinned in head units instead, and
 * the mask borrows a shell from PersonHair. Skin weights tie a piece to the bones it has to
 * follow.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What people wear over their clothes. Each thing lies on the trunk's own surface.</summary>
internal sealed class PersonGear(Figure figure, PersonHead head, PersonHair hair)
{
    /// <summary>
    /// This and the thickness are read once, when the object is made, so the figure needs its bones
    /// and its clothes' thickness by then.
    /// </summary>
    private readonly SkinWeight _chest = SkinWeight.Of(figure.Chest);
    private readonly float _thickness = figure.Thickness;

    private PersonLook Look => figure.Look;

    /// <summary>
    /// The order matters for the result: pouches, fur, scarf, mask, shawl and cape draw from the
    /// figure's one Dice, so moving a call gives the later ones other numbers.
    /// </summary>
    public void Add()
    {
        AddBelt();
        AddCollars();
        AddScarves();
        AddSatchel();
        AddArms();
        AddSigns();
        AddFaceGear();
    }

    private void AddBelt()
    {
        const float Height = 0.985f;
        if (Look.Has(Wear.Belt))
        {
            // An open coat leaves 64 degrees bare in front, as the belt then runs from 32 to 328.
            // Otherwise it goes all the way round.
            float gap = Look.Coat == Coat.Open ? 32f : 0f;
            figure.Wrap(
                Look.Leather, 12, 0f, gap, 360f - gap,
                (Height - 0.024f, _thickness + 0.006f), (Height, _thickness + 0.013f), (Height + 0.024f, _thickness + 0.006f));
            SkinPoint buckle = figure.GetPoint(Height, 0f, _thickness + 0.014f);
            figure.Stud(buckle.At, 0.036f, 0.032f, buckle.Weight);
        }

        if (Look.Has(Wear.Pouches))
        {
            SkinWeight weight = SkinWeight.Of(figure.Hips, 0.7f, figure.Spine);
            foreach (float angle in new[] { -70f, 74f })
            {
                Vector3 at = figure.GetSkin(0.955f, angle, _thickness + 0.028f);
                // Bag and flap use the same draw, and the flap's offset is scaled with it too, so
                // the flap fits at any size. Two draws would pull them apart.
                float size = figure.Dice.Vary(0.18f);
                figure.Shape.Block(at, new Vector3(0.085f, 0.088f, 0.05f) * size, weight, Look.Leather, 0.92f, Turn.Y(angle),
                    0.95f);
                figure.Shape.Block(
                    at + new Vector3(0f, 0.026f * size, 0f), new Vector3(0.092f, 0.04f, 0.058f) * size, weight, Look.Leather,
                    0.95f, Turn.Y(angle), 1.18f);
            }
        }
    }

    /// <summary>
    /// Two rows meant for one Strip are given with equal counts and in the same direction, so that
    /// point i of one lies against point i of the other.
    /// </summary>
    private SkinPoint[] GetRow(params ReadOnlySpan<(float Y, float Degrees, float Out)> points)
    {
        var row = new SkinPoint[points.Length];
        for (int i = 0; i < row.Length; i++)
        {
            row[i] = figure.GetPoint(points[i].Y, points[i].Degrees, points[i].Out);
        }

        return row;
    }

    private void AddCollars()
    {
        foreach (float x in new[] { -1f, 1f })
        {
            // The pattern takes in both coats before the && applies, so a vest hides the pocket
            // flaps on either. The lower row dips to 1.222 in its middle against 1.235 at the
            // ends, which gives the flap its point.
            if (Look.Coat is Coat.Jacket or Coat.Long && !Look.Has(Wear.Vest))
            {
                figure.Shape.Strip(
                    GetRow((1.275f, x * 19f, 0.022f), (1.275f, x * 33f, 0.022f), (1.275f, x * 46f, 0.022f)),
                    GetRow((1.235f, x * 19f, 0.026f), (1.222f, x * 33f, 0.028f), (1.235f, x * 46f, 0.026f)), Look.Trim, 1.12f);
            }

            if (Look.Has(Wear.Lapels))
            {
                // The outer edge comes first, then the inner one. They are 18 degrees apart at the
                // neck, 24 at the chest and 3 at the foot, so the lapel runs out almost to a tip.
                figure.Shape.Strip(
                    GetRow((1.455f, x * 44f, 0.036f), (1.36f, x * 46f, 0.045f), (1.16f, x * 30f, 0.036f)),
                    GetRow((1.46f, x * 26f, 0.034f), (1.36f, x * 22f, 0.032f), (1.15f, x * 27f, 0.032f)), Look.Trim, 1.05f);
            }
        }

        if (Look.Has(Wear.Collar))
        {
            // Stands open for 66 degrees in front and leans outwards as it rises, from 0.018 to
            // 0.046.
            figure.Wrap(Look.Trim, 9, 0.002f, 33f, 327f, (1.425f, 0.018f), (1.475f, 0.034f), (1.505f, 0.046f));
        }

        if (Look.Has(Wear.FurCollar))
        {
            AddFur();
        }
    }

    /// <summary>In tufts: every second one hangs lower.</summary>
    private void AddFur()
    {
        ReadOnlySpan<(float Y, float Out)> heights =
            [(1.365f, 0.022f), (1.375f, 0.068f), (1.435f, 0.088f), (1.495f, 0.062f), (1.50f, 0.03f)];
        var rows = new SkinPoint[heights.Length][];
        for (int row = 0; row < rows.Length; row++)
        {
            rows[row] = new SkinPoint[12];
            for (int i = 0; i < 12; i++)
            {
                // Hang is subtracted, so even columns drop by 0.03 and odd ones rise by 0.008 in
                // the two lowest rows. The next two rows take 0.4 of that, and the last none,
                // which keeps the upper edge level.
                float hang = ((i & 1) == 0 ? 0.03f : -0.008f) * (row < 2 ? 1f : row < 4 ? 0.4f : 0f);
                // Dividing by 11 puts the twelfth column on the far edge: i runs from 17 to 343
                // degrees and leaves 34 open at the throat. Join must therefore not close the
                // rows.
                SkinPoint point = figure.GetPoint(heights[row].Y, 17f + (i * 326f / 11f),
                    heights[row].Out + (0.007f * (figure.Dice.Next() - 0.5f)));
                rows[row][i] = point with { At = point.At - new Vector3(0f, hang, 0f),
                    Tint = new Vector3(((i + row) & 1) == 0 ? 1.12f : 0.82f) };
            }
        }

        figure.Join(rows, Look.Fur, isClosed: false);
    }

    private void AddScarves()
    {
        if (Look.Has(Wear.Scarf))
        {
            figure.Wrap(Look.Scarf, 8, 0.009f, (1.415f, 0.028f), (1.44f, 0.052f), (1.487f, 0.06f), (1.515f, 0.03f));
            // One draw serves the whole strap, so the loose end hangs straight down. Drawn per
            // point, it would zigzag.
            float end = figure.Dice.Range(18f, 34f);
            figure.Strap(Look.Scarf, 0.08f, _thickness + 0.03f, (1.45f, end), (1.36f, end), (1.24f, end), (1.17f, end));
        }

        if (Look.Has(Wear.Kerchief))
        {
            figure.Wrap(Look.Scarf, 8, 0.006f, (1.43f, 0.022f), (1.46f, 0.036f), (1.495f, 0.026f));
            SkinPoint[] knot = GetRow((1.46f, -30f, 0.034f), (1.36f, 0f, 0.034f), (1.46f, 30f, 0.034f));
            figure.Shape.Triangle(knot[0], knot[1], knot[2], Look.Scarf, 0.95f);
        }

        if (Look.Has(Wear.Mask))
        {
            // The arrays hold one row number for each half column from nose to nape, seven in all,
            // as AddShell looks them up by that index. The shell isn't closed, since it starts far
            // below the crown.
            hair.AddShell([5.4f, 5.6f, 5f, 4.6f, 5f, 6.5f, 6.8f], [11f, 11f, 11f, 10f, 9f, 9.6f, 10f], 0.75f, 0.25f, 2,
                Look.Scarf, false);
            figure.Wrap(Look.Scarf, 8, 0.006f, (1.42f, 0.03f), (1.47f, 0.04f), (1.51f, 0.036f));
        }

        if (Look.Has(Wear.Shawl))
        {
            AddShawl();
        }

        if (Look.Has(Wear.Cape))
        {
            AddCape();
        }
    }

    /// <summary>A shawl on chest and back, which goes with the arms and is longer behind.</summary>
    private void AddShawl()
    {
        // Rows go from the neck down. Beside is extra distance at the arms, Arm the largest share
        // the arm bone may take, Tint the shade of the row.
        ReadOnlySpan<(float Y, float Out, float Beside, float Arm, float Tint)> rows =
        [
            (1.492f, 0.023f, 0.014f, 0f, 0.95f), (1.445f, 0.042f, 0.07f, 0.3f, 0.95f), (1.37f, 0.036f, 0.084f, 0.55f, 1.2f),
            (1.26f, 0.04f, 0.086f, 0.6f, 0.75f),
        ];
        const int Sides = 14;
        var sheet = new SkinPoint[rows.Length][];
        for (int row = 0; row < rows.Length; row++)
        {
            sheet[row] = new SkinPoint[Sides + 1];
            for (int i = 0; i <= Sides; i++)
            {
                // The front opens towards the hem: where the ramp is 0 a row runs from 3 to 357
                // degrees, where it is 1 from 15 to 345.
                float open = Turn.Ramp(1.45f, 1.26f, rows[row].Y) * 12f, angle = 3f + open + ((354f - (2f * open)) * i / Sides);
                // Beside is 1 at either arm and 0 at front and back. Behind is 1 at the middle of
                // the back and 0 over the whole front half.
                float beside = MathF.Abs(MathF.Sin(angle * Turn.Radians)),
                    behind = MathF.Max(0f, -MathF.Cos(angle * Turn.Radians));
                // Folds grow downwards from none in the first row to 0.009 in the last, 0.012 * 3
                // / 4. The product is a float before it is divided, so the share isn't cut to a
                // whole number.
                float fold = ((i & 1) == 0 ? 0.012f : -0.012f) * row / rows.Length;
                float fringe = row == rows.Length - 1 ? (i & 1) * 0.03f : 0f;
                // In the middle of the back the last row sinks by the full 0.17, from 1.26 to
                // 1.09.
                float y = rows[row].Y - (0.17f * behind * behind * row / (rows.Length - 1f));
                // The trunk's outline is read no lower than 1.2 and the real height put back
                // afterwards. So the cloth hangs straight from there and doesn't follow the waist
                // inwards.
                Vector3 at = figure.GetSkin(MathF.Max(y, 1.2f), angle,
                    rows[row].Out + (MathF.Pow(beside, 1.6f) * rows[row].Beside) + fold);
                float arm = rows[row].Arm * Turn.Ramp(0.5f, 0.95f, beside);
                // Shares up to 0.12 are dropped in favour of the chest, or of chest and neck near
                // the collar. The sign of at.X picks the arm, so the choice has to follow the
                // point and not the column.
                SkinWeight weight = arm > 0.12f ? SkinWeight.Of(figure.Bone("arm", at.X), arm, figure.Chest)
                    : y > 1.44f ? SkinWeight.Of(figure.Chest, 0.7f, figure.Neck) : _chest;
                sheet[row][i] = new SkinPoint(at with { Y = y - fringe },
                    weight) { Tint = new Vector3(rows[row].Tint * figure.Dice.Range(0.94f, 1.06f)) };
            }
        }

        figure.Join(sheet, Look.Scarf, isClosed: false);
        figure.Lump(figure.GetSkin(1.43f, 0f, 0.07f), new Vector3(0.042f, 0.032f, 0.028f), Look.Scarf * 0.85f, _chest);
    }

    private void AddCape()
    {
        ReadOnlySpan<(float Y, float Out, float Beside, float Arm)> rows =
            [(1.475f, 0.035f, 0f, 0f), (1.40f, 0.055f, 0.055f, 0.08f), (1.24f, 0.10f, 0.11f, 0.4f), (0.98f, 0.10f, 0.04f, 0.2f),
                (0.62f, 0.10f, 0.04f, 0f)];
        const int Sides = 12;
        var sheet = new SkinPoint[rows.Length][];
        for (int row = 0; row < rows.Length; row++)
        {
            sheet[row] = new SkinPoint[Sides + 1];
            for (int i = 0; i <= Sides; i++)
            {
                // Runs from 44 to 316 degrees, which leaves 88 open in front. As with the shawl,
                // both edges are columns of their own, hence Sides + 1 points in a row.
                float angle = 44f + (272f * i / Sides), beside = MathF.Abs(MathF.Sin(angle * Turn.Radians));
                float fold = ((i & 1) == 0 ? 0.02f : -0.02f) * row / rows.Length, y = rows[row].Y;
                Vector3 at = figure.GetSkin(MathF.Max(y, 1.2f), angle,
                    rows[row].Out + (beside * rows[row].Beside) + fold) with { Y = y };
                float arm = rows[row].Arm * beside;
                // The second row has a share of at most 0.08 and so never takes the arm. The
                // fourth, at 0.98 with 0.2, does so where beside is above 0.6 and else stays on
                // the chest. The last, at 0.62, goes to the tail, so the hem can swing.
                SkinWeight weight = arm > 0.12f ? SkinWeight.Of(figure.Bone("arm", at.X), arm, figure.Chest)
                    : y < 0.95f ? SkinWeight.Of(figure.Tail, Turn.Ramp(1f, 0.7f, y), figure.Chest)
                    : y > 1.44f ? SkinWeight.Of(figure.Chest, 0.7f, figure.Neck) : _chest;
                sheet[row][i] = new SkinPoint(at, weight) { Tint = new Vector3(figure.Dice.Range(0.92f, 1.06f)) };
            }
        }

        figure.Join(sheet, Look.Blanket, isClosed: false);
    }

    private void AddSatchel()
    {
        if (Look.Has(Wear.Satchel))
        {
            AddDiagonal(0.036f, 0.008f, (1.43f, -56f), (1.33f, -24f), (1.18f, 14f), (1.04f, 58f), (0.95f, 84f));
            // The angles go on falling past -180, so the strap runs round the back. Its end at
            // -270 is the same place as 90, near the front half's end at 84, and the bag at 92
            // covers both.
            AddDiagonal(0.036f, 0.008f, (1.43f, -56f), (1.40f, -120f), (1.22f, -192f), (1.04f, -242f), (0.95f, -270f));
            // The leather flap reaches 0.01 + 0.045 = 0.055 outwards from the bag's centre, so at
            // 0.056 the cross stands just proud of it.
            Vector3 bag = figure.GetSkin(0.88f, 92f, _thickness + 0.06f), cross = bag + new Vector3(0.056f, 0.04f, 0f);
            SkinWeight weight = SkinWeight.Of(figure.Hips, 0.8f, figure.Rig["thighR"]);
            figure.Shape.Block(bag, new Vector3(0.09f, 0.19f, 0.24f), weight, Look.Pack, 0.94f);
            figure.Shape.Block(bag + new Vector3(0.01f, 0.045f, 0f), new Vector3(0.09f, 0.11f, 0.25f), weight, Look.Leather,
                0.97f, null, 1.08f);
            figure.Shape.Block(cross, new Vector3(0.008f, 0.022f, 0.07f), weight, Look.Scarf);
            figure.Shape.Block(cross, new Vector3(0.008f, 0.07f, 0.022f), weight, Look.Scarf);
        }

        if (Look.Has(Wear.Strap))
        {
            AddDiagonal(0.042f, 0.006f, (1.43f, 52f), (1.33f, 26f), (1.18f, -8f), (1.04f, -48f), (0.99f, -80f));
            // Ends at 280, which is the same angle as -80, so front and back halves meet at the
            // left hip.
            AddDiagonal(0.042f, 0.006f, (1.43f, 52f), (1.40f, 118f), (1.22f, 190f), (1.04f, 240f), (0.99f, 280f));
        }

        void AddDiagonal(float width, float off, params ReadOnlySpan<(float, float)> points)
        {
            figure.Strap(Look.Leather, width, _thickness + off, points);
        }
    }

    private void AddArms()
    {
        if (Look.Has(Wear.Vest))
        {
            figure.Wrap(
                Look.Pack, 10, 0.002f, (1.05f, _thickness + 0.005f), (1.06f, _thickness + 0.022f), (1.30f, _thickness + 0.026f),
                (1.385f, _thickness + 0.012f));
            foreach (float angle in new[] { -40f, 0f, 40f })
            {
                // The outer pouches turn by 28 degrees where they sit at 40, so they face further
                // forward than the body beneath them.
                figure.Shape.Block(
                    figure.GetSkin(1.12f, angle, _thickness + 0.042f), new Vector3(0.082f, 0.115f, 0.04f),
                    SkinWeight.Of(figure.Spine, 0.55f, figure.Chest), Look.Pack, 0.95f, Turn.Y(angle * 0.7f), 1.15f);
            }
        }

        if (Look.Has(Wear.Plate))
        {
            for (int i = 0; i < 3; i++)
            {
                // Each plate lies 0.028 further out and 0.05 lower than the one before and tilts
                // 14 degrees more. The arm's share grows along with it, 0.35, 0.55, 0.75, so the
                // lowest plate follows the arm most and the top one stays nearer the shoulder.
                Vector3 at = figure.Rig.At("armL") + new Vector3(-0.02f - (i * 0.028f), 0.085f - (i * 0.05f), 0f);
                figure.Shape.Block(
                    at, new Vector3(0.115f, 0.03f, 0.2f - (i * 0.018f)),
                    SkinWeight.Of(figure.Rig["armL"], 0.35f + (i * 0.2f), figure.Rig["collarL"]),
                    i == 1 ? PersonTones.Metal : PersonTones.Sole, 0.9f, Turn.Z(24f + (i * 14f)), 1.2f);
            }
        }
    }

    private void AddSigns()
    {
        if (Look.Has(Wear.Badge))
        {
            Vector3[] joints = [figure.Rig.At("armL"), figure.Rig.At("forearmL"), figure.Rig.At("handL")];
            SkinWeight arm = SkinWeight.Of(figure.Rig["armL"]);
            // Grows with the limbs, so the band doesn't sink into a thick arm.
            float radius = 0.087f * Look.Limbs;
            figure.Tube(Look.Scarf, Vector3.UnitZ, 0f, joints, (0.36f, radius, arm), (0.66f, radius * 0.95f, arm));
            figure.Shape.Block(
                figure.GetSkin(1.30f, -34f, _thickness + 0.012f), new Vector3(0.046f, 0.046f, 0.01f), _chest, PersonTones.Brass,
                0.6f, Turn.Y(-24f));
        }

        if (Look.Has(Wear.Radio))
        {
            Vector3 at = figure.GetSkin(1.29f, 38f, _thickness + 0.024f);
            figure.Shape.Block(at, new Vector3(0.055f, 0.10f, 0.036f), _chest, PersonTones.Sole, 1f, Turn.Y(24f), 1.5f);
            figure.Shape.Block(at + new Vector3(0.016f, 0.10f, 0f), new Vector3(0.007f, 0.12f, 0.007f), _chest,
                PersonTones.Metal);
        }

        if (Look.Has(Wear.Binoculars))
        {
            foreach (float x in new[] { -1f, 1f })
            {
                // Both tubes start from the same point in the middle and are then moved sideways,
                // so they lie equally deep. The bust moves them forward as well, or they would
                // sink into it.
                Vector3 at = figure.GetSkin(1.2f, 0f, _thickness + 0.035f + (Look.Bust * 0.02f))
                    + new Vector3(x * 0.034f, 0f, 0f);
                figure.Shape.Limb(
                    PersonTones.Sole, 6, Vector3.UnitX, (at + new Vector3(0f, 0.05f, 0f), 0.02f, 0.02f, _chest),
                    (at, 0.024f, 0.024f, _chest),
                    (at - new Vector3(0f, 0.055f, 0f), 0.031f, 0.031f, _chest));
                figure.Strap(Look.Leather, 0.016f, _thickness + 0.014f, (1.25f, x * 12f), (1.36f, x * 30f), (1.46f, x * 66f));
            }
        }

        if (Look.Has(Wear.Respirator))
        {
            AddRespirator();
        }
    }

    private void AddRespirator()
    {
        Vector3 at = figure.GetSkin(1.39f, 0f, _thickness + 0.05f);
        figure.Shape.Limb(
            PersonTones.Sole, 6, Vector3.UnitX, (at - new Vector3(0f, 0.005f, 0.04f), 0.06f, 0.045f, _chest),
            (at + new Vector3(0f, 0f, 0.01f), 0.045f, 0.036f, _chest));
        foreach (float x in new[] { -1f, 1f })
        {
            // These run mainly along X, so the reference axis is Y here and not the X used for the
            // snout.
            figure.Shape.Limb(
                PersonTones.Metal, 6, Vector3.UnitY, (at + new Vector3(x * 0.03f, -0.005f, 0f), 0.03f, 0.03f, _chest),
                (at + new Vector3(x * 0.075f, -0.015f, 0.022f), 0.03f, 0.03f, _chest));
            // Left and right straps end at -180 and 180, the same place, and so meet at the back
            // of the neck.
            figure.Strap(Look.Leather, 0.02f, _thickness + 0.02f, (1.39f, x * 22f), (1.45f, x * 70f), (1.48f, x * 150f),
                (1.48f, x * 180f));
        }
    }

    private void AddFaceGear()
    {
        SkinWeight weight = SkinWeight.Of(figure.Head);
        if (Look.Has(Wear.Glasses))
        {
            foreach (float x in new[] { -1f, 1f })
            {
                SkinPoint[] Ring(float wide, float high, float z)
                {
                    var ring = new SkinPoint[8];
                    for (int i = 0; i < 8; i++)
                    {
                        float sine = Turn.Sine((i + 0.5f) / 8f), cosine = Turn.Cosine((i + 0.5f) / 8f);
                        // Here sine isn't mirrored with x as a whole, so depth has to take x once
                        // more: the outer side of both rims goes back by up to 0.5.
                        ring[i] = head.Pin((x * 4.9f) + (sine * wide), -0.2f + (cosine * high), z - (sine * x * 0.5f), weight);
                    }

                    return ring;
                }

                // Bridges a wide ring to a narrower one and leaves the middle open, so the eye
                // stays visible.
                figure.Shape.Bridge(Ring(3f, 2.75f, 11.5f), Ring(2.3f, 2.05f, 11.7f), Look.Leather);
                figure.Shape.Triangle(
                    head.Pin(x * 7.4f, 0.5f, 11f, weight), head.Pin(x * 7.4f, 0.05f, 11f, weight),
                    head.Pin(x * 10.9f, 0.6f, -1f, weight), Look.Leather);
            }

            // This block doesn't go through head.Pin, so its depth is turned from head units into
            // the figure's own by hand.
            figure.Shape.Block(
                new Vector3(0f, PersonHead.EyeLine, 12.3f * PersonHead.Unit), new Vector3(0.05f, 0.006f, 0.006f), weight,
                Look.Leather);
        }

        if (Look.Has(Wear.EyePatch))
        {
            AddEyePatch(weight);
        }

        if (Look.Has(Wear.Pipe))
        {
            // Stem and bowl share this weight. With different ones they would come apart when the
            // jaw moves.
            SkinWeight jaw = SkinWeight.Of(figure.Rig["jaw"], 0.6f, figure.Head);
            figure.Shape.Block(
                new Vector3(0.036f, PersonHead.EyeLine - 0.088f, 0.145f), new Vector3(0.011f, 0.011f, 0.085f), jaw,
                PersonTones.Sole, 1f,
                Turn.X(16f) * Turn.Y(12f));
            figure.Shape.Block(
                new Vector3(0.045f, PersonHead.EyeLine - 0.083f, 0.188f), new Vector3(0.03f, 0.044f, 0.03f), jaw,
                PersonTones.Wood, 1.15f, null, 0.8f);
        }
    }

    /// <summary>Over the left eye, with a band across the brow.</summary>
    private void AddEyePatch(SkinWeight weight)
    {
        var rim = new SkinPoint[6];
        for (int i = 0; i < 6; i++)
        {
            float sine = Turn.Sine(i / 6f);
            // Sine grows towards the nose on this side, and the rim comes forward there by up to
            // 0.9. The centre at 11.5 lies before all of the rim, so the patch bulges.
            rim[i] = head.Pin(-4.9f + (sine * 2.9f), 0.1f + (Turn.Cosine(i / 6f) * 2.4f), 10.7f + (sine * 0.9f), weight);
        }

        figure.Shape.Close(rim, head.Pin(-4.9f, 0.1f, 11.5f, weight).At, weight, PersonTones.Sole);
        SkinPoint[] high = new SkinPoint[7], low = new SkinPoint[7];
        for (int i = 0; i < 7; i++)
        {
            float row = 3.3f - (i * 0.42f), off = i > 4 ? 0.02f : 0.008f;
            // The remainder carries the band past the last column and on from column 0, the nose.
            // At the same time the row number falls from 3.3 to 0.78, so the band climbs the head.
            int column = (i + 10) % PersonHead.Columns;
            high[i] = new SkinPoint(head.GetSkin(row, column, off), weight);
            low[i] = new SkinPoint(head.GetSkin(row + 0.3f, column, off), weight);
        }

        figure.Shape.Strip(high, low, PersonTones.Sole);
    }
}
