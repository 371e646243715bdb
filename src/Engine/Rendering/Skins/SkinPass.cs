/*
 * Draws the bodies on bones that the context's camera sees, one part at a time. The instance
 * method has Skins choose and pose a level for each, then hands them to the static Draw, which
 * picks a program for each part. The static one reads the renderer's Level and its posed corners,
 * so Prepare must have run for this view in the same round.
 */
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>People, beasts and the player's arms.</summary>
internal sealed class SkinPass(Drawing drawing) : DrawPass
{
    public override int Order => Meshes + 1;

    public override void Draw(DrawContext context)
    {
        // Their facets turn towards the eye by themselves, so nobody has to look after the order of corners.
        context.Gpu.Gl.Disable(Silk.NET.OpenGL.EnableCap.CullFace);
        // The list belongs to Skins and is refilled by the next Prepare, so nothing within this
        // loop may call that.
        foreach (SkinnedMeshRenderer renderer in drawing.Skins.Prepare(context.Gpu, context.View))
        {
            renderer.LastSeen = renderer.Entity.World.Clock.FrameNumber;
            Draw(drawing, context, renderer);
        }

        // Culling is state of the GL context and outlasts this pass; left off, it would stay off
        // for whatever is drawn next.
        context.Gpu.Gl.Enable(Silk.NET.OpenGL.EnableCap.CullFace);
    }

    /// <summary>A body that was posed for this view, or one part of it.</summary>
    public static void Draw(Drawing drawing, DrawContext context, SkinnedMeshRenderer renderer, int? only = null)
    {
        Gpu gpu = context.Gpu;
        SkinLevel level = renderer.Mesh!.Levels[renderer.Level];
        ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Body;
        variant |= context.View.FindLights(renderer.Sphere);
        Shelter? room = drawing.FindShelter(renderer.Sphere.AsVector3(), out float skyLoss);
        // One minus the tint: 0.75 becomes 0.25 taken away. Without a room the tint counts as one,
        // so the first three are zero.
        var taken = new Vector4(Vector3.One - (room?.GetTint(skyLoss) ?? Vector3.One), skyLoss);
        // With only = 2 this runs for part 2 alone; with null, only + 1 is null as well and the
        // end falls back to the count of parts.
        for (int i = only ?? 0; i < (only + 1 ?? level.Parts.Count); i++)
        {
            if (level.Parts[i].IndexCount == 0)
            {
                continue;
            }

            Material material = context.Replacement ?? renderer.GetMaterial(i)!;
            bool hasTexture = material.GetTexture(Material.MainTexture) != null;
            GpuProgram program = gpu.GetProgram(material.Shader, variant | (hasTexture ? ShaderVariant.Textured : 0));
            program.Use();
            program.Set(gpu, material);
            program.Set("taken", taken);
            program.Set("softness", level.Softness);
            drawing.Skins.Draw(gpu, renderer, renderer.Level, level.Parts[i]);
        }
    }
}
