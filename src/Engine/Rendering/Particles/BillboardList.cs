using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// All sprites in the air. Whoever wants to show one adds it anew in each frame, before the drawing. They are kept until the
/// next frame's are complete, so a camera that draws in between sees them too.
/// </summary>
public sealed class BillboardList
{
    private List<(Billboard Sprite, int Layer)> _next = new();
    private List<(Billboard Sprite, int Layer)> _shown = new();
    private float[] _distances = [];
    private int[] _order = [];

    public void Add(in Billboard sprite, int layer = 0) => _next.Add((sprite, layer));

    /// <summary>How much of a picture they covered at most, in squares as wide as they are far away.</summary>
    internal float Coverage { get; private set; }

    internal int Count => _shown.Count;

    internal ref readonly Billboard this[int index] => ref CollectionsMarshal.AsSpan(_shown)[index].Sprite;

    /// <summary>What was added since the last time is what all views see from now on.</summary>
    internal void Show()
    {
        (_next, _shown) = (_shown, _next);
        _next.Clear();
        Coverage = 0f;
    }

    /// <summary>The indices of those that a view sees, the farthest first.</summary>
    internal ReadOnlySpan<int> Sort(View view)
    {
        if (_order.Length < _shown.Count)
        {
            _order = new int[_shown.Capacity];
            _distances = new float[_shown.Capacity];
        }

        int seen = 0;
        float coverage = 0f;
        Span<(Billboard Sprite, int Layer)> all = CollectionsMarshal.AsSpan(_shown);
        for (int i = 0; i < all.Length; i++)
        {
            ref Billboard sprite = ref all[i].Sprite;
            if (view.Mask.Contains(all[i].Layer) && view.Sees(new Vector4(sprite.Place, sprite.Width + sprite.Along.Length())))
            {
                float square = Vector3.DistanceSquared(sprite.Place, view.Eye), width = sprite.Width;
                coverage += 4f * width * MathF.Max(width, sprite.Along.Length()) / MathF.Max(square, 4f * width * width);
                _distances[seen] = -square;
                _order[seen++] = i;
            }
        }

        Coverage = MathF.Max(Coverage, coverage);
        Array.Sort(_distances, _order, 0, seen);
        return _order.AsSpan(0, seen);
    }
}
