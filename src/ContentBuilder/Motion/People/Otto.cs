/*
 * Gives the inherited Make the data for one named person; each read of Look builds a fresh
 * PersonLook, so its values must stay constant for body and portrait to match.
 */
namespace Emberwold.ContentBuilder;

/// <summary>A raider whom the moor won't give back, and who minds it less than others do.</summary>
internal sealed class Otto : Person
{
    /// <summary>
    /// Nose and Frown are below zero here, so code that reads them has to take both signs.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.77f, Shoulders = 1.06f, Girth = 1.08f, Limbs = 1.06f, Belly = 0.4f,
        Face = new Face
        {
            Width = 0.7f, Jaw = 0.1f, Cheeks = 1f, Nose = -0.1f, Bulb = 1.1f, Age = 0.2f, Lids = 0.3f, Brows = 1f, Eyes = 1.12f,
            Frown = -0.8f, Smile = 0.6f,
        },
        HairCut = HairCut.Tousled, BeardCut = BeardCut.Stubble, Hat = Hat.Knitted, Coat = Coat.Pullover,
        Wears = Wear.Scarf | Wear.Strap | Wear.Gloves,
        Skin = Tones.Hex(0xD7A07C),
        Cloth = Tones.Hex(0x5E4A3A),
        Trim = Tones.Hex(0x3E3632),
        HatCloth = Tones.Hex(0x5A4A40),
        Hair = Tones.Hex(0xB07A3E),
        Scarf = Tones.Hex(0x8E2F28),
        Trousers = Tones.Hex(0x4A423A),
    };
}
