using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A clearing by the road where somebody has lit a fire. The level says who.</summary>
internal sealed class Clearing : Place
{
    private const float Open = 15f;

    /// <summary>Who hasn't come by the path begins there.</summary>
    private static readonly Vector2 s_outOfWood = new(-14f, -17f);

    private static readonly Thing[] s_things =
    [
        new("Props/Campfire", 0f, 0f), new("Props/LogSeat", -2f, -1.4f, 55f, 0.8f), new("Props/LogSeat", 2.1f, -0.9f, 300f, 0.8f),
        new("Props/LogSeat", 0.4f, 2.6f, 188f, 0.8f), new("Props/Woodpile", 5.2f, 4.4f, 210f, 0.9f),
        new("Props/Tent", -5.4f, 4.5f, 130f, 1.6f), new("Props/Pack", -3.6f, 5.2f, 160f, 0.3f),
        new("Props/Rock2", -8.4f, 1.2f, 40f, 1f), new("Props/Rock1", 8.4f, -3.6f, 110f, 1.1f), new("Props/Rock3", -5.2f, -7.6f, 10f, 1f),
        new("Props/DeadTree", -9.5f, 7.4f, 30f, 0.8f), new("Props/Log", 6.8f, 8.2f, 74f, 1f), new("Props/Log", -8.8f, -2.8f, 12f, 1f),
        new("Props/CarWreck", 12.4f, 6f, 24f, 1.8f),
    ];

    public Clearing()
        : base(s_things)
    {
    }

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
