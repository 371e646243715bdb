/*
 * Gives the Person base class a slim figure in a jacket, hung with gear, through the Look override
 * alone.
 */
namespace Emberwold.ContentBuilder;

/// <summary>The wardens' best shot.</summary>
internal sealed class Lena : Person
{
    /// <summary>
    /// Bust 0.6 adds 0.027 to the front near height 1.26, and Hips 0.45 adds 0.0135 to each side
    /// and 0.009 behind near 0.86; both fade out above and below.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.72f, Shoulders = 0.93f, Girth = 0.92f, Limbs = 0.88f, Bust = 0.6f, Hips = 0.45f,
        Face = new Face
        {
            Width = -0.2f, Jaw = -0.35f, Cheeks = 0.5f, Nose = -0.6f, Eyes = 1.14f, Brows = 0.85f, Smile = 0.5f,
            Lips = 0.7f,
        },
        HairCut = HairCut.Braid, Hat = Hat.Peaked, Coat = Coat.Jacket,
        Wears = Wear.Belt | Wear.Badge | Wear.Binoculars | Wear.Collar | Wear.Gloves | Wear.Quiver,
        Skin = Tones.Hex(0xD7A07C),
        Cloth = Tones.Hex(0x5D7257),
        Trim = Tones.Hex(0x3F4E3D),
        HatCloth = Tones.Hex(0x55684F),
        Hair = Tones.Hex(0xB56A32),
        Scarf = Tones.Hex(0xD08A35),
        Trousers = Tones.Hex(0x5A5344),
        Iris = Tones.Hex(0x3F6149),
    };
}
