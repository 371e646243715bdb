using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

public sealed partial class Shape
{
    private static readonly Vector3[] s_axes = [Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ];

    /// <summary>A box between two corners. Faces longer than the grid are divided into parts of about that size.</summary>
    public void Box(Vector3 low, Vector3 high, Vector3 color, Sides without = Sides.None, float grid = float.MaxValue)
    {
        Vector3 middle = (low + high) / 2f, half = (high - low) / 2f;
        for (int side = 0; side < 6; side++)
        {
            if (((int)without & (1 << side)) != 0)
            {
                continue;
            }

            Vector3 outward = s_axes[side / 2] * (side % 2 == 0 ? -1f : 1f);
            Vector3 across = s_axes[((side / 2) + 1) % 3] * half;
            Vector3 up = s_axes[((side / 2) + 2) % 3] * half;
            if (side % 2 == 0)
            {
                (across, up) = (up, across);
            }

            Vector3 centre = middle + (outward * half);
            Quad(centre - across - up, centre + across - up, centre + across + up, centre - across + up, color,
                Divide(across.Length() * 2f, grid), Divide(up.Length() * 2f, grid));
        }
    }

    /// <summary>A box by its middle and size.</summary>
    public void Block(Vector3 middle, Vector3 size, Vector3 color, Sides without = Sides.None)
    {
        Box(middle - (size / 2f), middle + (size / 2f), color, without);
    }

    /// <summary>A straight board or beam from one point to another, as upright as it can be; roll in degrees.</summary>
    public void Board(Vector3 from, Vector3 to, float width, float height, Vector3 color, float roll = 0f,
        Sides without = Sides.None)
    {
        Within(Matrix4x4.CreateRotationZ(roll * MathF.PI / 180f) * Along(from, to), () => Box(
            new Vector3(-width / 2f, -height / 2f, 0f),
            new Vector3(width / 2f, height / 2f, Vector3.Distance(from, to)),
            color,
            without));
    }

    /// <summary>A round bar or cone with flat sides. Its ends are open unless they are closed.</summary>
    public void Tube(Vector3 from, Vector3 to, float radiusFrom, float radiusTo, int sides, Vector3 color, bool closeFrom = false,
        bool closeTo = false, Vector3? colorTo = null)
    {
        Vector3 end = colorTo ?? color;
        Within(Along(from, to), () =>
        {
            float length = Vector3.Distance(from, to);
            Vector3 At(float radius, float z, int i)
            {
                (float sine, float cosine) = MathF.SinCos(i * 2f * MathF.PI / sides);
                return new Vector3(cosine * radius, sine * radius, z);
            }

            for (int i = 0; i < sides; i++)
            {
                float shade = Dice.Vary(Variety);
                Side(At(radiusFrom, 0f, i), At(radiusFrom, 0f, i + 1), At(radiusTo, length, i + 1), At(radiusTo, length, i),
                    color * shade, end * shade);
            }

            for (int i = 1; i < sides - 1; i++)
            {
                if (closeFrom)
                {
                    Cap(At(radiusFrom, 0f, 0), At(radiusFrom, 0f, i + 1), At(radiusFrom, 0f, i), color);
                }

                if (closeTo)
                {
                    Cap(At(radiusTo, length, 0), At(radiusTo, length, i), At(radiusTo, length, i + 1), end);
                }
            }
        });
    }

    /// <summary>Turns a profile of radius and height round an upright axis: bottles, pots, wheels.</summary>
    public void Lathe(Vector3 middle, ReadOnlySpan<Vector2> profile, int sides, Vector3 color)
    {
        for (int i = 0; i + 1 < profile.Length; i++)
        {
            Vector3 from = middle + (Vector3.UnitY * profile[i].Y), to = middle + (Vector3.UnitY * profile[i + 1].Y);
            for (int k = 0; k < sides; k++)
            {
                Vector3 Out(int step) => new(MathF.Cos(step * 2f * MathF.PI / sides), 0f,
                    MathF.Sin(step * 2f * MathF.PI / sides));
                float shade = Dice.Vary(Variety);
                Side(from + (Out(k + 1) * profile[i].X), from + (Out(k) * profile[i].X), to + (Out(k) * profile[i + 1].X),
                    to + (Out(k + 1) * profile[i + 1].X), color * shade, color * shade);
            }
        }
    }

    /// <summary>
    /// Gives an outline in the xy plane a thickness along z, with its front at +z. The outline goes round either way and may
    /// be hollow-edged. A bevel takes the sharpness from both rims.
    /// </summary>
    public void Extrude(ReadOnlySpan<Vector2> outline, float thickness, Vector3 color, float bevel = 0f, Vector3? edge = null)
    {
        Vector2[] rim = outline.ToArray();
        if (Outlines.Area(rim) < 0f)
        {
            Array.Reverse(rim);
        }

        Vector2[] face = bevel > 0f ? Outlines.Inset(rim, bevel) : rim;
        float half = thickness / 2f, inner = half - bevel;
        foreach ((int a, int b, int c) in Outlines.Divide(face))
        {
            Cap(To(face[a], half), To(face[b], half), To(face[c], half), color);
            Cap(To(face[a], -half), To(face[c], -half), To(face[b], -half), color);
        }

        for (int i = 0; i < rim.Length; i++)
        {
            int next = (i + 1) % rim.Length;
            Quad(To(rim[i], -inner), To(rim[next], -inner), To(rim[next], inner), To(rim[i], inner), edge ?? color);
            if (bevel > 0f)
            {
                Quad(To(rim[i], inner), To(rim[next], inner), To(face[next], half), To(face[i], half), edge ?? color);
                Quad(To(face[i], -half), To(face[next], -half), To(rim[next], -inner), To(rim[i], -inner), edge ?? color);
            }
        }

        static Vector3 To(Vector2 point, float z) => new(point.X, point.Y, z);
    }

    /// <summary>A rough lump such as a stone: a ball of 20 facets, four times as many for each refinement.</summary>
    public void Lump(Vector3 middle, Vector3 radius, float roughness, Vector3 low, Vector3 high, int refinements = 0)
    {
        int seed = Dice.Below(1 << 20);
        Matrix4x4 turn = Matrix4x4.CreateFromYawPitchRoll(Dice.Range(0f, 6f), Dice.Range(-0.4f, 0.4f), Dice.Range(-0.4f, 0.4f));
        Vector3 At(Vector3 way)
        {
            int key = ((int)MathF.Round(way.X * 50f) * 7) + ((int)MathF.Round(way.Y * 50f) * 131)
                + ((int)MathF.Round(way.Z * 50f) * 1031);
            float swell = 1f + ((Pattern.Hash(key, seed) - 0.5f) * 2f * roughness);
            return middle + (Vector3.Transform(way, turn) * swell * radius);
        }

        Vector3 ColorAt(Vector3 point) => Vector3.Lerp(low, high,
            Math.Clamp((((point.Y - middle.Y) / radius.Y) * 0.5f) + 0.5f, 0f, 1f));
        foreach ((Vector3 a, Vector3 b, Vector3 c) in Ball.Make(refinements))
        {
            Vector3 atA = At(a), atB = At(b), atC = At(c);
            Triangle(atA, atB, atC, ColorAt(atA), ColorAt(atB), ColorAt(atC));
        }
    }

    /// <summary>How many parts of about the grid's size there are in a length.</summary>
    public static int Divide(float length, float grid) => Math.Max(1, (int)MathF.Round(length / grid));

    /// <summary>The space whose z axis runs from one point to the other.</summary>
    private static Matrix4x4 Along(Vector3 from, Vector3 to)
    {
        Vector3 forward = Vector3.Normalize(to - from);
        Vector3 right = Vector3.Normalize(Vector3.Cross(MathF.Abs(forward.Y) > 0.95f ? Vector3.UnitX : Vector3.UnitY, forward));
        Vector3 up = Vector3.Cross(forward, right);
        return new Matrix4x4(
            right.X, right.Y, right.Z, 0f, up.X, up.Y, up.Z, 0f, forward.X, forward.Y, forward.Z, 0f, from.X, from.Y, from.Z, 1f);
    }

    /// <summary>A side wall of something round; either edge may be a point.</summary>
    private void Side(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color, Vector3 end)
    {
        float former = Variety;
        Variety = 0f;
        if (Vector3.DistanceSquared(a, b) > 1e-10f)
        {
            Triangle(a, b, c, color, color, end);
        }

        if (Vector3.DistanceSquared(c, d) > 1e-10f)
        {
            Triangle(a, c, d, color, end, end);
        }

        Variety = former;
    }

    private void Cap(Vector3 a, Vector3 b, Vector3 c, Vector3 color)
    {
        float former = Variety;
        Variety = 0f;
        Triangle(a, b, c, color);
        Variety = former;
    }
}
