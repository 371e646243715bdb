using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What things are made of, as far as shots care: what is seen of a hit, and what passes through.</summary>
internal static class Matter
{
    private static readonly Dictionary<string, string> s_ofSurface = new()
    {
        ["Wood"] = "Wood", [Shape.BoardMaterial] = "Wood", ["Leaves"] = "Wood", ["Needles"] = "Wood", ["Blades"] = "Earth",
        ["Stone"] = "Stone", ["Concrete"] = "Stone", ["Plaster"] = "Plaster", ["Metal"] = "Metal", ["Cloth"] = "Cloth",
        ["Pane"] = "Glass",
    };

    /// <summary>The power that a head-on shot needs to get through, and the share of glancing ones that fly off.</summary>
    private static readonly Dictionary<string, string> s_resistance = new()
    {
        ["Wood"] = "minPenetrationPower: 10, ricochetChange: 0.05",
        ["Plaster"] = "minPenetrationPower: 14, ricochetChange: 0.1",
        ["Cloth"] = "minPenetrationPower: 1, ricochetChange: 0",
        ["Glass"] = "minPenetrationPower: 2, ricochetChange: 0",
        ["Metal"] = "minPenetrationPower: 40, ricochetChange: 0.6",
        ["Stone"] = "minPenetrationPower: 400, ricochetChange: 0.3",
    };

    /// <summary>The components that a solid part needs, so that shots know it. It is made of what one sees most of.</summary>
    public static IEnumerable<string> Describe(Part part)
    {
        if (part.Layer == Part.NoShots || !part.Components.Exists(IsSolid)
            || part.Components.Exists(component => component.Contains("SFXHitManager")))
        {
            yield break;
        }

        string matter = part.Shape is { } shape ? Find(shape) : part.Underfoot switch
        {
            Footing.Stone => "Stone",
            Footing.Metal => "Metal",
            Footing.Earth or Footing.Gravel => "Earth",

            // No prop is made of grass, but one walks on a tent as softly.
            Footing.Grass => "Cloth",
            _ => "Wood",
        };
        yield return $"{{ $type: \"SFXHitManager\", prefabs: [\"Effects/Hit{matter}\"] }}";
        if (s_resistance.TryGetValue(matter, out string? resistance))
        {
            yield return $"{{ $type: \"BallisticObject\", {resistance} }}";
        }
    }

    private static bool IsSolid(string component)
    {
        return component.Contains("Collider\"", StringComparison.Ordinal) && !component.Contains("isTrigger", StringComparison.Ordinal);
    }

    private static string Find(Shape shape)
    {
        var areas = new Dictionary<string, float>();
        string most = "Wood";
        foreach (ref Facet facet in shape.Facets)
        {
            if (s_ofSurface.TryGetValue(facet.Material, out string? matter))
            {
                Vector3 side = facet.B.Position - facet.A.Position, other = facet.C.Position - facet.A.Position;
                areas[matter] = areas.GetValueOrDefault(matter) + Vector3.Cross(side, other).Length();
                most = areas[matter] > areas.GetValueOrDefault(most) ? matter : most;
            }
        }

        return most;
    }
}
