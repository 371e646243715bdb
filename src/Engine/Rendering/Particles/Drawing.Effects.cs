using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <content>What is in the air and on surfaces, and what is made ready before it is needed.</content>
public sealed partial class Drawing
{
    private readonly List<(Mesh Mesh, Material[] Materials)> _coldMeshes = new();
    private readonly List<Material> _coldSkins = new();
    private Entity? _firstLamp;

    /// <summary>Sprites for the coming frame. <see cref="Particles"/> and <see cref="Streak"/> fill it without any code.</summary>
    public BillboardList Billboards { get; } = new();

    public MarkList Marks { get; } = new();

    /// <summary>
    /// Has all that a template shows made ready in this frame or the next: its shapes, pictures and programs, those of sprites
    /// and marks, and how things in view look by the light of a lamp. Whoever copies a template in the middle of play calls
    /// this when the level begins, or the first copy would make a long frame.
    /// </summary>
    public void WarmUp(Entity template)
    {
        if (_gpu is null)
        {
            return;
        }

        if (_firstLamp == null)
        {
            // Too dark to be seen, but it reaches everything.
            Light lamp = new Entity("First lamp").Add<Light>();
            lamp.Color = new Color(0.004f, 0.004f, 0.004f);
            lamp.Range = 10000f;
            _firstLamp = lamp.Entity;
        }

        foreach (MeshRenderer renderer in template.GetAllInChildren<MeshRenderer>(includeInactive: true))
        {
            if (renderer.Mesh is { } mesh && mesh != null)
            {
                _coldMeshes.Add((mesh, GetMaterials(renderer, mesh)));
            }
        }

        foreach (SkinnedMeshRenderer renderer in template.GetAllInChildren<SkinnedMeshRenderer>(includeInactive: true))
        {
            _coldSkins.Add(GetMaterial(renderer, 0));
        }

        foreach (Particles particles in template.GetAllInChildren<Particles>(includeInactive: true))
        {
            foreach (ParticleLayer layer in particles.Effect == null ? [] : particles.Effect!.Layers)
            {
                if (layer.mesh != null)
                {
                    _coldMeshes.Add((layer.mesh!, ParticleSwarm.MaterialsOf(layer.mesh!)));
                }
            }
        }
    }

    private static Material[] GetMaterials(MeshRenderer renderer, Mesh mesh)
    {
        var materials = new Material[mesh.Parts.Count];
        for (int i = 0; i < materials.Length; i++)
        {
            materials[i] = GetMaterial(renderer, i);
        }

        return materials;
    }

    private void AddEffects(DrawList list, View view)
    {
        World.GetSystem<ParticleSystem>().AddTo(list, view);
        foreach ((Mesh mesh, Material[] materials) in _coldMeshes)
        {
            list.AddUnseen(view, mesh, materials);
        }
    }

    /// <summary>Draws nothing with the programs of bodies that are still to come.</summary>
    private void WarmUpSkins(Gpu gpu, ShaderVariant variant)
    {
        gpu.Gl.BindVertexArray(gpu.EmptyVertexArray);
        foreach (Material material in _coldSkins)
        {
            foreach (ShaderVariant lights in (System.ReadOnlySpan<ShaderVariant>)[ShaderVariant.Plain, ShaderVariant.Lights])
            {
                GpuProgram program = gpu.GetProgram(material.Shader, variant | lights | ShaderVariant.Grass | ShaderVariant.Facets);
                program.Use();
                program.Set(gpu, material);
                gpu.Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
            }
        }
    }

    /// <summary>After all cameras have drawn once.</summary>
    private void FinishWarmUp()
    {
        if (_firstLamp is null)
        {
            return;
        }

        Objects.Destroy(_firstLamp);
        _firstLamp = null;
        _coldMeshes.Clear();
        _coldSkins.Clear();
    }
}
