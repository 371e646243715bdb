namespace Emberwold.ContentBuilder;

/// <summary>Small and round; it beats its wings quicker than the eye can tell.</summary>
internal sealed class Redbreast : Bird
{
    protected override BirdPlan Plan { get; } = new()
    {
        Back = Tones.Hex(0x7A6448), Belly = Tones.Hex(0xE4DACA), Breast = Tones.Hex(0xE0662A), Wing = Tones.Hex(0x64523C),
        Beak = Tones.Hex(0x3A3026), Legs = Tones.Hex(0x7A4E38),
        Scale = 0.36f, BeakLength = 0.045f, BeakHeight = 0.011f, HeadSize = 1.35f, TailLength = 0.15f, WingLength = 0.85f,
        Plumpness = 1.3f, LegWidth = 3f,
        Beat = 0.1f, Bounds = true,
    };
}
