using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Finds which points of a picture a triangle covers, and which of several triangles is nearest there.</summary>
public sealed class DepthFrame
{
    private readonly int _width;
    private readonly int _height;
    private readonly float[] _depths;

    public DepthFrame(int width, int height)
    {
        _width = width;
        _height = height;
        _depths = new float[width * height];
        Array.Fill(_depths, float.MaxValue);
    }

    /// <summary>Gets a point of the picture and the shares that the three corners have in it.</summary>
    public delegate void Painter(int x, int y, float a, float b, float c);

    /// <summary>
    /// Corners are in points of the picture, y downwards, and z grows with the distance. Back faces are left out.
    /// </summary>
    public void Draw(Vector3 a, Vector3 b, Vector3 c, Painter paint)
    {
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (b.Y - a.Y));
        if (area < 1e-6f)
        {
            return;
        }

        int left = (int)MathF.Max(0f, MathF.Min(a.X, MathF.Min(b.X, c.X)));
        int right = (int)MathF.Min(_width - 1, MathF.Max(a.X, MathF.Max(b.X, c.X)));
        int top = (int)MathF.Max(0f, MathF.Min(a.Y, MathF.Min(b.Y, c.Y)));
        int bottom = (int)MathF.Min(_height - 1, MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                float px = x + 0.5f, py = y + 0.5f;
                float ofA = (((b.X - px) * (c.Y - py)) - ((c.X - px) * (b.Y - py))) / area;
                float ofB = (((c.X - px) * (a.Y - py)) - ((a.X - px) * (c.Y - py))) / area;
                float ofC = 1f - ofA - ofB;
                float depth = (ofA * a.Z) + (ofB * b.Z) + (ofC * c.Z);
                if (ofA < 0f || ofB < 0f || ofC < 0f || depth >= _depths[(y * _width) + x])
                {
                    continue;
                }

                _depths[(y * _width) + x] = depth;
                paint(x, y, ofA, ofB, ofC);
            }
        }
    }
}
