using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>People, beasts and the player's arms.</summary>
internal sealed class SkinPass(Skins skins) : DrawPass
{
    public override int Order => Meshes + 1;

    public override void Draw(DrawContext context)
    {
        Gpu gpu = context.Gpu;

        // Their facets turn towards the eye by themselves, so nobody has to look after the order of corners.
        gpu.Gl.Disable(EnableCap.CullFace);
        foreach (SkinnedMeshRenderer renderer in skins.Shown)
        {
            if (!context.View.Mask.Contains(renderer.Entity.Layer) || !context.View.Sees(renderer.Sphere))
            {
                continue;
            }

            renderer.LastSeen = renderer.Entity.World.Clock.FrameNumber;
            ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Facets;
            variant |= context.View.LightCount > 0 && context.View.HasLights(renderer.Sphere) ? ShaderVariant.Lights : 0;
            Material material = renderer.GetMaterial()!;
            GpuProgram program = gpu.GetProgram(material.Shader, variant);
            program.Use();
            program.Set(gpu, material);
            skins.Draw(gpu, renderer);
        }

        gpu.Gl.Enable(EnableCap.CullFace);
    }
}
