/*
 * Draws the distant plants of each terrain whose layer is in the view's mask, and nothing at all
 * for a view with a FlatSize above 0 or while a Replacement is set.
 */
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The woods in the distance.</summary>
internal sealed class FlatPlantPass(List<TerrainRenderer> terrains) : DrawPass
{
    public override int Order => FlatPlants;

    public override void Draw(DrawContext context)
    {
        if (context.View.FlatSize > 0f || context.Replacement is not null)
        {
            return;
        }

        foreach (TerrainRenderer renderer in terrains)
        {
            if (context.View.Mask.Contains(renderer.Entity.Layer))
            {
                renderer.GetPicture(context.Gpu)?.FlatPlants?.Draw(context.View);
            }
        }
    }
}
