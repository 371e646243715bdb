using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <content>What is in the air and on surfaces, and what is made ready before it is needed.</content>
public sealed partial class Drawing
{
    private readonly List<(Mesh Mesh, Material[] Materials)> _coldMeshes = new();
    private readonly List<Material> _coldSkins = new();
    private readonly HashSet<(MaterialShader Shader, bool HasTexture)> _warmShaders = new();
    private ParticleSystem _particles = null!;
    private int _warmUpFrames;

    /// <summary>Sprites for the coming frame. <see cref="Particles"/> and <see cref="Streak"/> fill it without any code.</summary>
    public BillboardList Billboards { get; } = new();

    public MarkList Marks { get; } = new();

    /// <summary>
    /// Has all that a template shows made ready in the next three frames: its shapes, pictures and programs, those of sprites and
    /// marks, and how things of the level look by the light of lamps and of a torch. Whoever copies a template in the middle of play
    /// calls this when the level begins, or the first copy would make a long frame.
    /// </summary>
    public void WarmUp(Entity template)
    {
        if (_gpu is null)
        {
            return;
        }

        _warmUpFrames = 3;
        foreach (MeshRenderer renderer in template.GetAllInChildren<MeshRenderer>(includeInactive: true))
        {
            if (renderer.Mesh is { } mesh && mesh != null)
            {
                _coldMeshes.Add((mesh, GetMaterials(renderer, mesh.Parts.Count)));
            }
        }

        foreach (SkinnedMeshRenderer renderer in template.GetAllInChildren<SkinnedMeshRenderer>(includeInactive: true))
        {
            if (renderer.Mesh is { } mesh && mesh != null)
            {
                _coldSkins.AddRange(GetMaterials(renderer, mesh.Levels[0].Parts.Count));
            }
        }

        foreach (Streak streak in template.GetAllInChildren<Streak>(includeInactive: true))
        {
            if (streak.Material != null)
            {
                _coldSkins.Add(streak.Material!);
            }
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

    private static Material[] GetMaterials(Renderer renderer, int parts)
    {
        var materials = new Material[parts];
        for (int i = 0; i < materials.Length; i++)
        {
            materials[i] = GetMaterial(renderer, i);
        }

        return materials;
    }

    private void AddEffects(DrawList list, View view)
    {
        _particles.AddTo(list, view);
        if (_warmUpFrames > 0)
        {
            AddColdShaders(list, view);
        }

        foreach ((Mesh mesh, Material[] materials) in _coldMeshes)
        {
            list.AddUnseen(view, mesh, materials);
        }
    }

    /// <summary>Adds one thing of each kind of surface that stands anywhere in the level, seen or not.</summary>
    private void AddColdShaders(DrawList list, View view)
    {
        foreach (MeshGroup group in Groups)
        {
            bool isCold = false;
            foreach (Material material in group.Materials)
            {
                isCold |= _warmShaders.Add((material.Shader, material.GetTexture(Material.MainTexture) != null));
            }

            if (isCold)
            {
                list.AddUnseen(view, group.Mesh, group.Materials);
            }
        }
    }

    /// <summary>Has all in view drawn as if a lamp reached it, then a lamp and a torch, then a torch alone.</summary>
    private void WarmUpLamps()
    {
        if (_warmUpFrames > 1 && _view.LightCount < ViewBlock.LampCount)
        {
            _view.AddLight(new Vector4(_view.Eye, float.MaxValue));
        }

        if (_warmUpFrames is 1 or 2)
        {
            _view.SetTorch(LightCone.Everywhere);
        }
    }

    private void WarmUpPasses(DrawContext context)
    {
        context.WarmsUp = _warmUpFrames > 0;
        context.HasTorch |= _warmUpFrames is 1 or 2;
        if (_coldSkins.Count == 0)
        {
            return;
        }

        // A triangle without any size, since there are no bones to move the real ones.
        GL gl = context.Gpu.Gl;
        gl.BindVertexArray(context.Gpu.EmptyVertexArray);
        foreach (Material material in _coldSkins)
        {
            ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Body;
            variant |= material.GetTexture(Material.MainTexture) == null ? ShaderVariant.Plain : ShaderVariant.Textured;
            foreach (ShaderVariant lights in DrawList.Lights)
            {
                GpuProgram program = context.Gpu.GetProgram(material.Shader, variant | lights);
                program.Use();
                program.Set(context.Gpu, material);
                gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
            }
        }
    }

    /// <summary>After all cameras have drawn.</summary>
    private void FinishWarmUp()
    {
        if (_warmUpFrames == 0 || Cameras.Count == 0 || --_warmUpFrames > 0)
        {
            return;
        }

        _coldMeshes.Clear();
        _coldSkins.Clear();
    }
}
