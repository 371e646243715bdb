using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>All solid meshes, then all leaves.</summary>
internal sealed class MeshPass(Drawing drawing) : DrawPass
{
    public override int Order => Meshes;

    public override void Draw(DrawContext context)
    {
        if (context.WarmsUp || HidesMuch(context.View.Eye))
        {
            DrawDepths(context);
        }

        ShaderVariant solid = context.Variant | (context.Has(PictureEffects.Textures) ? 0 : ShaderVariant.TexturesOff);
        context.Meshes.DrawSolid(context.Gpu, solid, leafy: false);
        context.Gpu.Gl.Disable(EnableCap.CullFace);
        context.Meshes.DrawSolid(context.Gpu, context.Variant, leafy: true);
        context.Gpu.Gl.Enable(EnableCap.CullFace);
    }

    /// <summary>Whether what surrounds an eye is mostly hidden by what stands nearer: not in a cave, whose rock hides less than it costs.</summary>
    private bool HidesMuch(Vector3 eye)
    {
        foreach (BuiltUpArea area in drawing.BuiltUpAreas)
        {
            if (area.Contains(eye))
            {
                return true;
            }
        }

        return drawing.FindShelter(eye, out _) is { HiddenFrom: > 0f };
    }

    /// <summary>
    /// In a house much lies behind walls and furniture, and lighting that is dearer than drawing everything twice. The depths are
    /// a hair too far, so that of two surfaces in the same place the first is still the one that is seen.
    /// </summary>
    private static void DrawDepths(DrawContext context)
    {
        GL gl = context.Gpu.Gl;
        gl.ColorMask(false, false, false, false);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(0f, 2f);
        context.Meshes.DrawSolid(context.Gpu, ShaderVariant.Depth, leafy: false);
        gl.Disable(EnableCap.PolygonOffsetFill);
        gl.ColorMask(true, true, true, true);
        gl.Flush();
    }
}
