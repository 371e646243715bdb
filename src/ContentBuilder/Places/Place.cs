using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A land with everything that stands and grows on it, as one template that a level takes in as a whole: "Places/Farm". Its
/// middle is at 0, x goes east and z north. What stands where is written in a <see cref="ThingList"/>. What a place doesn't say
/// for itself is hilly meadow and wood with a thicket round it, levelled below large things.
/// </summary>
internal abstract class Place : IContentMaker
{
    private const float LargeShade = 2f;

    /// <summary>The bit of walkers' masks that lets them into water.</summary>
    private const int WaterArea = 1;

    /// <summary>So that no two lands are alike.</summary>
    private readonly int _seed;

    protected Place()
    {
        _seed = Name.Sum(letter => letter);
    }

    public string Name => GetType().Name;

    public virtual IEnumerable<string> Sources => [ThingList.GetFile(Name)];

    /// <summary>The ground on which things are placed.</summary>
    public HeightGrid Land { get; protected set; } = null!;

    /// <summary>All that stands on the land by itself.</summary>
    protected Thing[] Things { get; set; } = [];

    /// <summary>Places that lines of its list may be measured from.</summary>
    protected virtual Dictionary<string, Vector2> Spots => new();

    /// <summary>What the place becomes.</summary>
    protected Part Template { get; set; } = null!;

    /// <summary>Which things lie on the ground is said by them.</summary>
    public string Facts => PropFamily.AllLying;

    /// <summary>The corners of the walkable land, at most 120 m from the middle.</summary>
    public virtual Vector2 EdgeLow => new(-60f);

    public virtual Vector2 EdgeHigh => new(60f);

    /// <summary>Grass, earth, rock and forest floor.</summary>
    public virtual Ground[] Grounds =>
    [
        new(0x586640, 0x7E7A4D, 1f), new(0x7D6850, 0x978064), new(0x77736B, 0x918D83), new(0x50512F, 0x665B38, 0.45f),
    ];

    /// <summary>Plants that are other here than in Terrain/Plants, written as there.</summary>
    public virtual string OwnPlants => "";

    /// <summary>The direction away from a slope, measured over twice the reach.</summary>
    public static Vector3 GetNormal(Func<float, float, float> height, float x, float z, float reach)
    {
        return Vector3.Normalize(new Vector3(
            height(x - reach, z) - height(x + reach, z), 2f * reach, height(x, z - reach) - height(x, z + reach)));
    }

    public virtual void Make(ContentOutput output)
    {
        new PropWriter(output).Write("Places", Arrange(output));
        Dig(Land);
        IEnumerable<Vector3> shades = Things.Where(thing => thing.Shade > 0f)
            .Select(thing => new Vector3(thing.X, thing.Z, thing.Shade));
        new LandWriter(output, this).Write(Land, Grow().All, shades);
    }

    /// <summary>The template with all that stands on the land.</summary>
    public Part Arrange(ContentOutput output)
    {
        Things = ListThings(output);
        Land = new HeightGrid(128, 2f, GetHeight);
        var corner = new Vector3(-Land.Half, LandWriter.Lowest, -Land.Half);
        Template = new Part(Name).With(
            new Part("Land") { Position = corner }
                .Has("TerrainRenderer", $"terrain: \"Terrain/{Name}\"").Has("TerrainCollider", $"terrain: \"Terrain/{Name}\"")
                .Has("SFXHitManager", "prefabs: [\"Effects/HitEarth\"]"),
            new Part("Trunks") { Position = corner }.Has("PlantCollider", $"terrain: \"Terrain/{Name}\"")
                .SoundsLike(Footing.Wood),
            new Part("Stones") { Position = corner }.Has("PlantCollider", $"terrain: \"Terrain/{Name}\", ofStones: true")
                .SoundsLike(Footing.Stone));
        Build(output);
        AddEdge();
        return Template;
    }

    /// <summary>Whether something stands there already.</summary>
    public virtual bool IsTaken(Vector2 place, float margin = 1.5f)
    {
        foreach (Thing thing in Things)
        {
            if (Vector2.Distance(place, new Vector2(thing.X, thing.Z)) < MathF.Max(margin + (thing.Shade * 1.4f), thing.Clearing))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether the thicket round the land has a gap there.</summary>
    public virtual bool LeadsOut(Vector2 place) => false;

    public virtual float GetHeight(float x, float z)
    {
        float height = GetWild(x, z);
        foreach (Thing thing in Things)
        {
            if (thing.Shade >= LargeShade)
            {
                float away = Vector2.Distance(new Vector2(x, z), new Vector2(thing.X, thing.Z));
                height = float.Lerp(height, GetWild(thing.X, thing.Z), Tones.Smooth(thing.Shade * 3f, thing.Shade * 1.6f, away));
            }
        }

        return height;
    }

    /// <summary>How much bare earth, rock and forest floor there is, 0 to 1; the rest is grass.</summary>
    public virtual Vector3 GetCover(float x, float z)
    {
        float patches = Pattern.Fractal((x * 0.022f) + _seed, z * 0.022f, 3);
        float outward = Tones.Smooth(15f, 60f, new Vector2(x, z).Length());
        float earth = 0.8f * Tones.Smooth(0.6f, 0.7f, Pattern.Fractal(x * 0.08f, (z * 0.08f) + _seed, 2));
        return new Vector3(earth, Tones.Smooth(0.86f, 0.7f, GetNormal(GetHeight, x, z, 1.5f).Y),
            outward * Tones.Smooth(0.4f, 0.55f, patches + (0.1f * outward)));
    }

    protected virtual Thing[] ListThings(ContentOutput output) => new ThingList { Spots = Spots }.Read(output, Name);

    protected virtual GrowthPlan Grow() => new WildGrowth(this, _seed);

    /// <summary>Places the things, and whatever else a place adds to them.</summary>
    protected virtual void Build(ContentOutput output) => AddThings();

    /// <summary>Changes the land after all has been placed on it.</summary>
    protected virtual void Dig(HeightGrid land)
    {
    }

    protected void AddThings() => AddThings(Things);

    protected void AddThings(IEnumerable<Thing> things)
    {
        foreach (Thing thing in things)
        {
            Vector3? leaning = PropFamily.Lies(thing.Template) ? Lean(thing.X, thing.Z, thing.Yaw) : null;
            Add(thing.Template, Stand(thing.X, thing.Z), thing.Yaw, leaning, thing.Name);
        }
    }

    /// <summary>The position is one of the land, wherever the template lies on that.</summary>
    protected void Add(string template, Vector3 position, float yaw = 0f, Vector3? rotation = null, string name = "")
    {
        Vector3 place = position - Template.Position;
        Template.With(new Part(name) { Template = template, Position = place, Yaw = yaw, Rotation = rotation });
    }

    protected Vector3 Stand(float x, float z) => new(x, Land.GetHeight(x, z), z);

    /// <summary>Fills a hollow with water, which becomes a prop of this name. It is drawn in rings of these radii.</summary>
    protected void AddWater(ContentOutput output, string name, Vector2 middle, float level, params ReadOnlySpan<float> rings)
    {
        AddWater(output, name, middle, level, Vector3.One, rings);
    }

    /// <inheritdoc cref="AddWater(ContentOutput, string, Vector2, float, ReadOnlySpan{float})"/>
    protected void AddWater(ContentOutput output, string name, Vector2 middle, float level, Vector3 color,
        ReadOnlySpan<float> rings)
    {
        // People make a bow round water, or wade where it is shallow.
        const float Wade = 0.2f, Deep = 1.2f, Bottom = 30f;
        float wide = rings[^1] * 2f;
        Part Below(string part, float from, float to, int cost) => new Part(part).Has("NavigationArea",
            $"area: {WaterArea}, cost: {cost}, center: {Part.Write(new Vector3(0f, (from + to) / -2f, 0f))}, "
            + $"size: {Part.Write(new Vector3(wide, to - from, wide))}");
        new PropWriter(output).Write("Props", Water.Make(name, middle, level, GetHeight, rings, color)
            .With(Below("Shallows", Wade, Deep, 6), Below("Depth", Deep, Bottom, 0)));
        Add("Props/" + name, new Vector3(middle.X, level, middle.Y));
    }

    /// <summary>
    /// Adds a fence from post to post, but only where it is wanted. Each run ends with a post of its own. By the broken pieces
    /// one gets through.
    /// </summary>
    protected void AddFence(List<Vector2> posts, Func<Vector2, bool> isWanted, Func<Vector2, bool>? isBroken = null)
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
                Add("Props/FencePost", from);
                continue;
            }

            Vector3 way = Stand(posts[i + 1].X, posts[i + 1].Y) - from;
            string template = Pattern.Hash(i, posts.Count) < 0.5f ? "Props/Fence1" : "Props/Fence2";
            if (isBroken?.Invoke(posts[i]) == true)
            {
                template = i > 0 && isBroken(posts[i - 1]) ? "Props/FallenFence" : "Props/BrokenFence";
            }

            float yaw = MathF.Atan2(-way.Z, way.X) * 180f / MathF.PI, rise = MathF.Asin(way.Y / way.Length()) * 180f / MathF.PI;
            Add(template, from, rotation: new Vector3(0f, yaw, rise));
        }
    }

    /// <summary>Pieces of the paved road from west to east, as many on either side of its middle.</summary>
    protected void AddRoad(float middle, float z, int pieces)
    {
        for (int i = -pieces; i <= pieces; i++)
        {
            Add(i is -8 or -5 or 3 or 6 or 8 ? "Props/Road2" : "Props/Road1", Stand(middle + (i * 8f), z), 90f);
        }
    }

    /// <summary>Adds walls that nobody sees round the land, so that it can be left by its gates alone.</summary>
    protected void AddEdge()
    {
        const float High = 60f;
        (Vector2 low, Vector2 high) = (EdgeLow, EdgeHigh);
        Template.With(new Part("Edge").Has("SFXHitManager", "prefabs: []")
            .Solid(new Vector3(low.X - 2f, -High, low.Y), new Vector3(low.X, High, high.Y))
            .Solid(new Vector3(high.X, -High, low.Y), new Vector3(high.X + 2f, High, high.Y))
            .Solid(new Vector3(low.X, -High, low.Y - 2f), new Vector3(high.X, High, low.Y))
            .Solid(new Vector3(low.X, -High, high.Y), new Vector3(high.X, High, high.Y + 2f))
            .Has("NavigationBounds", $"low: [{low.X}, {low.Y}], high: [{high.X}, {high.Y}]"));
    }

    /// <summary>
    /// Pitch, yaw and roll of something that looks the given way and lies flat on the ground; none on level land.
    /// </summary>
    private Vector3? Lean(float x, float z, float yaw)
    {
        const float Reach = 0.6f;
        (float sine, float cosine) = MathF.SinCos(yaw * MathF.PI / 180f);
        float Slope(float alongX, float alongZ) => MathF.Atan(
            (Land.GetHeight(x + (alongX * Reach), z + (alongZ * Reach))
                - Land.GetHeight(x - (alongX * Reach), z - (alongZ * Reach))) / (2f * Reach)) * 180f / MathF.PI;
        (float pitch, float roll) = (-Slope(sine, cosine), Slope(cosine, -sine));
        return MathF.Abs(pitch) < 1.5f && MathF.Abs(roll) < 1.5f ? null : new Vector3(pitch, yaw, roll);
    }

    /// <summary>The land before anybody lived on it; its middle is at the height of 0.</summary>
    private float GetWild(float x, float z) => GetRelief(x, z) - GetRelief(0f, 0f);

    /// <summary>Far out it rises and hides the world's end.</summary>
    private float GetRelief(float x, float z)
    {
        float away = MathF.Sqrt((x * x) + (z * z));
        float height = (Pattern.Fractal((x * 0.014f) + _seed, z * 0.014f) - 0.5f) * 11f;
        height += (Pattern.Fractal((x * 0.06f) + _seed, z * 0.06f, 2) - 0.5f) * 1.5f;
        height += Tones.Smooth(70f, 420f, away) * (34f + (62f * Pattern.Fractal((x * 0.0065f) + _seed, z * 0.0065f)));
        return height + (Tones.Smooth(300f, 700f, away) * 70f * Pattern.Fractal((x * 0.004f) + _seed, z * 0.004f, 3));
    }
}
