/*
 * Describes one named person by fixed values, lean and with strong features, so that he stands out
 * among the drawn people.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Walks from fire to fire and sells news, mostly of his customers.</summary>
internal sealed class Silas : Person
{
    /// <summary>
    /// Nose and Smile go just past the 0.9 and 0.8 at which Side stops, and Girth and Limbs are
    /// below those of any man it draws.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.76f, Shoulders = 0.92f, Girth = 0.9f, Limbs = 0.86f,
        Face = new Face
        {
            Width = -0.5f, Length = 0.6f, Jaw = -0.2f, Chin = 0.5f, Nose = 1f, Hook = 0.3f, Age = 0.3f, Lids = 0.15f, Brows = 1.2f,
            Frown = -0.6f, Smile = 0.9f,
        },
        HairCut = HairCut.Swept, BeardCut = BeardCut.Moustache, Hat = Hat.Brim, Coat = Coat.Long,
        Wears = Wear.Scarf | Wear.Satchel | Wear.Feather | Wear.Belt,
        Skin = Tones.Hex(0xCB9673),
        Cloth = Tones.Hex(0x6E5A6A),
        Trim = Tones.Hex(0x4E4050),
        HatCloth = Tones.Hex(0x4A4450),
        Hair = Tones.Hex(0x2E2622),
        Scarf = Tones.Hex(0xC9A45B),
        Pack = Tones.Hex(0x8A5A3C),
        Trousers = Tones.Hex(0x4C4640),
    };
}
