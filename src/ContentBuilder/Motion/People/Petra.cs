/*
 * Describes one named person by fixed values, without dice; what is left out, such as Boots and
 * Shirt, keeps the default of PersonLook.
 */
namespace Emberwold.ContentBuilder;

/// <summary>A picker whom the quarry's pit has kept: its echo.</summary>
internal sealed class Petra : Person
{
    /// <summary>
    /// Cloth, Trim, HatCloth, Scarf and Trousers repeat values from Picker, so change both if she
    /// is to match them.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.66f, Shoulders = 0.94f, Girth = 0.96f, Limbs = 0.92f, Bust = 0.5f, Hips = 0.5f,
        Face = new Face { Width = 0.2f, Jaw = -0.2f, Cheeks = 0.6f, Nose = -0.3f, Eyes = 1.08f, Smile = 0.3f, Lips = 0.5f },
        HairCut = HairCut.Braid, Hat = Hat.Miner, Coat = Coat.Jacket, Wears = Wear.Belt | Wear.Gloves | Wear.Kerchief,
        Skin = Tones.Hex(0xCF9A76),
        Cloth = Tones.Hex(0x8A7A56),
        Trim = Tones.Hex(0x5A4A38),
        HatCloth = Tones.Hex(0xC79A3E),
        Hair = Tones.Hex(0x3A2A20),
        Scarf = Tones.Hex(0xD7B04A),
        Trousers = Tones.Hex(0x55504A),
    };
}
