using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Says itself how far the map of its level reaches. For makers of levels: see TravelYard.</summary>
public sealed class MapBoundsHolder : Component
{
    [Authored] private Vector3 center;
    [Authored] private Vector3 extents;

    public Bounds Bounds => new(center - extents, center + extents);

    protected override void OnStarted() => StartRoutine(Apply());

    private IEnumerator<Wait> Apply()
    {
        yield return Wait.NextFrame;
        MapBounds.Instance.Bounds = Bounds;
    }
}
