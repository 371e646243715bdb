using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A value that a program takes from materials. "_MainTex_Area" is the tiling and offset of "_MainTex".</summary>
internal sealed class GpuUniform(string name, int place, UniformType type, int textureUnit)
{
    private const string AreaEnd = "_Area";

    public bool IsArea { get; } = name.EndsWith(AreaEnd, System.StringComparison.Ordinal);

    public string Name { get; } = name.EndsWith(AreaEnd, System.StringComparison.Ordinal) ? name[..^AreaEnd.Length] : name;

    public int Place { get; } = place;

    public UniformType Type { get; } = type;

    public int TextureUnit { get; } = textureUnit;
}
