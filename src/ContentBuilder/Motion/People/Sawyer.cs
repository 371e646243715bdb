/*
 * Describes one named person by fixed values, thin, dark in his clothes and with glowing orange
 * for eyes and kerchief.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Burnt in the mine, and still on the late shift. What he breathes out glows a little.</summary>
internal sealed class Sawyer : Person
{
    /// <summary>
    /// HairCut.None has to be written out, since the default is Crop. The skin is almost grey and
    /// not among those of Side, so no unnamed person shares it.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.82f, Shoulders = 1.04f, Girth = 0.86f, Limbs = 0.84f,
        Face = new Face
        {
            Width = -0.4f, Length = 0.7f, Jaw = 0.3f, Nose = 0.3f, Hook = 0.2f, Ridge = 0.8f, Age = 0.9f, Lids = 0.1f, Brows = 0.7f,
            Eyes = 1.1f, Frown = -0.6f,
        },
        HairCut = HairCut.None, Hat = Hat.FlatCap, Coat = Coat.Apron, Wears = Wear.RolledSleeves | Wear.Gloves | Wear.Kerchief,
        Skin = Tones.Hex(0x8A8279),
        Cloth = Tones.Hex(0x4A423C),
        Trim = Tones.Hex(0x5A4A40),
        Shirt = Tones.Hex(0x37312E),
        HatCloth = Tones.Hex(0x2E2A28),
        Scarf = Tones.Hex(0xC8501E),
        Trousers = Tones.Hex(0x2E2B2A),
        Gloves = Tones.Hex(0x6A5A48),
        Iris = Tones.Hex(0xFF7A2C),
    };
}
