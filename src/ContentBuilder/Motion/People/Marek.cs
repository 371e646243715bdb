/*
 * Supplies the looks of one named person and nothing else: the base class hands Look to the
 * writers of the body and the portrait and names both after the class, so renaming the class
 * renames its output.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Hunts in the woods above the valley.</summary>
internal sealed class Marek : Person
{
    /// <summary>
    /// Coat.Long has PersonClothes wrap Cloth down to height 0.54, with a strip of Trim and three
    /// buttons in front.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.88f, Shoulders = 1.1f, Girth = 1.08f, Limbs = 1.08f,
        Face = new Face
        {
            Width = 0.3f, Jaw = 0.5f, Nose = 0.7f, Hook = 0.5f, Ridge = 1f, Age = 0.5f, Brows = 1.5f, Frown = 0.3f,
            Lids = 0.2f,
        },
        HairCut = HairCut.Tousled, BeardCut = BeardCut.Full, Hat = Hat.Brim, Coat = Coat.Long,
        Wears = Wear.FurCollar | Wear.Belt | Wear.Strap | Wear.Rifle | Wear.Feather | Wear.Pouches,
        Skin = Tones.Hex(0xB97F5C),
        Cloth = Tones.Hex(0x5F5C3E),
        Trim = Tones.Hex(0x4A4631),
        HatCloth = Tones.Hex(0x5E4630),
        Hair = Tones.Hex(0x6E4326),
        Fur = Tones.Hex(0x7D6B58),
        Scarf = Tones.Hex(0xB8472E),
        Trousers = Tones.Hex(0x544A3C),
    };
}
