/*
 * Prepares a texture's whole mipmap chain in memory, then uploads it in small portions so that no
 * single frame carries all the work. The constructor does the costly halving and touches no
 * graphics calls, so it can run on a worker. HandOver must be stepped where the graphics context
 * is current, and its last step gives the finished name to the texture. An instance serves for one
 * hand-over, as its levels are dropped at the end.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// A picture with its smaller copies for the distance, made on a worker and handed over some rows at a time. For pictures that lie
/// on something once: their edges don't run over into the opposite ones.
/// </summary>
internal sealed unsafe class TextureLevels
{
    private const int PixelsInStep = 65536;

    private readonly Texture _texture;
    private readonly List<(byte[] Pixels, int Width, int Height)> _levels = new();

    /// <summary>
    /// Keeps the given array as level 0 without copying it, so it must not change until the
    /// hand-over is done. It needs width × height × 4 bytes. A 256 × 64 picture yields nine levels,
    /// the last being 1 × 1.
    /// </summary>
    public TextureLevels(Texture texture, byte[] pixels)
    {
        _texture = texture;
        (byte[] Pixels, int Width, int Height) level = (pixels, texture.Width, texture.Height);
        _levels.Add(level);
        while (level.Width > 1 || level.Height > 1)
        {
            level = Halve(level.Pixels, level.Width, level.Height);
            _levels.Add(level);
        }
    }

    public IEnumerator HandOver(Gpu gpu)
    {
        uint name = gpu.Gl.GenTexture();
        gpu.Gl.BindTexture(TextureTarget.Texture2D, name);
        gpu.SetLevelCount(_levels.Count);
        for (int level = 0; level < _levels.Count; level++)
        {
            (_, int width, int height) = _levels[level];
            // A level 1024 wide goes over 64 rows at a time; the maximum keeps the loop advancing
            // when a row alone exceeds the step.
            int rows = Math.Max(1, PixelsInStep / width);
            for (int row = 0; row < height; row += rows)
            {
                Write(gpu.Gl, name, level, row, Math.Min(rows, height - row));
                // Smaller levels follow one another without a pause, as they cost too little to be
                // worth a step each.
                if (width * height >= PixelsInStep)
                {
                    yield return null;
                }
            }
        }

        gpu.Gl.BindTexture(TextureTarget.Texture2D, name);
        gpu.SetFilter(GLEnum.LinearMipmapNearest, GLEnum.Linear, GLEnum.ClampToEdge);
        // Comes only after the last level is written, so the texture never hands out a half-filled
        // name.
        _texture.TakeName(gpu, name);
        _levels.Clear();
    }

    private static (byte[] Pixels, int Width, int Height) Halve(byte[] pixels, int width, int height)
    {
        int halfWidth = Math.Max(1, width / 2);
        int halfHeight = Math.Max(1, height / 2);
        // A side that is already 1 has no neighbour, so the offset 0 reads the same pixel twice
        // instead of running past the array.
        int right = width > 1 ? 4 : 0;
        int below = height > 1 ? width * 4 : 0;
        var half = new byte[halfWidth * halfHeight * 4];
        int to = 0;
        for (int y = 0; y < halfHeight; y++)
        {
            for (int x = 0; x < halfWidth; x++)
            {
                int from = ((y * 2 * width) + (x * 2)) * 4;
                for (int channel = 0; channel < 4; channel++, from++)
                {
                    // Adding 2 before dividing by 4 rounds to nearest: a sum of 7 gives 2, not 1.
                    half[to++] = (byte)((pixels[from] + pixels[from + right] + pixels[from + below] + pixels[from + right + below] + 2) / 4);
                }
            }
        }

        return (half, halfWidth, halfHeight);
    }

    private void Write(GL gl, uint name, int level, int row, int rows)
    {
        (byte[] pixels, int width, int height) = _levels[level];
        // Bound anew each time, since other drawing may have bound something else between two
        // steps.
        gl.BindTexture(TextureTarget.Texture2D, name);
        // The first portion reserves the whole level without data; later ones only fill it, so row
        // 0 has to come first.
        if (row == 0)
        {
            gl.TexImage2D(
                TextureTarget.Texture2D,
                level,
                InternalFormat.Rgba8,
                (uint)width,
                (uint)height,
                0,
                PixelFormat.Rgba,
                PixelType.UnsignedByte,
                null);
        }

        fixed (byte* start = &pixels[row * width * 4])
        {
            gl.TexSubImage2D(
                TextureTarget.Texture2D, level, 0, row, (uint)width, (uint)rows, PixelFormat.Rgba, PixelType.UnsignedByte, start);
        }
    }
}
