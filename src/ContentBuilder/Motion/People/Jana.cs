/*
 * Gives the Person base class a slight figure in a pullover and knitted hat, by overriding Look
 * with plain values.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Looks like a picker of embers, and puts them back.</summary>
internal sealed class Jana : Person
{
    /// <summary>
    /// Shoulders and Girth multiply in Figure.GetSkin, so 0.9 and 0.9 leave 0.81 of the table's
    /// width at the shoulders, but 0.9 of its depth.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.64f, Shoulders = 0.9f, Girth = 0.9f, Limbs = 0.88f, Bust = 0.5f, Hips = 0.5f,
        Face = new Face
        {
            Width = 0.1f, Jaw = -0.5f, Cheeks = 0.7f, Nose = -0.5f, Eyes = 1.12f, Brows = 0.7f, Frown = -0.6f, Smile = 0.4f, Lips = 0.5f,
        },
        HairCut = HairCut.Bob, Hat = Hat.Knitted, Coat = Coat.Pullover,
        Wears = Wear.Belt | Wear.Gloves | Wear.Blanket | Wear.Kerchief,
        Skin = Tones.Hex(0xA8704C),
        Cloth = Tones.Hex(0x6F7A4C),
        Trim = Tones.Hex(0x4E4A38),
        HatCloth = Tones.Hex(0xC79A3E),
        Hair = Tones.Hex(0x2A201C),
        Scarf = Tones.Hex(0xD7B04A),
        Blanket = Tones.Hex(0x5F7A74),
        Trousers = Tones.Hex(0x55504A),
    };
}
