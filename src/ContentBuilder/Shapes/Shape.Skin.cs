using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <content>
/// What bones move: rings with a weight for each point, joined to tubes. All other ways to build serve, too, for what hangs on
/// <see cref="Bones"/> as a whole. Light makes the facets of such a shape when it is drawn: its corners need no normals.
/// </content>
public sealed partial class Shape
{
    /// <summary>The bones of all that is added while they are set, unless it has its own.</summary>
    public SkinWeight Bones { get; set; }

    /// <summary>How much of its light a body that is added while this is set makes itself: embers, eyes at night.</summary>
    public float Glow { get; set; }

    public void Triangle(SkinPoint a, SkinPoint b, SkinPoint c, Vector3 color, float shade = 1f)
    {
        Corner At(SkinPoint point) => Move(
            new Corner
            {
                Position = point.At, Normal = point.Normal, Color = color * point.Tint * shade, Sky = 1f, Bones = point.Weight, Glow = Glow,
            },
            _pose);
        _facets.Add(new Facet { A = At(a), B = At(b), C = At(c), Material = Material, Paint = color });
    }

    /// <summary>Joins two rows of points that don't close to a ring.</summary>
    public void Strip(ReadOnlySpan<SkinPoint> from, ReadOnlySpan<SkinPoint> to, Vector3 color, float shade = 1f)
    {
        for (int i = 0; i + 1 < from.Length; i++)
        {
            Triangle(from[i], to[i], from[i + 1], color, shade);
            Triangle(from[i + 1], to[i], to[i + 1], color, shade);
        }
    }

    public void Bridge(SkinPoint[] from, SkinPoint[] to, Vector3 color, float shade = 1f) => Bridge(from, to, _ => color, shade);

    /// <summary>Joins two rings; sides without a colour stay open.</summary>
    public void Bridge(SkinPoint[] from, SkinPoint[] to, Func<int, Vector3?> getColor, float shade = 1f)
    {
        for (int i = 0; i < from.Length; i++)
        {
            int next = (i + 1) % from.Length;
            if (getColor(i) is { } color)
            {
                Triangle(from[i], to[i], from[next], color, shade);
                Triangle(from[next], to[i], to[next], color, shade);
            }
        }
    }

    public void Close(SkinPoint[] ring, Vector3 tip, SkinWeight weight, Vector3 color, float shade = 1f)
    {
        var top = new SkinPoint(tip, weight);
        for (int i = 0; i < ring.Length; i++)
        {
            Triangle(ring[i], top, ring[(i + 1) % ring.Length], color, shade);
        }
    }

    /// <summary>A closed tube through rings along a line.</summary>
    public void Limb(Vector3 color, int sides, Vector3 side,
        params ReadOnlySpan<(Vector3 At, float Width, float Depth, SkinWeight Weight)> rings)
    {
        SkinPoint[]? former = null;
        for (int i = 0; i < rings.Length; i++)
        {
            (Vector3 at, float width, float depth, SkinWeight weight) = rings[i];
            Vector3 along = Turn.Normal(rings[Math.Min(i + 1, rings.Length - 1)].At - rings[Math.Max(i - 1, 0)].At);
            Vector3 u = Turn.Normal(side - (along * Vector3.Dot(side, along)));
            SkinPoint[] ring = SkinPoint.Ring(at, u * width, Vector3.Cross(along, u) * depth, sides, _ => weight);
            if (former is null)
            {
                Close(ring, at, weight, color);
            }
            else
            {
                Bridge(former, ring, color);
            }

            former = ring;
        }

        Close(former!, rings[^1].At, rings[^1].Weight, color);
    }

    /// <summary>A box by its middle and size, narrower above by the taper.</summary>
    public void Block(Vector3 middle, Vector3 size, SkinWeight weight, Vector3 color, float taper = 1f, Quaternion? turned = null,
        float shade = 1f)
    {
        var corners = new SkinPoint[8];
        for (int i = 0; i < 8; i++)
        {
            float narrowed = (i & 2) != 0 ? taper : 1f;
            var corner = new Vector3(((i & 1) != 0 ? size.X : -size.X) * narrowed, (i & 2) != 0 ? size.Y : -size.Y,
                ((i & 4) != 0 ? size.Z : -size.Z) * narrowed);
            corners[i] = new SkinPoint(middle + Vector3.Transform(corner / 2f, turned ?? Quaternion.Identity), weight);
        }

        ReadOnlySpan<int> faces = [0, 1, 3, 2, 4, 5, 7, 6, 0, 2, 6, 4, 1, 3, 7, 5, 2, 3, 7, 6, 0, 1, 5, 4];
        for (int i = 0; i < faces.Length; i += 4)
        {
            Triangle(corners[faces[i]], corners[faces[i + 1]], corners[faces[i + 2]], color, shade);
            Triangle(corners[faces[i]], corners[faces[i + 2]], corners[faces[i + 3]], color, shade);
        }
    }
}
