/*
 * Describes one named person by fixed values; Cloth, Trim, Shirt and Trousers are taken from the
 * lists in Raider, so that he passes for one of them.
 */
namespace Emberwold.ContentBuilder;

/// <summary>The other one of two bored raiders, who has the ideas.</summary>
internal sealed class Till : Person
{
    /// <summary>
    /// The Scarf has the red of Rusk's, not the raiders' Accent. No Mask is worn, so the face stays
    /// in view.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.86f, Shoulders = 0.94f, Girth = 0.82f, Limbs = 0.84f,
        Face = new Face
        {
            Width = -0.6f, Length = 0.7f, Jaw = -0.1f, Chin = 0.1f, Nose = 0.6f, Lids = 0.45f, Brows = 0.9f, Eyes = 1.08f, Frown = -0.5f,
            Smile = 0.2f,
        },
        HairCut = HairCut.Tousled, BeardCut = BeardCut.Stubble, Hat = Hat.Bandana, Coat = Coat.Open,
        Wears = Wear.Belt | Wear.Strap | Wear.Lapels | Wear.Kerchief | Wear.Plate,
        Skin = Tones.Hex(0xD2A283),
        Cloth = Tones.Hex(0x45423E),
        Trim = Tones.Hex(0x3E3632),
        Shirt = Tones.Hex(0x6A5A4A),
        HatCloth = Tones.Hex(0x8E2F28),
        Hair = Tones.Hex(0xB07A3E),
        Scarf = Tones.Hex(0x8E2F28),
        Trousers = Tones.Hex(0x3E3A3A),
    };
}
