/*
 * Fills one grass patch with upright quads of four corners each and describes the result as a
 * GrassPatch. Grow starts its chance from the patch's place and makes a fixed number of tries;
 * paint and noise decide which of them AddTuft writes. The chance and the corners belong to the
 * grower, so each patch grown at the same time needs its own, and GrassField uploads the corners
 * before that grower starts again.
 */
using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Makes the tufts of one patch after another. Several of them can work side by side.</summary>
internal sealed class GrassGrower
{
    public const float PatchWidth = 8f;
    public const int MostTufts = 352;

    private uint _chance;

    public PackedCorner[] Corners { get; } = new PackedCorner[MostTufts * 4];

    /// <summary>The patch, whose tufts are in the corners now.</summary>
    public GrassPatch Grow(int column, int row, TerrainPicture land, Burns? burns)
    {
        Terrain terrain = land.Terrain;
        // The start depends on the patch's place alone, so a patch that is grown again gets its
        // tufts where they were. Overflow simply wraps.
        _chance = (uint)((column * 7919) ^ (row * 104729)) * 2654435761u;
        int count = 0;
        float lowest = float.MaxValue;
        float highest = float.MinValue;
        for (int i = 0; i < MostTufts; i++)
        {
            float x = (column + NextChance()) * PatchWidth;
            float z = (row + NextChance()) * PatchWidth;
            if (!land.Contains(x, z))
            {
                continue;
            }

            // Noise is sampled at the place in the world, before x and z become relative to the
            // land's corner for the terrain's methods.
            float clump = NoiseTexture.Sample(x * 0.04f, z * 0.04f, 0);
            x -= land.Corner.X;
            z -= land.Corner.Z;
            Vector4 weights = terrain.GetWeights(x, z);
            // A clump of 0.24 gives 0.3 / 0.5 = 0.6, times 1.05 = 0.63 of the layers' thickness;
            // the least is 0.42.
            float thickness = GetThickness(terrain, weights) * Math.Clamp((clump + 0.06f) / 0.5f, 0.4f, 1f) * 1.05f;
            if (NextChance() > thickness)
            {
                continue;
            }

            Vector3 foot = land.Corner + new Vector3(x, terrain.GetHeight(x, z), z);
            lowest = MathF.Min(lowest, foot.Y);
            highest = MathF.Max(highest, foot.Y);
            // It is written at count, which a burnt tuft doesn't raise, so that the next one
            // overwrites it.
            AddTuft(count, terrain, foot, terrain.GetNormal(x, z), weights, clump);

            // What has burnt was drawn by lot, too, so that all others stay as they are.
            count += burns is not null && burns.Cover(foot.X, foot.Z) ? 0 : 1;
        }

        var middle = new Vector3((column + 0.5f) * PatchWidth, (lowest + highest) * 0.5f, (row + 0.5f) * PatchWidth);
        // A corner is 0.71 widths from the middle, so 0.8 leaves some room for blades that reach
        // out. With feet between 10 and 14 m the radius is 6.4 + 2 = 8.4.
        float radius = count == 0 ? 0f : (PatchWidth * 0.8f) + ((highest - lowest) * 0.5f);
        return new GrassPatch { Column = column, Row = row, Land = land, Count = count, Sphere = new Vector4(middle, radius) };
    }

    /// <summary>0 to 1; the same ones again for each patch.</summary>
    private float NextChance()
    {
        // The product wraps at 32 bits. Of the result the upper 24 bits are used, divided by their
        // highest value, so 1 itself can come out.
        _chance = (_chance * 1664525u) + 1013904223u;
        return (_chance >> 8) / 16777215f;
    }

    private float Between(float low, float high) => float.Lerp(low, high, NextChance());

    private static float GetThickness(Terrain terrain, Vector4 weights)
    {
        // Layers 3 to 1 take their share in this order, each raised by 15% but to no more than is
        // left, and layer 0 gets the rest. Weights of 0.5, 0 and 0.6 give layer 3 0.69, layer 1
        // only 0.31 and layer 0 nothing.
        float rest = 1f;
        float thickness = 0f;
        for (int i = 3; i > 0; i--)
        {
            float weight = MathF.Min(weights[i - 1] * 1.15f, rest);
            rest -= weight;
            thickness += i < terrain.Layers.Count ? weight * terrain.Layers[i].grass : 0f;
        }

        return thickness + (terrain.Layers.Count > 0 ? rest * terrain.Layers[0].grass : 0f);
    }

    /// <summary>
    /// Takes seven chances in a fixed order; one more or less would change the later tufts of the
    /// patch.
    /// </summary>
    private void AddTuft(int place, Terrain terrain, Vector3 foot, Vector3 normal, Vector4 weights, float clump)
    {
        (Vector3 low, Vector3 high) = GetColors(terrain, foot, weights);
        float height = Between(0.2f, 0.4f) * (1f + (0.6f * clump)) * (1f - (0.4f * weights.X))
            * Math.Clamp(0.5f + (clump * 1.6f), 0.5f, 1f);
        if (NextChance() < 0.05f)
        {
            // Here and there one that has run to seed.
            height *= 1.7f;
            high = new Vector3(0.52f, 0.37f, 0.13f);
        }

        (float sine, float cosine) = MathF.SinCos(Between(0f, MathF.PI));
        Vector3 side = new Vector3(cosine, 0f, sine) * Between(0.26f, 0.42f);
        var up = new Vector3(Between(-0.12f, 0.12f), height * 1.05f, Between(-0.12f, 0.12f));
        float tone = Between(0.9f, 1.1f);
        Vector3 start = foot - new Vector3(0f, 0.04f, 0f);
        for (int i = 0; i < 4; i++)
        {
            // The corners go round the quad: low left, high left, high right, low right.
            bool isTop = i is 1 or 2;
            bool isRight = i >= 2;
            Vector3 position = start + (isRight ? side : -side) + (isTop ? up : Vector3.Zero);
            Corners[(place * 4) + i] = new PackedCorner(
                new MeshCorner(position, normal, new Vector2(isRight ? 0.99f : 0.01f, isTop ? 0.01f : 0.99f))
                {
                    Color = new Vector4((isTop ? high : low) * tone, isTop ? weights.W : weights.W * 0.8f),
                    Sway = isTop ? MathF.Min(1f, height) * 0.8f : 0f,
                });
        }
    }

    /// <summary>The colours of a tuft's foot, which is that of the ground as its shader mixes it, and of its tips.</summary>
    private static (Vector3 Low, Vector3 High) GetColors(Terrain terrain, Vector3 place, Vector4 weights)
    {
        float patches = NoiseTexture.Sample(place.X * 0.013f, place.Z * 0.013f, 1);
        float fine = NoiseTexture.Sample(place.X * 0.11f, place.Z * 0.11f, 0);
        // With patches at 0.4 and fine at 0.5 this is 0.1 / 0.4 = 0.25, which the next step
        // smooths to 0.16.
        float share = Math.Clamp((patches + ((fine - 0.5f) * 0.3f) - 0.3f) / 0.4f, 0f, 1f);
        share = share * share * (3f - (2f * share));
        TerrainLayer layer = terrain.Layers[0];
        Vector3 ground = Vector3.Lerp(layer.color.ToLight(), layer.otherColor.ToLight(), share);
        Vector3 tips = layer.grassTips.ToLight();
        if (terrain.Layers.Count > 3)
        {
            ground = Vector3.Lerp(ground, terrain.Layers[3].color.ToLight(), weights.Z * 0.7f);
            tips = Vector3.Lerp(tips, terrain.Layers[3].grassTips.ToLight(), weights.Z * 0.7f);
        }

        return (ground * 0.88f, Vector3.Lerp(ground * 1.6f, tips, 0.3f * share));
    }
}
