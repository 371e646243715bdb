using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>The drawing functions of a window with what all passes share: programs, textures, buffers.</summary>
internal sealed unsafe class Gpu(GL gl)
{
    /// <summary>For programs that look up the sun's shadow.</summary>
    public static readonly string ShadowSwitches = $" SHADOWS SHADOW_SIZE={ShadowMap.Size}.0";

    private readonly Dictionary<(string Vertex, string Fragment, string Switches), GpuProgram> _programs = new();
    private readonly Dictionary<(MaterialShader Shader, ShaderVariant Variant), GpuProgram> _materialPrograms = new();
    private readonly ConcurrentQueue<Action<GL>> _releases = new();

    public GL Gl { get; } = gl;

    public Texture White { get; } = new(1, 1, [255, 255, 255, 255]);

    /// <summary>What programs get whose material has no such value.</summary>
    public required Material Globals { get; init; }

    /// <summary>For calls that draw without any vertex data.</summary>
    public uint EmptyVertexArray { get; } = gl.GenVertexArray();

    /// <summary>
    /// A program of two files of the folder Shaders. Each switch, such as "SHADOWS", becomes a define: a branch that isn't
    /// taken still costs time, so what isn't needed must not be compiled.
    /// </summary>
    public GpuProgram GetProgram(string vertex, string fragment, string switches = "")
    {
        if (!_programs.TryGetValue((vertex, fragment, switches), out GpuProgram? program))
        {
            program = new GpuProgram(Gl, vertex, fragment, switches);
            _programs[(vertex, fragment, switches)] = program;
        }

        return program;
    }

    /// <summary>The program that draws meshes of a material.</summary>
    public GpuProgram GetProgram(MaterialShader shader, ShaderVariant variant)
    {
        if (_materialPrograms.TryGetValue((shader, variant), out GpuProgram? program))
        {
            return program;
        }

        string switches = shader.Switches;
        if ((variant & ShaderVariant.Depth) != 0)
        {
            program = GetProgram("Mesh.vert", "Depth.frag", switches + " DEPTH");
        }
        else
        {
            switches += (variant & ShaderVariant.Textured) != 0 ? " TEXTURE" : "";
            switches += (variant & ShaderVariant.Lights) != 0 ? " LIGHTS" : "";
            switches += (variant & ShaderVariant.Torch) != 0 ? " TORCH" : "";
            switches += (variant & ShaderVariant.OpenLamps) == 0 ? " LAMP_SHADOWS" : "";
            switches += (variant & ShaderVariant.Shadows) != 0 ? ShadowSwitches : "";
            switches += (variant & ShaderVariant.Grass) != 0 ? " GRASS" : "";
            switches += (variant & ShaderVariant.Body) != 0 ? " BODY" : "";
            switches += (variant & ShaderVariant.Undistorted) != 0 ? " DISTORT_OFF" : "";
            switches += (variant & ShaderVariant.TexturesOff) != 0 ? " TEXTURE_OFF" : "";
            program = GetProgram("Mesh.vert", shader.Fragment, switches);
        }

        _materialPrograms[(shader, variant)] = program;
        return program;
    }

    /// <summary>Binds a texture to a unit, and uploads it before its first use.</summary>
    public void Bind(Texture texture, int unit)
    {
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture.GetName(this));
    }

    public uint MakeBuffer<T>(BufferTargetARB target, ReadOnlySpan<T> data)
        where T : unmanaged
    {
        uint buffer = Gl.GenBuffer();
        Gl.BindBuffer(target, buffer);
        fixed (T* start = data)
        {
            Gl.BufferData(target, (nuint)(data.Length * sizeof(T)), start, BufferUsageARB.StaticDraw);
        }

        return buffer;
    }

    /// <summary>Writes some of a buffer's items, from one of them on.</summary>
    public void Write<T>(uint buffer, int first, ReadOnlySpan<T> data)
        where T : unmanaged
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        fixed (T* start = data)
        {
            Gl.BufferSubData(BufferTargetARB.ArrayBuffer, (nint)first * sizeof(T), (nuint)(data.Length * sizeof(T)), start);
        }
    }

    /// <summary>Two triangles for each four corners that go round a square.</summary>
    public static int[] MakeQuadIndices(int quads)
    {
        var indices = new int[quads * 6];
        for (int i = 0; i < quads; i++)
        {
            int first = i * 4;
            ((ReadOnlySpan<int>)[first, first + 1, first + 2, first, first + 2, first + 3]).CopyTo(indices.AsSpan(i * 6));
        }

        return indices;
    }

    /// <summary>A texture without mipmaps whose content is drawn.</summary>
    public uint MakeTarget(int width, int height, InternalFormat format)
    {
        bool isDepth = format == InternalFormat.DepthComponent24;
        uint texture = Gl.GenTexture();
        Gl.BindTexture(TextureTarget.Texture2D, texture);
        Gl.TexImage2D(
            TextureTarget.Texture2D,
            0,
            format,
            (uint)width,
            (uint)height,
            0,
            isDepth ? PixelFormat.DepthComponent : PixelFormat.Rgba,
            isDepth ? PixelType.UnsignedInt : PixelType.UnsignedByte,
            null);

        // The interface looks at all textures through a sampler that asks for smaller steps.
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, 0);
        SetFilter(GLEnum.Linear, GLEnum.Linear, GLEnum.ClampToEdge);
        return texture;
    }

    /// <summary>Binds a new frame, which draws into a texture.</summary>
    public uint MakeFrame(FramebufferAttachment part, uint texture)
    {
        uint frame = Gl.GenFramebuffer();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        Gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, part, TextureTarget.Texture2D, texture, 0);
        return frame;
    }

    /// <summary>
    /// How many sizes the bound texture will have. Said before the first one is written, memory is taken for all of them at once;
    /// else the second one has it taken anew and the first one copied.
    /// </summary>
    public void SetLevelCount(int count)
    {
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, count - 1);
    }

    public void SetFilter(GLEnum smaller, GLEnum larger, GLEnum wrap)
    {
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)smaller);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)larger);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, (int)wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, (int)wrap);
    }

    /// <summary>From now on alpha says how much of what lies behind is hidden.</summary>
    public void BeginBlending()
    {
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFuncSeparate(
            BlendingFactor.SrcAlpha,
            BlendingFactor.OneMinusSrcAlpha,
            BlendingFactor.One,
            BlendingFactor.OneMinusSrcAlpha);
    }

    /// <summary>From now on light is added to what is there; what is bright already gains little.</summary>
    public void BeginAddingLight()
    {
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFuncSeparate(BlendingFactor.One, BlendingFactor.OneMinusSrcColor, BlendingFactor.Zero, BlendingFactor.One);
    }

    /// <summary>From now on colours count where alpha is still 0.</summary>
    public void BeginFillingGaps()
    {
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFunc(BlendingFactor.OneMinusDstAlpha, BlendingFactor.One);
    }

    /// <summary>Has something released before the next frame; may be called from any thread, also by finalizers.</summary>
    public void ReleaseLater(Action<GL> release) => _releases.Enqueue(release);

    public void Release()
    {
        while (_releases.TryDequeue(out Action<GL>? release))
        {
            release(Gl);
        }
    }

    internal static string ReadShader(string name)
    {
        if (MaterialShader.FindText(name) is { } text)
        {
            return text.Text;
        }

        using Stream stream = typeof(Gpu).Assembly.GetManifestResourceStream("Shaders." + name)
            ?? throw new FileNotFoundException($"There is no shader {name}.");
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
