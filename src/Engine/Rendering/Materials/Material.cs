using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// What a surface looks like: a shader (see <see cref="MaterialShader"/>) with values by name. The names that all shaders know
/// are "_Color" and "_MainTex". An asset loaded by path is shared by all that show it; see <see cref="Renderer.GetOwnMaterial"/>.
/// </summary>
public sealed class Material : DataAsset
{
    public const string MainColor = "_Color";
    public const string MainTexture = "_MainTex";

    [Authored, UsesName("shader")] private string _shader = "Solid";
    [Authored] private Dictionary<string, Color> _colors = new();
    [Authored] private Dictionary<string, float> _floats = new();
    [Authored] private Dictionary<string, Texture> _textures = new();

    /// <summary>How far each texture is moved, in widths and heights of it.</summary>
    [Authored] private Dictionary<string, Vector2> _offsets = new();

    /// <summary>How often each texture is repeated where it would be seen once.</summary>
    [Authored] private Dictionary<string, Vector2> _tilings = new();

    /// <summary>Whether many things with it may be drawn at once. Some old graphics chips can't do that.</summary>
    [Authored] private bool _instanced = true;

    private MaterialShader? _foundShader;

    public string ShaderName
    {
        get => _shader;
        set
        {
            _foundShader = MaterialShader.Find(value);
            _shader = value;
        }
    }

    public Color Color
    {
        get => GetColor(MainColor);
        set => SetColor(MainColor, value);
    }

    /// <inheritdoc cref="_instanced"/>
    public bool IsInstanced
    {
        get => _instanced;
        set => _instanced = value;
    }

    /// <summary>
    /// How much its shader may do, for all materials that have the same: below 300 it leaves out textures, below 400 the shadows of
    /// lamps.
    /// </summary>
    public int MaximumShaderLevel
    {
        get => Shader.MaximumLevel;
        set => Shader.MaximumLevel = value;
    }

    /// <summary>For what was given no material. Nobody changes it.</summary>
    internal static Material Plain { get; } = new();

    /// <summary>Rises with every change, for those who keep what they have made of the values.</summary>
    internal int ChangeCount { get; private set; }

    /// <summary>All that a material can name, those of the content included.</summary>
    public static IEnumerable<string> ShaderNames => MaterialShader.ListNames();

    internal MaterialShader Shader => _foundShader ??= MaterialShader.Find(_shader);

    /// <summary>White where none was set.</summary>
    public Color GetColor(string name) => _colors.GetValueOrDefault(name, Color.White);

    public bool HasColor(string name) => _colors.ContainsKey(name);

    public void SetColor(string name, Color color)
    {
        _colors[name] = color;
        ChangeCount++;
    }

    public float GetFloat(string name) => _floats.GetValueOrDefault(name);

    public void SetFloat(string name, float value)
    {
        _floats[name] = value;
        ChangeCount++;
    }

    public Texture? GetTexture(string name) => _textures.GetValueOrDefault(name);

    public void SetTexture(string name, Texture? texture)
    {
        if (texture == null)
        {
            _textures.Remove(name);
            return;
        }

        _textures[name] = texture!;
    }

    public Vector2 GetOffset(string name) => _offsets.GetValueOrDefault(name);

    public void SetOffset(string name, Vector2 offset) => _offsets[name] = offset;

    public Vector2 GetTiling(string name) => _tilings.GetValueOrDefault(name, Vector2.One);

    public void SetTiling(string name, Vector2 tiling) => _tilings[name] = tiling;
}
