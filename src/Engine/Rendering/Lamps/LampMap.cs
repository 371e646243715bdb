using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Which lamps reach a place: the land round an eye in squares, each with the numbers of up to eight lamps. So a view can have
/// many lamps, while each point of its picture pays only for those near it. Where the eye is in a room, there are three such
/// lists for each square: what lies below its floor, beside it and above its ceiling.
/// </summary>
internal sealed unsafe class LampMap(Gpu gpu)
{
    private const int Side = 64;
    private const float Width = 2.5f;
    private const int MostInSquare = 8;
    private const int Storeys = 3;

    /// <summary>What would add less than this to a square isn't seen, but each point of it would have to look for its shadow.</summary>
    private const float Dimmest = 0.008f;

    /// <summary>The rest of its way is too dim to be seen.</summary>
    private const float SeenShare = 0.92f;

    private readonly byte[] _numbers = new byte[Storeys * Side * Side * MostInSquare];
    private readonly float[] _strengths = new float[Storeys * Side * Side * MostInSquare];
    private Vector2 _corner;
    private Vector2 _levels;
    private uint _texture;

    /// <summary>What View.glsl calls lampArea.</summary>
    public Vector4 Area => new(_corner.X, _corner.Y, _levels.X, _levels.Y);

    /// <summary>The heights are those of the floor and ceiling round the eye, where it is in a room.</summary>
    public void Begin(Vector3 eye, Vector2? heights)
    {
        const float FloorPlay = 0.3f, CeilingPlay = 0.05f;
        _levels = heights is { } own ? own + new Vector2(-FloorPlay, CeilingPlay) : new Vector2(float.MinValue, float.MaxValue);
        _corner = new Vector2(MathF.Floor(eye.X / Width) - (Side / 2), MathF.Floor(eye.Z / Width) - (Side / 2)) * Width;
        Array.Fill(_numbers, byte.MaxValue);
    }

    /// <summary>How much of a lamp's light there may be: towards the border of the map it fades.</summary>
    public static float GetShare(Vector3 way, float range)
    {
        const float Reach = Width * ((Side / 2) - 1), Fade = 8f;
        return Math.Clamp((Reach - range - MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z))) / Fade, 0f, 1f);
    }

    /// <summary>The heights are those of the room that the lamp is in, if any.</summary>
    public void Add(int number, Vector3 place, float range, float strength, Vector2? heights)
    {
        range *= SeenShare;
        Vector2 reach = heights is { } own ? own + new Vector2(0.15f, -0.15f) : new Vector2(place.Y - range, place.Y + range);
        int lowest = FindStorey(reach.X);
        int highest = FindStorey(reach.Y);
        var middle = new Vector2(place.X, place.Z);
        (int left, int right) = FindSquares(place.X - _corner.X, range);
        (int near, int far) = FindSquares(place.Z - _corner.Y, range);
        for (int z = near; z <= far; z++)
        {
            for (int x = left; x <= right; x++)
            {
                Vector2 low = _corner + (new Vector2(x, z) * Width);
                float square = Vector2.DistanceSquared(middle, Vector2.Clamp(middle, low, low + new Vector2(Width)));
                float rest = 1f - (square / (range * range));
                float there = strength * rest * rest / (1f + (square * 0.35f));
                for (int storey = lowest; storey <= highest && rest > 0f && there > Dimmest; storey++)
                {
                    Add(((((storey * Side) + z) * Side) + x) * MostInSquare, (byte)number, there);
                }
            }
        }
    }

    /// <summary>
    /// Hands the map over and binds it. It gets a new texture each time: to change one that is still being drawn with would mean to
    /// wait for that, at every camera.
    /// </summary>
    public void Upload()
    {
        GL gl = gpu.Gl;
        gl.DeleteTexture(_texture);
        _texture = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.Lamps);
        gl.BindTexture(TextureTarget.Texture2D, _texture);
        gpu.SetLevelCount(1);
        gpu.SetFilter(GLEnum.Nearest, GLEnum.Nearest, GLEnum.ClampToEdge);
        fixed (byte* start = _numbers)
        {
            gl.TexImage2D(
                TextureTarget.Texture2D,
                0,
                InternalFormat.RG32ui,
                Side,
                Side * Storeys,
                0,
                PixelFormat.RGInteger,
                PixelType.UnsignedInt,
                start);
        }
    }

    private static (int First, int Last) FindSquares(float at, float range)
    {
        return (Math.Max((int)MathF.Floor((at - range) / Width), 0), Math.Min((int)MathF.Floor((at + range) / Width), Side - 1));
    }

    private int FindStorey(float height) => height < _levels.X ? 0 : height < _levels.Y ? 1 : 2;

    /// <summary>Where a square is full, the lamp that does least there gives way; so it doesn't matter where the eye is.</summary>
    private void Add(int first, byte number, float strength)
    {
        int weakest = first;
        for (int i = first; i < first + MostInSquare; i++)
        {
            if (_numbers[i] == byte.MaxValue)
            {
                (_numbers[i], _strengths[i]) = (number, strength);
                return;
            }

            weakest = _strengths[i] < _strengths[weakest] ? i : weakest;
        }

        if (_strengths[weakest] < strength)
        {
            (_numbers[weakest], _strengths[weakest]) = (number, strength);
        }
    }
}
