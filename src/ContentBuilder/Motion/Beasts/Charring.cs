using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Turns a skin into charcoal: each face becomes a plate of its own that has shrunk and come off a little, and what glows below
/// shows between them. Where it is hot the cracks are wide and bright, elsewhere they have gone out.
/// </summary>
internal static class Charring
{
    /// <summary>Below this heat no crack is left that could glow.</summary>
    private const float Coldest = 0.08f;

    /// <summary>How far plates come off, in metres.</summary>
    private const float Gap = 0.006f;

    public static Vector3 Ember => Tones.Hex(0xF87A2C);

    public static Shape Break(Shape body, Func<Vector3, float> getHeat)
    {
        var shape = new Shape();
        var dice = new Dice(11);
        Span<Facet> facets = body.Facets;
        for (int i = 0; i < facets.Length; i++)
        {
            Facet facet = facets[i];
            List<Corner> corners = [facet.A, facet.B, facet.C];
            if (facet.A.Glow > 0f || getHeat(GetMiddle(corners)) < Coldest)
            {
                shape.AddFacet(facet.A, facet.B, facet.C);
                continue;
            }

            // Two triangles of one face, in the order in which rings are joined.
            if (i + 1 < facets.Length && facets[i + 1].A.Position == facet.C.Position
                && facets[i + 1].B.Position == facet.B.Position)
            {
                corners = [facet.A, facet.B, facets[++i].C, facet.C];
            }

            float heat = Math.Clamp(getHeat(GetMiddle(corners)) * dice.Range(0.55f, 1.35f), 0f, 1f);
            Add(corners.ConvertAll(corner => corner with { Color = Ember * (0.25f + (0.72f * heat)), Glow = 1f }));
            Add(Lift(corners, heat, dice));
        }

        return shape;

        void Add(List<Corner> corners)
        {
            for (int corner = 2; corner < corners.Count; corner++)
            {
                shape.AddFacet(corners[0], corners[corner - 1], corners[corner]);
            }
        }
    }

    private static Vector3 GetMiddle(List<Corner> corners) =>
        corners.Aggregate(Vector3.Zero, (sum, corner) => sum + corner.Position) / corners.Count;

    /// <summary>The faces of bodies look inwards.</summary>
    private static List<Corner> Lift(List<Corner> corners, float heat, Dice dice)
    {
        Vector3 middle = GetMiddle(corners);
        Vector3 normal = Turn.Normal(Vector3.Cross(corners[1].Position - corners[0].Position,
            corners[2].Position - corners[0].Position));
        Vector3 off = normal * (-Gap * dice.Range(0.5f, 1.6f));
        float shade = 0.8f + (0.2f * dice.Below(3));
        return corners.ConvertAll(corner => corner with
        {
            Position = Vector3.Lerp(middle, corner.Position,
                MathF.Min(1f, float.Lerp(1f, 0.88f, heat) * dice.Range(0.82f, 1.08f))) + off,
            Color = corner.Color * shade,
        });
    }
}
