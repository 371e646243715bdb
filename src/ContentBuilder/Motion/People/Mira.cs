/*
 * Holds one named person's proportions and colours as plain data, which the inherited Make reads
 * once for the body and once for the portrait.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Keeps the mill's store, six metres from the man whom she left.</summary>
internal sealed class Mira : Person
{
    /// <summary>
    /// With Coat.Apron, PersonClothes takes Shirt for the upper body and Trim for the apron, and
    /// leaves Cloth unused on the trunk.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.7f, Shoulders = 0.95f, Girth = 1.02f, Limbs = 0.98f, Belly = 0.2f, Bust = 0.8f, Hips = 0.8f,
        Face = new Face
        {
            Width = 0.2f, Jaw = 0.1f, Chin = 0.4f, Cheeks = 0.3f, Nose = 0.3f, Age = 0.45f, Lids = 0.35f, Brows = 0.95f, Frown = 0.35f,
            Lips = 0.5f,
        },
        HairCut = HairCut.Bun, Coat = Coat.Apron, Wears = Wear.RolledSleeves | Wear.Kerchief | Wear.Shoes,
        Skin = Tones.Hex(0xC98F6A),
        Cloth = Tones.Hex(0x9C5A3C),
        Trim = Tones.Hex(0xB3A582),
        Shirt = Tones.Hex(0x6E8078),
        Hair = Tones.Hex(0x6B3A26),
        Scarf = Tones.Hex(0xC9A45B),
        Trousers = Tones.Hex(0x5A4A44),
        Iris = Tones.Hex(0x3F6149),
    };
}
