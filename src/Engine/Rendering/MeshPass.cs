/*
 * Draws the meshes that don't blend. Only the solid ones may lose their textures; leafy ones keep
 * theirs and are drawn with culling off, which is turned on again afterwards.
 */
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>All solid meshes, then all leaves.</summary>
internal sealed class MeshPass : DrawPass
{
    public override int Order => Meshes;

    public override void Draw(DrawContext context)
    {
        ShaderVariant solid = context.Variant | (context.Has(PictureEffects.Textures) ? 0 : ShaderVariant.TexturesOff);
        context.Meshes.DrawSolid(context.Gpu, solid, leafy: false);
        context.Gpu.Gl.Disable(EnableCap.CullFace);
        context.Meshes.DrawSolid(context.Gpu, context.Variant, leafy: true);
        context.Gpu.Gl.Enable(EnableCap.CullFace);
    }
}
