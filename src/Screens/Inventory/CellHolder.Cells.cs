using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// The cells. Each icon takes the first place in which it fits; where there is none, the grid grows downwards. It never shrinks.
/// </content>
public sealed partial class CellHolder
{
    private const int column = 8;
    private const int MostRowsOfIcon = 8;

    private static readonly Vector2 s_corner = new(0f, 1f);

    /// <summary>Its texture is one cell.</summary>
    [Authored] private RawImage? background;

    private bool[,] full = new bool[0, column];
    private int rowExpand;
    private float cellSize;

    /// <summary>Cells that an icon covers.</summary>
    public int FullCells
    {
        get
        {
            int count = 0;
            foreach (bool isFull in full)
            {
                count += isFull ? 1 : 0;
            }

            return count;
        }
    }

    private int Rows => full.GetLength(0);

    private RectTransform Area => (RectTransform)Transform;

    /// <summary>Puts an icon into the first place that is large enough, on top of all others.</summary>
    public void SetItemPosition(IconItem icon)
    {
        Place(icon);
        icon.Item.wearState = holderWear;
    }

    /// <summary>Frees the cells of an icon, which stays listed.</summary>
    public void RemoveIcon(IconItem icon, bool countWeight)
    {
        // Elsewhere its old cells may be another's by now.
        if (icon.PlacedIn == this)
        {
            Fill(icon.position, GetSize(icon), isFull: false);
            icon.PlacedIn = null;
        }

        if (countWeight)
        {
            RecalculateWeight();
        }
    }

    /// <summary>Lays everything out anew, without gaps.</summary>
    public void UpdateItemsPosition()
    {
        ResetGrid();
        foreach (IconItem icon in Icons)
        {
            if (!icon.Item.IsOnBody)
            {
                Place(icon);
            }
        }
    }

    /// <summary>
    /// What is wider than the grid is squeezed into it, and so is what is higher than any thing of the game. A save from
    /// elsewhere may hold things without any size.
    /// </summary>
    private static ItemSize GetSize(IconItem icon)
    {
        ItemSize size = icon.Item.IconSize;
        return new ItemSize(Math.Clamp(size.row, 1, MostRowsOfIcon), Math.Clamp(size.column, 1, column));
    }

    private void ResetGrid()
    {
        Array.Clear(full);
        foreach (IconItem icon in icons)
        {
            if (icon != null && icon.PlacedIn == this)
            {
                icon.PlacedIn = null;
            }
        }
    }

    /// <summary>The rectangle says how large the cells are and how many rows the grid has at first, and grows with it.</summary>
    private void CreateGrid()
    {
        if (rowExpand > 0)
        {
            return;
        }

        cellSize = Area.Width / column;
        rowExpand = Math.Max(1, 2 * (int)MathF.Round(Area.Height / cellSize));
        ExpandGrid();
    }

    private void ExpandGrid()
    {
        var grown = new bool[Rows + rowExpand, column];
        Array.Copy(full, grown, full.Length);
        full = grown;
        Area.Height = Rows * cellSize;
        if (background != null)
        {
            background.UvRect = new Rect(0f, 0f, column, Rows);
        }
    }

    private void Place(IconItem icon)
    {
        CreateGrid();
        if (icon.PlacedIn != null)
        {
            icon.PlacedIn.RemoveIcon(icon, countWeight: false);
        }

        ItemSize size = GetSize(icon), place;
        while (!TryFindPlace(size, out place))
        {
            ExpandGrid();
        }

        Fill(place, size, isFull: true);
        icon.position = place;
        icon.PlacedIn = this;
        icon.ShowPlate(true);
        var area = (RectTransform)icon.Transform;
        area.SetParent(Transform, keepWorldPose: false);
        area.SiblingIndex = Transform.ChildCount - 1;
        area.LocalRotation = Quaternion.Identity;
        area.Pivot = new Vector2(0.5f);
        area.AnchorMin = area.AnchorMax = s_corner;
        area.SizeDelta = new Vector2(size.column, size.row) * cellSize;
        area.AnchoredPosition = new Vector2(place.column + (size.column * 0.5f), -place.row - (size.row * 0.5f)) * cellSize;
    }

    /// <summary>Row by row. After a place that is too small, a row goes on behind it.</summary>
    private bool TryFindPlace(ItemSize size, out ItemSize place)
    {
        for (int row = 0; row + size.row <= Rows; row++)
        {
            for (int start = 0; start + size.column <= column; start++)
            {
                if (full[row, start])
                {
                    continue;
                }

                place = new ItemSize(row, start);
                if (IsFree(place, size))
                {
                    return true;
                }

                start += size.column;
            }
        }

        place = ItemSize.Zero;
        return false;
    }

    private bool IsFree(ItemSize place, ItemSize size)
    {
        for (int row = 0; row < size.row; row++)
        {
            for (int start = 0; start < size.column; start++)
            {
                if (full[place.row + row, place.column + start])
                {
                    return false;
                }
            }
        }

        return true;
    }

    private void Fill(ItemSize place, ItemSize size, bool isFull)
    {
        for (int row = 0; row < size.row; row++)
        {
            for (int start = 0; start < size.column; start++)
            {
                full[place.row + row, place.column + start] = isFull;
            }
        }
    }
}
