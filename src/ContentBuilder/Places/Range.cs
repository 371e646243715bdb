using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A clearing in the wood where shots are tried. The level puts up what they are to hit.</summary>
internal sealed class Range : Place
{
    private const float Clearing = 24f;

    private static readonly Thing[] s_things =
    [
        new("Props/Table", -3.4f, -6.5f, 90f, 0.6f), new("Props/Lantern", 4.2f, -6.2f), new("Props/Campfire", 9.5f, -7.5f),
        new("Props/LogSeat", 9.6f, -10f, 4f, 0.8f), new("Props/Crate", -12.5f, 3f, 20f, 0.6f),
        new("Props/Barrel", -11.2f, 4.2f, 0f, 0.5f), new("Props/Drum", 12.2f, 3.4f, 0f, 0.5f),
        new("Props/CarWreck", 17f, 8f, 250f, 1.8f), new("Props/Woodpile", -16f, 8f, 60f, 0.9f),
    ];

    public Range()
        : base(s_things)
    {
    }

    public override Vector2 EdgeLow => new(-30f);

    public override Vector2 EdgeHigh => new(30f);

    public override float GetHeight(float x, float z)
    {
        return base.GetHeight(x, z) * Tones.Smooth(Clearing, Clearing * 2f, new Vector2(x, z).Length());
    }

    public override bool IsTaken(Vector2 place, float margin = 1.5f) => place.Length() < Clearing || base.IsTaken(place, margin);
}
