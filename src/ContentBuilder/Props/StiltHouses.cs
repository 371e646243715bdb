/*
 * Makes three houses with one builder: each entry sets its own width, floor height and colours on
 * a StiltHouse, and Make turns that into a Part.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Homes at the water, painted with whatever was left over.</summary>
internal sealed class StiltHouses : PropFamily
{
    protected override Part[] MakeAll() =>
    [
        new StiltHouse("BlueHouse", 330)
        {
            // Walls stays unset here and for RedHouse, which leaves StiltHouse's own value in
            // force; YellowHouse sets it to 4.7.
            Wide = 2.6f, Floor = 1.25f, Paint = Tones.Hex(0x5F8078), Shingles = Tones.Hex(0x7A4A3A), Shutters = Tones.Hex(0xC2A25E),
        }.Make(),
        new StiltHouse("YellowHouse", 331)
        {
            Wide = 2.3f, Floor = 1.6f, Walls = 4.7f, Paint = Tones.Hex(0xA8823F), Shingles = Tones.Hex(0x5D4A44),
            Shutters = Tones.Hex(0x4F6A66),
        }.Make(),
        new StiltHouse("RedHouse", 332)
        {
            Wide = 3.1f, Floor = 0.95f, Paint = Tones.Hex(0x8E4E3A), Shingles = Tones.Hex(0x6A5648), Shutters = Tones.Hex(0xB9AC8F),
        }.Make(),
    ];
}
