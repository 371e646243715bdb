/*
 * Plants tufts by repeatable chance in a square of patches round the eye and draws them in
 * batches. Follow finds the patches that are out of date and has Grow refill them; Draw picks
 * those of one land that are in view and thins them by distance. A patch's slot in _patches also
 * fixes its stretch of the vertex buffer, so the two must change together. _corners is scratch
 * space for the patch being grown, and _chance is the state of its random numbers. Forget clears
 * the references to a land that goes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The grass of all lands round an eye. It grows in square patches, always the same ones at the same place, which are made when
/// the eye comes near and give their memory to others when it has gone. A patch belongs to the land that has its middle. Each
/// tuft is an upright picture of many blades. They stand in no order, so that of a distant patch simply fewer are drawn.
/// </summary>
internal sealed class GrassField
{
    private const float PatchWidth = 8f;
    private const float Farthest = 46f;
    private const float FullUpTo = 12f;
    private const int MostTufts = 352;

    /// <summary>Patches in each direction that exist at a time; they cover a little more than is seen.</summary>
    private const int Side = 14;

    private readonly Gpu _gpu;
    private readonly GpuHoldings _holdings;
    private readonly uint _vertexArray;
    private readonly uint _buffer;
    private readonly GrassPatch[] _patches = new GrassPatch[Side * Side];
    private readonly PackedCorner[] _corners = new PackedCorner[MostTufts * 4];
    private readonly DrawBatch _draws = new(Side * Side);
    private uint _chance;
    /// <summary>
    /// So far off that the first Follow counts as a jump and grows everything at once.
    /// </summary>
    private Vector3 _lastEye = new(float.MaxValue);
    private TerrainPicture? _lastLand;

    public GrassField(Gpu gpu)
    {
        _gpu = gpu;
        Array.Fill(_patches, new GrassPatch { Column = int.MinValue });
        _holdings = new GpuHoldings(gpu);
        _vertexArray = _holdings.MakeVertexArray();
        _buffer = _holdings.MakeBuffer<PackedCorner>(BufferTargetARB.ArrayBuffer, _patches.Length * _corners.Length);
        PackedCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, Gpu.MakeQuadIndices(MostTufts));
    }

    /// <summary>Grows what has come near: a little in each frame, but all at once where the eye has jumped to.</summary>
    public void Follow(Vector3 eye, List<TerrainRenderer> terrains)
    {
        TerrainPicture? land = FindLand(terrains, eye.X, eye.Z);
        // More than one patch width between two calls is a jump, and so is a land turning up under
        // an eye that had none.
        bool hasJumped = Vector3.DistanceSquared(eye, _lastEye) > PatchWidth * PatchWidth || (_lastLand is null && land is not null);
        _lastEye = eye;
        _lastLand = land;
        int middleColumn = (int)MathF.Floor(eye.X / PatchWidth);
        int middleRow = (int)MathF.Floor(eye.Z / PatchWidth);
        int grown = 0;
        for (int row = middleRow - (Side / 2); row < middleRow + (Side / 2); row++)
        {
            for (int column = middleColumn - (Side / 2); column < middleColumn + (Side / 2); column++)
            {
                // The 14 columns in reach have 14 different remainders, so none share a slot, and
                // a patch that comes near takes that of one 112 units away. Column 19 replaces
                // column 5, for instance.
                ref GrassPatch patch = ref _patches[(Wrap(row) * Side) + Wrap(column)];
                land = FindLand(terrains, (column + 0.5f) * PatchWidth, (row + 0.5f) * PatchWidth);
                if (patch.Column == column && patch.Row == row && patch.Land == land)
                {
                    continue;
                }

                if (land is null)
                {
                    patch = new GrassPatch { Column = column, Row = row };
                }
                else if (hasJumped || grown++ < 2)
                {
                    // Without a jump only two patches grow in a call. The others keep their old
                    // column and row, so the next call finds them still due.
                    Grow((Wrap(row) * Side) + Wrap(column), column, row, land);
                }
            }
        }
    }

    /// <summary>Draws the grass of one land.</summary>
    public void Draw(DrawContext context, TerrainPicture land)
    {
        if (land.Terrain.Grass == null || !context.View.Mask.Contains(land.Terrain.GrassLayer))
        {
            return;
        }

        context.Gpu.Gl.Disable(EnableCap.CullFace);
        Draw(context, land, hasLights: false);
        if (context.View.LightCount > 0)
        {
            Draw(context, land, hasLights: true);
        }

        context.Gpu.Gl.Enable(EnableCap.CullFace);
    }

    /// <summary>A land is no longer shown, and nothing here may hold on to it.</summary>
    public void Forget(TerrainPicture land)
    {
        _lastLand = _lastLand == land ? null : _lastLand;
        for (int i = 0; i < _patches.Length; i++)
        {
            if (_patches[i].Land == land)
            {
                _patches[i] = new GrassPatch { Column = int.MinValue };
            }
        }
    }

    private static TerrainPicture? FindLand(List<TerrainRenderer> terrains, float x, float z)
    {
        foreach (TerrainRenderer renderer in terrains)
        {
            if (renderer.Picture is { HasGrass: true } land && land.Contains(x, z))
            {
                return land;
            }
        }

        return null;
    }

    /// <summary>
    /// C#'s remainder keeps the sign, hence the second step: -1 gives 13, not -1.
    /// </summary>
    private static int Wrap(int place) => ((place % Side) + Side) % Side;

    private void Draw(DrawContext context, TerrainPicture land, bool hasLights)
    {
        // A zoom below 1 shortens the range; one above doesn't lengthen it, since patches exist
        // only a little beyond 46. At 0.5 the grass ends at 23 and is full up to 6, if the layer's
        // distance allows.
        float farthest = MathF.Min(Farthest * MathF.Min(context.View.Zoom, 1f), context.View.GetLayerDistance(land.Terrain.GrassLayer));
        float fullUpTo = FullUpTo * farthest / Farthest;
        for (int i = 0; i < _patches.Length; i++)
        {
            ref readonly GrassPatch patch = ref _patches[i];
            if (patch.Count == 0 || patch.Land != land || context.View.HasLights(patch.Sphere) != hasLights || !context.View.Sees(patch.Sphere))
            {
                continue;
            }

            float distance = new Vector2(patch.Sphere.X - context.View.Eye.X, patch.Sphere.Z - context.View.Eye.Z).Length();
            // Falls from 1 to 0 between the two distances. Halfway, at 29 of 46, share is 0.5 and
            // the next line keeps 0.225 + 0.05 = 0.275 of the tufts: 96 of 352 where context.Grass
            // is 1.
            float share = Math.Clamp(1f - ((distance - fullUpTo) / (farthest - fullUpTo)), 0f, 1f);
            int count = (int)(patch.Count * context.Grass * ((share * share * 0.9f) + (share * 0.1f)));
            if (count > 0)
            {
                // Six indices for each tuft. The same index list serves all patches, as the last
                // number shifts it to the corners of this slot.
                _draws.Add(count * 6, 0, i * _corners.Length);
            }
        }

        if (_draws.IsEmpty)
        {
            return;
        }

        Material material = land.Terrain.Grass!;
        ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Textured | (hasLights ? ShaderVariant.Lights : 0);
        GpuProgram program = _gpu.GetProgram(material.Shader, variant);
        program.Use();
        program.Set(_gpu, material);
        _draws.Draw(_gpu.Gl, _vertexArray, DrawElementsType.UnsignedInt);
    }

    private void Grow(int slot, int column, int row, TerrainPicture land)
    {
        Terrain terrain = land.Terrain;
        // The seed comes from the place alone, so a patch on unchanged land grows back just as it
        // was. Adding or removing a NextChance call on the way changes the tufts after it.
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

            // Sampled at the place in the world, so clumps run on across the border of two lands.
            // Only then do x and z become places within the land, which the terrain's methods
            // take.
            float clump = NoiseTexture.Sample(x * 0.04f, z * 0.04f, 0);
            x -= land.Corner.X;
            z -= land.Corner.Z;
            Vector4 weights = terrain.GetWeights(x, z);
            // Thickness serves as the chance that a tuft stands here. A clump value of 0.44 or
            // more leaves it whole, 0.14 or less cuts it to 0.4.
            float thickness = GetThickness(terrain, weights) * Math.Clamp((clump + 0.06f) / 0.5f, 0.4f, 1f) * 1.05f;
            if (NextChance() > thickness)
            {
                continue;
            }

            Vector3 foot = land.Corner + new Vector3(x, terrain.GetHeight(x, z), z);
            lowest = MathF.Min(lowest, foot.Y);
            highest = MathF.Max(highest, foot.Y);
            AddTuft(count++, terrain, foot, terrain.GetNormal(x, z), weights, clump);
        }

        var middle = new Vector3((column + 0.5f) * PatchWidth, (lowest + highest) * 0.5f, (row + 0.5f) * PatchWidth);
        // Half the diagonal of a patch is 5.66; 6.4 leaves room for tufts that reach over the
        // edge. Feet between heights 2 and 4 make it 7.4. Without tufts lowest and highest still
        // hold their extremes, so their difference must not be used.
        float radius = count == 0 ? 0f : (PatchWidth * 0.8f) + ((highest - lowest) * 0.5f);
        _patches[slot] = new GrassPatch { Column = column, Row = row, Land = land, Count = count, Sphere = new Vector4(middle, radius) };
        if (count > 0)
        {
            _gpu.Write<PackedCorner>(_buffer, slot * _corners.Length, _corners.AsSpan(0, count * 4));
        }
    }

    /// <summary>0 to 1; the same ones again for each patch.</summary>
    private float NextChance()
    {
        _chance = (_chance * 1664525u) + 1013904223u;
        // The upper 24 bits, which vary better than the lower ones and fit a float exactly; both 0
        // and 1 can come out.
        return (_chance >> 8) / 16777215f;
    }

    private float Between(float low, float high) => float.Lerp(low, high, NextChance());

    private static float GetThickness(Terrain terrain, Vector4 weights)
    {
        float rest = 1f;
        float thickness = 0f;
        for (int i = 3; i > 0; i--)
        {
            // Upper layers take their share first and layer 0 gets what is left. With weights of
            // 0.5 for layer 2 and 0.6 for layer 3, layer 3 takes 0.69, layer 2 the remaining 0.31
            // and layer 0 nothing.
            float weight = MathF.Min(weights[i - 1] * 1.15f, rest);
            rest -= weight;
            thickness += i < terrain.Layers.Count ? weight * terrain.Layers[i].grass : 0f;
        }

        return thickness + (terrain.Layers.Count > 0 ? rest * terrain.Layers[0].grass : 0f);
    }

    private void AddTuft(int place, Terrain terrain, Vector3 foot, Vector3 normal, Vector4 weights, float clump)
    {
        (Vector3 low, Vector3 high) = GetColors(terrain, foot, weights);
        // Thin clumps stay low: a clump value of 0 halves the height, and from 0.3125 on that last
        // factor is 1. A full weight of layer 1 takes off 0.4 of it.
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
            // Corners go round from the lower left: up, across, down. The shared quad indices rely
            // on this order.
            bool isTop = i is 1 or 2;
            bool isRight = i >= 2;
            Vector3 position = start + (isRight ? side : -side) + (isTop ? up : Vector3.Zero);
            _corners[(place * 4) + i] = new PackedCorner(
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
        // Noise of 0.5 in both gives (0.5 - 0.3) / 0.4 = 0.5; the next line then softens the
        // change at both ends.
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
