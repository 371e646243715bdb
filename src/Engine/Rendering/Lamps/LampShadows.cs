using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// What stops the light of lamps. The weightiest of them have a row of six small depth pictures each, which are kept until
/// something in their light changes; then a few are drawn anew in each frame. The torch, which is the weightiest spot, has a
/// larger one that is drawn in each frame. All lie in one texture.
/// </summary>
internal sealed class LampShadows
{
    public const int Rows = 8;

    private const int Size = 2048;
    private const int Tile = 256;
    private const int TorchTile = 512;
    private const int SidesEachFrame = 2;

    /// <summary>In metres; a lamp's own frame is nearer and must not darken the room.</summary>
    private const float Near = 0.15f;

    /// <summary>How much weightier a lamp has to be to take another's row.</summary>
    private const float Advantage = 1.3f;

    private const float FadeSeconds = 0.4f;

    private readonly Gpu _gpu;
    private readonly uint _texture;
    private readonly uint _frame;
    private readonly DrawList _casters = new();
    private readonly View _view = new();
    private readonly LampRow[] _rows = new LampRow[Rows];
    private readonly List<(Light Light, float Weight)> _wanted = new();
    private readonly List<Vector4> _moving = new();
    private int _turn;

    public LampShadows(Gpu gpu)
    {
        _gpu = gpu;
        _texture = gpu.MakeTarget(Size, Size, InternalFormat.DepthComponent24);
        gpu.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
        gpu.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
        _frame = gpu.MakeFrame(FramebufferAttachment.DepthAttachment, _texture);
        gpu.Gl.DrawBuffer(DrawBufferMode.None);
        gpu.Gl.ReadBuffer(ReadBufferMode.None);
        for (int i = 0; i < Rows; i++)
        {
            _rows[i] = new LampRow();
        }
    }

    /// <summary>The spot that shines; none while all are off.</summary>
    public Light? Torch { get; private set; }

    /// <summary>From the world to the torch's part of the texture.</summary>
    public Matrix4x4 TorchToMap { get; private set; }

    /// <summary>The row of a lamp's shadows, or −1, and how much they darken.</summary>
    public int Find(Light light, out float strength)
    {
        for (int i = 0; i < Rows; i++)
        {
            if (ReferenceEquals(_rows[i].Light, light))
            {
                strength = _rows[i].Strength;
                return i;
            }
        }

        strength = 0f;
        return -1;
    }

    public ReadOnlySpan<Vector3> GetSidePlaces(int row) => _rows[row].DrawnFrom;

    public void Bind()
    {
        _gpu.Gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.LampShadows);
        _gpu.Gl.BindTexture(TextureTarget.Texture2D, _texture);
    }

    /// <summary>Something that stands still has come, gone or changed.</summary>
    public void NoteChange(Vector4 sphere)
    {
        foreach (LampRow row in _rows)
        {
            if (row.Light is not null)
            {
                row.NoteChange(sphere, isMoving: false);
            }
        }
    }

    /// <summary>Brings up to date what the player's view needs; once a frame.</summary>
    public void Update(Drawing drawing, View view)
    {
        ChooseLamps(drawing, view.Eye);
        drawing.AddMovingCasters(_moving);
        GL gl = _gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frame);
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(1.2f, 2f);
        gl.Disable(EnableCap.CullFace);
        gl.Enable(EnableCap.ScissorTest);
        if (Torch is { Shadows: true } torch)
        {
            DrawTorch(drawing, torch);
        }

        int left = SidesEachFrame;
        _turn++;
        for (int i = 0; i < Rows; i++)
        {
            int row = (i + _turn) % Rows;
            if (_rows[row].Light is { } light)
            {
                left = Update(drawing, row, light, view.Sees(light.Sphere), left);
            }
        }

        _moving.Clear();
        gl.Disable(EnableCap.ScissorTest);
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    /// <summary>Looks from a lamp; half is the tangent of half the angle.</summary>
    private static Matrix4x4 Look(Vector3 eye, Vector3 right, Vector3 up, Vector3 ahead, float half, float far)
    {
        Matrix4x4 toEye = Camera.LookFrom(eye, right, up, ahead);
        float depth = far - Near;
        return toEye * new Matrix4x4(
            1f / half, 0f, 0f, 0f,
            0f, 1f / half, 0f, 0f,
            0f, 0f, (far + Near) / depth, 1f,
            0f, 0f, -2f * far * Near / depth, 0f);
    }

    private void ChooseLamps(Drawing drawing, Vector3 eye)
    {
        Torch = null;
        float best = 0f;
        _wanted.Clear();
        Shelter? room = drawing.FindShelter(eye, out _);
        int frame = World.Current.Clock.FrameNumber;
        foreach (Light light in drawing.Lights)
        {
            if (!light.Shines)
            {
                continue;
            }

            light.NoteShining(drawing, room, frame);
            float weight = light.GetWeight(drawing, eye, room);
            if (light.Kind == LightKind.Spot)
            {
                (Torch, best) = weight > best ? (light, weight) : (Torch, best);
            }
            else if (light.HasShadows && weight > 0f)
            {
                _wanted.Add((light, Find(light, out _) >= 0 ? weight * Advantage : weight));
            }
        }

        _wanted.Sort(static (a, b) => b.Weight.CompareTo(a.Weight));
        if (_wanted.Count > Rows)
        {
            _wanted.RemoveRange(Rows, _wanted.Count - Rows);
        }

        FreeRows(World.Current.Clock.RealFrame / FadeSeconds);
        foreach ((Light light, _) in _wanted)
        {
            if (Find(light, out _) < 0 && Array.Find(_rows, static row => row.Light is null) is { } free)
            {
                // A lamp that has just been lit has its shadows at once. Those of one that was seen before must not jump in.
                free.Take(light, light.ShinesSince == frame ? 1f : 0f);
            }
        }
    }

    /// <summary>A lamp keeps its row until a weightier one wants it, and until its shadows have faded.</summary>
    private void FreeRows(float step)
    {
        int waiting = 0;
        foreach ((Light light, _) in _wanted)
        {
            waiting += Find(light, out _) < 0 ? 1 : 0;
        }

        foreach (LampRow row in _rows)
        {
            if (row.Light is not { } light)
            {
                waiting--;
            }
            else if (!light.IsLive || !light.HasShadows || light.Kind != LightKind.Point)
            {
                row.Take(null, 0f);
                waiting--;
            }
            else if (IsWanted(light))
            {
                row.Strength = row.IsIncomplete ? row.Strength : MathF.Min(row.Strength + step, 1f);
            }
        }

        for (int i = 0; i < Rows && waiting > 0; i++)
        {
            LampRow row = _rows[i];
            if (row.Light is not { } light || IsWanted(light))
            {
                continue;
            }

            row.Strength = light.Shines ? row.Strength - step : 0f;
            waiting--;
            if (row.Strength <= 0f)
            {
                row.Take(null, 0f);
            }
        }
    }

    private bool IsWanted(Light light)
    {
        foreach ((Light wanted, _) in _wanted)
        {
            if (ReferenceEquals(wanted, light))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Draws what the row lacks and gives what is left of the frame's sides. What nobody sees can wait.</summary>
    private int Update(Drawing drawing, int number, Light light, bool isSeen, int left)
    {
        LampRow row = _rows[number];
        row.BeginFrame();
        foreach (Vector4 sphere in _moving)
        {
            row.NoteChange(sphere, isMoving: true);
        }

        while (isSeen && (left > 0 || row.IsIncomplete) && row.TakeOldSide() is { } side and >= 0)
        {
            int axis = side / 2;
            Vector3 ahead = axis == 0 ? Vector3.UnitX : axis == 1 ? Vector3.UnitY : Vector3.UnitZ;
            Vector3 right = axis == 0 ? Vector3.UnitZ : Vector3.UnitX;
            Vector3 up = axis == 1 ? Vector3.UnitZ : Vector3.UnitY;

            // A little more than a right angle, for the look-ups at the edges.
            Matrix4x4 toClip = Look(row.DrawnFrom[side], right, up, side % 2 == 0 ? ahead : -ahead, 1.03f, light.Range);
            Draw(drawing, toClip, row.DrawnFrom[side], light, new Vector2(side, number) * Tile, Tile);
            left--;
        }

        return left;
    }

    private void DrawTorch(Drawing drawing, Light light)
    {
        const int Left = LampRow.Sides * Tile;
        const float Half = TorchTile * 0.5f / Size;
        Transform place = light.Transform;
        float half = MathF.Tan(((light.Angle * 0.5f) + 1f) * Angles.ToRadians);
        Matrix4x4 toClip = Look(place.Position, place.Right, place.Up, place.Forward, half, light.Range);
        Draw(drawing, toClip, place.Position, light, new Vector2(Left, 0f), TorchTile);
        TorchToMap = toClip * Matrix4x4.CreateScale(Half, Half, 0.5f)
            * Matrix4x4.CreateTranslation(((float)Left / Size) + Half, Half, 0.5f);
    }

    private void Draw(Drawing drawing, in Matrix4x4 toClip, Vector3 from, Light light, Vector2 corner, int size)
    {
        GL gl = _gpu.Gl;
        gl.Viewport((int)corner.X, (int)corner.Y, (uint)size, (uint)size);
        gl.Scissor((int)corner.X, (int)corner.Y, (uint)size, (uint)size);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        _view.SetShadow(toClip, from, light.Range);
        drawing.SetShadowView(toClip, -light.Transform.Forward);
        _casters.Clear();
        foreach (MeshGroup group in drawing.Groups)
        {
            if (group.CastsShadow)
            {
                _casters.Add(_view, group.Mesh, group.Materials, group.Spheres, group.Instances, group.Renderers);
            }
        }

        drawing.AddPlants(_casters, _view);
        _casters.Upload(_gpu);
        _casters.DrawDepth(_gpu, 0f, 1f);
        if (drawing.Skins.PrepareShadows(_gpu, _view))
        {
            drawing.Skins.DrawShadows(_gpu);
        }
    }
}
