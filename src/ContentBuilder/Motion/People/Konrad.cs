/*
 * Gives the Person base class an upright figure in a long coat and peaked hat, wholly through the
 * values of Look.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Collects toll above the quarry, and writes receipts.</summary>
internal sealed class Konrad : Person
{
    /// <summary>
    /// Girth 1 keeps the depths of Figure's trunk table, while Shoulders 1.04 widens only the
    /// sides: at height 1.31, half the width goes from 0.186 to about 0.193. The long coat gets the
    /// default Thickness of 0.02.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.8f, Shoulders = 1.04f, Girth = 1f, Limbs = 1.02f,
        Face = new Face
        {
            Width = 0.1f, Jaw = 0.6f, Chin = 0.5f, Nose = 0.5f, Ridge = 0.4f, Age = 0.35f, Lids = 0.4f, Brows = 1.1f, Frown = 0.3f,
            Smile = 0.1f,
        },
        HairCut = HairCut.Swept, BeardCut = BeardCut.Moustache, Hat = Hat.Peaked, Coat = Coat.Long,
        Wears = Wear.Belt | Wear.Lapels | Wear.Satchel | Wear.Gloves | Wear.Glasses,
        Skin = Tones.Hex(0xC98F6A),
        Cloth = Tones.Hex(0x4B3A38),
        Trim = Tones.Hex(0x6A2F2A),
        HatCloth = Tones.Hex(0x3E3A3A),
        Hair = Tones.Hex(0x4A3324),
        Pack = Tones.Hex(0x5E4A3A),
        Scarf = Tones.Hex(0x8E2F28),
        Trousers = Tones.Hex(0x3E3A3A),
    };
}
