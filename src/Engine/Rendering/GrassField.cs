using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The grass round the eye. It grows in square patches, always the same ones at the same place, which are made when the eye
/// comes near and give their memory to others when it has gone. Each tuft is an upright picture of many blades. They stand
/// in no order, so that of a distant patch simply fewer are drawn.
/// </summary>
internal sealed unsafe class GrassField
{
    private const float PatchWidth = 8f;
    private const float Farthest = 46f;
    private const float FullUpTo = 12f;
    private const int MostTufts = 352;

    /// <summary>Patches in each direction that exist at a time; they cover a little more than is seen.</summary>
    private const int Side = 14;

    private readonly Gpu _gpu;
    private readonly Terrain _terrain;
    private readonly Vector3 _corner;
    private readonly GpuHoldings _holdings;
    private readonly uint _vertexArray;
    private readonly uint _buffer;
    private readonly GrassPatch[] _patches = new GrassPatch[Side * Side];
    private readonly PackedCorner[] _corners = new PackedCorner[MostTufts * 4];
    private readonly DrawBatch _draws = new(Side * Side);
    private uint _chance;
    private Vector3 _lastEye = new(float.MaxValue);

    public GrassField(Gpu gpu, Terrain terrain, Vector3 corner)
    {
        _gpu = gpu;
        _terrain = terrain;
        _corner = corner;
        Array.Fill(_patches, new GrassPatch { Column = int.MinValue });
        _holdings = new GpuHoldings(gpu);
        _vertexArray = _holdings.MakeVertexArray();
        _buffer = _holdings.MakeBuffer(BufferTargetARB.ArrayBuffer, _patches.Length * _corners.Length * sizeof(PackedCorner));
        PackedCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, Gpu.MakeQuadIndices(MostTufts));
    }

    /// <summary>Grows what has come near: a little in each frame, but all at once where the eye has jumped to.</summary>
    public void Follow(Vector3 eye)
    {
        bool hasJumped = Vector3.DistanceSquared(eye, _lastEye) > PatchWidth * PatchWidth;
        _lastEye = eye;
        int middleColumn = (int)MathF.Floor((eye.X - _corner.X) / PatchWidth);
        int middleRow = (int)MathF.Floor((eye.Z - _corner.Z) / PatchWidth);
        int grown = 0;
        for (int row = middleRow - (Side / 2); row < middleRow + (Side / 2); row++)
        {
            for (int column = middleColumn - (Side / 2); column < middleColumn + (Side / 2); column++)
            {
                int slot = (Wrap(row) * Side) + Wrap(column);
                if ((_patches[slot].Column != column || _patches[slot].Row != row) && (hasJumped || grown < 2))
                {
                    Grow(slot, column, row);
                    grown++;
                }
            }
        }
    }

    public void Draw(DrawContext context)
    {
        if (_terrain.Grass == null || !context.View.Mask.Contains(_terrain.GrassLayer))
        {
            return;
        }

        context.Gpu.Gl.Disable(EnableCap.CullFace);
        Draw(context, hasLights: false);
        if (context.View.LightCount > 0)
        {
            Draw(context, hasLights: true);
        }

        context.Gpu.Gl.Enable(EnableCap.CullFace);
    }

    private static int Wrap(int place) => ((place % Side) + Side) % Side;

    private void Draw(DrawContext context, bool hasLights)
    {
        float farthest = MathF.Min(Farthest, context.View.GetLayerDistance(_terrain.GrassLayer));
        float fullUpTo = FullUpTo * farthest / Farthest;
        for (int i = 0; i < _patches.Length; i++)
        {
            ref readonly GrassPatch patch = ref _patches[i];
            if (patch.Count == 0 || context.View.HasLights(patch.Sphere) != hasLights || !context.View.Sees(patch.Sphere))
            {
                continue;
            }

            float distance = new Vector2(patch.Sphere.X - context.View.Eye.X, patch.Sphere.Z - context.View.Eye.Z).Length();
            float share = Math.Clamp(1f - ((distance - fullUpTo) / (farthest - fullUpTo)), 0f, 1f);
            int count = (int)(patch.Count * context.Grass * ((share * share * 0.9f) + (share * 0.1f)));
            if (count > 0)
            {
                _draws.Add(count * 6, 0, i * _corners.Length);
            }
        }

        if (_draws.IsEmpty)
        {
            return;
        }

        Material material = _terrain.Grass!;
        ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Textured | (hasLights ? ShaderVariant.Lights : 0);
        GpuProgram program = _gpu.GetProgram(material.Shader, variant);
        program.Use();
        program.Set(_gpu, material);
        _draws.Draw(_gpu.Gl, _vertexArray, DrawElementsType.UnsignedInt);
    }

    private void Grow(int slot, int column, int row)
    {
        _chance = (uint)((column * 7919) ^ (row * 104729)) * 2654435761u;
        int count = 0;
        float lowest = float.MaxValue;
        float highest = float.MinValue;
        for (int i = 0; i < MostTufts; i++)
        {
            float x = (column + NextChance()) * PatchWidth;
            float z = (row + NextChance()) * PatchWidth;
            if (x < 0f || z < 0f || x > _terrain.Size.X || z > _terrain.Size.Z)
            {
                continue;
            }

            Vector4 weights = _terrain.GetWeights(x, z);
            float clump = NoiseTexture.Sample((x + _corner.X) * 0.04f, (z + _corner.Z) * 0.04f, 0);
            float thickness = GetThickness(weights) * Math.Clamp((clump + 0.06f) / 0.5f, 0.4f, 1f) * 1.05f;
            if (NextChance() > thickness)
            {
                continue;
            }

            var foot = new Vector3(x, _terrain.GetHeight(x, z), z);
            lowest = MathF.Min(lowest, foot.Y);
            highest = MathF.Max(highest, foot.Y);
            AddTuft(count++, foot, weights, clump);
        }

        var middle = new Vector3((column + 0.5f) * PatchWidth, (lowest + highest) * 0.5f, (row + 0.5f) * PatchWidth);
        float radius = count == 0 ? 0f : (PatchWidth * 0.8f) + ((highest - lowest) * 0.5f);
        _patches[slot] = new GrassPatch { Column = column, Row = row, Count = count, Sphere = new Vector4(middle + _corner, radius) };
        if (count > 0)
        {
            _gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
            fixed (PackedCorner* start = _corners)
            {
                nint place = (nint)slot * _corners.Length * sizeof(PackedCorner);
                _gpu.Gl.BufferSubData(BufferTargetARB.ArrayBuffer, place, (nuint)(count * 4 * sizeof(PackedCorner)), start);
            }
        }
    }

    /// <summary>0 to 1; the same ones again for each patch.</summary>
    private float NextChance()
    {
        _chance = (_chance * 1664525u) + 1013904223u;
        return (_chance >> 8) / 16777215f;
    }

    private float Between(float low, float high) => float.Lerp(low, high, NextChance());

    private float GetThickness(Vector4 weights)
    {
        float rest = 1f;
        float thickness = 0f;
        for (int i = 3; i > 0; i--)
        {
            float weight = MathF.Min(weights[i - 1] * 1.15f, rest);
            rest -= weight;
            thickness += i < _terrain.Layers.Count ? weight * _terrain.Layers[i].grass : 0f;
        }

        return thickness + (_terrain.Layers.Count > 0 ? rest * _terrain.Layers[0].grass : 0f);
    }

    private void AddTuft(int place, Vector3 foot, Vector4 weights, float clump)
    {
        (Vector3 low, Vector3 high) = GetColors(foot + _corner, weights);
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
        Vector3 normal = _terrain.GetNormal(foot.X, foot.Z);
        Vector3 start = foot + _corner - new Vector3(0f, 0.04f, 0f);
        for (int i = 0; i < 4; i++)
        {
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
    private (Vector3 Low, Vector3 High) GetColors(Vector3 place, Vector4 weights)
    {
        float patches = NoiseTexture.Sample(place.X * 0.013f, place.Z * 0.013f, 1);
        float fine = NoiseTexture.Sample(place.X * 0.11f, place.Z * 0.11f, 0);
        float share = Math.Clamp((patches + ((fine - 0.5f) * 0.3f) - 0.3f) / 0.4f, 0f, 1f);
        share = share * share * (3f - (2f * share));
        TerrainLayer layer = _terrain.Layers[0];
        Vector3 ground = Vector3.Lerp(layer.color.ToLight(), layer.otherColor.ToLight(), share);
        if (_terrain.Layers.Count > 3)
        {
            ground = Vector3.Lerp(ground, _terrain.Layers[3].color.ToLight(), weights.Z * 0.7f);
        }

        var straw = new Vector3(0.41f, 0.35f, 0.17f);
        return (ground * 0.88f, Vector3.Lerp(ground * 1.6f, straw, 0.3f * share));
    }
}
