using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A clearing in the wood where shots are tried. The level puts up what they are to hit.</summary>
internal sealed class Range : Place
{
    private const float Clearing = 24f;

    public override Vector2 EdgeLow => new(-30f);

    public override Vector2 EdgeHigh => new(30f);

    public override float GetHeight(float x, float z)
    {
        return base.GetHeight(x, z) * Tones.Smooth(Clearing, Clearing * 2f, new Vector2(x, z).Length());
    }

    public override bool IsTaken(Vector2 place, float margin = 1.5f) => place.Length() < Clearing || base.IsTaken(place, margin);
}
