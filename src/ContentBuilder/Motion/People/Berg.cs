/*
 * Holds the look of one short, old figure with a long beard and an open coat; it adds nothing else
 * to Person.
 */
namespace Emberwold.ContentBuilder;

/// <summary>An old man who has read more than the others.</summary>
internal sealed class Berg : Person
{
    /// <summary>
    /// Some numbers of the face go beyond the strong case of 1, such as Bulb with 1.2. Brows count
    /// from 1, so 1.9 is far from plain.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.64f, Shoulders = 0.92f, Girth = 0.98f, Limbs = 0.86f, Belly = 0.35f,
        Face = new Face
        {
            Width = 0.1f, Jaw = -0.2f, Nose = 1f, Bulb = 1.2f, Age = 1f, Lids = 0.5f, Brows = 1.9f, Frown = -0.6f,
            Smile = 0.5f, Cheeks = 0.7f,
        },
        HairCut = HairCut.Ring, BeardCut = BeardCut.Long, Coat = Coat.Open,
        Wears = Wear.Cape | Wear.Kerchief | Wear.Lapels | Wear.Pipe | Wear.Belt,
        Skin = Tones.Hex(0xC98F6E),
        Cloth = Tones.Hex(0x5D5248),
        Trim = Tones.Hex(0x6E6152),
        Shirt = Tones.Hex(0x9C8A6C),
        Hair = Tones.Hex(0xDAD3C4),
        Blanket = Tones.Hex(0x8E5A42),
        Scarf = Tones.Hex(0x54707A),
        Trousers = Tones.Hex(0x4C4640),
        Iris = Tones.Hex(0x4F6E7A),
    };
}
