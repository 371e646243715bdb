/*
 * Collects the parts of a fixed list of prop classes and writes each through one shared PropWriter
 * into the Props folder; a class that is not named in the list gets nothing from here.
 */
using System.Collections.Generic;

namespace Emberwold.ContentBuilder;

/// <summary>Makes the models and templates of everything that stands about in the world.</summary>
public sealed class PropMaker : IContentMaker
{
    public string Name => "Props";

    public IEnumerable<string> Sources => ["src/ContentBuilder/Shapes", "src/ContentBuilder/Props", "src/ContentBuilder/Land"];

    public void Make(ContentOutput output)
    {
        var writer = new PropWriter(output);
        // The cast gives the list a type, which foreach needs; all props are made before the first
        // is written.
        foreach (Part[] props in (IEnumerable<Part[]>)
        [
            Trees.MakeAll(), Rocks.MakeAll(), Fences.MakeAll(), Camp.MakeAll(), Stores.MakeAll(), Yard.MakeAll(),
                Furniture.MakeAll(), Wreck.MakeAll(),
            Doors.MakeAll(), Shed.MakeAll(), Barn.MakeAll(), Lookout.MakeAll(), Waters.MakeAll(), Crops.MakeAll(), Quarrying.MakeAll(),
                Farmhouse.MakeAll(),
        ])
        {
            foreach (Part prop in props)
            {
                writer.Write("Props", prop);
            }
        }
    }
}
