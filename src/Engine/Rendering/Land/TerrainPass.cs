/*
 * Draws the ground of each terrain that has a picture ready and lies in a layer the view shows.
 * The public Draw gathers switches from the context and the terrain, has the mesh choose its
 * levels, and then calls the private Draw for the land and, if present, its surroundings. That one
 * goes through the light variants, picks a shader program for each and lets the mesh draw the
 * pieces that match. The switches are bits that together index a table of shader settings made
 * once.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The ground of all terrains, after what stands on it and hides much of it.</summary>
internal sealed class TerrainPass(List<TerrainRenderer> terrains) : DrawPass
{
    private const int WithPaint = 1;
    private const int WithLights = 2;
    private const int WithShadows = 4;
    private const int WithoutBlends = 8;
    private const int WithoutStrokes = 16;
    private const int WithTorch = 32;

    private static readonly string[] s_switches = MakeSwitches();
    private static readonly string[] s_colorNames = ["colors[0]", "colors[1]", "colors[2]", "colors[3]"];
    private static readonly string[] s_otherColorNames = ["otherColors[0]", "otherColors[1]", "otherColors[2]", "otherColors[3]"];

    public override int Order => Ground;

    public override void Draw(DrawContext context)
    {
        // Either the picture's settings or the terrain itself can turn blends and strokes off; the
        // bits are joined, so neither can turn on what the other has turned off.
        int plain = (context.Has(PictureEffects.Blends) ? 0 : WithoutBlends) | (context.Has(PictureEffects.Strokes) ? 0 : WithoutStrokes);
        foreach (TerrainRenderer renderer in terrains)
        {
            if (renderer.GetPicture(context.Gpu) is not { } picture || !context.View.Mask.Contains(renderer.Entity.Layer))
            {
                continue;
            }

            int own = (renderer.Material == TerrainMaterial.Plain ? WithoutBlends : 0) | (renderer.HasRelief ? 0 : WithoutStrokes);
            int shadows = (context.Variant & ShaderVariant.Shadows) != 0 ? WithShadows : 0;
            picture.Ground.ChooseLevels(context.View);
            Draw(context, picture.Ground, plain | own | shadows, isNear: true);
            if (picture.Surroundings is { } surroundings)
            {
                // The surroundings are a mesh of their own and need levels chosen for this view
                // too. They are drawn without the shadow switch and without paint.
                surroundings.ChooseLevels(context.View);
                Draw(context, surroundings, plain | own, isNear: false);
            }
        }
    }

    private static void Draw(DrawContext context, TerrainMesh mesh, int switches, bool isNear)
    {
        if (context.Replacement is { } material)
        {
            GpuProgram other = context.Gpu.GetProgram("Terrain.vert", material.Shader.Fragment);
            other.Use();
            other.Set(context.Gpu, material);
            // The program is the same for all variants, but the mesh draws only pieces whose
            // lights equal the one passed, so the loop is still needed to reach them.
            foreach (ShaderVariant lights in DrawList.Lights)
            {
                mesh.Draw(context.View, lights);
            }

            return;
        }

        Terrain terrain = mesh.Terrain;
        bool hasPaint = isNear && terrain.Paint != null;
        foreach (ShaderVariant lights in DrawList.Lights)
        {
            int wanted = switches | (hasPaint ? WithPaint : 0);
            wanted |= (lights & ShaderVariant.Lights) != 0 ? WithLights : 0;
            wanted |= (lights & ShaderVariant.Torch) != 0 ? WithTorch : 0;
            GpuProgram program = context.Gpu.GetProgram("Terrain.vert", "Terrain.frag", s_switches[wanted]);
            program.Use();
            // Uniforms belong to a program, and the variants may use different ones, so the
            // colours are set in each round. At most four layers are passed on, with the grit in
            // the fourth component of the first colour.
            for (int i = 0; i < s_colorNames.Length && i < terrain.Layers.Count; i++)
            {
                program.Set(s_colorNames[i], new Vector4(terrain.Layers[i].color.ToLight(), terrain.Layers[i].grit));
                program.Set(s_otherColorNames[i], new Vector4(terrain.Layers[i].otherColor.ToLight(), 1f));
            }

            if (hasPaint)
            {
                // Gives the land's corner and one over its width, by which a world position can be
                // turned into 0 to 1 across the paint. The one width serves both ways.
                program.Set("paintArea", new Vector4(mesh.Corner.X, mesh.Corner.Z, 1f / terrain.Size.X, 0f));
                context.Gpu.Bind(terrain.Paint!, 0);
            }

            mesh.Draw(context.View, lights);
        }
    }

    private static string[] MakeSwitches()
    {
        // Six bits make 64 combinations, so a further switch needs a table twice as long. Entry
        // 10, which is WithLights and WithoutBlends, gives " LIGHTS LAMP_SHADOWS BLENDS_OFF".
        var switches = new string[64];
        for (int i = 0; i < switches.Length; i++)
        {
            switches[i] = ((i & WithPaint) != 0 ? "PAINT" : "") + ((i & WithLights) != 0 ? " LIGHTS" : "") + " LAMP_SHADOWS"
                + ((i & WithTorch) != 0 ? " TORCH" : "")
                + ((i & WithShadows) != 0 ? Gpu.ShadowSwitches : "") + ((i & WithoutBlends) != 0 ? " BLENDS_OFF" : "")
                + ((i & WithoutStrokes) != 0 ? " STROKES_OFF" : "");
        }

        return switches;
    }
}
