namespace Emberwold.ContentBuilder;

/// <summary>Keeps watch, with a helmet and a vest.</summary>
internal sealed class Guard : Person
{
    protected override PersonLook Look => new()
    {
        Headgear = Headgear.Helmet, HasVest = true, Coat = Tones.Hex(0x4C5248),
        Trousers = Tones.Hex(0x3E4238), Pack = Tones.Hex(0x5E6048), Hair = Tones.Hex(0x2E2822),
    };
}
