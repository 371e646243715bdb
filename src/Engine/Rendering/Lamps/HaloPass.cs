/*
 * Adds a glowing shape to the picture for each lamp whose glow is in view and not hidden by a
 * wall. Draw asks IsHidden, which casts lines through the physics world, and gives the answer to
 * the light's ShowHalo, whose result scales the colour. Begin changes the drawing state at the
 * first glow, so program also tells whether there is anything to set back.
 */
using System;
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

            float share = light.ShowHalo(IsHidden(context.View.Eye, place, light.Halo) ? 0f : 1f);
            if (share < 0.01f)
            {
                continue;
            }

            program ??= Begin(context.Gpu);
            program.Set("place", new Vector4(place, light.Halo));
            program.Set("color", light.Color.ToVector() * share);
            gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
        }

        if (program is not null)
        {
            gl.DepthMask(true);
            gl.Disable(EnableCap.Blend);
            gl.Enable(EnableCap.CullFace);
        }
    }

    /// <summary>
    /// Whether a wall stands close before a lamp. The glow is drawn nearer to the eye than the lamp is, so the picture's depth
    /// doesn't stop it there. A post that leaves both sides free hides nothing.
    /// </summary>
    private static bool IsHidden(Vector3 eye, Vector3 place, float halo)
    {
        const float Aside = 0.4f, Reach = 2.5f;
        Vector3 way = eye - place;
        float distance = way.Length();
        Vector3 aside = Vector3.Cross(way, Vector3.UnitY);
        // An eye this near counts as seeing the glow. Straight above or below the lamp the cross
        // product is zero and couldn't be normalized.
        if (distance < halo * Aside || aside == Vector3.Zero)
        {
            return false;
        }

        aside = Vector3.Normalize(aside) * (halo * Aside);
        // For a halo of 2 the lines start 5 from the lamp towards the eye, but not beyond the eye
        // itself, and the side ones end 0.8 beside the lamp.
        Vector3 near = place + (way * MathF.Min(halo * Reach / distance, 1f));
        return IsStopped(near, place) && (IsStopped(near, place + aside) || IsStopped(near, place - aside));
    }

    private static bool IsStopped(Vector3 from, Vector3 to) =>
        Physics.LineCast(from, to, out _, Physics.SeenLayers, TriggerRule.Ignore);

    private static GpuProgram Begin(Gpu gpu)
    {
        GL gl = gpu.Gl;
        gpu.BeginAddingLight();
        gl.DepthMask(false);
        gl.Disable(EnableCap.CullFace);
        gl.BindVertexArray(gpu.EmptyVertexArray);
        GpuProgram program = gpu.GetProgram("Halo.vert", "Halo.frag");
        // Draw sets uniforms right after this, and they go to the program in use.
        program.Use();
        return program;
    }
}
