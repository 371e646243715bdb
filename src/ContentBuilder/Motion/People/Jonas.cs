/*
 * Gives the Person base class a tall, heavy figure in a waistcoat, with no behaviour beyond the
 * Look override.
 */
namespace Emberwold.ContentBuilder;

/// <summary>The gunsmith. Hopes that nobody will need what he sells.</summary>
internal sealed class Jonas : Person
{
    /// <summary>
    /// A waistcoat makes Figure.Thickness 0.034 instead of the usual 0.02, so carried things lie
    /// further out. Belly 0.6 adds 0.06 in front and 0.021 on each side.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.84f, Shoulders = 1.1f, Girth = 1.12f, Limbs = 1.12f, Belly = 0.6f,
        Face = new Face
        {
            Width = 0.6f, Jaw = 0.4f, Cheeks = 0.7f, Nose = 0.4f, Bulb = 1f, Age = 0.55f, Lids = 0.5f, Brows = 1.3f, Frown = -0.5f,
            Smile = -0.1f,
        },
        HairCut = HairCut.Ring, BeardCut = BeardCut.Short, Coat = Coat.Waistcoat, Wears = Wear.Belt | Wear.Glasses | Wear.RolledSleeves,
        Skin = Tones.Hex(0xBE8864),
        Cloth = Tones.Hex(0x4E6A62),
        Trim = Tones.Hex(0x5E4A3A),
        Shirt = Tones.Hex(0xA39070),
        Hair = Tones.Hex(0x8C8479),
        Leather = Tones.Hex(0x5A3E2A),
        Trousers = Tones.Hex(0x4C4C50),
    };
}
