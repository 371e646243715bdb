/*
 * Gives the Person base class a stocky figure in waistcoat and rolled sleeves, by overriding
 * nothing but Look.
 */
namespace Emberwold.ContentBuilder;

/// <summary>A warden without his coat, on the wrong end of a chain.</summary>
internal sealed class Kolb : Person
{
    /// <summary>
    /// Belly 0.3 adds 0.03 to the front of the trunk around height 1.04, on top of the depth that
    /// Girth 1.04 scales. Wears is a set of flags, joined with a bitwise or.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.75f, Shoulders = 1.02f, Girth = 1.04f, Limbs = 1f, Belly = 0.3f,
        Face = new Face
        {
            Width = 0.4f, Jaw = 0.2f, Cheeks = 0.5f, Nose = 0.3f, Bulb = 0.6f, Age = 0.3f, Lids = 0.25f, Brows = 1.2f, Frown = -0.7f,
        },
        HairCut = HairCut.Crop, BeardCut = BeardCut.Moustache, Coat = Coat.Waistcoat, Wears = Wear.Belt | Wear.RolledSleeves,
        Skin = Tones.Hex(0xD7A07C),
        Cloth = Tones.Hex(0x5D7257),
        Trim = Tones.Hex(0x3F4E3D),
        Shirt = Tones.Hex(0xA39070),
        Hair = Tones.Hex(0xA04A28),
        Trousers = Tones.Hex(0x6B5C44),
        Iris = Tones.Hex(0x4A6A74),
    };
}
