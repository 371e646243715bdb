/*
 * Builds a shader program from two source files and a list of switches, then passes it values by
 * uniform name. The constructor compiles, links, ties the View block to its binding and gives
 * samplers their texture units; a failure to compile or link throws with the library's log. On the
 * way it lists in Uniforms those whose names begin with an underscore, and Set for a Material
 * walks that list. Use must come before any Set, because the library writes uniforms to the
 * program in use.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A compiled pair of shaders. Lines such as <c>#include "Light.glsl"</c> take in other files of their folder.</summary>
internal sealed unsafe class GpuProgram
{
    private readonly GL _gl;
    private readonly uint _name;
    /// <summary>
    /// Places by name, filled on first request. A name the program lacks is kept as -1, which the
    /// library ignores when a value is set, so callers may set uniforms that a variant has dropped.
    /// </summary>
    private readonly Dictionary<string, int> _places = new();

    public GpuProgram(GL gl, string vertex, string fragment, string switches)
    {
        _gl = gl;
        _name = gl.CreateProgram();
        uint vertexShader = Compile(ShaderType.VertexShader, vertex, switches);
        uint fragmentShader = Compile(ShaderType.FragmentShader, fragment, switches);
        gl.AttachShader(_name, vertexShader);
        gl.AttachShader(_name, fragmentShader);
        gl.LinkProgram(_name);
        if (gl.GetProgram(_name, ProgramPropertyARB.LinkStatus) == 0)
        {
            throw new InvalidOperationException($"{vertex} with {fragment} ({switches}): {gl.GetProgramInfoLog(_name)}");
        }

        // The program still holds both shaders, so this only marks them; they go when the program
        // does.
        gl.DeleteShader(vertexShader);
        gl.DeleteShader(fragmentShader);
        uint block = gl.GetUniformBlockIndex(_name, "View");
        // uint.MaxValue is the library's answer for a program without such a block.
        if (block != uint.MaxValue)
        {
            gl.UniformBlockBinding(_name, block, ViewBlock.Binding);
        }

        SetTextureUnits();
    }

    /// <summary>The plain uniforms that materials may set.</summary>
    public List<GpuUniform> Uniforms { get; } = new();

    public void Use() => _gl.UseProgram(_name);

    public void Set(string uniform, float value) => _gl.Uniform1(Find(uniform), value);

    public void Set(string uniform, Vector4 value) => _gl.Uniform4(Find(uniform), value);

    public void Set(string uniform, in Matrix4x4 value)
    {
        fixed (Matrix4x4* start = &value)
        {
            // Not transposed: the rows of Matrix4x4 arrive as GLSL's columns, so a shader
            // multiplies with the matrix on the left of the vector.
            _gl.UniformMatrix4(Find(uniform), 1, false, (float*)start);
        }
    }

    /// <summary>Hands over what this program wants to know of a material.</summary>
    public void Set(Gpu gpu, Material material)
    {
        foreach (GpuUniform uniform in Uniforms)
        {
            if (uniform.IsArea)
            {
                Vector2 tiling = material.GetTiling(uniform.Name);
                Vector2 offset = material.GetOffset(uniform.Name);
                _gl.Uniform4(uniform.Place, tiling.X, tiling.Y, offset.X, offset.Y);
                continue;
            }

            switch (uniform.Type)
            {
                case UniformType.Sampler2D:
                    Texture? texture = material.GetTexture(uniform.Name);
                    // A material without this texture gets the white one, so that no picture left
                    // in the unit by an earlier draw shows up.
                    gpu.Bind(texture == null ? gpu.White : texture!, uniform.TextureUnit);
                    break;
                case UniformType.FloatVec4:
                    _gl.Uniform4(uniform.Place, material.GetColor(uniform.Name).ToVector());
                    break;
                case UniformType.Float:
                    _gl.Uniform1(uniform.Place, material.GetFloat(uniform.Name));
                    break;
            }
        }
    }

    /// <summary>Each sampler gets a unit of its own, for good: those that all passes share have fixed ones.</summary>
    private void SetTextureUnits()
    {
        Use();
        int next = 0;
        int count = _gl.GetProgram(_name, ProgramPropertyARB.ActiveUniforms);
        for (uint i = 0; i < count; i++)
        {
            string name = _gl.GetActiveUniform(_name, i, out _, out UniformType type);
            int place = _gl.GetUniformLocation(_name, name);
            // Members of uniform blocks are listed too but have no place of their own.
            if (place < 0)
            {
                continue;
            }

            bool isTexture = type is UniformType.Sampler2D or UniformType.Sampler2DShadow;
            int unit = 0;
            if (isTexture)
            {
                unit = SharedTextures.FindUnit(name) is { } fixedUnit ? fixedUnit : next++;
                _gl.Uniform1(place, unit);
            }

            if (name.StartsWith('_'))
            {
                Uniforms.Add(new GpuUniform(name, place, type, unit));
            }
        }
    }

    private int Find(string uniform)
    {
        if (!_places.TryGetValue(uniform, out int place))
        {
            _places[uniform] = place = _gl.GetUniformLocation(_name, uniform);
        }

        return place;
    }

    private uint Compile(ShaderType type, string file, string switches)
    {
        // GLSL wants the version before anything else, so the switches follow it and the file
        // comes last, where its conditions can see them.
        var text = new StringBuilder("#version 330 core\n");
        text.Append(type == ShaderType.FragmentShader ? "#define FRAGMENT\n" : "#define VERTEX\n");
        foreach (string name in switches.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // A switch may carry a value: SIZE=4 becomes #define SIZE 4, while COUNT becomes
            // #define COUNT.
            text.Append("#define ").Append(name.Replace('=', ' ')).Append('\n');
        }

        AppendFile(text, file);
        uint shader = _gl.CreateShader(type);
        _gl.ShaderSource(shader, text.ToString());
        _gl.CompileShader(shader);
        if (_gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
        {
            throw new InvalidOperationException($"{file} ({switches}): {_gl.GetShaderInfoLog(shader)}");
        }

        return shader;
    }

    private static void AppendFile(StringBuilder text, string file)
    {
        const string Include = "#include \"";
        foreach (string line in Gpu.ReadShader(file).Split('\n'))
        {
            if (line.StartsWith(Include, StringComparison.Ordinal))
            {
                // The directive must start its line. Taking off the carriage return as well lets
                // files with Windows line ends work.
                AppendFile(text, line[Include.Length..].TrimEnd('"', '\r'));
            }
            else
            {
                text.Append(line).Append('\n');
            }
        }
    }
}
