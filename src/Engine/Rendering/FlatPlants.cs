/*
 * Stands in for plants with upright quads that show pictures of their meshes. The constructor
 * renders each distinct mesh once into its own column of two shared textures, then writes four
 * corners per plant into one static buffer, with the plants grouped by square. Draw tests each
 * square's bounding sphere against the view and sends the visible index ranges in a single call.
 * Plants are read only during construction, so later changes to a terrain's plants don't show
 * here.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Distant plants as upright pictures of two triangles that face the eye. The pictures, with the directions of the surfaces
/// for the light, are drawn from the meshes once.
/// </summary>
internal sealed unsafe class FlatPlants
{
    private const int PictureWidth = 128;
    private const int PictureHeight = 256;

    /// <summary>Plants in a square of this width in metres are drawn or left out together.</summary>
    private const float SquareWidth = 64f;

    private readonly Gpu _gpu;
    private readonly GpuHoldings _holdings;
    private readonly uint _colors;
    private readonly uint _normals;
    private readonly uint _vertexArray;
    private readonly Vector4[] _spheres;
    /// <summary>
    /// Holds one entry more than there are squares, so the plants of square i run from entry i up
    /// to entry i + 1.
    /// </summary>
    private readonly int[] _firstPlants;
    /// <summary>
    /// Refilled by each Draw together with _starts; both have room for the case that all squares
    /// are seen.
    /// </summary>
    private readonly uint[] _counts;
    private readonly nint[] _starts;

    public FlatPlants(Gpu gpu, Drawing drawing, IReadOnlyList<(Terrain Terrain, Vector3 Corner)> lands)
    {
        _gpu = gpu;
        _holdings = new GpuHoldings(gpu);
        // A kind's place in this array is its column in the pictures. Kinds that share a mesh
        // share a column, even across terrains.
        PlantKind[] kinds = lands.SelectMany(land => land.Terrain.PlantKinds).Where(IsFlat).DistinctBy(kind => kind.mesh).ToArray();
        Vector2[] sizes = kinds.Select(kind => MeasurePicture(kind.mesh!)).ToArray();
        (_colors, _normals) = DrawPictures(drawing, kinds, sizes);
        var corners = new List<FlatCorner>();
        var spheres = new List<Vector4>();
        var firstPlants = new List<int>();
        foreach (IGrouping<(int, int), (Plant Plant, PlantKind Kind, Vector3 Corner)> square in FindPlants(lands))
        {
            firstPlants.Add(corners.Count / 4);
            var low = new Vector3(float.MaxValue);
            var high = new Vector3(float.MinValue);
            foreach ((Plant plant, PlantKind kind, Vector3 corner) in square)
            {
                int picture = Array.FindIndex(kinds, candidate => candidate.mesh == kind.mesh);
                Vector2 size = sizes[picture] * plant.Size;
                // The distance comes from the plant's own kind, as the one kept in kinds for the
                // same mesh may have another.
                AddCorners(corners, plant, plant.Position + corner, size, picture, kinds.Length, kind.flatFrom);
                // The quad turns about its foot, so its half width counts in X and Z alike.
                low = Vector3.Min(low, plant.Position + corner - new Vector3(size.X, 0f, size.X));
                high = Vector3.Max(high, plant.Position + corner + new Vector3(size.X, size.Y, size.X));
            }

            spheres.Add(new Vector4((low + high) * 0.5f, Vector3.Distance(low, high) * 0.5f));
        }

        // Closes the last square: squares of 3 and 2 plants give 0, 3, 5.
        firstPlants.Add(corners.Count / 4);
        _spheres = spheres.ToArray();
        _firstPlants = firstPlants.ToArray();
        _counts = new uint[_spheres.Length];
        _starts = new nint[_spheres.Length];
        _vertexArray = _holdings.MakeVertexArray();
        _holdings.MakeBuffer<FlatCorner>(BufferTargetARB.ArrayBuffer, corners.ToArray());
        FlatCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, Gpu.MakeQuadIndices(corners.Count / 4));
    }

    public void Draw(View view)
    {
        int draws = 0;
        for (int i = 0; i < _spheres.Length; i++)
        {
            if (view.Sees(_spheres[i]))
            {
                // Six indices per plant: with first plants 0, 3, 5, square 1 draws 12 indices from
                // byte 3 * 6 * 4 = 72.
                _counts[draws] = (uint)(_firstPlants[i + 1] - _firstPlants[i]) * 6;
                _starts[draws++] = (nint)_firstPlants[i] * 6 * sizeof(int);
            }
        }

        if (draws == 0)
        {
            return;
        }

        GL gl = _gpu.Gl;
        _gpu.GetProgram("Flat.vert", "Flat.frag").Use();
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.PlantColors);
        gl.BindTexture(TextureTarget.Texture2D, _colors);
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.PlantNormals);
        gl.BindTexture(TextureTarget.Texture2D, _normals);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(_vertexArray);
        fixed (uint* counts = _counts)
        fixed (nint* starts = _starts)
        {
            gl.MultiDrawElements(PrimitiveType.Triangles, counts, DrawElementsType.UnsignedInt, (void**)starts, (uint)draws);
        }

        gl.Enable(EnableCap.CullFace);
    }

    /// <summary>
    /// The constructor and FindPlants both use this test, so the mesh of each plant found is among
    /// the kinds.
    /// </summary>
    private static bool IsFlat(PlantKind kind) => kind.mesh != null && kind.flatFrom > 0f;

    private static IEnumerable<IGrouping<(int, int), (Plant Plant, PlantKind Kind, Vector3 Corner)>> FindPlants(
        IReadOnlyList<(Terrain Terrain, Vector3 Corner)> lands)
    {
        // Squares are counted with the land's corner added, so plants of adjoining lands can share
        // one. Floor keeps those on either side of zero apart: -10 / 64 gives -1, where a plain
        // cast would give 0.
        return lands
            .SelectMany(land => land.Terrain.Plants.ToArray(), (land, plant) => (plant, land.Terrain.PlantKinds[plant.Kind], land.Corner))
            .Where(found => IsFlat(found.Item2))
            .GroupBy(found => (
                (int)MathF.Floor((found.plant.Position.X + found.Corner.X) / SquareWidth),
                (int)MathF.Floor((found.plant.Position.Z + found.Corner.Z) / SquareWidth)));
    }

    /// <summary>Half the width, and the height above the foot.</summary>
    private static Vector2 MeasurePicture(Mesh mesh)
    {
        Bounds bounds = mesh.Bounds;
        // The farthest reach from the mesh's origin on either axis, so the picture stays centred
        // on the foot: X from -1 to 2 and Z from -1.5 to 1 give 2.
        float half = MathF.Max(MathF.Max(-bounds.Min.X, bounds.Max.X), MathF.Max(-bounds.Min.Z, bounds.Max.Z));
        return new Vector2(half, bounds.Max.Y);
    }

    private static void AddCorners(
        List<FlatCorner> corners, in Plant plant, Vector3 foot, Vector2 size, int picture, int pictures, float shownFrom)
    {
        Vector4 tint = PlantField.GetTint(plant);
        for (int i = 0; i < 4; i++)
        {
            // The corners go lower left, lower right, upper right, upper left, the round that
            // Gpu.MakeQuadIndices relies on.
            int side = i is 0 or 3 ? -1 : 1;
            int up = i < 2 ? 0 : 1;
            // 0.49 instead of 0.5 keeps off the column's edge: picture 1 of 4 spans 0.2525 to
            // 0.4975 rather than 0.25 to 0.5.
            corners.Add(new FlatCorner(
                foot,
                new Vector2(size.X * side, size.Y * up),
                new Vector2((picture + 0.5f + (side * 0.49f)) / pictures, up),
                new Vector3(tint.X, tint.Y, tint.Z),
                shownFrom));
        }
    }

    private (uint Colors, uint Normals) DrawPictures(Drawing drawing, PlantKind[] kinds, Vector2[] sizes)
    {
        GL gl = _gpu.Gl;
        // Without any flat kinds one empty column is still made, so the textures never have zero
        // width.
        int width = PictureWidth * Math.Max(kinds.Length, 1);
        uint colors = _holdings.MakeTarget(width, PictureHeight, InternalFormat.Rgba8);
        uint normals = _holdings.MakeTarget(width, PictureHeight, InternalFormat.Rgba8);
        // The frame and its depth serve only this method, so they are held apart from the two
        // textures, which stay with _holdings.
        var brush = new GpuHoldings(_gpu);
        brush.MakeFrame(FramebufferAttachment.ColorAttachment0, colors);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment1, TextureTarget.Texture2D, normals, 0);
        brush.AddDepth(width, PictureHeight);
        gl.DrawBuffers(2, [GLEnum.ColorAttachment0, GLEnum.ColorAttachment1]);
        gl.Viewport(0, 0, (uint)width, PictureHeight);

        // What lies round a plant has its tone, or its rim would darken with distance.
        gl.ClearColor(0.33f, 0.36f, 0.22f, 0f);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.Disable(EnableCap.CullFace);
        for (int i = 0; i < kinds.Length; i++)
        {
            // One pixel stays free on each side, so that filtering doesn't mix neighbours: kind 2
            // fills pixels 257 to 382 of its column 256 to 383.
            gl.Viewport((i * PictureWidth) + 1, 0, PictureWidth - 2, PictureHeight);
            drawing.SetPortraitView(sizes[i].X, sizes[i].Y);
            DrawPortrait(kinds[i].mesh!);
        }

        gl.Enable(EnableCap.CullFace);
        brush.Release();
        foreach (uint texture in (ReadOnlySpan<uint>)[colors, normals])
        {
            gl.BindTexture(TextureTarget.Texture2D, texture);
            _gpu.SetFilter(GLEnum.LinearMipmapNearest, GLEnum.Linear, GLEnum.ClampToEdge);
            gl.GenerateMipmap(TextureTarget.Texture2D);
        }

        return (colors, normals);
    }

    private void DrawPortrait(Mesh mesh)
    {
        GL gl = _gpu.Gl;
        gl.BindVertexArray(mesh.GetGpuMesh(_gpu).VertexArray);
        // A single instance with the identity matrix. Its layout goes into the mesh's own vertex
        // array, which must therefore be bound first.
        uint buffer = _gpu.MakeBuffer<Instance>(BufferTargetARB.ArrayBuffer, [new Instance(Matrix4x4.Identity, new Vector4(1f, 1f, 1f, 0f))]);
        Instance.Describe(gl, 0);
        foreach (MeshPart part in mesh.Parts)
        {
            Material material = part.Material == null ? Material.Plain : part.Material!;
            GpuProgram program = _gpu.GetProgram("Mesh.vert", "Portrait.frag", material.Shader.IsLeafy ? "LEAVES" : "");
            program.Use();
            program.Set(_gpu, material);
            gl.DrawElementsInstanced(
                PrimitiveType.Triangles,
                (uint)part.IndexCount,
                DrawElementsType.UnsignedInt,
                (void*)((nint)part.FirstIndex * sizeof(int)),
                1);
        }

        gl.DeleteBuffer(buffer);
    }
}
