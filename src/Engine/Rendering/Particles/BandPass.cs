/*
 * Draws the streaks that have a material and lie on a layer the view shows, with one call for
 * each. A streak lays its triangles into a list that is reused, the list goes into a stream made
 * at the first need, and the material's own shader paints it. Blending, culling, depth writing and
 * offset are changed round the call and set back after it, since later passes share that state.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>All streaks with a material, on top of the ground and its marks.</summary>
internal sealed class BandPass(Drawing drawing, ParticleSystem particles) : DrawPass
{
    private readonly List<PackedCorner> _corners = new();
    private SkinStream? _stream;

    public override int Order => Blended - 10;

    public override void Draw(DrawContext context)
    {
        if (context.Replacement is not null)
        {
            return;
        }

        foreach (Streak streak in particles.Streaks)
        {
            if (streak.Material is { } material && material != null && context.View.Mask.Contains(streak.Entity.Layer))
            {
                Draw(context, streak, material);
            }
        }
    }

    private void Draw(DrawContext context, Streak streak, Material material)
    {
        _corners.Clear();
        streak.Lay(_corners);
        if (_corners.Count == 0)
        {
            return;
        }

        Gpu gpu = context.Gpu;
        // The first and last corner stand for the two ends. Ends 4 m apart give the light search a
        // reach of 4 m round the middle, twice what lies between the middle and either end.
        Vector3 first = _corners[0].Position, last = _corners[^1].Position, middle = (first + last) * 0.5f;
        Vector4 tint = drawing.FindTint(middle);

        // Like a body, so that no snow hides it.
        ShaderVariant variant = context.Variant | ShaderVariant.Grass | ShaderVariant.Body;
        variant |= context.View.FindLights(new Vector4(middle, Vector3.Distance(first, last)));
        variant |= material.GetTexture(Material.MainTexture) == null ? ShaderVariant.Plain : ShaderVariant.Textured;
        GpuProgram program = gpu.GetProgram(material.Shader, variant);
        program.Use();
        program.Set(gpu, material);
        program.Set("_MainTex_Area", new Vector4(1f, 1f, 0f, 0f));
        program.Set("softness", 0f);
        // Turns what is left of the light into what is taken: a tint of 0.75 gives 0.25. The
        // fourth value passes unchanged.
        program.Set("taken", new Vector4(Vector3.One - tint.AsVector3(), tint.W));

        GL gl = gpu.Gl;
        _stream ??= new SkinStream(gl);
        _stream.Write(gl, CollectionsMarshal.AsSpan(_corners));
        gl.BindVertexArray(_stream.VertexArray);
        gpu.BeginBlending();
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.PolygonOffsetFill);
        // Negative offsets draw the depth nearer to the eye, so a streak flush with the ground
        // isn't lost in it.
        gl.PolygonOffset(-1f, -8f);
        gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)_corners.Count);
        gl.Disable(EnableCap.PolygonOffsetFill);
        gl.Enable(EnableCap.CullFace);
        gl.DepthMask(true);
        gl.Disable(EnableCap.Blend);
    }
}
