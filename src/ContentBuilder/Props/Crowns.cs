using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Crowns of leaves: pictures of leaf clusters spread over an egg shape and lit as if they were its surface. All four corners
/// of a picture lie in its middle; the shader pushes them apart, facing the eye, so that none is ever seen edge-on.
/// </summary>
internal static class Crowns
{
    /// <summary>The crown goes down to the lowest share of its height: −1 is a whole egg, 0 its upper half.</summary>
    public static void Add(Shape shape, Vector3 middle, Vector3 radius, int clusters, float size, Vector3 low, Vector3 high,
        float lowSky, float lowest)
    {
        shape.Material = "Leaves";
        float start = shape.Dice.Range(0f, 6f);
        for (int i = 0; i < clusters; i++)
        {
            float up = 1f - ((i + 0.5f) / clusters * (1f - lowest));
            float reach = MathF.Sqrt(MathF.Max(0f, 1f - (up * up))), angle = start + (i * 2.39996f);
            var way = new Vector3(reach * MathF.Cos(angle), up, reach * MathF.Sin(angle));
            Cluster(shape, middle, radius, way, size * shape.Dice.Vary(0.15f) * 0.5f, low, high, lowSky, i % 2 == 0);
        }
    }

    private static void Cluster(
        Shape shape, Vector3 middle, Vector3 radius, Vector3 way, float half, Vector3 low, Vector3 high, float lowSky,
            bool isUpright)
    {
        Vector3 position = middle + (way * radius * 0.62f);
        Vector3 normal = Vector3.Normalize((way / radius) + new Vector3(0f, 0.3f, 0f));
        float height = Math.Clamp(((position.Y - middle.Y) / (radius.Y * 2.2f)) + 0.5f, 0f, 1f);
        float shade = shape.Dice.Vary(0.08f);
        (float sine, float cosine) = MathF.SinCos(shape.Dice.Range(-0.9f, 0.9f) + (isUpright ? 0f : MathF.PI));
        Corner At(int u, int v)
        {
            float x = ((u * 2) - 1) * half, y = ((v * 2) - 1) * half;
            var spread = new Vector2((x * cosine) - (y * sine), (x * sine) + (y * cosine));
            float share = Math.Clamp(height + (spread.Y / (radius.Y * 2.2f) * 0.8f), 0f, 1f);
            return new Corner
            {
                Position = position,
                Normal = normal,
                Uv = new Vector2(u, 1 - v),
                Color = Vector3.Lerp(low, high, share) * shade,
                Sky = float.Lerp(lowSky, 1f, share),
                Spread = spread,
            };
        }

        shape.AddFacet(At(0, 0), At(0, 1), At(1, 1));
        shape.AddFacet(At(0, 0), At(1, 1), At(1, 0));
    }
}
