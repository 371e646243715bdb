using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A clearing by the road where somebody has lit a fire. The level says who.</summary>
internal sealed class Clearing : Place
{
    private const float Open = 15f;

    /// <summary>Where the player begins if he hasn't come by the path.</summary>
    private static readonly Vector2 s_outOfWood = new(-14f, -17f);

    public override Vector2 EdgeLow => new(-34f);

    public override Vector2 EdgeHigh => new(34f);

    public override float GetHeight(float x, float z)
    {
        return base.GetHeight(x, z) * Tones.Smooth(Open * 0.6f, Open * 2.4f, new Vector2(x, z).Length());
    }

    /// <summary>
    /// Wood stands close round the open ground, so that the fire has something to light and somebody can come out of it.
    /// </summary>
    public override Vector3 GetCover(float x, float z)
    {
        Vector3 cover = base.GetCover(x, z);
        float away = new Vector2(x, z).Length();
        float worn = Tones.Smooth(1.5f, 0.7f, GetPathDistance(new Vector2(x, z)) + (0.8f * (Pattern.Value(x * 0.9f, z * 0.9f) - 0.5f)));
        return cover with { X = MathF.Max(cover.X, worn), Z = MathF.Max(cover.Z, Tones.Smooth(Open - 4f, Open, away) * Tones.Smooth(60f, 44f, away)) };
    }

    public override bool IsTaken(Vector2 place, float margin = 1.5f)
    {
        return place.Length() < Open - 4f || GetPathDistance(place) < 2f || Vector2.Distance(place, s_outOfWood) < 1.5f + margin || base.IsTaken(place, margin);
    }

    public override bool LeadsOut(Vector2 place) => GetPathDistance(place) < 3.2f;

    /// <summary>A path leads in from the road, which is in the south.</summary>
    private static float GetPathDistance(Vector2 place)
    {
        return place.Y < 0f ? MathF.Abs(place.X - (MathF.Sin(place.Y * 0.12f) * 2f)) : Open;
    }
}
