/*
 * Holds the look of one thin figure, partly in the colours of StrawMan.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Ran away from the raiders into the coat of the farm's <see cref="StrawMan"/>.</summary>
internal sealed class Emil : Person
{
    /// <summary>
    /// Coat, hat and scarf take their colours from StrawMan's constants, so a change there changes
    /// both. Eyes of 1.18 are larger than the plain 1.
    /// </summary>
    protected override PersonLook Look => new()
    {
        Height = 1.74f, Shoulders = 0.88f, Girth = 0.82f, Limbs = 0.84f,
        Face = new Face { Width = -0.3f, Length = 0.2f, Jaw = -0.4f, Chin = -0.2f, Eyes = 1.18f, Brows = 0.7f, Frown = -0.5f },
        HairCut = HairCut.Tousled, Hat = Hat.Brim, Coat = Coat.Open, Wears = Wear.Kerchief,
        Skin = Tones.Hex(0xDDAE8C),
        Cloth = Tones.Hex(StrawMan.Coat),
        Trim = Tones.Hex(0x4E3D2A),
        Shirt = Tones.Hex(0xA89468),
        HatCloth = Tones.Hex(StrawMan.Hat),
        Hair = Tones.Hex(0xB08C50),
        Scarf = Tones.Hex(StrawMan.Scarf),
        Trousers = Tones.Hex(0x5A5040),
    };
}
