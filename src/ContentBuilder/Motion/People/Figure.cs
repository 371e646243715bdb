using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The trunk of a person as a surface: from a height and an angle to a point of the skin. All clothes and straps are sheets of
/// such points, so much further out, and therefore fit every build.
/// </summary>
internal sealed class Figure
{
    /// <summary>From below: height, half the width, the depths in front and behind.</summary>
    private static readonly Vector4[] s_trunk =
    [
        new(0.40f, 0.150f, 0.100f, 0.130f), new(0.80f, 0.168f, 0.118f, 0.140f), new(0.88f, 0.180f, 0.128f, 0.146f),
        new(0.98f, 0.166f, 0.120f, 0.124f), new(1.08f, 0.168f, 0.126f, 0.116f), new(1.20f, 0.182f, 0.134f, 0.124f),
        new(1.31f, 0.186f, 0.132f, 0.128f), new(1.385f, 0.150f, 0.104f, 0.112f), new(1.435f, 0.102f, 0.078f, 0.090f),
        new(1.47f, 0.068f, 0.058f, 0.068f), new(1.53f, 0.062f, 0.058f, 0.064f),
    ];

    public Figure(Rig rig, PersonLook look, int seed)
    {
        Rig = rig;
        Look = look;
        Dice = new Dice(seed);
        (Hips, Spine, Chest, Neck, Head, Tail) = (rig["hips"], rig["spine"], rig["chest"], rig["neck"], rig["head"], rig["tail"]);
    }

    public Rig Rig { get; }

    public PersonLook Look { get; }

    public Shape Shape { get; } = new();

    public Dice Dice { get; }

    public int Hips { get; }

    public int Spine { get; }

    public int Chest { get; }

    public int Neck { get; }

    public int Head { get; }

    public int Tail { get; }

    /// <summary>How far the clothes stand off the skin: what is carried lies on them.</summary>
    public float Thickness => Look.Coat switch { Coat.Open or Coat.Waistcoat => 0.034f, Coat.Apron => 0.014f, _ => 0.02f };

    public static string Side(float x) => x < 0f ? "L" : "R";

    /// <summary>The bone on the left below 0, on the right above.</summary>
    public int Bone(string name, float x) => Rig[name + Side(x)];

    /// <summary>A point of the trunk: 0° in front, 90° on the right.</summary>
    public Vector3 GetSkin(float y, float degrees, float outwards)
    {
        int row = 0;
        while (row + 2 < s_trunk.Length && y > s_trunk[row + 1].X)
        {
            row++;
        }

        Vector4 low = s_trunk[row], high = s_trunk[row + 1];
        Vector4 at = Vector4.Lerp(low, high, Math.Clamp((y - low.X) / (high.X - low.X), 0f, 1f));
        float belowNeck = Turn.Ramp(1.46f, 1.38f, y);
        float girth = float.Lerp(1f, Look.Girth, belowNeck);
        float shoulders = float.Lerp(1f, Look.Shoulders, Turn.Ramp(1.05f, 1.25f, y) * belowNeck);
        float side = (at.Y * girth * shoulders) + (Look.Hips * 0.03f * Bell(y, 0.86f, 0.12f))
            + (Look.Belly * 0.035f * Bell(y, 1.03f, 0.12f));
        float front = (at.Z * girth) + (Look.Belly * 0.1f * Bell(y, 1.04f, 0.13f)) + (Look.Bust * 0.045f * Bell(y, 1.26f, 0.07f));
        float back = (at.W * girth) + (Look.Hips * 0.02f * Bell(y, 0.86f, 0.1f));

        // Chest and belly are a little square, skirts and neck are round.
        float roundness = y < 0.8f ? 1f : float.Lerp(0.86f, 1f, Turn.Ramp(1.30f, 1.39f, y));
        (float sine, float cosine) = MathF.SinCos(degrees * Turn.Radians);
        return new Vector3(
            (side + outwards) * Bend(sine, roundness), y, ((cosine > 0f ? front : back) + outwards) * Bend(cosine, roundness));
    }

    /// <summary>What moves a point of the trunk or of what hangs down from it: thighs in front, the tail behind.</summary>
    public SkinWeight Weigh(Vector3 at, float degrees)
    {
        float y = at.Y;
        if (y < 0.90f)
        {
            return WeighSkirt(at, MathF.Abs(MathF.IEEERemainder(degrees, 360f)));
        }

        return y switch
        {
            < 1.10f => SkinWeight.Of(Hips, Turn.Ramp(1.10f, 0.94f, y), Spine),
            < 1.27f => SkinWeight.Of(Spine, Turn.Ramp(1.27f, 1.10f, y), Chest),
            > 1.43f => SkinWeight.Of(Chest, Turn.Ramp(1.52f, 1.43f, y), Neck),
            _ => SkinWeight.Of(Bone("collar", at.X), Math.Clamp((MathF.Abs(at.X) - 0.08f) / 0.14f, 0f, 1f) * 0.45f, Chest),
        };
    }

    public SkinPoint GetPoint(float y, float degrees, float outwards)
    {
        Vector3 at = GetSkin(y, degrees, outwards);
        return new SkinPoint(at, Weigh(at, degrees));
    }

    /// <summary>
    /// Cloth round the trunk, in rows of a height and a distance from the skin, between two angles. Folds push every second
    /// column in and out, more towards the hem.
    /// </summary>
    public SkinPoint[][] Wrap(Vector3 color, int sides, float folds, float from, float to,
        params ReadOnlySpan<(float Y, float Out)> rows)
    {
        bool isClosed = to - from >= 360f;
        int columns = isClosed ? sides : sides + 1;
        var waves = new float[columns];
        for (int i = 0; i < columns; i++)
        {
            waves[i] = ((i & 1) == 0 ? folds : -folds) * Dice.Range(0.5f, 1.2f);
        }

        var sheet = new SkinPoint[rows.Length][];
        for (int row = 0; row < rows.Length; row++)
        {
            (float y, float outwards) = rows[row];
            float hanging = Turn.Ramp(1.3f, 0.6f, y), dirt = 1f - (0.12f * Turn.Ramp(0.75f, 0.45f, y));
            sheet[row] = new SkinPoint[columns];
            for (int i = 0; i < columns; i++)
            {
                float angle = from + ((to - from) * (i + (isClosed ? 0.5f : 0f)) / sides);
                float fold = (waves[i] * (0.35f + hanging)) + (folds * 0.5f * (Dice.Next() - 0.5f));
                Vector3 at = GetSkin(y, angle, outwards + fold);
                at.Y += y < 0.85f ? folds * 0.8f * (Dice.Next() - 0.5f) : 0f;
                sheet[row][i] = new SkinPoint(at, Weigh(at, angle)) { Tint = Vector3.One * (Dice.Range(0.93f, 1.03f) * dirt) };
            }
        }

        Join(sheet, color, isClosed);
        return sheet;
    }

    /// <summary>The same all round.</summary>
    public SkinPoint[][] Wrap(Vector3 color, int sides, float folds, params ReadOnlySpan<(float Y, float Out)> rows)
    {
        return Wrap(color, sides, folds, 0f, 360f, rows);
    }

    public void Join(SkinPoint[][] rows, Vector3 color, bool isClosed)
    {
        for (int row = 0; row + 1 < rows.Length; row++)
        {
            if (isClosed)
            {
                Shape.Bridge(rows[row], rows[row + 1], color);
            }
            else
            {
                Shape.Strip(rows[row], rows[row + 1], color);
            }
        }
    }

    /// <summary>A strip along points of the trunk. Angles may go beyond 360° to say which way round it lies.</summary>
    public void Strap(Vector3 color, float width, float outwards, params ReadOnlySpan<(float Y, float Degrees)> points)
    {
        // In steps of 30°, or it would cut through the chest.
        var fine = new List<Vector2>();
        for (int i = 0; i + 1 < points.Length; i++)
        {
            var from = new Vector2(points[i].Y, points[i].Degrees);
            var to = new Vector2(points[i + 1].Y, points[i + 1].Degrees);
            int parts = Math.Max(1, (int)MathF.Round(MathF.Abs(to.Y - from.Y) / 30f));
            for (int part = 0; part < parts; part++)
            {
                fine.Add(Vector2.Lerp(from, to, (float)part / parts));
            }
        }

        fine.Add(new Vector2(points[^1].Y, points[^1].Degrees));
        SkinPoint[]? former = null;
        for (int i = 0; i < fine.Count; i++)
        {
            (float y, float angle) = (fine[i].X, fine[i].Y);
            Vector2 next = fine[Math.Min(i + 1, fine.Count - 1)], last = fine[Math.Max(i - 1, 0)];
            Vector3 at = GetSkin(y, angle, outwards + 0.004f);
            Vector3 along = Turn.Normal(GetSkin(next.X, next.Y, outwards) - GetSkin(last.X, last.Y, outwards));
            Vector3 off = Turn.Normal(GetSkin(y, angle, outwards + 0.05f) - at + new Vector3(0f, y > 1.38f ? 0.05f : 0f, 0f));
            Vector3 side = Turn.Normal(Vector3.Cross(along, off)) * (width / 2f);
            SkinWeight weight = Weigh(at, angle);
            SkinPoint[] row = [new(at - side, weight), new(at + side, weight)];
            if (former is not null)
            {
                Shape.Strip(former, row, color);
            }

            former = row;
        }
    }

    /// <summary>A button or a buckle.</summary>
    public void Stud(Vector3 at, float halfWidth, float halfHeight, SkinWeight weight)
    {
        SkinPoint[] ring = SkinPoint.Ring(at, new Vector3(halfWidth, 0f, 0f), new Vector3(0f, halfHeight, 0f), 4, _ => weight);
        Shape.Close(ring, at + new Vector3(0f, 0f, 0.012f), weight, PersonTones.Brass);
    }

    /// <summary>
    /// A sleeve or a leg of six sides along two bones. Each ring is given by its place, 0 to 1 on the first and 1 to 2 on the
    /// second one; the colour may differ from band to band.
    /// </summary>
    public SkinPoint[][] Tube(Func<int, Vector3> getColor, Vector3 side, float wrinkles, Vector3[] joints,
        params ReadOnlySpan<(float At, float Radius, SkinWeight Weight)> rings)
    {
        var all = new SkinPoint[rings.Length][];
        for (int i = 0; i < rings.Length; i++)
        {
            (float place, float radius, SkinWeight weight) = rings[i];
            Vector3 center = GetPlace(joints, place);
            Vector3 along = Turn.Normal(GetPlace(joints, MathF.Min(place + 0.1f, 2f))
                - GetPlace(joints, MathF.Max(place - 0.1f, -0.2f)));
            Vector3 u = Turn.Normal(side - (along * Vector3.Dot(side, along)));

            // Turning each ring by half a side makes good creases of sleeves, and harlequins of trousers.
            float phase = side == Vector3.UnitZ && wrinkles > 0f ? i * 0.5f : 0f;
            all[i] = SkinPoint.Ring(center, u * radius, Vector3.Cross(along, u) * radius, 6, _ => weight, phase);
            for (int k = 0; k < 6; k++)
            {
                SkinPoint point = all[i][k];
                Vector3 off = (point.At - center) * Dice.Vary(wrinkles / 2f);
                all[i][k] = point with { At = center + off, Tint = Vector3.One * Dice.Range(0.92f, 1.04f) };
            }

            if (i > 0)
            {
                Shape.Bridge(all[i - 1], all[i], getColor(i - 1));
            }
        }

        return all;
    }

    public SkinPoint[][] Tube(Vector3 color, Vector3 side, float wrinkles, Vector3[] joints,
        params ReadOnlySpan<(float At, float Radius, SkinWeight Weight)> rings)
    {
        return Tube(_ => color, side, wrinkles, joints, rings);
    }

    /// <summary>A round thing of two rings and two tips.</summary>
    public void Lump(Vector3 at, Vector3 size, Vector3 color, SkinWeight weight, int sides = 6)
    {
        SkinPoint[] Ring(float up, float width) => SkinPoint.Ring(
            at + new Vector3(0f, size.Y * up, 0f), new Vector3(size.X * width, 0f, 0f), new Vector3(0f, 0f, size.Z * width),
            sides, _ => weight);
        SkinPoint[] low = Ring(-0.45f, 0.92f), high = Ring(0.45f, 0.88f);
        Shape.Close(low, at - new Vector3(0f, size.Y, 0f), weight, color, 0.9f);
        Shape.Bridge(low, high, color);
        Shape.Close(high, at + new Vector3(0f, size.Y, 0f), weight, color);
    }

    private static float Bell(float y, float middle, float width) => MathF.Exp(-MathF.Pow((y - middle) / width, 2f));

    private static float Bend(float value, float power) => MathF.Sign(value) * MathF.Pow(MathF.Abs(value), power);

    private static Vector3 GetPlace(Vector3[] joints, float place)
    {
        return place <= 1f ? joints[0] + ((joints[1] - joints[0]) * place) : Vector3.Lerp(joints[1], joints[2], place - 1f);
    }

    private SkinWeight WeighSkirt(Vector3 at, float fromFront)
    {
        float share = Turn.Ramp(0.90f, 0.74f, at.Y) * 0.9f;
        if (fromFront > 112f)
        {
            return SkinWeight.Of(Tail, share, Hips);
        }

        if (at.Y < 0.57f && fromFront < 80f)
        {
            // A long skirt falls over the knees of who sits.
            return SkinWeight.Of(Bone("shin", at.X), Turn.Ramp(0.57f, 0.38f, at.Y), Bone("thigh", at.X));
        }

        return fromFront < 14f && share > 0.5f
            ? SkinWeight.Of(Rig["thighL"], 0.5f, Rig["thighR"])
            : SkinWeight.Of(Bone("thigh", at.X), share * (fromFront > 80f ? 0.75f : 1f), Hips);
    }
}
