using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Where the mine is hollow, where its seam runs, and where that burns. The galleries' floor is at 0; north, the way in, is +z.
/// </summary>
internal static class AditRock
{
    /// <summary>Where the gallery opens to the day.</summary>
    public const float Mouth = -50f;

    /// <summary>The wall with the numbered door stands across the gallery here.</summary>
    public const float DoorX = 0.4f;

    /// <inheritdoc cref="DoorX"/>
    public const float DoorZ = -37f;

    public const float WaterLevel = -0.55f;

    public static readonly Trail Gallery = new(new(1.5f, -56f), new(1.5f, -48f), new(0.5f, -38f), new(-1.2f, -27f), new(0.6f, -16f),
        new(0f, -6f), new(0f, 3f));

    /// <summary>To the chamber where the coal burns.</summary>
    public static readonly Trail East = new(new(-1f, -26f), new(7f, -26.5f), new(13f, -23.5f), new(19f, -20f));

    /// <summary>To a chamber that nobody goes to twice.</summary>
    public static readonly Trail West = new(new(0f, -12f), new(-5f, -12.5f), new(-9f, -14.5f), new(-13f, -15.5f));

    /// <summary>To the northern ladder.</summary>
    public static readonly Trail Manway = new(new(0f, -1f), new(4f, -1.4f), new(8.5f, -1.5f));

    /// <summary>Lets some day fall onto the gangway.</summary>
    public static readonly Vector2 AirShaft = new(-1.4f, 15.5f);

    public static readonly Vector3 LampRoom = new(-6.6f, 1.3f, -32f);

    public static readonly Vector3 LampRoomHalf = new(2.9f, 1.5f, 2.5f);

    /// <summary>The feet of both ladders up to the moor, and which way their fronts look.</summary>
    public static readonly (Vector3 Foot, float Yaw)[] Ladders = [(new(9.6f, 0f, -1.5f), 270f), (new(-10.7f, 0f, -32f), 90f)];

    private static readonly Vector3 s_hall = new(0f, 1.2f, 18f);
    private static readonly Vector3 s_burning = new(24f, 1.2f, -18f);
    private static readonly Vector3 s_bad = new(-15f, 0.8f, -16f);

    /// <summary>Metres to the rock's surface; below 0 is air.</summary>
    public static float GetDistance(Vector3 place)
    {
        var flat = new Vector2(place.X, place.Z);
        float rough = (Pattern.Fractal((place.X * 0.35f) + (place.Y * 0.21f) + 40f, (place.Z * 0.35f) + (place.Y * 0.3f) + 9f, 2)
            - 0.5f) * 1.5f;
        float gallery = GetTunnel(Gallery.DistanceTo(flat), place.Y, 1.75f, 3.05f);
        float side = MathF.Min(GetTunnel(East.DistanceTo(flat), place.Y, 1.5f, 2.7f),
            MathF.Min(GetTunnel(West.DistanceTo(flat), place.Y, 1.4f, 2.6f), GetTunnel(Manway.DistanceTo(flat), place.Y, 1.3f, 2.5f)));
        float hall = GetEgg(place, s_hall, new Vector3(15f, 10.5f, 14.5f)) + (rough * 1.3f);
        float chambers = MathF.Min(GetEgg(place, s_burning, new Vector3(8f, 5.2f, 7.5f)), GetEgg(place, s_bad, new Vector3(5.6f, 3.8f, 5f)));
        float air = Blend(Blend(gallery, side, 1.2f), Blend(hall, chambers + rough, 1f), 1.6f) + (rough * 0.45f);

        // Rooms that people have cut have straighter walls.
        float cut = MathF.Min(GetBox(place - LampRoom, LampRoomHalf), GetBox(place - new Vector3(-2.6f, 1.1f, -32f), new Vector3(2f, 1.25f, 0.9f)));
        foreach ((Vector3 foot, float yaw) in Ladders)
        {
            cut = MathF.Min(cut, GetLadderway(place - foot, yaw));
        }

        air = Blend(air, cut + (rough * 0.15f), 0.3f);
        float shaft = Vector2.Distance(flat, AirShaft) - 1.15f + (rough * 0.15f);
        air = place.Y > 3f ? Blend(air, shaft, 0.8f) : air;
        return MathF.Max(air, GetFloor(flat) - place.Y);
    }

    public static float GetFloor(Vector2 place)
    {
        const float Depth = -1.5f;
        float rough = (Pattern.Value(place.X * 0.7f, place.Y * 0.7f) - 0.5f) * 0.2f * Tones.Smooth(0.8f, 2f, MathF.Abs(place.Y - DoorZ));
        Vector2 way = (place - new Vector2(0f, 18.5f)) / new Vector2(11.5f, 11.5f);
        float shore = way.Length() + ((Pattern.Value((place.X * 0.3f) + 7f, place.Y * 0.3f) - 0.5f) * 0.35f);
        return float.Lerp(rough, Depth, Tones.Smooth(1.06f, 0.74f, shore));
    }

    /// <summary>How far above the coal's middle a place is.</summary>
    public static float GetSeam(Vector3 place) => place.Y - 2.1f - (0.13f * place.X) - (0.05f * (place.Z - 5f))
        - ((Pattern.Value((place.X * 0.18f) + 3f, place.Z * 0.18f) - 0.5f) * 1.5f);

    /// <summary>0 to 1: where the coal burns. The farther in, the more of it.</summary>
    public static float GetFire(Vector3 place)
    {
        float patches = Pattern.Fractal((place.X * 0.13f) + 21f, (place.Z * 0.13f) + (place.Y * 0.05f) + 4f, 2);
        float near = Tones.Smooth(-18f, 8f, place.Z) * 0.17f;
        near += 0.3f * Tones.Smooth(11f, 4f, Vector2.Distance(new Vector2(place.X, place.Z), new Vector2(s_burning.X, s_burning.Z)));
        near -= 0.4f * Tones.Smooth(6f, 4f, Vector2.Distance(new Vector2(place.X, place.Z), new Vector2(LampRoom.X, LampRoom.Z)));
        near -= 0.5f * Tones.Smooth(4.5f, 2.5f, Vector2.Distance(new Vector2(place.X, place.Z), new Vector2(Ladders[0].Foot.X, Ladders[0].Foot.Z)));
        return Tones.Smooth(0.56f, 0.72f, patches + near);
    }

    /// <summary>0 where the crust is black at a corner, 1 where it is white-hot.</summary>
    public static float GetHeat(Vector3 place)
    {
        float grain = Pattern.Fractal((place.X * 0.55f) + (place.Y * 0.5f) + 3f, (place.Z * 0.55f) - (place.Y * 0.6f), 2);
        return GetFire(place) * Tones.Smooth(0.95f, 0.35f, MathF.Abs(GetSeam(place)))
            * (0.1f + (1.25f * Tones.Smooth(0.38f, 0.72f, grain)));
    }

    /// <summary>How the crust glows at a corner. Its cracks are in the texture.</summary>
    public static Vector3 GetEmber(Vector3 place)
    {
        float heat = GetHeat(place);
        Vector3 color = Vector3.Lerp(Tones.Hex(0x14100F), Tones.Hex(0xB23A16), Tones.Smooth(0.03f, 0.35f, heat));
        return Vector3.Lerp(color, Tones.Hex(0xFFC488), Tones.Smooth(0.3f, 1f, heat));
    }

    /// <summary>What a facet of the rock is made of, and its colour before any light falls on it.</summary>
    public static (Vector3 Color, string Material) GetLook(Vector3 place, Vector3 normal)
    {
        if (normal.Y > 0.72f)
        {
            float grain = Pattern.Value((place.X * 1.3f) + place.Y, (place.Z * 1.3f) - place.Y);
            return (Vector3.Lerp(Tones.Hex(0x5A4A3C), Tones.Hex(0x77644F), grain), "Stone");
        }

        return (Vector3.One, MathF.Abs(GetSeam(place)) < 0.85f && GetFire(place) > 0.05f ? BakedLight.Embers : "Stone");
    }

    /// <summary>The colour of a wall's corner: layers of stone, and coal between them.</summary>
    public static Vector3 GetWall(Vector3 place)
    {
        float seam = GetSeam(place), grain = Pattern.Value((place.X * 1.3f) + place.Y, (place.Z * 1.3f) - place.Y);
        Vector3 stone = Vector3.Lerp(Tones.Hex(0x6B5B4D), Tones.Hex(0x93806A), (Pattern.Value(seam * 1.6f, 5f) * 0.7f) + (grain * 0.3f));
        return Vector3.Lerp(Vector3.Lerp(Tones.Hex(0x332F30), Tones.Hex(0x565051), grain), stone, Tones.Smooth(0.6f, 1.05f, MathF.Abs(seam)));
    }

    /// <summary>A shaft of 3 m with room for a ladder, and a landing above and behind it.</summary>
    private static float GetLadderway(Vector3 place, float yaw)
    {
        Vector3 local = Vector3.Transform(place, Matrix4x4.CreateRotationY(yaw * MathF.PI / -180f));
        float shaft = GetBox(local - new Vector3(0f, 2.7f, 0.75f), new Vector3(1.15f, 3f, 1.05f));
        return MathF.Min(shaft, GetBox(local - new Vector3(0f, 4.2f, -0.6f), new Vector3(1.35f, 1.6f, 2.1f)));
    }

    private static float GetBox(Vector3 fromMiddle, Vector3 half)
    {
        Vector3 over = Vector3.Abs(fromMiddle) - half;
        return Vector3.Max(over, Vector3.Zero).Length() + MathF.Min(MathF.Max(over.X, MathF.Max(over.Y, over.Z)), 0f);
    }

    private static float GetEgg(Vector3 place, Vector3 middle, Vector3 half)
    {
        return (((place - middle) / half).Length() - 1f) * MathF.Min(half.X, MathF.Min(half.Y, half.Z));
    }

    private static float GetTunnel(float away, float y, float half, float high)
    {
        const float Round = 0.7f;
        var over = new Vector2(away - (half - Round), MathF.Abs(y - (high / 2f)) - ((high / 2f) - Round));
        return Vector2.Max(over, Vector2.Zero).Length() + MathF.Min(MathF.Max(over.X, over.Y), 0f) - Round;
    }

    /// <summary>Both hollows together, with a soft joint.</summary>
    private static float Blend(float a, float b, float soft)
    {
        float share = MathF.Max(soft - MathF.Abs(a - b), 0f) / soft;
        return MathF.Min(a, b) - (share * share * soft * 0.25f);
    }
}
