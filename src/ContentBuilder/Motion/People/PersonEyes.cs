/*
 * Builds both eyes of a figure from strips and triangles added to figure.Shape. Add takes x as -1
 * and then 1, which mirrors the points, since they are written for one side and counted outwards
 * from the nose. Points in head units go through head.Pin together with a skin weight, and that
 * weight decides what moves them: the head, the gaze, the lids or a brow bone.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Eyes that can look, lids that can shut, brows that can rise. They are what makes a person of the rest.</summary>
internal sealed class PersonEyes(Figure figure, PersonHead head)
{
    // From the inner corner over the top, or below, to the outer one.
    private static readonly Vector3[] s_top = [new(2.5f, -0.15f, 9.5f), new(3.7f, 1.35f, 9.95f), new(5.5f, 1.35f, 9.4f),
        new(7f, 0.05f, 8.2f)];
    /// <summary>
    /// Shares its first and last point with the upper line, so the white runs to nothing at both
    /// corners.
    /// </summary>
    private static readonly Vector3[] s_low = [new(2.5f, -0.15f, 9.5f), new(3.7f, -1.15f, 9.75f), new(5.6f, -1.1f, 9.25f),
        new(7f, 0.05f, 8.2f)];

    private readonly SkinWeight _still = SkinWeight.Of(figure.Head);

    private Face Face => figure.Look.Face;

    private float Width => 1f + (0.07f * Face.Width);

    public void Add()
    {
        foreach (float x in new[] { -1f, 1f })
        {
            figure.Shape.Strip(Row(s_top, x, 0f, 0f), Row(s_low, x, 0f, 0f), PersonTones.White, 0.93f);
            AddIris(x);
            AddLids(x);
            AddBrow(x);
        }
    }

    /// <summary>
    /// The offset is added after the scaling by Face.Eyes, so a lid keeps its distance on large and
    /// small eyes: 1.35 with Eyes at 1.2 and up at 0.1 gives 1.72.
    /// </summary>
    private SkinPoint[] Row(Vector3[] line, float x, float up, float ahead)
    {
        return Array.ConvertAll(line, point =>
            head.Pin(x * point.X * Width, (point.Y * Face.Eyes) + up, point.Z + ahead, _still));
    }

    /// <summary>The lids cut it, and it moves with the gaze; a glint makes it live.</summary>
    private void AddIris(float x)
    {
        const int Sides = 7;
        SkinWeight gaze = SkinWeight.Of(figure.Rig["eyes"]);
        float middle = 4.75f * Width, depth = 10.02f;
        SkinPoint pupil = head.Pin(x * middle, 0.1f, depth + 0.1f, gaze) with { Tint = new Vector3(0.3f) };
        var rim = new SkinPoint[Sides];
        for (int i = 0; i < Sides; i++)
        {
            float sine = Turn.Sine((float)i / Sides), cosine = Turn.Cosine((float)i / Sides);
            // Narrow eyes flatten the iris but wide ones don't stretch it: Eyes at 0.8 gives a
            // height of 0.896, at 1.3 still 1.12. Positive sine points outwards on both sides, and
            // there the rim goes back.
            rim[i] = head.Pin(x * (middle + (sine * 1.08f)), 0.1f + (cosine * 1.12f * MathF.Min(1f, Face.Eyes)),
                depth - (sine * 0.28f), gaze);
        }

        for (int i = 0; i < Sides; i++)
        {
            figure.Shape.Triangle(pupil, rim[i], rim[(i + 1) % Sides], figure.Look.Iris, i is 3 or 4 ? 1.25f : 1f);
        }

        // Across isn't multiplied by x, so the glint sits on the same side in both eyes and isn't
        // mirrored.
        SkinPoint Glint(float across, float up) => head.Pin((x * middle) + across, up, depth + 0.32f, gaze);
        figure.Shape.Triangle(Glint(-0.55f, 0.75f), Glint(0.1f, 0.85f), Glint(-0.25f, 0.2f), PersonTones.White, 1.08f);
    }

    /// <summary>The upper lid hangs from a crease; its dark rim falls when the eye shuts. Below lies a fold.</summary>
    private void AddLids(float x)
    {
        int lids = figure.Rig["lids"];
        float droop = 0.22f + (Face.Lids * 0.95f);
        SkinPoint[] Rim(float up, float ahead)
        {
            SkinPoint[] row = Row(s_top, x, up, ahead);
            for (int i = 0; i < row.Length; i++)
            {
                // The corners stay in place and hang almost wholly on the head, so shutting moves
                // the middle. Droop is in head units while At is already pinned, hence the factor
                // Unit.
                bool isMiddle = i is 1 or 2;
                row[i] = new SkinPoint(
                    row[i].At - new Vector3(0f, isMiddle ? droop * PersonHead.Unit : 0f, 0f),
                    isMiddle ? SkinWeight.Of(lids) : SkinWeight.Of(figure.Head, 0.93f, lids));
            }

            return row;
        }

        SkinPoint[] rim = Rim(0.1f, 0.62f);
        figure.Shape.Strip(Row(s_top, x, 0.95f, 0.25f), rim, figure.Look.Skin, 0.93f);
        figure.Shape.Strip(rim, Rim(-0.16f, 0.66f), PersonTones.Dark, 1.1f);
        figure.Shape.Strip(
            Row(s_low, x, 0.12f, 0.4f), Row(s_low, x, -0.75f - (0.3f * Face.Age), 0.15f), figure.Look.Skin,
            0.95f - (0.08f * Face.Age));
    }

    /// <summary>A bar with a bend, on a bone of its own.</summary>
    private void AddBrow(float x)
    {
        SkinWeight brow = SkinWeight.Of(figure.Bone("brow", x));
        float thick = 0.62f * Face.Brows, ridge = Face.Ridge * 0.6f;
        SkinPoint[] Cut(float across, float y, float z, float height) =>
        [
            head.Pin(x * across * Width, y + (thick * height), z - 0.5f + ridge, brow),
            head.Pin(x * across * Width, y + (0.15f * thick), z + (0.45f * MathF.Sqrt(Face.Brows)) + ridge, brow),
            head.Pin(x * across * Width, y - (thick * height * 0.9f), z - 0.35f + ridge, brow),
        ];
        // A frown of 1 lowers the inner end from 3 to 2.1 and lifts the outer one from 2.75 to
        // 3.25. Both strips use the same middle cut, so no gap opens at the bend.
        SkinPoint[] inner = Cut(1.9f, 3f - (0.9f * Face.Frown), 11.35f, 0.9f), middle = Cut(4.6f, 3.75f, 10.9f, 1.05f);
        figure.Shape.Strip(inner, middle, figure.Look.Hair, 0.85f);
        figure.Shape.Strip(middle, Cut(7.6f, 2.75f + (0.5f * Face.Frown), 8.9f, 0.5f), figure.Look.Hair, 0.85f);
    }
}
