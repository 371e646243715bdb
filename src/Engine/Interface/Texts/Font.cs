using System;
using System.Buffers.Binary;
using System.Collections.Generic;
using System.IO;
using static StbTrueTypeSharp.StbTrueType;

namespace Emberwold.Engine;

/// <summary>A font file of one weight. Measures are shares of the font size.</summary>
public sealed unsafe class Font : DataAsset, IFileAsset
{
    private const string SignsPath = "Fonts/Signs";

    private readonly string _path;
    private readonly stbtt_fontinfo _file;
    private readonly float _unit;
    private readonly Dictionary<int, (int Glyph, float Advance)> _letters = new();
    private readonly Dictionary<(int, int), float> _kernings = new();

    internal Font(string path, string file)
    {
        _path = path;
        byte[] bytes = File.ReadAllBytes(file);
        _file = (HasAllTables(bytes) ? CreateFont(bytes, 0) : null) ?? throw new ContentException($"{path}.ttf is no whole font.");
        _unit = stbtt_ScaleForMappingEmToPixels(_file, 1f);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(_file, &ascent, &descent, &gap);
        Ascent = ascent * _unit;
        Descent = -descent * _unit;
    }

    public static AssetKind FileKind { get; } = new((path, file) => new Font(path, file), ".ttf");

    /// <summary>The font of <see cref="GamepadSigns"/>.</summary>
    internal static Font Signs => Assets.Load<Font>(SignsPath) ?? throw new ContentException($"{SignsPath}.ttf is missing.");

    /// <summary>From the base line up to the top of the letters' box.</summary>
    public float Ascent { get; }

    /// <summary>From the base line down to its bottom.</summary>
    public float Descent { get; }

    /// <summary>The bold font of the same family, whose file ends in "-Bold"; this one where there is none.</summary>
    internal Font Bold
    {
        get
        {
            int mark = _path.LastIndexOf('-');
            return mark > 0 && Assets.Load<Font>(_path[..mark] + "-Bold") is { } bold ? bold : this;
        }
    }

    /// <summary>Letters are read without a look at the file's length: behind its end the program would be lost.</summary>
    private static bool HasAllTables(ReadOnlySpan<byte> file)
    {
        const int Head = 12, Entry = 16;
        int count = file.Length < Head ? 0 : BinaryPrimitives.ReadUInt16BigEndian(file[4..]);
        for (int i = 0; i < count; i++)
        {
            int entry = Head + (i * Entry);
            if (entry + Entry > file.Length
                || (long)BinaryPrimitives.ReadUInt32BigEndian(file[(entry + 8)..])
                    + BinaryPrimitives.ReadUInt32BigEndian(file[(entry + 12)..]) > file.Length)
            {
                return false;
            }
        }

        return count > 0;
    }

    internal (int Glyph, float Advance) Find(int letter)
    {
        if (!_letters.TryGetValue(letter, out (int Glyph, float Advance) found))
        {
            int glyph = stbtt_FindGlyphIndex(_file, letter);
            int advance, bearing;
            stbtt_GetGlyphHMetrics(_file, glyph, &advance, &bearing);
            _letters[letter] = found = (glyph, advance * _unit);
        }

        return found;
    }

    /// <summary>How much closer two neighbours stand than their widths say.</summary>
    internal float GetKerning(int glyph, int next)
    {
        if (!_kernings.TryGetValue((glyph, next), out float kerning))
        {
            _kernings[(glyph, next)] = kerning = stbtt_GetGlyphKernAdvance(_file, glyph, next) * _unit;
        }

        return kerning;
    }

    /// <summary>Draws a letter in white at its final size, shifted right by a part of a pixel.</summary>
    internal Glyph Draw(int glyph, float pixelSize, float shift, out byte[] pixels)
    {
        float scale = _unit * pixelSize;
        int left, top, right, bottom;
        stbtt_GetGlyphBitmapBoxSubpixel(_file, glyph, scale, scale, shift, 0f, &left, &top, &right, &bottom);
        int width = right - left;
        int height = bottom - top;
        if (width <= 0 || height <= 0)
        {
            pixels = [];
            return default;
        }

        var coverage = new byte[width * height];
        fixed (byte* start = coverage)
        {
            stbtt_MakeGlyphBitmapSubpixel(_file, start, width, height, width, scale, scale, shift, 0f, glyph);
        }

        pixels = new byte[coverage.Length * 4];
        Array.Fill(pixels, (byte)255);
        for (int i = 0; i < coverage.Length; i++)
        {
            pixels[(i * 4) + 3] = coverage[i];
        }

        return new Glyph(default, left, -bottom, width, height);
    }
}
