/*
 * Overrides the look of a person: cap, scarf and long coat at width 0.94, with colours for those
 * and the hair.
 */
namespace Emberwold.ContentBuilder;

/// <summary>From the village, dressed for the cold.</summary>
internal sealed class Woman : Person
{
    protected override PersonLook Look => new()
    {
        Headgear = Headgear.KnittedCap, HasScarf = true, HasLongCoat = true, Width = 0.94f,
        Coat = Tones.Hex(0x6E4A40), Hat = Tones.Hex(0x4E6470), Scarf = Tones.Hex(0xC9A45B),
        Hair = Tones.Hex(0x7A4A2C),
    };
}
