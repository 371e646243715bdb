using System;
using System.IO;
using StbImageSharp;

namespace Emberwold.Engine;

/// <summary>A picture, from a PNG file or made in code. Its pixels are read when somebody first needs them.</summary>
public class Texture : DataAsset
{
    private readonly string? _file;
    private byte[]? _pixels;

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

    public int Width { get; }

    public int Height { get; }

    /// <summary>Red, green, blue and alpha of each pixel, the top row first.</summary>
    public ReadOnlySpan<byte> Pixels => _pixels ??= ReadPixels();

    private byte[] ReadPixels()
    {
        return _file is null
            ? new byte[Width * Height * 4]
            : ImageResult.FromMemory(File.ReadAllBytes(_file), ColorComponents.RedGreenBlueAlpha).Data;
    }
}
