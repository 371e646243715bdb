using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>The soft glow that an eye sees round lamps and fires.</summary>
internal sealed class HaloPass(List<Light> lights) : DrawPass
{
    public override int Order => Halos;

    public override void Draw(DrawContext context)
    {
        if (!context.Has(PictureEffects.Glow))
        {
            return;
        }

        GL gl = context.Gpu.Gl;
        GpuProgram? program = null;
        foreach (Light light in lights)
        {
            Vector3 place = light.Transform.Position;
            bool isSeen = context.View.Mask.Contains(light.Entity.Layer) && context.View.Sees(new Vector4(place, light.Halo));
            if (light.Halo <= 0f || light.Intensity <= 0f || !isSeen)
            {
                continue;
            }

            program ??= Begin(context.Gpu);
            program.Set("place", new Vector4(place, light.Halo));
            program.Set("color", light.Color.ToVector());
            gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
        }

        if (program is not null)
        {
            gl.DepthMask(true);
            gl.Disable(EnableCap.Blend);
            gl.Enable(EnableCap.CullFace);
        }
    }

    private static GpuProgram Begin(Gpu gpu)
    {
        GL gl = gpu.Gl;
        gpu.BeginAddingLight();
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(gpu.EmptyVertexArray);
        GpuProgram program = gpu.GetProgram("Halo.vert", "Halo.frag");
        program.Use();
        return program;
    }
}
