/*
 * Draws each mesh once into its own cell of a single row, with colours in one texture and surface
 * directions in a second. The constructor does all the drawing, then builds the smaller levels of
 * both textures; afterwards only Bind touches the GPU. A mesh's place in the array is its cell, so
 * Find gives the cell and Measure the size in metres that the cell was framed with.
 */
using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Plants side by side in one picture, each drawn from its mesh once: their colours, and the directions of their surfaces for
/// the light.
/// </summary>
internal sealed unsafe class PlantPictures
{
    private const int Width = 128;
    private const int Height = 256;

    private readonly Gpu _gpu;
    private readonly GpuHoldings _holdings;
    private readonly Mesh[] _meshes;
    private readonly uint _colors;
    private readonly uint _normals;

    public PlantPictures(Gpu gpu, Drawing drawing, Mesh[] meshes)
    {
        _gpu = gpu;
        _holdings = new GpuHoldings(gpu);
        _meshes = meshes;
        // Three meshes give 384 by 256 texels; an empty list still gets one cell, since a texture
        // of width 0 could not be drawn into.
        int width = Width * Math.Max(meshes.Length, 1);
        _colors = _holdings.MakeTarget(width, Height, InternalFormat.Rgba8);
        _normals = _holdings.MakeTarget(width, Height, InternalFormat.Rgba8);
        DrawAll(drawing, width);
        // This must follow DrawAll, because the smaller levels are computed from what the
        // full-size level holds at that moment.
        foreach (uint texture in (ReadOnlySpan<uint>)[_colors, _normals])
        {
            gpu.Gl.BindTexture(TextureTarget.Texture2D, texture);
            gpu.SetFilter(GLEnum.LinearMipmapNearest, GLEnum.Linear, GLEnum.ClampToEdge);
            gpu.Gl.GenerateMipmap(TextureTarget.Texture2D);
        }
    }

    public int Count => _meshes.Length;

    /// <summary>Half the width, and the height above the foot, in metres.</summary>
    public static Vector2 Measure(Mesh mesh)
    {
        Bounds bounds = mesh.Bounds;
        // The farthest reach from the pivot along X or Z counts for both sides: X from -0.4 to 0.6
        // and Z from -0.7 to 0.5 give 0.7.
        float half = MathF.Max(MathF.Max(-bounds.Min.X, bounds.Max.X), MathF.Max(-bounds.Min.Z, bounds.Max.Z));
        return new Vector2(half, bounds.Max.Y);
    }

    /// <summary>
    /// Gives -1 for a mesh that has no cell here.
    /// </summary>
    public int Find(Mesh mesh) => Array.IndexOf(_meshes, mesh);

    public void Bind()
    {
        _gpu.Gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.PlantColors);
        _gpu.Gl.BindTexture(TextureTarget.Texture2D, _colors);
        _gpu.Gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.PlantNormals);
        _gpu.Gl.BindTexture(TextureTarget.Texture2D, _normals);
    }

    private void DrawAll(Drawing drawing, int width)
    {
        GL gl = _gpu.Gl;
        var brush = new GpuHoldings(_gpu);
        // Both textures are attached to one frame, so a single draw fills colours and directions
        // together.
        brush.MakeFrame(FramebufferAttachment.ColorAttachment0, _colors);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment1, TextureTarget.Texture2D, _normals, 0);
        brush.AddDepth(width, Height);
        gl.DrawBuffers(2, [GLEnum.ColorAttachment0, GLEnum.ColorAttachment1]);
        gl.Viewport(0, 0, (uint)width, Height);

        // What lies round a plant has its tone, or its rim would darken with distance.
        gl.ClearColor(0.33f, 0.36f, 0.22f, 0f);
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.Disable(EnableCap.CullFace);
        for (int i = 0; i < _meshes.Length; i++)
        {
            // One texel stays free at either side, so smooth sampling at full size doesn't mix
            // neighbours: cell 1 starts at texel 128 but is drawn from 129 to 254.
            gl.Viewport((i * Width) + 1, 0, Width - 2, Height);
            Vector2 size = Measure(_meshes[i]);
            drawing.SetPortraitView(size.X, size.Y);
            DrawPortrait(_meshes[i]);
        }

        gl.Enable(EnableCap.CullFace);
        // Only the frame and its depth go; the two textures belong to _holdings and stay.
        brush.Release();
    }

    private void DrawPortrait(Mesh mesh)
    {
        GL gl = _gpu.Gl;
        gl.BindVertexArray(mesh.GetGpuMesh(_gpu).VertexArray);
        // A single instance with the identity matrix leaves the mesh at the origin, where Measure
        // took its size.
        uint buffer = _gpu.MakeBuffer<Instance>(BufferTargetARB.ArrayBuffer, [new Instance(Matrix4x4.Identity, new Vector4(1f, 1f, 1f, 0f))]);
        Instance.Describe(gl, 0);
        foreach (MeshPart part in mesh.Parts)
        {
            Material material = part.Material == null ? Material.Plain : part.Material!;
            GpuProgram program = _gpu.GetProgram("Mesh.vert", "Portrait.frag", material.Shader.IsLeafy ? "LEAVES" : "");
            program.Use();
            program.Set(_gpu, material);
            // The offset is in bytes: a part whose first index is 300 starts at byte 1200.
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
