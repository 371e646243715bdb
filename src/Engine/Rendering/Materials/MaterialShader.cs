using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Emberwold.Engine;

/// <summary>
/// The kinds of surface that a material can name:
/// "Solid" is plainly lit. "Leaves" is cut out by the texture's alpha, lets light through, sways and is seen from both sides;
/// grey at 0.745 in its texture leaves the mesh's colours as they are. "Glow" shines by itself, "_Strength" times as
/// bright as its colour; with "_Lamp" 1 only while the sky wants lamps lit. "Window" is dark glass by day and lit at night.
/// "Sky" is for a scene's <see cref="Sky"/>. "Moon" and "Stars" lie behind everything else and behind the clouds, as far away
/// however the eye moves: their place is a direction from the origin. Their colours are "_MoonColor" and "_TintColor".
/// "Transparent" is lit and lets through what its colour's and texture's alpha leave. "Water" mirrors its
/// surroundings and is clear where its corners see no sky.
/// "Gauge" is for images of the interface; see <see cref="GaugeFill"/>.
/// "Picture" shows its texture as it is, for what a camera has drawn.
/// A name such as "Shaders/NAME" is that of a text in the content: GLSL for the colour of a point, for a <see cref="CameraPass"/>.
/// What its first line says of it counts: "blended" by its alpha, "adding" its light to what is there, "overlay" for things that
/// are drawn a second time, "below" for what only fills what is left free, "through" for what nothing hides.
/// </summary>
internal sealed class MaterialShader
{
    private const string OwnFolder = "Shaders/";
    private const int TexturesFrom = 300;
    private const int LampShadowsFrom = 400;

    private static readonly ConditionalWeakTable<TextAsset, MaterialShader> s_own = new();

    private static readonly MaterialShader[] s_all =
    [
        new("Solid"),
        new("Leaves") { Switches = "LEAVES CUTOUT", IsLeafy = true },
        new("Glow") { Switches = "GLOW", IsShadowless = true },
        new("Window") { Switches = "WINDOW", IsShadowless = true },
        new("Transparent") { Switches = "BLEND", IsBlended = true },
        new("Gauge"),
        new("Picture") { Fragment = "Picture.frag", IsShadowless = true },
        new("Sky"),
        new("Moon") { Fragment = "Heaven.frag", Switches = "HEAVEN MOON", IsBlended = true, IsHeavenly = true },
        new("Stars") { Fragment = "Heaven.frag", Switches = "HEAVEN", IsBlended = true, IsHeavenly = true },
        new("Water") { Fragment = "Water.frag", IsBlended = true },
    ];

    private MaterialShader(string name)
    {
        Name = name;
    }

    public string Name { get; }

    public string Fragment { get; private init; } = "Mesh.frag";

    public string Switches { get; private init; } = "";

    /// <inheritdoc cref="Material.MaximumShaderLevel"/>
    public int MaximumLevel { get; set; } = int.MaxValue;

    /// <summary>Drawn after all that is solid, the farthest first.</summary>
    public bool IsBlended { get; private init; }

    /// <summary>The sun shines through it, as through all that is blended.</summary>
    public bool IsShadowless { get => field || IsBlended; private init; }

    /// <summary>Infinitely far away.</summary>
    public bool IsHeavenly { get; private init; }

    /// <summary>Cut out by its texture and seen from both sides.</summary>
    public bool IsLeafy { get; private init; }

    /// <summary>Adds light instead of hiding what lies behind.</summary>
    public bool IsAdding { get; private init; }

    /// <summary>Shows only where nothing has been drawn yet.</summary>
    public bool IsBelow { get; private init; }

    /// <summary>Lies on the same triangles, drawn before.</summary>
    public bool IsOverlay { get; private init; }

    /// <summary>Seen through everything that stands before it.</summary>
    public bool IsSeenThrough { get; private init; }

    /// <summary>The text of a shader that comes with the content, or none for those of the engine layer.</summary>
    public static TextAsset? FindText(string name)
    {
        if (!name.StartsWith(OwnFolder, StringComparison.Ordinal))
        {
            return null;
        }

        TextAsset? text = Assets.Load<TextAsset>(name);
        return text != null ? text! : throw new ContentException($"There is no shader '{name}' in the content.");
    }

    public static IEnumerable<string> ListNames()
    {
        return Assets.ListPaths(OwnFolder, TextAsset.FileKind.Extensions).Concat(s_all.Select(shader => shader.Name));
    }

    public static MaterialShader Find(string name)
    {
        if (FindText(name) is { } text)
        {
            return s_own.GetValue(text, text => Read(name, text.Text));
        }

        return Array.Find(s_all, shader => shader.Name == name)
            ?? throw new ContentException($"There is no shader '{name}'. There are: {string.Join(", ", Array.ConvertAll(s_all, shader => shader.Name))}.");
    }

    /// <summary>What it leaves out at its own level and that of all shaders. Cut-out and see-through things need their textures.</summary>
    public ShaderVariant Limit(int mostOfAll)
    {
        int level = Math.Min(MaximumLevel, mostOfAll);
        return (level < TexturesFrom && !IsLeafy && !IsBlended ? ShaderVariant.TexturesOff : 0)
            | (level < LampShadowsFrom ? ShaderVariant.OpenLamps : 0);
    }

    private static MaterialShader Read(string name, string text)
    {
        string first = text.Split('\n')[0];
        bool Says(string word) => first.Contains(word, StringComparison.Ordinal);
        return new MaterialShader(name)
        {
            Fragment = name,
            IsBlended = Says("blended") || Says("adding") || Says("below"),
            IsBelow = Says("below"),
            IsAdding = Says("adding"),
            IsOverlay = Says("overlay"),
            IsSeenThrough = Says("through"),
        };
    }
}
