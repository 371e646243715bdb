using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A wall with windows and doors. Its own x runs along it, y up, and z out of the house, with the outer face at 0. The yaw is
/// a multiple of 90 degrees, so that its solid boxes lie along the axes.
/// </summary>
internal sealed class Wall(Vector3 foot, float yaw, Patch area, float thickness, params Patch[] openings)
{
    private readonly Matrix4x4 _pose = Matrix4x4.CreateRotationY(yaw * MathF.PI / 180f) * Matrix4x4.CreateTranslation(foot);

    public Patch Area { get; } = area;

    public float Thickness { get; } = thickness;

    public IReadOnlyList<Patch> Openings { get; } = openings;

    /// <summary>Builds something in the wall's own space.</summary>
    public void Within(Shape shape, Action build) => shape.Within(_pose, build);

    /// <summary>The outer face, or a part of it, around the openings.</summary>
    public void AddOuter(Shape shape, Patch area, Vector3 color, float grid) => Within(shape, () =>
    {
        foreach (Patch piece in area.Without(Openings))
        {
            Front(shape, piece, 0f, color, grid);
        }
    });

    /// <summary>The face towards the room.</summary>
    public void AddInner(Shape shape, Patch area, Vector3 color, float grid) => Within(shape, () =>
    {
        foreach (Patch piece in area.Without(Openings))
        {
            Back(shape, piece, -Thickness, color, grid);
        }
    });

    /// <summary>The four sides of each hole, from face to face.</summary>
    public void AddReveals(Shape shape, Vector3 color) => Within(shape, () =>
    {
        foreach (Patch hole in Openings)
        {
            Vector3 At(float x, float y, float z) => new(x, y, z);
            float back = -Thickness;
            shape.Quad(At(hole.Left, hole.Low, 0f), At(hole.Right, hole.Low, 0f), At(hole.Right, hole.Low, back),
                At(hole.Left, hole.Low, back), color);
            shape.Quad(At(hole.Right, hole.High, 0f), At(hole.Left, hole.High, 0f), At(hole.Left, hole.High, back),
                At(hole.Right, hole.High, back), color);
            shape.Quad(At(hole.Left, hole.High, 0f), At(hole.Left, hole.Low, 0f), At(hole.Left, hole.Low, back),
                At(hole.Left, hole.High, back), color);
            shape.Quad(At(hole.Right, hole.Low, 0f), At(hole.Right, hole.High, 0f), At(hole.Right, hole.High, back),
                At(hole.Right, hole.Low, back), color);
        }
    });

    /// <summary>Solid boxes around the doors and windows. Thin ones close the windows to bodies, but not to shots.</summary>
    public void AddSolids(Part part, Patch area, bool hasGlass = false)
    {
        foreach (Patch piece in area.Without(Openings))
        {
            AddSolid(part, piece, -Thickness, 0f);
        }

        Patch[] windows = [.. Openings.Where(hole => hole.Low > area.Low + 0.3f && hole.Low < area.High)];
        if (windows.Length == 0)
        {
            return;
        }

        Part panes = new Part($"Windows{part.Parts.Count + 1}")
            .Has("SFXHitManager", hasGlass ? "prefabs: [\"Effects/HitGlass\"]" : "prefabs: []")
            .Has("BallisticObject", "minPenetrationPower: 0, penetrationAngleVariation: 0.5, additionalDepth: 0.15, "
                + "penetrationMinDamageScaler: 0.9, penetrationMaxDamageScaler: 1, penetrationMinPowerScaler: 0.9, "
                + "penetrationMaxPowerScaler: 1, penetraionMinDistanceScaler: 0.9, penetrationMaxDistanceScaler: 1");
        part.With(panes);
        foreach (Patch window in windows)
        {
            AddSolid(panes, window, (Thickness / -2f) - 0.03f, (Thickness / -2f) + 0.03f);
        }
    }

    private void AddSolid(Part part, Patch piece, float back, float front)
    {
        Vector3 a = Vector3.Transform(new Vector3(piece.Left, piece.Low, back), _pose);
        Vector3 b = Vector3.Transform(new Vector3(piece.Right, piece.High, front), _pose);
        part.Solid(Vector3.Min(a, b), Vector3.Max(a, b));
    }

    /// <summary>A flat rectangle that looks along z.</summary>
    public static void Front(Shape shape, Patch piece, float z, Vector3 color, float grid)
    {
        shape.Quad(new Vector3(piece.Left, piece.Low, z), new Vector3(piece.Right, piece.Low, z),
            new Vector3(piece.Right, piece.High, z),
            new Vector3(piece.Left, piece.High, z), color, Shape.Divide(piece.Width, grid), Shape.Divide(piece.Height, grid));
    }

    /// <summary>A flat rectangle that looks against z.</summary>
    public static void Back(Shape shape, Patch piece, float z, Vector3 color, float grid)
    {
        shape.Quad(new Vector3(piece.Right, piece.Low, z), new Vector3(piece.Left, piece.Low, z),
            new Vector3(piece.Left, piece.High, z),
            new Vector3(piece.Right, piece.High, z), color, Shape.Divide(piece.Width, grid), Shape.Divide(piece.Height, grid));
    }
}
