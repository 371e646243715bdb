/*
 * Draws the skinned renderers listed in Skins.Shown, one by one, just after the pass order of
 * plain meshes. Each that passes the camera's layer mask and view test is marked as seen, gets a
 * shader variant and its material, and is then drawn by Skins.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>People, beasts and the player's arms.</summary>
internal sealed class SkinPass(Drawing drawing) : DrawPass
{
    public override int Order => Meshes + 1;

    public override void Draw(DrawContext context)
    {
        Gpu gpu = context.Gpu;

        // Their facets turn towards the eye by themselves, so nobody has to look after the order of corners.
        gpu.Gl.Disable(EnableCap.CullFace);
        foreach (SkinnedMeshRenderer renderer in drawing.Skins.Shown)
        {
            if (!context.View.Mask.Contains(renderer.Entity.Layer) || !context.View.Sees(renderer.Sphere))
            {
                continue;
            }

            // Renderer.IsVisible and SeenChanged rest on this number, so it is set only past the
            // tests above.
            renderer.LastSeen = renderer.Entity.World.Clock.FrameNumber;
            ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Facets;
            // The variant with lights is chosen only if some light reaches the sphere.
            variant |= context.View.LightCount > 0 && context.View.HasLights(renderer.Sphere) ? ShaderVariant.Lights : 0;
            Material material = renderer.GetMaterial()!;
            GpuProgram program = gpu.GetProgram(material.Shader, variant);
            program.Use();
            program.Set(gpu, material);
            drawing.FindShelter(renderer.Sphere.AsVector3(), out float skyLoss);
            program.Set("skyLoss", skyLoss);
            drawing.Skins.Draw(gpu, renderer);
        }

        gpu.Gl.Enable(EnableCap.CullFace);
    }
}
