using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// All bodies on bones. Once a frame those near the first camera are posed on the processor into one stream of corners, which
/// every camera and the shadow map draw from: doing it in a shader would repeat it for each of them.
/// </summary>
internal sealed unsafe class Skins
{
    private const float Farthest = 160f;

    /// <summary>From here on the simple shape can't be told from the full one.</summary>
    private const float CoarseFrom = 12f;

    private readonly List<SkinnedMeshRenderer> _renderers = new();
    private readonly List<SkinnedMeshRenderer> _shown = new();
    private PackedCorner[] _corners = new PackedCorner[4096];
    private uint _vertexArray;
    private uint _buffer;

    /// <summary>Those that were near enough in this frame.</summary>
    public List<SkinnedMeshRenderer> Shown => _shown;

    public void Add(SkinnedMeshRenderer renderer) => _renderers.Add(renderer);

    public void Remove(SkinnedMeshRenderer renderer)
    {
        _renderers.Remove(renderer);
        _shown.Remove(renderer);
    }

    /// <summary>Poses what is near enough; before anything is drawn.</summary>
    public void Pose(Gpu gpu, Vector3 eye)
    {
        _shown.Clear();
        int count = 0;
        foreach (SkinnedMeshRenderer renderer in _renderers)
        {
            float distance = Vector3.Distance(renderer.Transform.Position, eye);
            if (distance > Farthest || !renderer.FindBones())
            {
                continue;
            }

            SkinnedMesh mesh = renderer.Mesh!;
            SkinnedMesh level = distance > CoarseFrom && mesh.Coarser is { } coarser ? coarser : mesh;
            if (count + level.CornerCount > _corners.Length)
            {
                Array.Resize(ref _corners, (count + level.CornerCount) * 2);
            }

            renderer.Shown = level;
            renderer.FirstCorner = count;
            renderer.Pose(level, _corners.AsSpan(count, level.CornerCount));
            count += level.CornerCount;
            _shown.Add(renderer);
        }

        if (count > 0)
        {
            Upload(gpu.Gl, count);
        }
    }

    /// <summary>Draws the corners of one body with the program in use.</summary>
    public void Draw(Gpu gpu, SkinnedMeshRenderer renderer)
    {
        GL gl = gpu.Gl;
        SkinnedMesh mesh = renderer.Shown!;
        gl.BindVertexArray(_vertexArray);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, mesh.GetIndexBuffer(gpu));
        gl.DrawElementsBaseVertex(
            PrimitiveType.Triangles, (uint)mesh.Indices.Length, DrawElementsType.UnsignedShort, null, renderer.FirstCorner);
    }

    /// <summary>Into the shadow map.</summary>
    public void DrawShadows(Gpu gpu, View view)
    {
        gpu.GetProgram("Mesh.vert", "Depth.frag", "GRASS DEPTH").Use();
        foreach (SkinnedMeshRenderer renderer in _shown)
        {
            if (renderer.CastsShadow && view.Sees(renderer.Sphere))
            {
                Draw(gpu, renderer);
            }
        }
    }

    private void Upload(GL gl, int count)
    {
        if (_buffer == 0)
        {
            _vertexArray = gl.GenVertexArray();
            _buffer = gl.GenBuffer();
            gl.BindVertexArray(_vertexArray);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
            PackedCorner.Describe(gl);
        }

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (PackedCorner* start = _corners)
        {
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(count * sizeof(PackedCorner)), start, BufferUsageARB.StreamDraw);
        }
    }
}
