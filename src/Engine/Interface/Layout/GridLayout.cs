/*
 * Lays children out in equal cells, ignoring their own preferred sizes. The base class works on
 * one axis at a time, through Measure for the room needed and Arrange for the places. Both take
 * the column count from CountColumns, so they agree on the rows.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Children of one size, row after row from the top left.</summary>
public sealed class GridLayout : LayoutGroup
{
    [Authored] private Vector2 _cellSize = new(100f);
    [Authored] private Vector2 _spacing;

    /// <summary>0 takes as many as fit into the width.</summary>
    [Authored] private int _columns;

    public Vector2 CellSize
    {
        get => _cellSize;
        set
        {
            _cellSize = value;
            IsStale = true;
        }
    }

    protected override float Measure(IReadOnlyList<RectTransform> children, LayoutAxis axis)
    {
        int columns = CountColumns();
        // Rows round up: 7 children in 3 columns give (7 + 2) / 3 = 3.
        int cells = axis == LayoutAxis.Horizontal ? Math.Min(columns, children.Count) : (children.Count + columns - 1) / columns;
        return cells == 0 ? 0f : (cells * (GetPart(_cellSize, axis) + GetPart(_spacing, axis))) - GetPart(_spacing, axis);
    }

    protected override void Arrange(IReadOnlyList<RectTransform> children, LayoutAxis axis, float room)
    {
        int columns = CountColumns();
        float start = (room - Measure(children, axis)) * GetAlignShare(axis);
        for (int i = 0; i < children.Count; i++)
        {
            int cell = axis == LayoutAxis.Horizontal ? i % columns : i / columns;
            float size = GetPart(_cellSize, axis);
            Place(children[i], axis, start + (cell * (size + GetPart(_spacing, axis))), size);
        }
    }

    private int CountColumns()
    {
        if (_columns > 0)
        {
            return _columns;
        }

        // One spacing is added because n cells have n - 1 gaps: a width of 320 with cells of 100
        // and spacing 10 gives 330 / 110 = 3 columns.
        float room = Rectangle.Width - Padding.X - Padding.Z + _spacing.X;
        // The small addend keeps an exact fit from losing a column to rounding, and the minimum of
        // 1 keeps callers from dividing by zero.
        return Math.Max(1, (int)MathF.Floor((room / (_cellSize.X + _spacing.X)) + 0.001f));
    }
}
