/*
 * Describes one named person by fixed values, slight in build, with an aged face and greying hair
 * in a bun.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Heals whoever comes to her.</summary>
internal sealed class Vera : Person
{
    /// <summary>
    /// Hair does not follow from Age as it does in Side, so both are set by hand. Shirt, Trousers
    /// and Boots keep their defaults.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.74f, Shoulders = 0.9f, Girth = 0.88f, Limbs = 0.84f, Bust = 0.5f, Hips = 0.3f,
        Face = new Face
        {
            Width = -0.5f, Jaw = -0.5f, Nose = 0.4f, Hook = 0.2f, Age = 0.7f, Lids = 0.25f, Brows = 0.6f,
            Smile = 0.4f, Lips = 0.3f, Frown = -0.5f, Length = 0.4f,
        },
        HairCut = HairCut.Bun, Coat = Coat.Dress,
        Wears = Wear.Satchel | Wear.Glasses | Wear.Collar | Wear.Belt,
        Skin = Tones.Hex(0xC99474),
        Cloth = Tones.Hex(0x55786F),
        Trim = Tones.Hex(0xBDB294),
        Hair = Tones.Hex(0x9C9A94),
        Pack = Tones.Hex(0xCFC4A8),
        Scarf = Tones.Hex(0xB04438),
        Leather = Tones.Hex(0x7B5A3E),
        Iris = Tones.Hex(0x4A6A74),
    };
}
