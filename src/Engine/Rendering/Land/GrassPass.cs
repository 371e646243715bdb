/*
 * Hands each land that the view may show to the GrassField of the context's vicinity; flat views
 * and those with a replacement get no grass and so need no vicinity.
 */
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The grass near the eye.</summary>
internal sealed class GrassPass(List<TerrainRenderer> terrains) : DrawPass
{
    public override int Order => Grass;

    public override void Draw(DrawContext context)
    {
        if (context.View.FlatSize > 0f || context.Replacement is not null)
        {
            return;
        }

        foreach (TerrainRenderer renderer in terrains)
        {
            if (context.View.Mask.Contains(renderer.Entity.Layer) && renderer.Picture is { } land)
            {
                context.Vicinity!.Grass.Draw(context, land);
            }
        }
    }
}
