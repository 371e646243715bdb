using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Builds a mesh out of flat facets, in metres, x right, y up, z forward. Material, variety, sway and pose hold for
/// everything that is added while they are set.
/// </summary>
public sealed partial class Shape(int seed = 1)
{
    /// <summary>
    /// Quads of this material are boards: the texture lies once across each, with the gap to the next one at its edge. As shapes
    /// such gaps would be thinner than a pixel and flicker.
    /// </summary>
    public const string BoardMaterial = "Boards";

    private readonly List<Facet> _facets = new();
    private Matrix4x4 _pose = Matrix4x4.Identity;

    public Dice Dice { get; } = new(seed);

    /// <summary>The name of the material asset; several of them make several parts of one mesh.</summary>
    public string Material { get; set; } = "Solid";

    /// <summary>By which share the brightness differs from one facet to the next.</summary>
    public float Variety { get; set; } = 0.05f;

    public float Sway { get; set; }

    /// <summary>How many metres of a surface one repeat of its texture covers.</summary>
    public float TextureSize { get; set; } = 2f;

    public Span<Facet> Facets => CollectionsMarshal.AsSpan(_facets);

    /// <summary>Builds something in a space of its own.</summary>
    public Shape Within(Matrix4x4 pose, Action build)
    {
        Matrix4x4 former = _pose;
        _pose = pose * former;
        build();
        _pose = former;
        return this;
    }

    /// <summary>Builds something turned about its own upright axis, in degrees, then moved.</summary>
    public Shape Within(Vector3 position, float yaw, Action build)
    {
        return Within(Matrix4x4.CreateRotationY(yaw * MathF.PI / 180f) * Matrix4x4.CreateTranslation(position), build);
    }

    /// <summary>Adds a copy of another shape.</summary>
    public Shape Add(Shape other, Matrix4x4 pose)
    {
        Matrix4x4 whole = pose * _pose;
        bool mirrors = whole.GetDeterminant() < 0f;
        foreach (Facet facet in other.Facets)
        {
            Facet moved = facet;
            moved.A = Move(facet.A, whole);
            moved.B = Move(mirrors ? facet.C : facet.B, whole);
            moved.C = Move(mirrors ? facet.B : facet.C, whole);
            _facets.Add(moved);
        }

        return this;
    }

    public Shape Add(Shape other) => Add(other, Matrix4x4.Identity);

    /// <summary>Hands over all facets from this one on.</summary>
    public void MoveTo(Shape other, int first)
    {
        other._facets.AddRange(_facets[first..]);
        _facets.RemoveRange(first, _facets.Count - first);
    }

    public (Vector3 Low, Vector3 High) Measure()
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (ref Facet facet in Facets)
        {
            low = Vector3.Min(low, Vector3.Min(facet.A.Position, Vector3.Min(facet.B.Position, facet.C.Position)));
            high = Vector3.Max(high, Vector3.Max(facet.A.Position, Vector3.Max(facet.B.Position, facet.C.Position)));
        }

        return (low, high);
    }

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 color) => Triangle(a, b, c, color, color, color);

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Vector3 colorA, Vector3 colorB, Vector3 colorC)
    {
        float shade = Dice.Vary(Variety);
        Vector3 normal = Vector3.Cross(b - a, c - a);
        Vector2 Lay(Vector3 p) => MathF.Abs(normal.Y) > MathF.Max(MathF.Abs(normal.X), MathF.Abs(normal.Z))
            ? new Vector2(p.X, p.Z)
            : MathF.Abs(normal.X) > MathF.Abs(normal.Z) ? new Vector2(p.Z, p.Y) : new Vector2(p.X, p.Y);
        AddFacet(
            new Corner { Position = a, Color = colorA * shade, Uv = Lay(a) / TextureSize, Sky = 1f },
            new Corner { Position = b, Color = colorB * shade, Uv = Lay(b) / TextureSize, Sky = 1f },
            new Corner { Position = c, Color = colorC * shade, Uv = Lay(c) / TextureSize, Sky = 1f });
    }

    /// <summary>
    /// A quad with one shade; the texture's grain runs along its longer side. Columns go from a to b, rows from a to d: light
    /// is kept per corner, so large surfaces that are to have soft shadows need some.
    /// </summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 color, int columns = 1, int rows = 1)
    {
        color *= Dice.Vary(Variety);
        float width = MathF.Max(Vector3.Distance(a, b), Vector3.Distance(d, c));
        float height = MathF.Max(Vector3.Distance(a, d), Vector3.Distance(b, c));
        var start = new Vector2(Dice.Next(), Dice.Next());
        bool isUpright = height > width;
        bool isBoard = Material == BoardMaterial;
        if (isBoard)
        {
            start.Y = 0f;
        }

        Corner At(int column, int row)
        {
            float x = column / (float)columns, y = row / (float)rows;
            Vector2 along = new Vector2(x * width, y * height) / TextureSize;
            if (isBoard)
            {
                along = isUpright ? along with { X = x } : along with { Y = y };
            }

            return new Corner
            {
                Position = Vector3.Lerp(Vector3.Lerp(a, b, x), Vector3.Lerp(d, c, x), y),
                Color = color,
                Uv = start + (isUpright ? new Vector2(along.Y, along.X) : along),
                Sky = 1f,
            };
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                Corner low = At(column, row), high = At(column + 1, row + 1);
                AddFacet(low, At(column + 1, row), high);
                AddFacet(low, high, At(column, row + 1));
            }
        }
    }

    /// <summary>A facet whose corners are given in full. Without a normal it gets its own, the flat one.</summary>
    public void AddFacet(Corner a, Corner b, Corner c)
    {
        a = Move(a, _pose);
        b = Move(b, _pose);
        c = Move(c, _pose);
        Vector3 normal = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
        if (a.Normal == Vector3.Zero)
        {
            if (normal.LengthSquared() < 1e-12f)
            {
                return;
            }

            a.Normal = b.Normal = c.Normal = Vector3.Normalize(normal);
        }

        a.Sway = MathF.Max(a.Sway, Sway);
        b.Sway = MathF.Max(b.Sway, Sway);
        c.Sway = MathF.Max(c.Sway, Sway);
        a.Bones = a.Bones == default ? Bones : a.Bones;
        b.Bones = b.Bones == default ? Bones : b.Bones;
        c.Bones = c.Bones == default ? Bones : c.Bones;
        _facets.Add(new Facet { A = a, B = b, C = c, Material = Material });
    }

    private static Corner Move(Corner corner, Matrix4x4 pose)
    {
        corner.Position = Vector3.Transform(corner.Position, pose);
        if (corner.Normal != Vector3.Zero)
        {
            corner.Normal = Vector3.Normalize(Vector3.TransformNormal(corner.Normal, pose));
        }

        corner.Spread *= new Vector3(pose.M21, pose.M22, pose.M23).Length();
        return corner;
    }
}
