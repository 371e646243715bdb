/*
 * Holds the data for one figure and no behaviour of its own: Person is the base, and this class
 * answers with a tall, ageing, hooded look.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Keeps watch where the ash begins.</summary>
internal sealed class Anselm : Person
{
    /// <summary>
    /// A new look on each read. The cape makes ArmsAndLegs tint the upper sleeves with Blanket.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.82f, Shoulders = 1.04f,
        Face = new Face
        {
            Jaw = 0.3f, Nose = 0.4f, Age = 0.8f, Ridge = 0.4f, Brows = 1.2f, Frown = -0.4f, Lids = 0.3f, Smile = 0.3f,
        },
        BeardCut = BeardCut.Short, Hat = Hat.Hood, Coat = Coat.Long,
        Wears = Wear.Cape | Wear.Respirator | Wear.Belt | Wear.Badge | Wear.Gloves,
        Skin = Tones.Hex(0xBE8864),
        Cloth = Tones.Hex(0x58695A),
        Trim = Tones.Hex(0x46543F),
        Hair = Tones.Hex(0x8C8479),
        Blanket = Tones.Hex(0x7A7048),
        Scarf = Tones.Hex(0xD08A35),
        Trousers = Tones.Hex(0x4D493F),
        Iris = Tones.Hex(0x5A6E7E),
    };
}
