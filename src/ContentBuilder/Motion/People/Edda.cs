/*
 * Holds the look of one slim figure with a braid, a hat and a long coat; it adds nothing else to
 * Person.
 */
namespace Emberwold.ContentBuilder;

/// <summary>A raider in a coat that was a warden's until this morning.</summary>
internal sealed class Edda : Person
{
    /// <summary>
    /// The long coat also tints the top two bands of the trousers with Cloth. Scarf has the same
    /// value as in Anselm's look.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.73f, Shoulders = 0.96f, Girth = 0.94f, Limbs = 0.92f, Bust = 0.6f, Hips = 0.5f,
        Face = new Face
        {
            Width = -0.1f, Jaw = 0.1f, Chin = 0.3f, Nose = 0.2f, Hook = 0.3f, Brows = 0.9f, Lids = 0.3f, Frown = 0.2f, Smile = 0.6f,
            Lips = 0.5f,
        },
        HairCut = HairCut.Braid, Hat = Hat.Ranger, Coat = Coat.Long, Wears = Wear.Belt | Wear.Badge | Wear.Collar | Wear.Gloves,
        Skin = Tones.Hex(0xB97F5C),
        Cloth = Tones.Hex(0x55684F),
        Trim = Tones.Hex(0x3F4E3D),
        HatCloth = Tones.Hex(0x8C7249),
        Hair = Tones.Hex(0x2C2523),
        Scarf = Tones.Hex(0xD08A35),
        Trousers = Tones.Hex(0x3E3A3A),
        Boots = Tones.Hex(0x2E2624),
    };
}
