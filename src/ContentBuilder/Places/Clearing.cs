using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A clearing by the road where somebody has lit a fire. The level says who.</summary>
internal sealed class Clearing : Place
{
    private const float Open = 15f;

    /// <summary>Who hasn't come by the path begins there.</summary>
    private static readonly Vector2 s_outOfWood = new(-14f, -17f);

    public override Vector2 EdgeLow => new(-34f);

    public override Vector2 EdgeHigh => new(34f);

    public override float GetHeight(float x, float z)
    {
        return base.GetHeight(x, z) * Tones.Smooth(Open * 0.6f, Open * 2.4f, new Vector2(x, z).Length());
    }

    /// <summary>Wood stands close round the open ground, so that the fire has something to light and somebody can come out of it.</summary>
    public override Vector3 GetCover(float x, float z)
    {
        Vector3 cover = base.GetCover(x, z);
        float away = new Vector2(x, z).Length();
        return cover with { Z = System.MathF.Max(cover.Z, Tones.Smooth(Open - 4f, Open, away) * Tones.Smooth(60f, 44f, away)) };
    }

    public override bool IsTaken(Vector2 place, float margin = 1.5f)
    {
        // A path leads in from the south.
        float path = place.Y < 0f ? System.MathF.Abs(place.X - (System.MathF.Sin(place.Y * 0.12f) * 2f)) : Open;
        return place.Length() < Open - 4f || path < 2f || Vector2.Distance(place, s_outOfWood) < 1.5f + margin || base.IsTaken(place, margin);
    }
}
