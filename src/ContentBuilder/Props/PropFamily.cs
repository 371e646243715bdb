using System;
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Props that are made together: when one of them changes, all of its family are made again, and no others. A new family needs
/// nothing but its class.
/// </summary>
internal abstract class PropFamily : IContentMaker
{
    private const int PictureSize = 168;

    /// <summary>In degrees. Their fronts look along z, pictures against it.</summary>
    private const float FrontTurn = 205f;

    private static readonly Lazy<HashSet<string>> s_lying = new(() => typeof(PropFamily).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(PropFamily)))
        .SelectMany(type => ((PropFamily)Activator.CreateInstance(type)!).Lying)
        .Select(name => "Props/" + name).ToHashSet());

    /// <summary>Those that lie on the ground as it slopes; the others stand upright.</summary>
    protected virtual string[] Lying => [];

    /// <summary>Those that the player searches: a picture of each, such as "Portraits/Crate", is for the window that opens.</summary>
    protected virtual string[] Searched => [];

    /// <summary>All such props, for the <see cref="IContentMaker.Facts"/> of whoever asks <see cref="Lies"/>.</summary>
    public static string AllLying => string.Join(' ', s_lying.Value.Order(StringComparer.Ordinal));

    /// <summary>Whether a template is such a prop.</summary>
    public static bool Lies(string template) => s_lying.Value.Contains(template);

    public void Make(ContentOutput output)
    {
        var writer = new PropWriter(output);
        foreach (Part prop in MakeAll())
        {
            writer.Write("Props", prop);
            if (Searched.Contains(prop.Name))
            {
                output.Write($"Portraits/{prop.Name}.png", DrawFront(prop.Shape!).ToPng());
            }
        }
    }

    protected abstract Part[] MakeAll();

    /// <summary>Without the dark patch on the ground below.</summary>
    private static Picture DrawFront(Shape shape)
    {
        var thing = new Shape();
        foreach (Facet facet in shape.Facets.ToArray().Where(static facet => facet.Material != "Shade"))
        {
            thing.AddFacet(facet.A, facet.B, facet.C);
        }

        return Portrait.Draw(thing, PictureSize, PictureSize, FrontTurn);
    }
}
