using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A land with everything that stands on it, as one template that a level takes in as a whole.</summary>
internal abstract class PlacePlan
{
    /// <summary>What lies on the ground as it slopes; the rest stands upright.</summary>
    private static readonly string[] s_leaning =
    [
        "Props/CarWreck", "Props/Cart", "Props/Crate", "Props/SmallCrate", "Props/Barrel", "Props/Drum", "Props/HayBale",
            "Props/LogSeat", "Props/Woodpile", "Props/StoneBlock1", "Props/StoneBlock2", "Props/StoneSlabs", "Props/Track",
            "Props/Wagon",
    ];

    private readonly HeightGrid _land;
    private readonly Dictionary<string, int> _counts = new();

    protected PlacePlan(string name, HeightGrid land)
    {
        _land = land;
        Place = new Part(name);
        Place.With(new Part("Land") { Position = new Vector3(-land.Half, LandMaker.Lowest, -land.Half) }
            .Has("TerrainRenderer", $"terrain: \"Terrain/{name}\"").Has("TerrainCollider", $"terrain: \"Terrain/{name}\"")
            .Has("PlantCollider", $"terrain: \"Terrain/{name}\""));
    }

    public Part Place { get; }

    /// <summary>Places with the radius in which they take light from the ground.</summary>
    protected static IEnumerable<Vector3> GetShades((string Template, float X, float Z, float Yaw, float Shade)[] things)
    {
        foreach ((_, float x, float z, _, float shade) in things)
        {
            if (shade > 0f)
            {
                yield return new Vector3(x, z, shade);
            }
        }
    }

    /// <summary>Whether something stands there already.</summary>
    protected static bool IsTaken(
        (string Template, float X, float Z, float Yaw, float Shade)[] things, Vector2 place, float margin = 1.5f)
    {
        foreach ((_, float x, float z, _, float shade) in things)
        {
            if (Vector2.Distance(place, new Vector2(x, z)) < margin + (shade * 1.4f))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Place, yaw, and how far a thing darkens the ground round it, 0 for not at all.</summary>
    protected void Add((string Template, float X, float Z, float Yaw, float Shade)[] things)
    {
        foreach ((string template, float x, float z, float yaw, _) in things)
        {
            Vector3? leaning = Array.IndexOf(s_leaning, template) >= 0 ? Lean(x, z, yaw) : null;
            Place.With(new Part(Count(template)) { Template = template, Position = Stand(x, z), Yaw = yaw, Rotation = leaning });
        }
    }

    protected Vector3 Stand(float x, float z) => new(x, _land.GetHeight(x, z), z);

    /// <summary>"Props/Crate" becomes "Crate", then "Crate2".</summary>
    protected string Count(string template)
    {
        string name = template[(template.LastIndexOf('/') + 1)..];
        int count = _counts[name] = _counts.GetValueOrDefault(name) + 1;
        return count == 1 ? name : name + count;
    }

    /// <summary>From post to post as long as the places are wanted; each run ends with a post of its own.</summary>
    protected void AddFence(List<Vector2> posts, Func<Vector2, bool> isWanted)
    {
        for (int i = 0; i < posts.Count; i++)
        {
            if (!isWanted(posts[i]))
            {
                continue;
            }

            Vector3 from = Stand(posts[i].X, posts[i].Y);
            if (i + 1 == posts.Count || !isWanted(posts[i + 1]))
            {
                Place.With(new Part(Count("Props/FencePost")) { Template = "Props/FencePost", Position = from });
                continue;
            }

            Vector3 way = Stand(posts[i + 1].X, posts[i + 1].Y) - from;
            string template = Pattern.Hash(i, posts.Count) < 0.5f ? "Props/Fence1" : "Props/Fence2";
            float yaw = MathF.Atan2(-way.Z, way.X) * 180f / MathF.PI, rise = MathF.Asin(way.Y / way.Length()) * 180f / MathF.PI;
            Place.With(new Part(Count(template)) { Template = template, Position = from, Rotation = new Vector3(0f, yaw, rise) });
        }
    }

    /// <summary>Pieces of the paved road from west to east, as many on either side of its middle.</summary>
    protected void AddRoad(float middle, float z, int pieces)
    {
        for (int i = -pieces; i <= pieces; i++)
        {
            string template = i is -8 or -5 or 3 or 6 or 8 ? "Props/Road2" : "Props/Road1";
            Place.With(new Part(Count(template)) { Template = template, Position = Stand(middle + (i * 8f), z), Yaw = 90f });
        }
    }

    /// <summary>Nobody gets out but by the gates.</summary>
    protected void AddEdge(Vector2 low, Vector2 high)
    {
        const float High = 60f;
        Place.With(new Part("Edge")
            .Solid(new Vector3(low.X - 2f, -High, low.Y), new Vector3(low.X, High, high.Y))
            .Solid(new Vector3(high.X, -High, low.Y), new Vector3(high.X + 2f, High, high.Y))
            .Solid(new Vector3(low.X, -High, low.Y - 2f), new Vector3(high.X, High, low.Y))
            .Solid(new Vector3(low.X, -High, high.Y), new Vector3(high.X, High, high.Y + 2f)));
    }

    /// <summary>
    /// Pitch, yaw and roll of something that looks the given way and lies flat on the ground; none on level land.
    /// </summary>
    private Vector3? Lean(float x, float z, float yaw)
    {
        const float Reach = 0.6f;
        (float sine, float cosine) = MathF.SinCos(yaw * MathF.PI / 180f);
        float Slope(float alongX, float alongZ) => MathF.Atan(
            (_land.GetHeight(x + (alongX * Reach), z + (alongZ * Reach))
                - _land.GetHeight(x - (alongX * Reach), z - (alongZ * Reach))) / (2f * Reach)) * 180f / MathF.PI;
        (float pitch, float roll) = (-Slope(sine, cosine), Slope(cosine, -sine));
        return MathF.Abs(pitch) < 1.5f && MathF.Abs(roll) < 1.5f ? null : new Vector3(pitch, yaw, roll);
    }
}
