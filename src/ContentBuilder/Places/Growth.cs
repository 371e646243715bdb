using System.Globalization;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A plant or stone that stands on the land; turn in degrees, shade 1 for its own colours. At size 1 it takes light from the
/// ground round it as far as its shadow says.
/// </summary>
internal readonly record struct Growth(string Kind, Vector2 Place, float Turn, float Size, float Shade, float Shadow = 0f)
{
    /// <summary>Above the land's zero, where that land is too coarse to say it.</summary>
    public float? Height { get; init; }

    public const float OfTree = 1.7f;
    public const float OfBush = 0.9f;
    public const float OfStone = 0.8f;

    /// <summary>A line of a terrain's list of places, which counts from the land's south-west corner.</summary>
    public string ToLine(float half) => string.Create(
        CultureInfo.InvariantCulture,
            $"{Kind}, {Place.X + half:0.##}, {Place.Y + half:0.##}, {Turn:0}, {Size:0.##}, {Shade:0.###}")
        + (Height is { } height ? string.Create(CultureInfo.InvariantCulture, $", {height:0.##}\n") : "\n");
}
