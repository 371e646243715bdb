/*
 * Supplies the palette and outfits from which Side draws the six unnamed people of the pit. With
 * three outfits for six people, each outfit is worn twice, for example by Picker1 and Picker4.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Ash-grey and ochre, lamps and respirators, always a load: they live in the pit.</summary>
internal sealed class Picker : Side
{
    protected override int[] Cloths => [0x8A7A56, 0x6E6A5E, 0x7C6A4A, 0x5F665F];

    protected override int[] Trims => [0x4E4A40, 0x5A4A38];

    protected override int[] HatCloths => [0xC79A3E, 0xB8862E, 0x8A8A80];

    protected override int[] Shirts => [0xA39070, 0x9C8A6C, 0xA89C80, 0x7C827A];

    protected override int[] Trousers => [0x55504A, 0x4A4640, 0x635A4A];

    protected override int[] Packs => [0x8C7B52, 0x7A6A48];

    protected override int Accent => 0xD7B04A;

    /// <summary>
    /// Flags joined by | are worn by everybody in that outfit, while each one after a further comma
    /// is tossed for on its own.
    /// </summary>
    protected override Outfit[] Outfits =>
    [
        new(Coat.Jacket, [Hat.Miner], Wear.Belt | Wear.Respirator | Wear.Pack | Wear.Gloves, Wear.Pouches, Wear.Kerchief),
        new(Coat.Pullover, [Hat.Miner, Hat.Knitted], Wear.Belt | Wear.Respirator | Wear.Blanket, Wear.Strap, Wear.Gloves),
        new(Coat.Open, [Hat.Bandana, Hat.Miner], Wear.Kerchief | Wear.Belt | Wear.Pack | Wear.Lapels, Wear.Goggles, Wear.Gloves),
    ];
}
