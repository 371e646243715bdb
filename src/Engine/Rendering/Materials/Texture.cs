using System;
using System.IO;
using System.Numerics;
using System.Threading.Tasks;
using Silk.NET.OpenGL;
using StbImageSharp;
using StbImageWriteSharp;
using ColorComponents = StbImageSharp.ColorComponents;

namespace Emberwold.Engine;

/// <summary>
/// A picture, from a PNG file or made in code. Its pixels are read when somebody first needs them. Texture coordinates
/// begin at the top left.
/// </summary>
public class Texture : DataAsset, IFileAsset
{
    private readonly string? _file;
    private byte[]? _pixels;
    private Task<byte[]>? _reading;
    private Gpu? _gpu;
    private uint _gpuName;

    public Texture(int width, int height, byte[]? pixels = null)
    {
        if (width < 1 || height < 1 || (pixels is not null && pixels.Length != width * height * 4))
        {
            throw new ArgumentException($"A picture of {width} × {height} needs {width * height * 4} bytes.");
        }

        Width = width;
        Height = height;
        _pixels = pixels;
    }

    internal Texture(string file)
    {
        _file = file;
        using FileStream stream = File.OpenRead(file);
        ImageInfo info = ImageInfo.FromStream(stream) ?? throw new ContentException($"{file} is no picture.");
        Width = info.Width;
        Height = info.Height;
    }

    ~Texture()
    {
        ReleaseGpu();
    }

    public static AssetKind FileKind { get; } = new((path, file) => new Texture(file), ".png");

    public int Width { get; protected set; }

    public int Height { get; protected set; }

    /// <summary>Red, green, blue and alpha of each pixel, the top row first.</summary>
    public virtual ReadOnlySpan<byte> Pixels => _pixels ??= _reading is { } reading ? reading.GetAwaiter().GetResult() : ReadPixels();

    /// <summary>Decodes the bytes of a PNG or JPEG file.</summary>
    public static Texture FromFile(byte[] bytes)
    {
        ImageResult image = ImageResult.FromMemory(bytes, ColorComponents.RedGreenBlueAlpha);
        return new Texture(image.Width, image.Height, image.Data);
    }

    /// <summary>Begins to read the pixels in the background, for somebody who will soon need them.</summary>
    public void ReadAhead()
    {
        if (_file is not null && _pixels is null)
        {
            _reading ??= Task.Run(ReadPixels);
        }
    }

    public byte[] ToPng()
    {
        using var stream = new MemoryStream();
        byte[] pixels = Pixels.ToArray();
        new ImageWriter().WritePng(pixels, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, stream);
        return stream.ToArray();
    }

    /// <summary>Smaller than a PNG, but not exact. The best quality is 100.</summary>
    public byte[] ToJpeg(int quality)
    {
        using var stream = new MemoryStream();
        byte[] pixels = Pixels.ToArray();
        new ImageWriter().WriteJpg(pixels, Width, Height, StbImageWriteSharp.ColorComponents.RedGreenBlueAlpha, stream, quality);
        return stream.ToArray();
    }

    /// <summary>The drawing library's name for this texture, which is uploaded when it is first asked for.</summary>
    internal virtual uint GetName(Gpu gpu)
    {
        if (_gpu == gpu)
        {
            return _gpuName;
        }

        ReleaseGpu();
        _gpu = gpu;
        _gpuName = gpu.Gl.GenTexture();
        Upload(gpu);
        gpu.SetFilter(GLEnum.LinearMipmapNearest, GLEnum.Linear, GLEnum.Repeat);
        return _gpuName;
    }

    /// <summary>Takes over a name under which somebody else has uploaded the pixels.</summary>
    internal void TakeName(Gpu gpu, uint name)
    {
        ReleaseGpu();
        _gpu = gpu;
        _gpuName = name;
        ForgetPixels();
    }

    protected internal override void OnRemoved()
    {
        ReleaseGpu();
        GC.SuppressFinalize(this);
    }

    private unsafe void Upload(Gpu gpu)
    {
        GL gl = gpu.Gl;
        gl.BindTexture(TextureTarget.Texture2D, _gpuName);
        gpu.SetLevelCount(BitOperations.Log2((uint)Math.Max(Width, Height)) + 1);
        fixed (byte* start = Pixels)
        {
            gl.TexImage2D(
                TextureTarget.Texture2D,
                0,
                InternalFormat.Rgba8,
                (uint)Width,
                (uint)Height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                start);
        }

        gl.GenerateMipmap(TextureTarget.Texture2D);
        ForgetPixels();
    }

    /// <summary>Frees the pixels of a texture that can be read from its file again.</summary>
    private void ForgetPixels()
    {
        if (_file is not null)
        {
            _pixels = null;
            _reading = null;
        }
    }

    private void ReleaseGpu()
    {
        if (_gpu is not { } gpu)
        {
            return;
        }

        uint name = _gpuName;
        _gpu = null;
        gpu.ReleaseLater(gl => gl.DeleteTexture(name));
    }

    private byte[] ReadPixels()
    {
        return _file is null
            ? new byte[Width * Height * 4]
            : ImageResult.FromMemory(File.ReadAllBytes(_file), ColorComponents.RedGreenBlueAlpha).Data;
    }
}
