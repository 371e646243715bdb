/*
 * Gathers the pictures of the surface, ground and foliage painters into one list of names and
 * writes each as a PNG under Textures. The name in the list becomes the file name, so it must be
 * unique, or a later picture would go to the same path.
 */
using System.Collections.Generic;

namespace Emberwold.ContentBuilder;

/// <summary>Paints the textures of the world: surfaces, grounds and leaves.</summary>
public sealed class TextureMaker : IContentMaker
{
    public string Name => "Textures";

    public IEnumerable<string> Sources => ["src/ContentBuilder/Shapes", "src/ContentBuilder/Textures"];

    public void Make(ContentOutput output)
    {
        // The whole list is built before the loop starts, so all pictures are painted and held in
        // memory before the first is written.
        foreach ((string name, Picture picture) in (IEnumerable<(string, Picture)>)
        [
            ("Wood", Surfaces.PaintWood()),
            ("Boards", Surfaces.PaintBoards()),
            ("Metal", Surfaces.PaintMetal()),
            ("Plaster", Surfaces.PaintPlaster()),
            ("Concrete", Surfaces.PaintConcrete()),
            ("Stone", Surfaces.PaintStone()),
            ("Cloth", Surfaces.PaintCloth()),
            ("Grass", Grounds.PaintGrass()),
            ("Earth", Grounds.PaintEarth()),
            ("Rock", Grounds.PaintRock()),
            ("ForestFloor", Grounds.PaintForestFloor()),
            ("Leaves", Foliage.PaintLeaves()),
            ("Needles", Foliage.PaintNeedles()),
            ("Blades", Foliage.PaintBlades()),
        ])
        {
            output.Write($"Textures/{name}.png", picture.ToPng());
        }
    }
}
