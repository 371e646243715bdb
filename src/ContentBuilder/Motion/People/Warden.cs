/*
 * Supplies a narrow palette and three outfits from which Side draws six unnamed wardens, two in
 * each outfit. Trims and Packs hold a single colour, so there people differ only by the shade.
 */
namespace Emberwold.ContentBuilder;

/// <summary>One green cloth with orange bands: the only uniform in the valley.</summary>
internal sealed class Warden : Side
{
    protected override int[] Cloths => [0x55684F, 0x5D7257];

    protected override int[] Trims => [0x3F4E3D];

    protected override int[] HatCloths => [0x8C7249, 0x55684F];

    protected override int[] Shirts => [0xA39070, 0x9C8A6C];

    protected override int[] Trousers => [0x6B5C44, 0x5A5344];

    protected override int[] Packs => [0x6D7048];

    protected override int Accent => 0xD08A35;

    /// <summary>
    /// In the last outfit Pack and Rifle are tossed for separately, so one in four has both, and
    /// PersonLuggage then hangs the rifle behind the pack.
    /// </summary>
    protected override Outfit[] Outfits =>
    [
        new(Coat.Jacket, [Hat.Ranger], Wear.Belt | Wear.Badge | Wear.Collar | Wear.Strap, Wear.Radio, Wear.Gloves, Wear.Pouches),
        new(Coat.Long, [Hat.Ranger, Hat.Peaked], Wear.Belt | Wear.Badge | Wear.Collar, Wear.Binoculars, Wear.Gloves, Wear.Rifle),
        new(Coat.Jacket, [Hat.Peaked, Hat.EarFlaps], Wear.Belt | Wear.Badge | Wear.Scarf, Wear.Radio, Wear.Pack, Wear.Rifle),
    ];
}
