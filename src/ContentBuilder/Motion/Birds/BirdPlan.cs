using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What tells birds apart. All lengths are those of a crow; the scale makes the others smaller.</summary>
internal sealed record BirdPlan
{
    public required Vector3 Back { get; init; }

    public required Vector3 Belly { get; init; }

    public required Vector3 Breast { get; init; }

    public required Vector3 Wing { get; init; }

    public required Vector3 Beak { get; init; }

    public required Vector3 Legs { get; init; }

    public float Scale { get; init; } = 1f;

    public float BeakLength { get; init; } = 0.075f;

    public float BeakHeight { get; init; } = 0.017f;

    public float HeadSize { get; init; } = 1f;

    public float TailLength { get; init; } = 0.17f;

    public float WingLength { get; init; } = 1f;

    public float Plumpness { get; init; } = 1f;

    /// <summary>Legs as thin as those of a small bird aren't seen from five metres.</summary>
    public float LegWidth { get; init; } = 1f;

    /// <summary>Seconds from beat to beat.</summary>
    public float Beat { get; init; } = 0.333f;

    /// <summary>Small birds fly in bounds: a burst of beats, then with half-closed wings.</summary>
    public bool Bounds { get; init; }
}
