using System.Globalization;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A plant or stone that stands on the land; turn in degrees, shade 1 for its own colours.</summary>
internal readonly record struct Growth(string Kind, Vector2 Place, float Turn, float Size, float Shade)
{
    /// <summary>A line of a terrain's list of places, which counts from the land's south-west corner.</summary>
    public string ToLine(float half) => string.Create(
        CultureInfo.InvariantCulture,
            $"{Kind}, {Place.X + half:0.##}, {Place.Y + half:0.##}, {Turn:0}, {Size:0.##}, {Shade:0.###}\n");
}
