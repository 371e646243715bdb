/*
 * Gives a bird near-black plumage, beak and legs; measures not named here stay as BirdPlan sets
 * them.
 */
namespace Emberwold.ContentBuilder;

internal sealed class Crow : Bird
{
    protected override BirdPlan Plan { get; } = new()
    {
        Back = Tones.Hex(0x26272E), Belly = Tones.Hex(0x2C2D33), Breast = Tones.Hex(0x2A2B33), Wing = Tones.Hex(0x1C1D24),
        Beak = Tones.Hex(0x17171B), Legs = Tones.Hex(0x1E1C1C),
        LegWidth = 1.8f,
    };
}
