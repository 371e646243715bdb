/*
 * Describes one named person by fixed values, partly shared with the raiders, so that he and they
 * look as if they belong together.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Takes what he wants, with those who follow him.</summary>
internal sealed class Rusk : Person
{
    /// <summary>
    /// Cloth is the same pale value as the only one in TollKeeper.Cloths, and the two must change
    /// together. At 1.9 m he is scaled by 1.9 / 1.8 = 1.06 and stands above the 1.86 m that Side
    /// can draw.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.9f, Shoulders = 1.08f, Girth = 0.94f, Limbs = 0.96f,
        Face = new Face
        {
            Width = -0.4f, Jaw = 0.3f, Chin = 0.8f, Nose = 0.8f, Hook = 0.9f, Ridge = 0.7f, Age = 0.7f, Brows = 1.1f,
            Frown = 0.8f, Lids = 0.35f, Smile = 0.5f, Length = 0.6f,
        },
        HairCut = HairCut.Swept, BeardCut = BeardCut.Goatee, Coat = Coat.Open,
        Wears = Wear.FurCollar | Wear.EyePatch | Wear.Plate | Wear.Gloves | Wear.Belt | Wear.Strap | Wear.Lapels
            | Wear.Kerchief,
        Skin = Tones.Hex(0xB5795A),
        Cloth = Tones.Hex(0xC2A97C),
        Trim = Tones.Hex(0x6A2F2A),
        Shirt = Tones.Hex(0xB89F74),
        Hair = Tones.Hex(0x2C2523),
        Fur = Tones.Hex(0x5A4B42),
        Trousers = Tones.Hex(0x3E3A3A),
        Leather = Tones.Hex(0x6A4230),
        Gloves = Tones.Hex(0x2E2624),
        Iris = Tones.Hex(0x5E6E5A),
        Scarf = Tones.Hex(0x8E2F28),
    };
}
