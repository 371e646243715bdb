/*
 * Draws the flares of lights in the sky, each as bright as its light has lately been seen. In each
 * frame Draw first fetches a finished pixel count, then goes through the flares; those without
 * brightness, too low or out of view are put back to unseen. One query serves all, so _counted
 * names the flare whose count is under way, and a new one starts only when that is null.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Lens flares, over the sky's camera. How much of a light is seen is counted in pixels and known some frames later, so nobody
/// waits for it.
/// </summary>
internal sealed class FlarePass(List<LensFlare> flares) : DrawPass
{
    /// <summary>As Flare.vert has them.</summary>
    private const int PartCount = 7;
    private const float CountedPixels = 12f * 12f;

    /// <summary>Of the light that is being counted, which changes in a few frames.</summary>
    private const float Change = 0.25f;

    private uint _query;
    private LensFlare? _counted;

    public override int Order => Flares;

    public override void Draw(DrawContext context)
    {
        if (!context.HasSky || flares.Count == 0)
        {
            return;
        }

        Gpu gpu = context.Gpu;
        ReadCount(gpu.Gl);
        foreach (LensFlare flare in flares)
        {
            Vector3 towards = -flare.Transform.Forward;
            if (flare.Brightness <= 0f || towards.Y < -0.05f || !context.View.Sees(new Vector4(context.View.Eye + (towards * 100f), 20f)))
            {
                flare.Seen = 0f;
                continue;
            }

            Draw(gpu, flare, towards);
        }
    }

    private void ReadCount(GL gl)
    {
        if (_counted is null)
        {
            return;
        }

        gl.GetQueryObject(_query, QueryObjectParameterName.ResultAvailable, out uint isKnown);
        // Asking for the result before it is ready would make the processor wait for the drawing.
        if (isKnown != 0)
        {
            gl.GetQueryObject(_query, QueryObjectParameterName.Result, out uint pixels);
            // Moves a quarter of the way to the new share: from 0, a count of 72 out of 144 gives
            // 0.125.
            _counted.Seen += (MathF.Min(pixels / CountedPixels, 1f) - _counted.Seen) * Change;
            _counted = null;
        }
    }

    private void Draw(Gpu gpu, LensFlare flare, Vector3 towards)
    {
        GL gl = gpu.Gl;
        gl.Disable(EnableCap.CullFace);
        gl.DepthMask(false);
        gl.BindVertexArray(gpu.EmptyVertexArray);
        if (_counted is null)
        {
            _query = _query == 0 ? gl.GenQuery() : _query;
            _counted = flare;
            GpuProgram counter = gpu.GetProgram("Flare.vert", "Nothing.frag", "COUNT");
            counter.Use();
            counter.Set("towards", new Vector4(towards, 0f));
            // The test shape leaves no trace in colour or depth, yet the depth test still runs, so
            // the query counts just the samples that nothing stands before.
            gl.ColorMask(false, false, false, false);
            gl.BeginQuery(QueryTarget.SamplesPassed, _query);
            gl.DrawArrays(PrimitiveType.TriangleStrip, 0, 4);
            gl.EndQuery(QueryTarget.SamplesPassed);
            gl.ColorMask(true, true, true, true);
        }

        if (flare.Seen > 0.01f)
        {
            GpuProgram program = gpu.GetProgram("Flare.vert", "Flare.frag");
            program.Use();
            program.Set("towards", new Vector4(towards, 0f));
            program.Set("color", flare.Color.ToVector() * (flare.Brightness * flare.Seen));
            gpu.BeginAddingLight();
            // What hides the light is already in Seen, so the parts go over everything.
            gl.Disable(EnableCap.DepthTest);
            gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, PartCount);
            gl.Enable(EnableCap.DepthTest);
            gl.Disable(EnableCap.Blend);
        }

        gl.DepthMask(true);
        gl.Enable(EnableCap.CullFace);
    }
}
