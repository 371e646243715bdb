/*
 * Packs pictures into rows of one square texture and sends their pixels to the graphics card
 * later. TryPut finds a place through TryFindPlace, frames the pixels and queues one upload, or
 * one for each mip level if hasSteps is set; none of this needs a Gpu. GetName makes the texture
 * when a Gpu first asks for it, then sends and empties the queue. Single places are not given
 * back: Clear frees the whole page at once.
 */
using System;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// One texture of the atlas. Pictures lie in rows. Those that are drawn smaller than they are get smaller steps of their own,
/// and a margin, so that they never mix with their neighbours.
/// </summary>
internal sealed class AtlasPage(int size, bool keepsPixels) : Texture(size, size)
{
    private const int Steps = 4;
    /// <summary>
    /// 1 &lt;&lt; 3 gives 8 pixels, which halve to 4, 2 and 1, so the smallest step still has one
    /// pixel of margin. Stepped pictures also use it as the grain of their places and sizes.
    /// </summary>
    private const int Margin = 1 << (Steps - 1);

    private readonly List<Row> _rows = new();
    private readonly List<Upload> _uploads = new();
    private Gpu? _gpu;
    private uint _name;
    private int _top;

    /// <summary>The share of its height that is taken.</summary>
    public float Fill => _top / (float)Height;

    /// <summary>Makes room for other pictures and keeps the memory.</summary>
    public void Clear()
    {
        // Waiting uploads must go too, or they would be written over pictures placed afterwards.
        // The texture keeps its old pixels until new ones cover them. Places given out before can
        // be taken again, so the caller has to drop them, as Atlas does by raising its age.
        _rows.Clear();
        _uploads.Clear();
        _top = 0;
    }

    /// <summary>
    /// Returns false, with nothing changed, if no row fits and too little height is left. The uv
    /// covers the picture without its margin. The pixels are RGBA, four bytes each without gaps
    /// between rows, and are read only if keepsPixels is set.
    /// </summary>
    public bool TryPut(int width, int height, ReadOnlySpan<byte> pixels, bool hasSteps, out Rect uv)
    {
        int margin = hasSteps ? Margin : 1;
        int grain = hasSteps ? Margin : 1;
        // A stepped picture of 100 × 30 needs 116 × 46 and takes 120 × 48; a letter of 10 × 12
        // takes 12 × 14.
        int fullWidth = RoundUp(width + (margin * 2), grain);
        int fullHeight = RoundUp(height + (margin * 2), grain);
        uv = default;
        if (!TryFindPlace(fullWidth, fullHeight, hasSteps, out int x, out int y))
        {
            return false;
        }

        uv = new Rect((x + margin) / (float)Width, (y + margin) / (float)Height, width / (float)Width, height / (float)Height);
        if (keepsPixels)
        {
            byte[] framed = Frame(pixels, width, height, margin, fullWidth, fullHeight);
            if (hasSteps)
            {
                AddSteps(x, y, fullWidth, fullHeight, framed);
            }
            else
            {
                _uploads.Add(new Upload(0, x, y, fullWidth, fullHeight, framed));
            }
        }

        return true;
    }

    public void Release()
    {
        if (_gpu is { } gpu)
        {
            // The deletion runs later, so it holds a copy of the name and not the field, which
            // GetName may have filled anew by then.
            uint name = _name;
            _gpu = null;
            gpu.ReleaseLater(gl => gl.DeleteTexture(name));
        }
    }

    internal override unsafe uint GetName(Gpu gpu)
    {
        GL gl = gpu.Gl;
        if (_gpu != gpu)
        {
            _gpu = gpu;
            _name = gl.GenTexture();
            gl.BindTexture(TextureTarget.Texture2D, _name);
            gpu.SetLevelCount(Steps);
            for (int step = 0; step < Steps; step++)
            {
                // One side serves for width and height, as the page is square: 2048 gives 2048,
                // 1024, 512 and 256. Null sets memory aside without filling it.
                uint side = (uint)(Width >> step);
                gl.TexImage2D(
                    TextureTarget.Texture2D, step, InternalFormat.Rgba8, side, side, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
            }
        }

        if (_uploads.Count > 0)
        {
            gl.BindTexture(TextureTarget.Texture2D, _name);
            foreach (Upload upload in _uploads)
            {
                // Pinned just for this call: OpenGL has read the bytes when it returns, so the
                // queue can be emptied afterwards.
                fixed (byte* start = upload.Pixels)
                {
                    gl.TexSubImage2D(
                        TextureTarget.Texture2D,
                        upload.Step,
                        upload.X,
                        upload.Y,
                        (uint)upload.Width,
                        (uint)upload.Height,
                        PixelFormat.Rgba,
                        PixelType.UnsignedByte,
                        start);
                }
            }

            _uploads.Clear();
        }

        return _name;
    }

    private static int RoundUp(int value, int grain) => (value + grain - 1) / grain * grain;

    /// <summary>Sets the picture into a frame that repeats its outermost pixels.</summary>
    private static byte[] Frame(ReadOnlySpan<byte> pixels, int width, int height, int margin, int fullWidth, int fullHeight)
    {
        // Letters end within their box, so their frame stays empty.
        bool isLetter = margin == 1;
        var framed = new byte[fullWidth * fullHeight * 4];
        for (int y = 0; y < fullHeight; y++)
        {
            // Rows outside the picture take the nearest one in it. With a margin of 8 and a height
            // of 30, y = 3 reads row 0 and y = 45 reads row 29.
            int fromY = Math.Clamp(y - margin, 0, height - 1);
            if (isLetter && fromY != y - margin)
            {
                continue;
            }

            ReadOnlySpan<byte> row = pixels.Slice(fromY * width * 4, width * 4);
            Span<byte> to = framed.AsSpan(y * fullWidth * 4, fullWidth * 4);
            row.CopyTo(to[(margin * 4)..]);
            for (int x = 0; x < fullWidth && !isLetter; x++)
            {
                // The first or last pixel is repeated to both sides, also through the width that
                // RoundUp has added.
                if (x < margin || x >= margin + width)
                {
                    row.Slice(x < margin ? 0 : (width - 1) * 4, 4).CopyTo(to[(x * 4)..]);
                }
            }
        }

        return framed;
    }

    /// <summary>
    /// Takes the lowest row that fits and opens a new one only if none does. Letters and stepped
    /// pictures never share a row, since only the latter need x and y in multiples of 8.
    /// </summary>
    private bool TryFindPlace(int width, int height, bool isAligned, out int x, out int y)
    {
        Row? best = null;
        foreach (Row row in _rows)
        {
            // The upper bound keeps low pictures out of tall rows: one that is 48 high goes into
            // rows of 48 to 68.
            bool fits = row.IsAligned == isAligned && row.Height >= height && row.Height <= (height * 5 / 4) + 8 && row.End + width <= Width;
            if (fits && (best is null || row.Height < best.Height))
            {
                best = row;
            }
        }

        if (best is null)
        {
            // Rows of letters can end at any height; after one that ends at 21, an aligned row
            // starts at 24.
            int top = isAligned ? RoundUp(_top, Margin) : _top;
            if (top + height > Height || width > Width)
            {
                x = 0;
                y = 0;
                return false;
            }

            best = new Row(top, height, isAligned);
            _rows.Add(best);
            _top = top + height;
        }

        x = best.End;
        y = best.Top;
        best.End += width;
        return true;
    }

    /// <summary>
    /// Halves the picture step by step. Colours count by their alpha, and see-through pixels take on the colour round them, or
    /// pictures would get dark rims.
    /// </summary>
    private void AddSteps(int x, int y, int width, int height, byte[] pixels)
    {
        var steps = new byte[Steps][];
        steps[0] = pixels;
        for (int step = 1; step < Steps; step++)
        {
            // Both sides are multiples of 8, so three halvings leave no remainder: 120 × 48
            // becomes 60 × 24, 30 × 12 and 15 × 6.
            steps[step] = Halve(steps[step - 1], width >> (step - 1), height >> (step - 1));
        }

        // Goes from small to large, because each step must have its own gaps filled before the
        // next larger one reads from it.
        for (int step = Steps - 2; step >= 0; step--)
        {
            SpreadColors(steps[step], steps[step + 1], width >> step, height >> step);
        }

        for (int step = 0; step < Steps; step++)
        {
            _uploads.Add(new Upload(step, x >> step, y >> step, width >> step, height >> step, steps[step]));
        }
    }

    /// <summary>
    /// Makes one pixel of each block of four. An opaque red one and three clear ones give pure red
    /// with an alpha of (255 + 2) / 4 = 64. If all four are clear, the pixel stays zero and nothing
    /// is divided by zero.
    /// </summary>
    private static byte[] Halve(byte[] pixels, int width, int height)
    {
        var half = new byte[width / 2 * (height / 2) * 4];
        for (int y = 0; y < height / 2; y++)
        {
            for (int x = 0; x < width / 2; x++)
            {
                int a = ((y * 2 * width) + (x * 2)) * 4;
                ReadOnlySpan<int> sources = [a, a + 4, a + (width * 4), a + (width * 4) + 4];
                int alpha = 0, red = 0, green = 0, blue = 0;
                foreach (int source in sources)
                {
                    int weight = pixels[source + 3];
                    alpha += weight;
                    red += pixels[source] * weight;
                    green += pixels[source + 1] * weight;
                    blue += pixels[source + 2] * weight;
                }

                int to = ((y * (width / 2)) + x) * 4;
                if (alpha > 0)
                {
                    half[to] = (byte)(red / alpha);
                    half[to + 1] = (byte)(green / alpha);
                    half[to + 2] = (byte)(blue / alpha);
                    half[to + 3] = (byte)((alpha + 2) / 4);
                }
            }
        }

        return half;
    }

    private static void SpreadColors(byte[] pixels, byte[] half, int width, int height)
    {
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                int to = ((y * width) + x) * 4;
                if (pixels[to + 3] == 0)
                {
                    // Copies three bytes only, so the pixel stays see-through and just its hidden
                    // colour changes.
                    half.AsSpan(((y / 2 * (width / 2)) + (x / 2)) * 4, 3).CopyTo(pixels.AsSpan(to));
                }
            }
        }
    }

    /// <summary>
    /// The first picture sets the row's height for good. End is the x at which the next one starts.
    /// </summary>
    private sealed class Row(int top, int height, bool isAligned)
    {
        public int Top { get; } = top;

        public int Height { get; } = height;

        public bool IsAligned { get; } = isAligned;

        public int End { get; set; }
    }

    /// <summary>
    /// Place and size count in pixels of the given step, not of the full page.
    /// </summary>
    private readonly record struct Upload(int Step, int X, int Y, int Width, int Height, byte[] Pixels);
}
