/*
 * Draws a portrait of each plant mesh into its own column of two wide textures, one for colours
 * and one for normals. Draw is run step by step: its first step makes the textures, and only after
 * the last portrait come their filters and smaller levels, so it has to run to its end before Bind
 * gives complete pictures to the shaders. Find tells which column a mesh has, and Measure the size
 * it was drawn at.
 */
using System;
using System.Collections;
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

    private readonly Mesh[] _meshes;
    private GpuHoldings? _holdings;
    private uint _colors;
    private uint _normals;

    public PlantPictures(Mesh[] meshes)
    {
        _meshes = meshes;
    }

    public int Count => _meshes.Length;

    /// <summary>Half the width, and the height above the foot, in metres.</summary>
    public static Vector2 Measure(Mesh mesh)
    {
        Bounds bounds = mesh.Bounds;
        // The farthest reach from the upright axis along x or z, so that the foot stays in the
        // middle: x from -2 to 3 and z from -1 to 4 give 4.
        float half = MathF.Max(MathF.Max(-bounds.Min.X, bounds.Max.X), MathF.Max(-bounds.Min.Z, bounds.Max.Z));
        return new Vector2(half, bounds.Max.Y);
    }

    /// <summary>
    /// The column of the mesh, in the order given to the constructor, or -1 if it has none.
    /// </summary>
    public int Find(Mesh mesh) => Array.IndexOf(_meshes, mesh);

    public void Bind()
    {
        GL gl = _holdings!.Gpu.Gl;
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.PlantColors);
        gl.BindTexture(TextureTarget.Texture2D, _colors);
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.PlantNormals);
        gl.BindTexture(TextureTarget.Texture2D, _normals);
    }

    /// <summary>Draws all, one in each step.</summary>
    public IEnumerator Draw(Gpu gpu, Drawing drawing)
    {
        _holdings = new GpuHoldings(gpu);
        // Without meshes there is still one empty column, as a texture can't be drawn to at width
        // 0.
        int width = Width * Math.Max(_meshes.Length, 1);
        _colors = _holdings.MakeTarget(width, Height, InternalFormat.Rgba8);
        _normals = _holdings.MakeTarget(width, Height, InternalFormat.Rgba8);
        // The frame and its depth are needed only while drawing and go with this; the textures
        // stay with _holdings.
        var brush = new GpuHoldings(gpu);
        uint frame = MakeFrame(brush, width);
        for (int i = 0; i < _meshes.Length; i++)
        {
            DrawPortrait(gpu, drawing, frame, i);
            yield return null;
        }

        brush.Release();
        foreach (uint texture in (uint[])[_colors, _normals])
        {
            gpu.Gl.BindTexture(TextureTarget.Texture2D, texture);
            gpu.SetFilter(GLEnum.LinearMipmapNearest, GLEnum.Linear, GLEnum.ClampToEdge);
            gpu.Gl.GenerateMipmap(TextureTarget.Texture2D);
        }
    }

    private uint MakeFrame(GpuHoldings brush, int width)
    {
        GL gl = brush.Gpu.Gl;
        uint frame = brush.MakeFrame(FramebufferAttachment.ColorAttachment0, _colors);
        // This goes to the frame that is bound now, so it must follow its making.
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment1, TextureTarget.Texture2D, _normals, 0);
        brush.AddDepth(width, Height);
        gl.DrawBuffers(2, [GLEnum.ColorAttachment0, GLEnum.ColorAttachment1]);

        // What lies round a plant has its tone, or its rim would darken with distance.
        gl.ClearColor(0.33f, 0.36f, 0.22f, 0f);
        // Clears both textures and the depth once for all portraits; each then keeps to its own
        // column.
        gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        gl.ClearColor(0f, 0f, 0f, 0f);
        return frame;
    }

    private void DrawPortrait(Gpu gpu, Drawing drawing, uint frame, int index)
    {
        Mesh mesh = _meshes[index];
        GL gl = gpu.Gl;
        // Other drawing may have run since the last step, so the frame is bound anew each time.
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        // One pixel stays free on either side, so that filtering doesn't mix in a neighbour:
        // column 2 begins at 256 and is drawn from 257 to 382.
        gl.Viewport((index * Width) + 1, 0, Width - 2, Height);
        gl.Disable(EnableCap.CullFace);
        Vector2 size = Measure(mesh);
        drawing.SetPortraitView(size.X, size.Y);
        gl.BindVertexArray(mesh.GetGpuMesh(gpu).VertexArray);
        // A single instance, unmoved and untinted. It comes after the vertex array is bound, since
        // Describe sets up the attributes of that one.
        uint buffer = gpu.MakeBuffer<Instance>(BufferTargetARB.ArrayBuffer, [new Instance(Matrix4x4.Identity, new Vector4(1f, 1f, 1f, 0f))]);
        Instance.Describe(gl, 0);
        foreach (MeshPart part in mesh.Parts)
        {
            Material material = part.Material == null ? Material.Plain : part.Material!;
            GpuProgram program = gpu.GetProgram("Mesh.vert", "Portrait.frag", material.Shader.IsLeafy ? "LEAVES" : "");
            program.Use();
            program.Set(gpu, material);
            // The offset is in bytes: a first index of 300 starts at 1200.
            gl.DrawElementsInstanced(
                PrimitiveType.Triangles,
                (uint)part.IndexCount,
                DrawElementsType.UnsignedInt,
                (void*)((nint)part.FirstIndex * sizeof(int)),
                1);
        }

        gl.DeleteBuffer(buffer);
        gl.Enable(EnableCap.CullFace);
    }
}
