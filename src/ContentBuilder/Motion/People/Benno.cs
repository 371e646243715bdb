/*
 * Holds the look of one broad, heavy figure in a jacket; it adds nothing else to Person.
 */
namespace Emberwold.ContentBuilder;

/// <summary>The one of two bored raiders who does the talking.</summary>
internal sealed class Benno : Person
{
    /// <summary>
    /// A jacket counts as a coat, so sleeves grow by 1.12 × 1.08 = 1.21, their cuffs only by its
    /// root, 1.10. The gloves' colour is left to PersonLook.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.78f, Shoulders = 1.12f, Girth = 1.16f, Limbs = 1.12f, Belly = 0.8f,
        Face = new Face
        {
            Width = 0.9f, Jaw = 0.5f, Cheeks = 0.9f, Nose = -0.2f, Bulb = 0.8f, Lids = 0.5f, Brows = 1.3f, Frown = 0.1f, Smile = 0.3f,
        },
        HairCut = HairCut.Crop, BeardCut = BeardCut.Full, Hat = Hat.EarFlaps, Coat = Coat.Jacket,
        Wears = Wear.Vest | Wear.Belt | Wear.Kerchief | Wear.Gloves,
        Skin = Tones.Hex(0xC98F6A),
        Cloth = Tones.Hex(0x5A4638),
        Trim = Tones.Hex(0x6A2F2A),
        HatCloth = Tones.Hex(0x5A4A40),
        Hair = Tones.Hex(0x8A5A32),
        Scarf = Tones.Hex(0x8E2F28),
        Trousers = Tones.Hex(0x4A423A),
    };
}
