namespace Emberwold.ContentBuilder;

/// <summary>A face in a few numbers: 0 is the plain one, 1 a strong case.</summary>
internal sealed record Face
{
    public float Width { get; init; }

    public float Length { get; init; }

    public float Jaw { get; init; }

    public float Chin { get; init; }

    public float Cheeks { get; init; }

    /// <summary>Above the eyes.</summary>
    public float Ridge { get; init; }

    public float Nose { get; init; }

    public float Hook { get; init; }

    /// <summary>At the nose's tip.</summary>
    public float Bulb { get; init; }

    public float Age { get; init; }

    /// <summary>How low the upper lids hang.</summary>
    public float Lids { get; init; }

    /// <summary>1 is the plain case, here and for the eyes.</summary>
    public float Brows { get; init; } = 1f;

    public float Eyes { get; init; } = 1f;

    public float Frown { get; init; }

    public float Smile { get; init; }

    public float Lips { get; init; }
}
