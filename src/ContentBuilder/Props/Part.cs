using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// One entity of a template: what is seen of it, what stops bodies, and the parts that hang on it. The outermost part is the
/// prop itself.
/// </summary>
public sealed class Part(string name, Shape? shape = null)
{
    /// <summary>The layer of what shots pass.</summary>
    public const string NoShots = "IgnoreBullets";

    /// <summary>The layer of what the player steps over, as over the dead, though shots meet it.</summary>
    public const string SteppedOver = "Ragdoll";

    private const string OnlyShots = "TransparentFX";

    /// <summary>By it the part is reached from levels. Only another prop that is placed here may have none.</summary>
    public string Name { get; } = name;

    public Shape? Shape { get; } = shape;

    /// <summary>What is drawn from some distance on, if it differs.</summary>
    public Shape? FarShape { get; init; }

    /// <summary>The distance from which the far shape is drawn; 0 where the size in the picture decides.</summary>
    public float FarFrom { get; init; }

    /// <summary>Another prop that is placed here, with its path, instead of something new.</summary>
    public string? Template { get; init; }

    public Vector3 Position { get; init; }

    /// <summary>None where it is the usual one.</summary>
    public string? Layer { get; init; }

    /// <summary>Degrees about the upright axis.</summary>
    public float Yaw { get; init; }

    /// <summary>Pitch, yaw and roll where the upright axis isn't enough.</summary>
    public Vector3? Rotation { get; init; }

    /// <summary>How steps on the part sound, if that was said; see <see cref="SoundsLike"/>.</summary>
    public Footing? Underfoot { get; private set; }

    /// <summary>Things that never move, as opposed to a door's leaf.</summary>
    public bool IsStatic { get; init; } = true;

    /// <summary>The casing of a lamp would throw its own bars far over the wall behind it.</summary>
    public bool CastsShadow { get; init; } = true;

    public List<Part> Parts { get; } = new();

    /// <summary>The components besides the renderer, as they stand in the template.</summary>
    public List<string> Components { get; } = new();

    public static string Write(Vector3 value) => string.Create(CultureInfo.InvariantCulture,
        $"[{value.X:0.###}, {value.Y:0.###}, {value.Z:0.###}]");

    public Part With(params ReadOnlySpan<Part> parts)
    {
        Parts.AddRange(parts);
        return this;
    }

    public Part Has(string type, string fields)
    {
        Components.Add($"{{ $type: \"{type}\", {fields} }}");
        return this;
    }

    /// <summary>A solid box between two corners.</summary>
    public Part Solid(Vector3 low, Vector3 high) => Has("BoxCollider",
        $"center: {Write((low + high) / 2f)}, size: {Write(high - low)}");

    /// <summary>A solid box that lies along a slope; pitch, yaw and roll in degrees.</summary>
    public Part Solid(Vector3 middle, Vector3 size, Vector3 rotation, Footing footing = Footing.Wood)
    {
        var slope = new Part($"Slope{Parts.Count + 1}") { Position = middle, Rotation = rotation };
        return With(slope.Solid(size / -2f, size / 2f).SoundsLike(footing));
    }

    /// <summary>A solid post with a square section, which may lean.</summary>
    public Part SolidPost(Vector3 foot, Vector3 top, float width)
    {
        Vector3 way = top - foot;
        float pitch = MathF.Atan2(way.Z, way.Y), roll = -MathF.Asin(way.X / way.Length());
        return Solid((foot + top) / 2f, new Vector3(width, way.Length(), width), new Vector3(pitch, 0f, roll) / Turn.Radians);
    }

    /// <summary>A box that bodies meet, but neither shots nor looks, as between the rails of a fence.</summary>
    public Part Bars(Vector3 low, Vector3 high) => On("Bars", NoShots, bars => bars.Solid(low, high));

    /// <summary>
    /// What shots meet within <see cref="Bars"/>, while looks pass it, too. It mustn't stand out from them: bodies would meet it.
    /// </summary>
    public Part Slat(Vector3 low, Vector3 high) => On("Slats", OnlyShots, slats => slats.Solid(low, high));

    /// <summary>The same, as large as what is seen.</summary>
    public Part Slats(string mesh) => On("Slats", OnlyShots, slats => slats.Has("MeshCollider", $"mesh: \"{mesh}\""));

    /// <summary>Needed where the collider's own entity shows nothing whose texture would tell.</summary>
    public Part SoundsLike(Footing footing)
    {
        Underfoot = footing;
        return Has("SurfaceIdentifier", $"Id: {(int)footing}");
    }

    /// <summary>A solid box as large as what is seen.</summary>
    public Part SolidAll()
    {
        (Vector3 low, Vector3 high) = Shape!.Measure();
        return Solid(low, high);
    }

    /// <summary>An upright capsule that stands on the ground.</summary>
    public Part SolidPillar(float radius, float height)
    {
        return Has("CapsuleCollider", string.Create(
            CultureInfo.InvariantCulture,
                $"center: [0, {height / 2f:0.###}, 0], radius: {radius:0.###}, height: {height:0.###}"));
    }

    /// <summary>
    /// Closes the part to all who look for a way. Needed by what stands on land that comes in sectors without being part of
    /// one: their ways are found without it.
    /// </summary>
    public Part ClosesWays(float width, float depth)
    {
        // A walker's middle keeps off by his own width.
        const float Walker = 0.7f, High = 3f;
        return Has("NavigationArea", $"area: 0, cost: 0, size: {Write(new Vector3(width + Walker, High, depth + Walker))}");
    }

    /// <summary>
    /// Flames that flicker together with the light beside them, and are heard. They are as loud as can be up to the nearest
    /// metres.
    /// </summary>
    public Part Burns(int nearest) => Has("Particles", "effect: \"Effects/Campfire\", warmUp: 5, light: \"#Light\"")
        .Has("AudioSource", "output: \"Sounds/Mixer#effects\", clip: \"Sounds/Fire/Burning\", loop: true, "
            + $"playOnWake: true, spatialBlend: 1, nearest: {nearest}, farthest: 22");

    /// <summary>
    /// A lamp or fire; the halo is the radius of the glow that is seen round it. At night only means from dusk to dawn of the
    /// game's day; where there is no clock it shines.
    /// </summary>
    public Part Light(Vector3 at, int color, float intensity, float range, float halo, bool atNightOnly = false)
    {
        Part light = new Part("Light") { Position = at, IsStatic = false }.Has("Light", string.Create(
            CultureInfo.InvariantCulture,
                $"kind: \"Point\", color: \"#{color:X6}\", intensity: {intensity:0.##}, range: {range:0.##}, halo: {halo:0.##}"));
        if (atNightOnly)
        {
            light.Has("TimeDependentCurve", string.Create(
                CultureInfo.InvariantCulture,
                $"curve: [[4.8, {intensity:0.##}], [5.6, 0], [18.4, 0], [19.2, {intensity:0.##}]], ")
                + "onTimeChanged: [{ target: \"#Light\", call: \"Light.Intensity\" }]");
        }

        return With(light);
    }

    public IEnumerable<Part> WithAllBelow() => Parts.SelectMany(part => part.WithAllBelow()).Prepend(this);

    private Part On(string name, string layer, Action<Part> add)
    {
        Part? part = Parts.Find(part => part.Layer == layer);
        if (part is null)
        {
            With(part = new Part(Name + name) { Layer = layer, IsStatic = IsStatic }.SoundsLike(Footing.Wood));
        }

        add(part);
        return this;
    }
}
