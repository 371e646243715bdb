using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Draws a shape without a graphics card, on a transparent ground: warm light from the upper left, a faint warm rim from
/// the right. Made for item pictures, which show the thing a little turned and tilted.
/// </summary>
public static class Portrait
{
    private const int Fineness = 4;

    private static readonly Vector3 s_key = Vector3.Normalize(new Vector3(-0.55f, 0.75f, -0.6f));
    private static readonly Vector3 s_rim = Vector3.Normalize(new Vector3(0.9f, 0.15f, 0.35f));

    /// <summary>Fills the picture with the shape, except for the margin, a share of each side. Angles in degrees.</summary>
    public static Picture Draw(Shape shape, int width, int height, float turn = 25f, float tilt = 15f, float margin = 0.06f)
    {
        Matrix4x4 pose = Matrix4x4.CreateRotationY(turn * MathF.PI / 180f) * Matrix4x4.CreateRotationX(-tilt * MathF.PI / 180f);
        var turned = new Shape();
        turned.Add(shape, pose);
        (Vector3 low, Vector3 high) = turned.Measure();
        Vector3 size = high - low, middle = (low + high) / 2f;
        float scale = MathF.Min(width / size.X, height / size.Y) * (1f - (2f * margin)) * Fineness;
        var fine = new Picture(width * Fineness, height * Fineness);
        var frame = new DepthFrame(fine.Width, fine.Height);
        Vector3 Place(Vector3 p) => new(
            ((p.X - middle.X) * scale) + (fine.Width / 2f), (fine.Height / 2f) - ((p.Y - middle.Y) * scale), p.Z);
        foreach (Facet facet in turned.Facets)
        {
            frame.Draw(Place(facet.A.Position), Place(facet.B.Position), Place(facet.C.Position), (x, y, a, b, c) =>
            {
                Vector3 normal = Vector3.Normalize((facet.A.Normal * a) + (facet.B.Normal * b) + (facet.C.Normal * c));
                Vector3 color = (facet.A.Color * a) + (facet.B.Color * b) + (facet.C.Color * c);
                float sky = (facet.A.Sky * a) + (facet.B.Sky * b) + (facet.C.Sky * c);
                fine[x, y] = new Vector4(Light(color, normal, sky, facet.Material == "Glow"), 1f);
            });
        }

        return fine.Shrink(Fineness);
    }

    private static Vector3 Light(Vector3 color, Vector3 normal, float sky, bool glows)
    {
        if (glows)
        {
            return color;
        }

        Vector3 light = new Vector3(0.42f, 0.46f, 0.5f) * (0.75f + (0.25f * normal.Y)) * sky;
        light += new Vector3(1.25f, 1.12f, 0.92f) * MathF.Max(0f, Vector3.Dot(normal, s_key)) * float.Lerp(sky, 1f, 0.5f);
        light += new Vector3(0.55f, 0.36f, 0.2f) * MathF.Pow(MathF.Max(0f, Vector3.Dot(normal, s_rim)), 2f);
        Vector3 lit = color * color * light;
        return Vector3.SquareRoot(Vector3.Min(lit, Vector3.One));
    }
}
