/*
 * Supplies palette, outfits and a grim mood from which Side draws unnamed raiders. The class is
 * open because TollKeeper derives from it and replaces only Count, Cloths and Outfits, so a change
 * to the other values shows on both.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Dark leather and dried red, faces half hidden, fur and scrap on the shoulders.</summary>
internal class Raider : Side
{
    protected override int[] Cloths => [0x4B3A38, 0x5A4638, 0x45423E, 0x5E4A3A];

    protected override int[] Trims => [0x6A2F2A, 0x3E3632];

    protected override int[] HatCloths => [0x5A4A40, 0x3E3A3A];

    protected override int[] Shirts => [0x5C4C46, 0x4E4A44, 0x6A5A4A];

    protected override int[] Trousers => [0x3E3A3A, 0x4A423A];

    protected override int[] Packs => [0x5A4A3A, 0x4E4A3E];

    protected override int Accent => 0xA33A2C;

    /// <summary>
    /// Pulls the drawn mood nine tenths of the way to the grim end: Frown falls between 0.66 and
    /// 0.75, Smile between −0.28 and −0.19.
    /// </summary>
    protected override float Grimness => 0.9f;

    protected override Outfit[] Outfits =>
    [
        new(Coat.Open, [Hat.None, Hat.Bandana], Wear.Mask | Wear.Belt | Wear.Strap | Wear.Plate | Wear.Gloves | Wear.Lapels,
        Wear.Goggles),
        new(Coat.Long, [Hat.Hood], Wear.Mask | Wear.Belt | Wear.FurCollar | Wear.Gloves, Wear.Strap, Wear.Quiver),
        new(Coat.Jacket, [Hat.EarFlaps, Hat.Bandana], Wear.Vest | Wear.Belt | Wear.Kerchief | Wear.Gloves, Wear.EyePatch,
        Wear.Pouches),
        new(Coat.Waistcoat, [Hat.Bandana, Hat.None], Wear.FurCollar | Wear.Belt | Wear.Strap | Wear.Gloves, Wear.Plate,
        Wear.RolledSleeves),
    ];
}
