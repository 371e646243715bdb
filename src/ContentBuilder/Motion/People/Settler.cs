/*
 * Supplies the palette and outfits from which Side draws nine unnamed settlers. Four outfits go
 * round, so the first is worn by numbers 1, 5 and 9 and the others by two people each.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Washed colours, wool and linen, patched and warm.</summary>
internal sealed class Settler : Side
{
    protected override int Count => 9;

    protected override int[] Cloths => [0x7A5E48, 0x8E5A42, 0x64766E, 0x9A7A4A, 0x6E5A6A, 0x7D8F86];

    protected override int[] Trims => [0xB3A582, 0x5E4A3A, 0x9A8A6A];

    protected override int[] HatCloths => [0x8A6A4A, 0x5F7A74, 0x9C5A3C, 0xC9A45B];

    protected override int[] Shirts => [0xA39070, 0x9C8A6C, 0xA89C80, 0x7C827A];

    protected override int[] Trousers => [0x5A5044, 0x4C4C50, 0x6B5C44];

    protected override int[] Packs => [0x8A7B58];

    protected override int Accent => 0x5F7A74;

    /// <summary>
    /// The coat also decides who wears it: Side makes everybody in a Dress a woman and everybody in
    /// a Waistcoat a man. A man who draws the Headscarf gets a FlatCap.
    /// </summary>
    protected override Outfit[] Outfits =>
    [
        new(Coat.Apron, [Hat.FlatCap, Hat.Headscarf], Wear.RolledSleeves, Wear.Kerchief, Wear.Shoes),
        new(Coat.Waistcoat, [Hat.FlatCap, Hat.Brim, Hat.None], Wear.Belt | Wear.RolledSleeves, Wear.Scarf, Wear.Glasses),
        new(Coat.Dress, [Hat.Headscarf, Hat.None, Hat.Knitted], Wear.Shawl, Wear.Belt, Wear.FurCuffs),
        new(Coat.Pullover, [Hat.Knitted, Hat.EarFlaps, Hat.None], Wear.Scarf, Wear.Belt, Wear.Bobble),
    ];
}
