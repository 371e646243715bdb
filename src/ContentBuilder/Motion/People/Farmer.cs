/*
 * Holds the look of one figure; whatever it leaves out keeps the value that PersonLook starts
 * with.
 */
namespace Emberwold.ContentBuilder;

/// <summary>Has stayed on his land.</summary>
internal sealed class Farmer : Person
{
    protected override PersonLook Look => new()
    {
        Headgear = Headgear.Cap, Beard = Beard.Moustache, Width = 1.1f, Coat = Tones.Hex(0x7A6A4C),
        Trousers = Tones.Hex(0x4A4236), Hat = Tones.Hex(0x5C5A48), Hair = Tones.Hex(0x8A8578),
    };
}
