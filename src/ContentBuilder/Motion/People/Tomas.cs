/*
 * Describes one named person by fixed values, broad in build and dressed in the colours that
 * Warden gives its people.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Leads the wardens.</summary>
internal sealed class Tomas : Person
{
    /// <summary>
    /// Cloth, Trim, HatCloth, Scarf and Trousers repeat values from Warden and must follow it.
    /// Height and HairCut are left at 1.8 m and Crop.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Shoulders = 1.16f, Girth = 1.16f, Limbs = 1.15f, Belly = 0.5f,
        Face = new Face
        {
            Width = 0.8f, Jaw = 1f, Chin = 0.7f, Nose = 0.2f, Bulb = 0.9f, Ridge = 0.6f, Cheeks = 0.6f, Brows = 1.3f,
            Lids = 0.3f, Smile = 0.2f, Frown = -0.1f,
        },
        BeardCut = BeardCut.Walrus, Hat = Hat.Ranger, Coat = Coat.Jacket,
        Wears = Wear.Belt | Wear.Badge | Wear.Radio | Wear.Collar | Wear.Pouches | Wear.Strap,
        Skin = Tones.Hex(0xCB8E6A),
        Cloth = Tones.Hex(0x55684F),
        Trim = Tones.Hex(0x3F4E3D),
        HatCloth = Tones.Hex(0x8C7249),
        Hair = Tones.Hex(0x4A3324),
        Scarf = Tones.Hex(0xD08A35),
        Trousers = Tones.Hex(0x6B5C44),
    };
}
