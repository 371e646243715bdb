using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Light that never moves, kept in the corners: as many lamps as one likes, each with true shadows, for nothing a frame. A corner's
/// sky says how bright it is and its colour takes the light's tint; the mood "Sky/Underground" has white light
/// from everywhere.
/// </summary>
internal sealed class BakedLight
{
    /// <summary>Burning coal, which gives light itself.</summary>
    public const string Embers = "Embers";

    /// <summary>The light at which a corner's sky is 1.</summary>
    public const float Full = 2.4f;

    /// <summary>What remains where no lamp reaches.</summary>
    private static readonly Vector3 s_least = new(0.015f, 0.014f, 0.02f);

    private readonly List<Source> _sources = new();
    private readonly List<(Vector3 Top, float Radius, Vector3 Light)> _beams = new();
    private RayTree _blockers = null!;

    /// <summary>A lamp that shines all round. It ends early, or many of them would light everything a little.</summary>
    public void AddLamp(Vector3 place, Vector3 light, float range = 8.5f) => _sources.Add(new Source(place, default, light, range));

    /// <summary>Day that falls straight down a shaft: only what lies below it gets any.</summary>
    public void AddBeam(Vector3 top, float radius, Vector3 light) => _beams.Add((top, radius, light));

    /// <summary>Gathers what burns, cell by cell.</summary>
    public void AddGlow(Shape shape, float strength)
    {
        const float Cell = 1.6f, Range = 13f, Off = 0.35f;
        var cells = new Dictionary<(int X, int Y, int Z), (Vector3 Place, Vector3 Way, Vector3 Light, float Area)>();
        foreach (ref Facet facet in shape.Facets)
        {
            if (facet.Material != Embers)
            {
                continue;
            }

            Vector3 middle = (facet.A.Position + facet.B.Position + facet.C.Position) / 3f;
            Vector3 cross = Vector3.Cross(facet.B.Position - facet.A.Position, facet.C.Position - facet.A.Position) / 2f;
            Vector3 color = ((facet.A.Color * facet.A.Color) + (facet.B.Color * facet.B.Color) + (facet.C.Color * facet.C.Color)) / 3f;

            // Hot coal is red to look at, but what it throws on the rock is paler.
            color = Vector3.Lerp(color, new Vector3(1f, 0.46f, 0.2f) * color.X, 0.6f);
            Vector3 at = middle / Cell;
            var key = ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y), (int)MathF.Floor(at.Z));
            (Vector3 place, Vector3 way, Vector3 light, float sum) = cells.GetValueOrDefault(key);
            float area = cross.Length();
            cells[key] = (place + (middle * area), way + cross, light + (color * area), sum + area);
        }

        foreach ((Vector3 place, Vector3 way, Vector3 light, float area) in cells.Values)
        {
            Vector3 normal = way.Length() > area * 0.2f ? Vector3.Normalize(way) : default;
            _sources.Add(new Source((place / area) + (normal * Off), normal, light * strength, Range));
        }
    }

    /// <summary>What stands in the light's way. Lanterns aren't among it: they would darken the ceiling above them.</summary>
    public void SetBlockers(Shape shape) => _blockers = new RayTree(shape.Facets, ["Glow"]);

    public void Bake(Shape shape)
    {
        Facet[] facets = shape.Facets.ToArray();
        Parallel.For(0, facets.Length, i =>
        {
            ref Facet facet = ref facets[i];
            if (facet.Material is "Glow" or Embers)
            {
                return;
            }

            Vector3 middle = (facet.A.Position + facet.B.Position + facet.C.Position) / 3f;
            Shade(ref facet.A, middle);
            Shade(ref facet.B, middle);
            Shade(ref facet.C, middle);
        });
        facets.CopyTo(shape.Facets);
    }

    /// <summary>The light that falls on somebody who stands here, as the mean from all sides.</summary>
    public Vector3 Measure(Vector3 place)
    {
        Vector3 sum = default;
        foreach (Vector3 normal in (ReadOnlySpan<Vector3>)
            [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ, Vector3.UnitY])
        {
            sum += GetLight(place, normal) / 5f;
        }

        return sum;
    }

    private void Shade(ref Corner corner, Vector3 middle)
    {
        Vector3 light = GetLight(Vector3.Lerp(corner.Position, middle, 0.25f) + (corner.Normal * 0.04f), corner.Normal);
        float most = MathF.Max(light.X, MathF.Max(light.Y, light.Z));
        corner.Sky = Math.Clamp(most / Full, 0f, 1f);

        // Where hardly any lamp reaches, light that somebody carries is to show the rock's own colour.
        corner.Color *= Vector3.Lerp(Vector3.One, Vector3.SquareRoot(light / most), Tones.Smooth(0.02f, 0.16f, most));
    }

    private Vector3 GetLight(Vector3 eye, Vector3 normal)
    {
        const float Unseen = 0.006f, RoundTheCorner = 0.07f;
        Vector3 sum = s_least * (0.75f + (0.25f * normal.Y));
        foreach (Source source in _sources)
        {
            Vector3 to = source.Place - eye;
            float square = to.LengthSquared(), near = 1f - (square / (source.Range * source.Range));
            if (near <= 0f)
            {
                continue;
            }

            float distance = MathF.Sqrt(square);
            Vector3 direction = to / distance;
            float facing = (MathF.Max(Vector3.Dot(normal, direction), 0f) * 0.85f) + 0.15f;
            float from = source.Way == default ? 1f : 0.25f + (0.75f * MathF.Max(-Vector3.Dot(source.Way, direction), 0f));
            Vector3 gain = source.Light * (facing * from * near / (1f + (square * 0.35f)));
            if (MathF.Max(gain.X, MathF.Max(gain.Y, gain.Z)) > Unseen)
            {
                sum += gain * (_blockers.Cast(eye, direction, distance - 0.25f) < distance - 0.3f ? RoundTheCorner : 1f);
            }
        }

        foreach ((Vector3 top, float radius, Vector3 light) in _beams)
        {
            float away = Vector2.Distance(new Vector2(top.X, top.Z), new Vector2(eye.X, eye.Z)), up = top.Y - eye.Y;
            if (up > 0f && away < radius * 1.5f && _blockers.Cast(eye, Vector3.UnitY, up) > up - 0.1f)
            {
                sum += light * (Tones.Smooth(radius * 1.5f, radius * 0.6f, away) * MathF.Max(normal.Y, 0.12f));
            }
        }

        return sum;
    }

    /// <summary>A way of 0 shines all round.</summary>
    private readonly record struct Source(Vector3 Place, Vector3 Way, Vector3 Light, float Range);
}
