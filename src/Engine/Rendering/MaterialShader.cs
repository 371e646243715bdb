using System;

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
/// </summary>
internal sealed class MaterialShader
{
    private static readonly MaterialShader[] s_all =
    [
        new("Solid"),
        new("Leaves") { Switches = "LEAVES CUTOUT", IsLeafy = true },
        new("Glow") { Switches = "GLOW", IsShadowless = true },
        new("Window") { Switches = "WINDOW", IsShadowless = true },
        new("Transparent") { Switches = "BLEND", IsBlended = true },
        new("Gauge"),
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

    /// <summary>Drawn after all that is solid, the farthest first.</summary>
    public bool IsBlended { get; private init; }

    /// <summary>The sun shines through it, as through all that is blended.</summary>
    public bool IsShadowless { get => field || IsBlended; private init; }

    /// <summary>Infinitely far away.</summary>
    public bool IsHeavenly { get; private init; }

    /// <summary>Cut out by its texture and seen from both sides.</summary>
    public bool IsLeafy { get; private init; }

    public static MaterialShader Find(string name)
    {
        return Array.Find(s_all, shader => shader.Name == name)
            ?? throw new ContentException($"There is no shader '{name}'. There are: {string.Join(", ", Array.ConvertAll(s_all, shader => shader.Name))}.");
    }
}
