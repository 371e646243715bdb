using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// All bodies on bones. They are posed on the processor into streams of corners that cameras and shadow maps draw from: doing it
/// in a shader would repeat it for each of them. Each camera gets the level of detail that suits it, or a finer one that another
/// has had posed; shadow maps get the simplest. What nobody sees isn't posed.
/// </summary>
internal sealed unsafe class Skins
{
    private const float Farthest = 160f;

    private readonly List<SkinnedMeshRenderer> _renderers = new();
    private readonly List<SkinnedMeshRenderer> _seen = new();
    private readonly List<SkinnedMeshRenderer> _casters = new();
    private readonly List<Vector4> _casterSpheres = new();
    private readonly List<SkinStream> _streams = new();
    private PackedCorner[] _corners = new PackedCorner[4096];
    private int _count;
    private int _streamsUsed;
    private int _round = 1;

    /// <summary>Round each of those whose shadows were prepared last.</summary>
    public ReadOnlySpan<Vector4> CasterSpheres => CollectionsMarshal.AsSpan(_casterSpheres);

    public void Add(SkinnedMeshRenderer renderer) => _renderers.Add(renderer);

    public void Remove(SkinnedMeshRenderer renderer) => _renderers.Remove(renderer);

    /// <summary>Begins a new round of drawing: all bodies may have moved since they were posed.</summary>
    public void BeginRound()
    {
        _round++;
        _streamsUsed = 0;
    }

    /// <summary>Chooses the level of each body that a camera sees, and poses those that aren't yet.</summary>
    public List<SkinnedMeshRenderer> Prepare(Gpu gpu, View view)
    {
        _seen.Clear();
        foreach (SkinnedMeshRenderer renderer in _renderers)
        {
            if (!view.Mask.Contains(renderer.Entity.Layer) || !renderer.FindBones())
            {
                continue;
            }

            Vector4 sphere = renderer.Sphere;
            float distance = view.GetApparentDistance(sphere.AsVector3());
            if (distance < Farthest && view.Sees(sphere))
            {
                renderer.Level = Pose(renderer, ChooseLevel(renderer.Mesh!.Levels, distance / view.Detail));
                _seen.Add(renderer);
            }
        }

        Upload(gpu);
        return _seen;
    }

    /// <summary>Whether the camera that is drawing sees a body, which is posed then.</summary>
    public bool Sees(SkinnedMeshRenderer renderer) => _seen.Contains(renderer);

    /// <summary>Poses those whose shadows may fall into a map, and says whether there are any.</summary>
    public bool PrepareShadows(Gpu gpu, View view)
    {
        _casters.Clear();
        _casterSpheres.Clear();
        foreach (SkinnedMeshRenderer renderer in _renderers)
        {
            if (renderer.CastsShadow && renderer.FindBones() && view.Sees(renderer.Sphere))
            {
                Pose(renderer, renderer.Posed.Length - 1);
                _casters.Add(renderer);
                _casterSpheres.Add(renderer.Sphere);
            }
        }

        Upload(gpu);
        return _casters.Count > 0;
    }

    /// <summary>Adds the spheres round all that throw shadows.</summary>
    public void AddCasters(List<Vector4> spheres)
    {
        foreach (SkinnedMeshRenderer renderer in _renderers)
        {
            if (renderer.CastsShadow && renderer.FindBones())
            {
                spheres.Add(renderer.Sphere);
            }
        }
    }

    /// <summary>Draws the shadows that were prepared last into the present frame.</summary>
    public void DrawShadows(Gpu gpu)
    {
        gpu.GetProgram("Mesh.vert", "Depth.frag", "GRASS DEPTH").Use();
        foreach (SkinnedMeshRenderer renderer in _casters)
        {
            int level = renderer.Posed.Length - 1;
            Draw(gpu, renderer, level, new MeshPart(0, renderer.Mesh!.Levels[level].TriangleCount * 3));
        }
    }

    /// <summary>Draws one part of a body with the program in use.</summary>
    public void Draw(Gpu gpu, SkinnedMeshRenderer renderer, int level, MeshPart part)
    {
        GL gl = gpu.Gl;
        PosedSkin posed = renderer.Posed[level];
        gl.BindVertexArray(_streams[posed.Stream].VertexArray);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, renderer.Mesh!.Levels[level].GetIndexBuffer(gpu));
        gl.DrawElementsBaseVertex(
            PrimitiveType.Triangles,
            (uint)part.IndexCount,
            DrawElementsType.UnsignedInt,
            (void*)((nint)part.FirstIndex * sizeof(int)),
            posed.FirstCorner);
    }

    private static int ChooseLevel(SkinLevel[] levels, float distance)
    {
        int level = 0;
        while (level < levels.Length - 1 && distance > levels[level].Until)
        {
            level++;
        }

        return level;
    }

    /// <summary>
    /// Gives the level that is there now: the wanted one, or one nearly as simple that somebody else had posed.
    /// </summary>
    private int Pose(SkinnedMeshRenderer renderer, int wanted)
    {
        bool isForShadow = wanted == renderer.Posed.Length - 1;
        for (int level = wanted; level >= (isForShadow ? wanted : 0); level--)
        {
            if (renderer.Posed[level].Round == _round)
            {
                return level;
            }
        }

        int corners = renderer.Mesh!.Levels[wanted].CornerCount;
        if (_count + corners > _corners.Length)
        {
            Array.Resize(ref _corners, (_count + corners) * 2);
        }

        renderer.Pose(wanted, _round, _corners.AsSpan(_count, corners));
        renderer.Posed[wanted] = new PosedSkin(_round, _streamsUsed, _count);
        _count += corners;
        return wanted;
    }

    private void Upload(Gpu gpu)
    {
        if (_count == 0)
        {
            return;
        }

        if (_streamsUsed == _streams.Count)
        {
            _streams.Add(new SkinStream(gpu.Gl));
        }

        _streams[_streamsUsed++].Write(gpu.Gl, _corners.AsSpan(0, _count));
        _count = 0;
    }
}
