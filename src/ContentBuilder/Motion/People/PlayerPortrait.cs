/*
 * Hands one fixed look straight to Bust under the name "Player", without the bases Person and Side
 * that the other people use.
 */
namespace Emberwold.ContentBuilder;

/// <summary>The player's own face, which only the interface ever shows.</summary>
internal sealed class PlayerPortrait : IContentMaker
{
    public void Make(ContentOutput output)
    {
        // Height, build, trousers and boots are not set and so keep the defaults of PersonLook.
        Bust.Write(output, "Player", new PersonLook
        {
            Face = new Face { Width = 0.2f, Jaw = 0.4f, Chin = 0.3f, Cheeks = 0.4f, Brows = 0.8f, Lids = 0.3f, Smile = 0.3f },
            HairCut = HairCut.Crop, Hat = Hat.Knitted, Coat = Coat.Jacket, Wears = Wear.Collar | Wear.Strap,
            Skin = Tones.Hex(0xC98F69),
            Cloth = Tones.Hex(0x4F6672),
            Trim = Tones.Hex(0x3A4A52),
            HatCloth = Tones.Hex(0x6E7A4E),
            Hair = Tones.Hex(0x4B3626),
            Scarf = Tones.Hex(0xB5673A),
        });
    }
}
