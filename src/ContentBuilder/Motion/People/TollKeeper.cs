namespace Emberwold.ContentBuilder;

/// <summary>
/// Raiders at Rusk's gate, who talk first. Their coats are as pale as his: by that one knows them among the others from far off,
/// at night, too.
/// </summary>
internal sealed class TollKeeper : Raider
{
    protected override int Count => 2;

    protected override int[] Cloths => [0xC2A97C];

    protected override Outfit[] Outfits =>
    [
        new(Coat.Long, [Hat.Bandana], Wear.Belt | Wear.Kerchief | Wear.Strap | Wear.Gloves, Wear.Goggles),
        new(Coat.Long, [Hat.EarFlaps], Wear.FurCollar | Wear.Belt | Wear.Kerchief | Wear.Gloves, Wear.Strap, Wear.Pouches),
    ];
}
