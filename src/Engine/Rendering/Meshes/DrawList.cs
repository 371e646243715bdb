/*
 * Gathers what one view draws and sends it to OpenGL. The adding methods copy instances into one
 * shared array and note calls that point into it by index, solid and blended ones in separate
 * lists. Upload then copies that array to a buffer, from which the drawing methods have each call
 * read its own stretch. So the order is Clear, add, Upload, draw; what is added after Upload has
 * no place in the buffer yet.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The meshes that one view shows: for each mesh and material one call, however many there are of it. All places go to the
/// drawing library together.
/// </summary>
internal sealed unsafe class DrawList
{
    /// <summary>
    /// Times the four kinds of light this makes 16 buckets, so a bucket's number fits into a byte.
    /// </summary>
    private const int MostLevels = 4;

    /// <summary>Without a graphics card, the first triangles are filled in while the next ones are prepared.</summary>
    private const int TrianglesTogether = 8000;

    /// <summary>Farther than anything on earth, in metres.</summary>
    private const float Heaven = 1e6f;

    /// <summary>Things are sorted by what light reaches them, for each kind of light costs.</summary>
    internal static readonly ShaderVariant[] Lights =
        [ShaderVariant.Plain, ShaderVariant.Lights, ShaderVariant.Torch, ShaderVariant.Lights | ShaderVariant.Torch];

    private readonly List<DrawCall> _calls = new();
    private readonly List<DrawCall> _blended = new();
    /// <summary>
    /// Calls refer to this by index, so it may be swapped for a longer array while the list is
    /// being filled.
    /// </summary>
    private Instance[] _instances = new Instance[1024];
    private int _instanceCount;
    /// <summary>
    /// This and the next two arrays run side by side, one entry for each thing seen: its index in
    /// the caller's spans, how much of it is left, and its bucket. They hold good only within one
    /// Add.
    /// </summary>
    private int[] _seen = new int[1024];
    private float[] _rests = new float[1024];
    private byte[] _buckets = new byte[1024];
    private uint _buffer;

    public int CallCount => _calls.Count + _blended.Count;

    /// <summary>
    /// Counts blended parts too, though DrawDepth walks only the solid calls.
    /// </summary>
    public long TriangleCount { get; private set; }

    /// <inheritdoc cref="Drawing.MaximumShaderLevel"/>
    public int MaximumLevel { get; set; } = int.MaxValue;

    /// <summary>Takes the place of all materials; none for their own.</summary>
    public Material? Replacement { get; set; }

    /// <summary>
    /// Arrays, buffer, Replacement and MaximumLevel stay, so a list that is filled anew in each
    /// frame soon stops allocating.
    /// </summary>
    public void Clear()
    {
        _calls.Clear();
        _blended.Clear();
        _instanceCount = 0;
        TriangleCount = 0;
    }

    /// <summary>
    /// Adds what the view sees of the places of one mesh. Renderers, where there are any, learn that they are seen. Over the last
    /// metres before the farthest, things go little by little: behind their flat pictures, or else into the ground.
    /// </summary>
    public void Add(
        View view,
        Mesh mesh,
        Material[] materials,
        ReadOnlySpan<Vector4> spheres,
        ReadOnlySpan<Instance> instances,
        ReadOnlySpan<MeshRenderer> renderers = default,
        float farthest = float.MaxValue,
        float lastMetres = 0f,
        bool hasPictures = false)
    {
        // The old contents needn't be copied, for each Add writes these arrays from the start.
        if (_seen.Length < spheres.Length)
        {
            _seen = new int[spheres.Length * 2];
            _rests = new float[spheres.Length * 2];
            _buckets = new byte[spheres.Length * 2];
        }

        // A bucket for each level of detail and the light that reaches it.
        Span<int> sizes = stackalloc int[MostLevels * Lights.Length];
        sizes.Clear();
        bool isHeavenly = materials[0].Shader.IsHeavenly;
        if (Replacement is not null && isHeavenly)
        {
            return;
        }

        int levels = CountLevels(mesh);
        int seen = 0;
        // The default, float.MaxValue, becomes infinity when squared, and no distance is greater
        // than that: so it means no limit.
        float farthestSquare = farthest * farthest;
        int frame = World.Current.Clock.FrameNumber;
        // Heavenly things have places relative to the eye, so their spheres are moved along with
        // it before they are tested.
        Vector4 origin = isHeavenly ? new Vector4(view.Eye, 0f) : Vector4.Zero;
        for (int i = 0; i < spheres.Length; i++)
        {
            Vector4 sphere = spheres[i] + origin;
            float square = Vector3.DistanceSquared(Unsafe.As<Vector4, Vector3>(ref sphere), view.Eye);
            if (square > farthestSquare || !view.Sees(sphere))
            {
                continue;
            }

            if (!renderers.IsEmpty)
            {
                int layer = renderers[i].Owner!.Layer;
                // Zoom stretches the renderer's own limit, but isn't applied here to that of its
                // layer. The nearer one wins.
                float limit = MathF.Min(renderers[i].Farthest * view.Zoom, view.GetLayerDistance(layer));
                if (!view.Mask.Contains(layer) || square > limit * limit)
                {
                    continue;
                }

                // Something that only throws a shadow into the picture doesn't count as seen.
                if (!view.IsShadow)
                {
                    renderers[i].LastSeen = frame;
                }
            }

            float distance = MathF.Sqrt(square);
            bool isScenery = renderers.IsEmpty || renderers[i].Owner!.IsStatic;
            int level = view.ChooseLevel(sphere.W, distance, levels, mesh.CoarseFrom, isScenery);
            if (level < 0)
            {
                continue;
            }

            ShaderVariant lights = isHeavenly ? ShaderVariant.Plain : view.FindLights(sphere);
            // Level 2 in torchlight alone gives 2 * 4 + 2 = 10. AddCalls takes the number apart
            // again, so both must keep the same layout.
            int bucket = (level * Lights.Length) + FindKind(lights);
            sizes[bucket]++;
            _seen[seen] = i;
            // Falls from 1 to 0 over the last metres: with a farthest of 100 and 20 last metres,
            // something at 90 has 0.5 left. Anything nearer than 80 gets more than 1 and is left
            // whole.
            _rests[seen] = lastMetres > 0f ? (farthest - distance) / lastMetres : 1f;
            _buckets[seen++] = (byte)bucket;
        }

        if (seen > 0)
        {
            AddCalls(view, mesh, materials, instances, seen, sizes, hasPictures);
        }
    }

    /// <summary>Adds one part of a mesh at one place.</summary>
    public void AddOne(View view, Mesh mesh, MeshPart part, Material material, in Instance instance)
    {
        // Takes the material as it is given: neither Replacement nor a shadow view changes what is
        // added here.
        int added = Add(instance);
        var place = new Vector3(instance.ToWorldX.W, instance.ToWorldY.W, instance.ToWorldZ.W);
        ShaderVariant lights = view.FindLights(new Vector4(place, mesh.Bounds.Size.Length()));
        TriangleCount += part.IndexCount / 3;
        (material.Shader.IsBlended ? _blended : _calls).Add(
            new DrawCall(mesh, part, material, added, 1, lights, Vector3.Distance(place, view.Eye)));
    }

    /// <summary>Draws a mesh without any size, so that all it needs is ready when it is to be seen.</summary>
    public void AddUnseen(View view, Mesh mesh, Material[] materials)
    {
        // An instance of zeros puts all corners on one point, so nothing is filled in, yet drawing
        // it still fetches the program for each kind of light, and the mesh's buffers.
        int added = Add(default);
        foreach (ShaderVariant lights in materials[0].Shader.IsHeavenly ? [ShaderVariant.Plain] : Lights)
        {
            AddParts(view, mesh, materials, added, 1, lights);
        }
    }

    /// <summary>Hands the places over; before drawing.</summary>
    public void Upload(Gpu gpu)
    {
        if (_buffer == 0)
        {
            _buffer = gpu.Gl.GenBuffer();
        }

        gpu.Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (Instance* start = _instances)
        {
            // Only the used part of the array is sent. It replaces the buffer's whole contents, so
            // one Upload has to cover all calls.
            gpu.Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(_instanceCount * sizeof(Instance)), start, BufferUsageARB.StreamDraw);
        }
    }

    public void DrawSolid(Gpu gpu, ShaderVariant variant, bool leafy)
    {
        int triangles = 0;
        foreach (ref readonly DrawCall call in CollectionsMarshal.AsSpan(_calls))
        {
            if (call.Material.Shader.IsLeafy != leafy)
            {
                continue;
            }

            Draw(gpu, call, variant);
            triangles += call.Part.IndexCount / 3 * call.InstanceCount;
            // With calls of 3000 triangles each, the third brings the sum to 9000 and sends them
            // off. Calls that were skipped don't count.
            if (triangles > TrianglesTogether)
            {
                gpu.Gl.Flush();
                triangles = 0;
            }
        }
    }

    /// <summary>Draws everything as it was added, whatever its shader.</summary>
    public void DrawAll(Gpu gpu, ShaderVariant variant)
    {
        foreach (ref readonly DrawCall call in CollectionsMarshal.AsSpan(_calls))
        {
            Draw(gpu, call, variant);
        }

        // Neither culling nor blending is set here; the caller's state holds for both lists.
        DrawBlended(gpu, variant);
    }

    public void DrawBlended(Gpu gpu, ShaderVariant variant)
    {
        // Comparing b with a puts the greatest distance first. The list itself is reordered, which
        // harms nothing, as each call carries its own instance index.
        _blended.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (ref readonly DrawCall call in CollectionsMarshal.AsSpan(_blended))
        {
            Draw(gpu, call, variant);
        }
    }

    /// <summary>Draws a share of all triangles into a shadow map, so that the work can be spread over several frames.</summary>
    public void DrawDepth(Gpu gpu, float from, float to)
    {
        // Shares that meet at the same fraction get the same border, so no instance is lost or
        // drawn twice, as long as the list doesn't change between them.
        long first = (long)(TriangleCount * (double)from);
        long last = (long)(TriangleCount * (double)to);
        long start = 0;
        foreach (ref readonly DrawCall call in CollectionsMarshal.AsSpan(_calls))
        {
            int each = call.Part.IndexCount / 3;
            long end = start + ((long)each * call.InstanceCount);
            // A part with fewer than three indices has no whole triangle and would lead to a
            // division by zero below.
            if (each > 0 && end > first && start < last)
            {
                // An instance belongs to the share in which its first triangle lies.
                int skip = start >= first ? 0 : (int)((first - start + each - 1) / each);
                // Both borders round up alike. With 10 triangles each and a border at 25, (25 + 9)
                // / 10 = 3: one share stops before instance 3 and the next begins with it.
                int stop = end <= last ? call.InstanceCount : (int)((last - start + each - 1) / each);
                if (stop > skip)
                {
                    Draw(gpu, call with { FirstInstance = call.FirstInstance + skip, InstanceCount = stop - skip }, ShaderVariant.Depth);
                }
            }

            start = end;
        }
    }

    /// <summary>The place of lights in <see cref="Lights"/>.</summary>
    private static int FindKind(ShaderVariant lights)
    {
        // Gives 0 for plain, 1 for lights, 2 for the torch and 3 for both, which must match the
        // order of the array.
        return ((lights & ShaderVariant.Lights) != 0 ? 1 : 0) + ((lights & ShaderVariant.Torch) != 0 ? 2 : 0);
    }

    private static int CountLevels(Mesh mesh)
    {
        // The mesh itself is the first level. Coarser shapes beyond the fourth are left out, since
        // there are no buckets for them.
        int levels = 1;
        for (Mesh? coarser = mesh.Coarser; coarser is not null && levels < MostLevels; coarser = coarser.Coarser)
        {
            levels++;
        }

        return levels;
    }

    private int Add(in Instance instance)
    {
        if (_instanceCount == _instances.Length)
        {
            Array.Resize(ref _instances, _instances.Length * 2);
        }

        _instances[_instanceCount] = instance;
        return _instanceCount++;
    }

    /// <summary>
    /// Sorts the seen instances by bucket, so that each bucket lies in one unbroken row and can be
    /// drawn with one call for each part.
    /// </summary>
    private void AddCalls(
        View view,
        Mesh mesh,
        Material[] materials,
        ReadOnlySpan<Instance> instances,
        int seen,
        ReadOnlySpan<int> sizes,
        bool hasPictures)
    {
        // Room for all is made at once, before references into the array are taken.
        if (_instanceCount + seen > _instances.Length)
        {
            Array.Resize(ref _instances, Math.Max(_instanceCount + seen, _instances.Length * 2));
        }

        Span<int> next = stackalloc int[sizes.Length];
        int first = _instanceCount;
        for (int bucket = 0; bucket < sizes.Length; bucket++)
        {
            // Each bucket starts where the one before it ends: sizes 3, 0 and 2 after 10 instances
            // give 10, 13 and 13.
            next[bucket] = first;
            first += sizes[bucket];
        }

        for (int i = 0; i < seen; i++)
        {
            ref Instance added = ref _instances[next[_buckets[i]]++];
            added = instances[_seen[i]];
            if (_rests[i] >= 1f)
            {
                continue;
            }

            if (hasPictures)
            {
                // Late: the picture behind it must have grown first.
                float gone = 1f - _rests[i];
                added.Recede(view.Eye, gone * gone * PlantPictures.Measure(mesh).X);
            }
            else
            {
                // Scales only the axes, so it shrinks towards its own origin.
                added.Shrink(_rests[i]);
            }
        }

        first = _instanceCount;
        _instanceCount += seen;
        Mesh shape = mesh;
        for (int bucket = 0; bucket < sizes.Length; bucket++)
        {
            int count = sizes[bucket];
            if (count > 0)
            {
                AddParts(view, shape, materials, first, count, Lights[bucket % Lights.Length]);
                first += count;
            }

            // After the last light of a level the next coarser shape takes over. This has to
            // happen for empty buckets too, or later levels would be drawn with too fine a shape.
            if (bucket % Lights.Length == Lights.Length - 1 && shape.Coarser is { } coarser)
            {
                shape = coarser;
            }
        }
    }

    /// <summary>
    /// The instances must already be in the array, as blended parts read their places from it.
    /// </summary>
    private void AddParts(View view, Mesh mesh, Material[] materials, int first, int count, ShaderVariant lights)
    {
        for (int i = 0; i < mesh.Parts.Count; i++)
        {
            MeshPart part = mesh.Parts[i];
            // Materials go by the part's number, and coarser shapes use the same array, so their
            // parts must come in the same order.
            Material material = Replacement ?? materials[i];
            if (part.IndexCount == 0 || (view.IsShadow && material.Shader.IsShadowless))
            {
                continue;
            }

            TriangleCount += (long)part.IndexCount / 3 * count;
            if (!material.Shader.IsBlended)
            {
                // Without instancing each place needs a call of its own.
                int together = material.IsInstanced ? count : 1;
                for (int k = 0; k < count; k += together)
                {
                    _calls.Add(new DrawCall(mesh, part, material, first + k, together, lights, 0f));
                }

                continue;
            }

            // Each instance gets its own call, so that it can be sorted among those of other
            // meshes.
            for (int k = first; k < first + count; k++)
            {
                ref readonly Instance instance = ref _instances[k];
                var place = new Vector3(instance.ToWorldX.W, instance.ToWorldY.W, instance.ToWorldZ.W);
                // The added million puts heavenly things behind all others when sorted, and still
                // in order among themselves.
                float distance = material.Shader.IsHeavenly ? Heaven + place.Length() : Vector3.Distance(place, view.Eye);
                _blended.Add(new DrawCall(mesh, part, material, k, 1, lights, distance));
            }
        }
    }

    private void Draw(Gpu gpu, in DrawCall call, ShaderVariant variant)
    {
        GL gl = gpu.Gl;
        // Depth needs neither lights nor textures, so all such calls keep the bare variant.
        if ((variant & ShaderVariant.Depth) == 0)
        {
            variant |= call.Lights | call.Material.Shader.Limit(MaximumLevel);
            if (call.Material.GetTexture(Material.MainTexture) == null)
            {
                // Without a texture there is nothing to turn off, so the material uses the same
                // program either way.
                variant &= ~ShaderVariant.TexturesOff;
            }
            else if ((variant & ShaderVariant.TexturesOff) == 0)
            {
                variant |= ShaderVariant.Textured;
            }
        }

        GpuProgram program = gpu.GetProgram(call.Material.Shader, variant);
        program.Use();
        program.Set(gpu, call.Material);
        gl.BindVertexArray(call.Mesh.GetGpuMesh(gpu).VertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        // The vertex array belongs to the mesh and is shared by its calls, so it is pointed anew
        // at this call's first instance each time. At 64 bytes each, instance 10 starts at byte
        // 640. Both bindings above must come first, for OpenGL records the bound buffer in the
        // bound vertex array.
        Instance.Describe(gl, call.FirstInstance);
        // Not an address but an offset in bytes into the index buffer: index 300 lies at 1200.
        var start = (void*)((nint)call.Part.FirstIndex * sizeof(int));
        if (!call.Material.IsInstanced)
        {
            // A plain draw counts as instance 0, so it reads just the first instance described
            // above.
            gl.DrawElements(PrimitiveType.Triangles, (uint)call.Part.IndexCount, DrawElementsType.UnsignedInt, start);
            return;
        }

        gl.DrawElementsInstanced(
            PrimitiveType.Triangles, (uint)call.Part.IndexCount, DrawElementsType.UnsignedInt, start, (uint)call.InstanceCount);
    }
}
