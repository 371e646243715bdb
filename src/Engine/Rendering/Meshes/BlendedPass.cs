/*
 * Draws blended meshes with depth writes off, so that none hides another, then turns writes on and
 * blending off for whatever is drawn next.
 */
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>Everything that lets light through, the farthest first.</summary>
internal sealed class BlendedPass : DrawPass
{
    public override int Order => Blended;

    public override void Draw(DrawContext context)
    {
        GL gl = context.Gpu.Gl;
        context.Gpu.BeginBlending();
        gl.DepthMask(false);
        context.Meshes.DrawBlended(context.Gpu, context.Variant);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }
}
