namespace Emberwold.ContentBuilder;

/// <summary>Nobody sees the face below the hood.</summary>
internal sealed class Stranger : Person
{
    protected override PersonLook Look => new()
    {
        Headgear = Headgear.Hood, HasLongCoat = true, HasPack = true, Width = 0.96f,
        Coat = Tones.Hex(0x4A4E58), Trousers = Tones.Hex(0x34302C), Pack = Tones.Hex(0x6B5038),
    };
}
