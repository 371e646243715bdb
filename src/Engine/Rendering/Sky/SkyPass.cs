/*
 * Draws one triangle without vertex data, and only if the context has a sky, then sets culling on
 * and the depth test to Less for what follows.
 */
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>The sky, where nothing else has been drawn.</summary>
internal sealed class SkyPass : DrawPass
{
    public override int Order => Sky;

    public override void Draw(DrawContext context)
    {
        if (!context.HasSky)
        {
            return;
        }

        GL gl = context.Gpu.Gl;
        // Less would reject a fragment exactly as deep as the stored value.
        gl.DepthFunc(DepthFunction.Lequal);
        gl.Disable(EnableCap.CullFace);
        context.Gpu.GetProgram("FullScreen.vert", "Sky.frag").Use();
        gl.BindVertexArray(context.Gpu.EmptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        gl.Enable(EnableCap.CullFace);
        gl.DepthFunc(DepthFunction.Less);
    }
}
