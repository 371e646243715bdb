using System.Collections.Generic;

namespace Emberwold.ContentBuilder;

/// <summary>How <see cref="Shape.BakeSky"/> looks for the sky.</summary>
public sealed record SkyRays
{
    public int Count { get; init; } = 40;

    /// <summary>What is further away than this doesn't darken.</summary>
    public float Reach { get; init; } = 1.5f;

    /// <summary>The height of the ground that the thing stands on.</summary>
    public float Ground { get; init; } = -100f;

    /// <summary>What the darkest corner keeps.</summary>
    public float Least { get; init; } = 0.15f;

    /// <summary>How much light comes back from a wall at the end of the reach.</summary>
    public float Bounce { get; init; } = 1f;

    public float Curve { get; init; } = 1f;

    /// <summary>How far the rays start from the corner towards the middle of its facet, as a share.</summary>
    public float Inwards { get; init; } = 0.12f;

    /// <summary>The facets have no front, as those of bodies: the lighter of their sides counts.</summary>
    public bool FromBothSides { get; init; }

    /// <summary>How far off the facet the rays start.</summary>
    public float Offset { get; init; } = 0.02f;

    /// <summary>Materials that light passes, such as panes.</summary>
    public IReadOnlyCollection<string> OpenMaterials { get; init; } = [];
}
