using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The grass of all lands round an eye. It grows in square patches, always the same ones at the same place, which are made when
/// the eye comes near and give their memory to others when it has gone. A patch belongs to the land that has its middle. Each
/// tuft is an upright picture of many blades. They stand in no order, so that of a distant patch simply fewer are drawn.
/// </summary>
internal sealed class GrassField
{
    private const float PatchWidth = GrassGrower.PatchWidth;
    private const float Farthest = 46f;
    private const float FullUpTo = 12f;
    private const int CornersOfPatch = GrassGrower.MostTufts * 4;

    /// <summary>Patches in each direction that exist at a time; they cover a little more than is seen.</summary>
    private const int Side = 14;

    private readonly Gpu _gpu;
    private readonly Burns _burns;
    private readonly GpuHoldings _holdings;
    private readonly uint _vertexArray;
    private readonly uint _buffer;
    private readonly GrassPatch[] _patches = new GrassPatch[Side * Side];
    private readonly GrassGrower[] _growers = new GrassGrower[Side];
    private readonly List<(int Column, int Row, TerrainPicture Land)> _wanted = new();
    private readonly Action<int> _grow;
    private readonly DrawBatch _draws = new(Side * Side);
    private Vector3 _lastEye = new(float.MaxValue);
    private TerrainPicture? _lastLand;
    private int _burnAge;

    public GrassField(Gpu gpu, Burns burns)
    {
        _burns = burns;
        _gpu = gpu;
        _grow = Grow;
        for (int i = 0; i < _growers.Length; i++)
        {
            _growers[i] = new GrassGrower();
        }

        Array.Fill(_patches, new GrassPatch { Column = int.MinValue });
        _holdings = new GpuHoldings(gpu);
        _vertexArray = _holdings.MakeVertexArray();
        _buffer = _holdings.MakeBuffer<PackedCorner>(BufferTargetARB.ArrayBuffer, _patches.Length * CornersOfPatch);
        PackedCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, Gpu.MakeQuadIndices(GrassGrower.MostTufts));
    }

    /// <summary>Grows what has come near: a little in each frame, but all at once where the eye has jumped to.</summary>
    public void Follow(Vector3 eye, List<TerrainRenderer> terrains)
    {
        TerrainPicture? land = FindLand(terrains, eye.X, eye.Z);
        bool hasJumped = Vector3.DistanceSquared(eye, _lastEye) > PatchWidth * PatchWidth || (_lastLand is null && land is not null);
        _lastEye = eye;
        _lastLand = land;
        NoteBurns();
        int middleColumn = (int)MathF.Floor(eye.X / PatchWidth);
        int middleRow = (int)MathF.Floor(eye.Z / PatchWidth);
        int grown = 0;
        for (int row = middleRow - (Side / 2); row < middleRow + (Side / 2); row++)
        {
            for (int column = middleColumn - (Side / 2); column < middleColumn + (Side / 2); column++)
            {
                ref GrassPatch patch = ref _patches[(Wrap(row) * Side) + Wrap(column)];
                land = FindLand(terrains, (column + 0.5f) * PatchWidth, (row + 0.5f) * PatchWidth);
                if (patch.Column == column && patch.Row == row && patch.Land == land && !patch.IsStale)
                {
                    continue;
                }

                if (land is null)
                {
                    patch = new GrassPatch { Column = column, Row = row };
                }
                else if (hasJumped || grown++ < 2)
                {
                    _wanted.Add((column, row, land));
                }
            }

            GrowWanted();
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
        foreach (ShaderVariant lights in DrawList.Lights)
        {
            Draw(context, land, lights);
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

    /// <summary>Grass goes where the ground has burnt, and comes again with time.</summary>
    private void NoteBurns()
    {
        if (_burnAge == _burns.Age)
        {
            return;
        }

        _burnAge = _burns.Age;
        for (int i = 0; i < _patches.Length; i++)
        {
            ref GrassPatch patch = ref _patches[i];
            patch.IsStale = patch.Land is not null && patch.Burns != DescribeBurns(patch.Column, patch.Row);
        }
    }

    private int DescribeBurns(int column, int row)
    {
        return _burns.Describe(new Vector2(column + 0.5f, row + 0.5f) * PatchWidth, PatchWidth * 0.71f);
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

    private static int Wrap(int place) => ((place % Side) + Side) % Side;

    private void Draw(DrawContext context, TerrainPicture land, ShaderVariant lights)
    {
        float farthest = MathF.Min(Farthest * MathF.Min(context.View.Zoom, 1f), context.View.GetLayerDistance(land.Terrain.GrassLayer));
        float fullUpTo = FullUpTo * farthest / Farthest;
        for (int i = 0; i < _patches.Length; i++)
        {
            ref readonly GrassPatch patch = ref _patches[i];
            if (patch.Count == 0 || patch.Land != land || !context.View.Sees(patch.Sphere) || context.View.FindLights(patch.Sphere) != lights)
            {
                continue;
            }

            float distance = new Vector2(patch.Sphere.X - context.View.Eye.X, patch.Sphere.Z - context.View.Eye.Z).Length();
            float share = Math.Clamp(1f - ((distance - fullUpTo) / (farthest - fullUpTo)), 0f, 1f);
            int count = (int)(patch.Count * context.Grass * ((share * share * 0.9f) + (share * 0.1f)));
            if (count > 0)
            {
                _draws.Add(count * 6, 0, i * CornersOfPatch);
            }
        }

        if (_draws.IsEmpty)
        {
            return;
        }

        Material material = land.Terrain.Grass!;
        ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Textured | lights;
        GpuProgram program = _gpu.GetProgram(material.Shader, variant);
        program.Use();
        program.Set(_gpu, material);
        _draws.Draw(_gpu.Gl, _vertexArray, DrawElementsType.UnsignedInt);
    }

    /// <summary>A row at most. Where the eye has jumped, all cores help: that is a whole field at once.</summary>
    private void GrowWanted()
    {
        if (_wanted.Count > 2)
        {
            Parallel.For(0, _wanted.Count, _grow);
        }
        else
        {
            for (int i = 0; i < _wanted.Count; i++)
            {
                Grow(i);
            }
        }

        for (int i = 0; i < _wanted.Count; i++)
        {
            int slot = GetSlot(i);
            if (_patches[slot].Count > 0)
            {
                _gpu.Write<PackedCorner>(_buffer, slot * CornersOfPatch, _growers[i].Corners.AsSpan(0, _patches[slot].Count * 4));
            }
        }

        _wanted.Clear();
    }

    private void Grow(int index)
    {
        (int column, int row, TerrainPicture land) = _wanted[index];
        int burns = DescribeBurns(column, row);
        _patches[GetSlot(index)] = _growers[index].Grow(column, row, land, burns == 0 ? null : _burns) with { Burns = burns };
    }

    private int GetSlot(int index) => (Wrap(_wanted[index].Row) * Side) + Wrap(_wanted[index].Column);
}
