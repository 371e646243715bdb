using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// The content of a scroll view that may have thousands of items: only those in sight have rows. These are copies of one row,
/// and filled anew whenever they come to show another item. Each is as high as what fills it needs.
/// </summary>
[RunOrder(1)]
public sealed class ListRows : Component
{
    [Authored] private Entity? _row;
    [Authored] private float _spacing = 4f;

    /// <summary>Where each item begins, from the top down, and after the last one where the next would.</summary>
    private readonly List<float> _tops = [0f];
    private readonly Dictionary<int, Entity> _shown = new();
    private readonly Stack<Entity> _free = new();
    private Action<Entity, int>? _fill;
    private float _width;

    public int Count { get; private set; }

    private RectTransform Rectangle => RectTransform.Of(this);

    /// <summary>Shows so many items; the call fills a row, which may have shown another item before, with one of them.</summary>
    public void Show(int count, Action<Entity, int> fill)
    {
        _fill = fill;
        Count = count;
        Forget();
        Refresh();
    }

    protected internal override void OnEnabled() => Refresh();

    protected internal override void OnLate() => Refresh();

    private void Forget()
    {
        _tops.RemoveRange(1, _tops.Count - 1);
        foreach (Entity row in _shown.Values)
        {
            Free(row);
        }

        _shown.Clear();
    }

    private void Refresh()
    {
        if (!IsLive || _fill is null)
        {
            return;
        }

        RectTransform own = Rectangle;
        if (_width != own.Width)
        {
            // Texts have other lines now.
            _width = own.Width;
            Forget();
        }

        MeasureNew();
        var view = (RectTransform)own.Parent!;
        float top = own.LocalPosition.Y + own.Rect.Max.Y - view.Rect.Max.Y;

        // One more at each end, for keys to go on to.
        int first = Math.Max(0, FindItem(top) - 1);
        int last = Math.Min(Count - 1, FindItem(top + view.Height) + 1);
        foreach ((int item, Entity row) in _shown)
        {
            if (item < first || item > last)
            {
                _shown.Remove(item);
                Free(row);
            }
        }

        for (int item = first; item <= last; item++)
        {
            if (!_shown.ContainsKey(item))
            {
                Entity row = TakeRow();
                _shown.Add(item, row);
                _fill(row, item);
                ((RectTransform)row.Transform).PlaceByLayout(LayoutAxis.Vertical, _tops[item], _tops[item + 1] - _tops[item] - _spacing);
            }
        }
    }

    private void MeasureNew()
    {
        if (_tops.Count <= Count)
        {
            Entity row = TakeRow();
            var rectangle = (RectTransform)row.Transform;
            while (_tops.Count <= Count)
            {
                _fill!(row, _tops.Count - 1);
                rectangle.Layout?.Apply();
                _tops.Add(_tops[^1] + LayoutGroup.GetPreferred(rectangle, LayoutAxis.Vertical) + _spacing);
            }

            Free(row);
        }

        Rectangle.Height = MathF.Max(0f, _tops[^1] - _spacing);
    }

    private int FindItem(float distance)
    {
        int found = _tops.BinarySearch(distance);
        return found < 0 ? ~found - 1 : found;
    }

    private Entity TakeRow()
    {
        if (!_free.TryPop(out Entity? row))
        {
            row = _row!.Copy(Entity);
        }

        row.SetActive(true);
        ((RectTransform)row.Transform).PlaceByLayout(LayoutAxis.Horizontal, 0f, _width);
        return row;
    }

    private void Free(Entity row)
    {
        row.SetActive(false);
        _free.Push(row);
    }
}
