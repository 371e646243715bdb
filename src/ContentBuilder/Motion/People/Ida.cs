/*
 * Gives the Person base class a broad, heavily laden figure in a dress, purely as data through the
 * Look override.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Trades from farm to farm with all her goods on her back.</summary>
internal sealed class Ida : Person
{
    /// <summary>
    /// Figure.GetSkin turns these shares into metres: Belly 0.55 pushes the front out by 0.055 near
    /// height 1.04, and Hips 0.8 widens each side by 0.024 near 0.86. Each read builds a new look.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.66f, Girth = 1.02f, Limbs = 1.05f, Belly = 0.55f, Bust = 0.9f, Hips = 0.8f,
        Face = new Face
        {
            Width = 0.9f, Jaw = -0.1f, Cheeks = 1f, Nose = -0.3f, Bulb = 0.7f, Age = 0.5f, Lids = 0.55f, Brows = 0.8f,
            Smile = 0.9f, Lips = 0.6f, Frown = -0.2f,
        },
        HairCut = HairCut.Fringe, Hat = Hat.Headscarf, Coat = Coat.Dress,
        Wears = Wear.Shawl | Wear.BigPack | Wear.Pans | Wear.Belt | Wear.Pouches | Wear.FurCuffs,
        Skin = Tones.Hex(0xC48C66),
        Cloth = Tones.Hex(0x8A4A34),
        Trim = Tones.Hex(0x5E3B2E),
        HatCloth = Tones.Hex(0xC79A45),
        Scarf = Tones.Hex(0x5F7A74),
        Hair = Tones.Hex(0x6B4A34),
        Pack = Tones.Hex(0x7C7450),
        Blanket = Tones.Hex(0x9C5A3C),
        Fur = Tones.Hex(0xA38C6C),
        Boots = Tones.Hex(0x4A3528),
    };
}
