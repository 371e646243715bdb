using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// Gathers the pictures and letters of the interface in few large textures, so that whole screens go out in one call. What
/// is too large stays a texture of its own. Its age rises when it starts afresh; all places found before are void then.
/// </summary>
internal sealed class Atlas(bool keepsPixels)
{
    private const int PageSize = 2048;

    /// <summary>Pictures with more pixels, or longer than this, stay textures of their own.</summary>
    private const int MostPixels = 640 * 640;
    private const int LongestSide = 1400;

    /// <summary>Counts over all atlases, so that a sprite never takes the place in another one for its own.</summary>
    private static int s_lastAge;

    private readonly List<AtlasPage> _pages = new();
    private readonly Dictionary<GlyphKey, Glyph> _glyphs = new();
    private readonly Dictionary<Texture, AtlasPlace> _pictures = new();
    private AtlasPlace _white;

    public int Age { get; private set; } = ++s_lastAge;

    /// <summary>A plain white spot for areas without a picture.</summary>
    public AtlasPlace White
    {
        get
        {
            if (_white.Age != Age)
            {
                var pixels = new byte[8 * 8 * 4];
                Array.Fill(pixels, (byte)255);
                AtlasPlace place = Put(8, 8, pixels, hasSteps: true);
                _white = place with { Uv = new Rect(place.Uv.Center.X, place.Uv.Center.Y, 0f, 0f) };
            }

            return _white;
        }
    }

    public AtlasPlace Find(Sprite sprite)
    {
        if (sprite.Place.Age != Age)
        {
            sprite.Place = Find(sprite.Texture);
        }

        return sprite.Place;
    }

    public Glyph Find(Font font, int glyph, float pixelSize, int shift)
    {
        var key = new GlyphKey(font, glyph, pixelSize, shift);
        if (!_glyphs.TryGetValue(key, out Glyph found))
        {
            bool isFree = shift == Glyph.Free;
            found = font.Draw(glyph, pixelSize, isFree ? 0f : shift / (float)Glyph.ShiftSteps, out byte[] pixels);
            if (pixels.Length > 0)
            {
                found = found with { Place = Put(found.Width, found.Height, pixels, hasSteps: isFree) };
            }

            _glyphs[key] = found;
        }

        return found;
    }

    /// <summary>Forgets all places, when the window's size and with it that of every letter has changed.</summary>
    public void StartAfresh()
    {
        Age = ++s_lastAge;
        _glyphs.Clear();
        _pictures.Clear();
        if (_pages.Count == 0)
        {
            return;
        }

        // One page is always needed, and memory for another would cost more than all that goes into it.
        _pages[0].Clear();
        for (int i = 1; i < _pages.Count; i++)
        {
            _pages[i].Release();
        }

        _pages.RemoveRange(1, _pages.Count - 1);
    }

    /// <summary>Forgets the pictures of a former scene, unless there is room for those of the next as well.</summary>
    public void MakeRoom()
    {
        if (_pages.Count > 1 || (_pages.Count == 1 && _pages[0].Fill > 0.6f))
        {
            StartAfresh();
        }
    }

    private AtlasPlace Find(Texture texture)
    {
        if (texture is RenderTexture || texture.Width * texture.Height > MostPixels || Math.Max(texture.Width, texture.Height) > LongestSide)
        {
            return new AtlasPlace(texture, new Rect(0f, 0f, 1f, 1f), Age);
        }

        if (!_pictures.TryGetValue(texture, out AtlasPlace place))
        {
            place = Put(texture.Width, texture.Height, keepsPixels ? texture.Pixels : default, hasSteps: true);
            _pictures[texture] = place;
        }

        return place;
    }

    private AtlasPlace Put(int width, int height, ReadOnlySpan<byte> pixels, bool hasSteps)
    {
        foreach (AtlasPage page in _pages)
        {
            if (page.TryPut(width, height, pixels, hasSteps, out Rect uv))
            {
                return new AtlasPlace(page, uv, Age);
            }
        }

        var added = new AtlasPage(PageSize, keepsPixels);
        _pages.Add(added);
        return added.TryPut(width, height, pixels, hasSteps, out Rect place)
            ? new AtlasPlace(added, place, Age)
            : throw new ArgumentException($"A picture of {width} × {height} is too large for the atlas.");
    }
}
