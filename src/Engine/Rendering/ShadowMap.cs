using System;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// How far the sun's light gets, for a square round a place. What stands still is drawn anew only when the eye or the sun
/// has moved on, a slice in each frame into a spare picture that then takes the place of the old one. What moves is drawn
/// over a copy of that in each frame.
/// </summary>
internal sealed class ShadowMap
{
    public const int Size = 1024;

    /// <summary>Half the width of the square round an eye on the ground, in metres.</summary>
    public const float NearReach = 44f;

    /// <summary>Towards the sun and away from it; a wider square takes in as much as it is wide.</summary>
    private const float Depth = 120f;

    private const int Slices = 8;

    private static readonly Rect s_all = new(0f, 0f, Size, Size);

    private readonly Gpu _gpu;
    private readonly int _number;
    private readonly DrawList _resting = new();
    private readonly DrawList _moving = new();
    private readonly View _view = new();
    private readonly uint[] _textures = new uint[3];
    private readonly uint[] _frames = new uint[3];
    private Matrix4x4 _toClip;
    private Vector3 _center;
    private Vector3 _sun;
    private float _reach = NearReach;
    private Matrix4x4 _nextToClip;
    private Vector3 _nextCenter;
    private Vector3 _nextSun;
    private float _nextReach = NearReach;
    private int _slice = -1;
    private bool _isOld = true;
    private bool _hasMoving;

    /// <summary>Where the picture with what moves differs from the one without, in texels.</summary>
    private Rect _drawnOver = s_all;

    /// <summary>The number tells mesh groups which of the maps it is.</summary>
    public ShadowMap(Gpu gpu, int number)
    {
        _gpu = gpu;
        _number = number;
        for (int i = 0; i < _textures.Length; i++)
        {
            _textures[i] = gpu.MakeTarget(Size, Size, InternalFormat.DepthComponent24);
            gpu.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareMode, (int)GLEnum.CompareRefToTexture);
            gpu.Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureCompareFunc, (int)GLEnum.Lequal);
            _frames[i] = gpu.MakeFrame(FramebufferAttachment.DepthAttachment, _textures[i]);
            gpu.Gl.DrawBuffer(DrawBufferMode.None);
            gpu.Gl.ReadBuffer(ReadBufferMode.None);
        }
    }

    /// <summary>From the world to places in the map and depths, all 0 to 1.</summary>
    public Matrix4x4 ToMap => _toClip * (Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f));

    public uint Texture => _textures[_hasMoving ? 2 : 0];

    /// <summary>
    /// What View.glsl calls shadowEdge. Shadows fade out round the eye, and before the border of the map is reached: that follows
    /// by leaps, at which none may come or go. No eye for a map that is looked at from above.
    /// </summary>
    public Vector4 FindEdge(Vector3? eye)
    {
        const float Border = 0.41f, Leap = 0.05f;
        if (eye is not { } place)
        {
            return new Vector4(0.5f, 0.5f, Border, 0f);
        }

        Vector3 middle = Vector3.Clamp(Vector3.Transform(place, ToMap), new Vector3(0.5f - Leap), new Vector3(0.5f + Leap));
        return new Vector4(middle.X, middle.Y, Border - Leap, 0f);
    }

    /// <summary>Something that stands still has come, gone or changed.</summary>
    public void NoteChange(Vector4 sphere)
    {
        float reach = (_reach * 1.5f) + sphere.W;
        _isOld |= Vector3.DistanceSquared(new Vector3(sphere.X, sphere.Y, sphere.Z), _center) < reach * reach;
    }

    /// <summary>
    /// Brings the map up to date as far as it is due, and as a whole if nobody has looked at it for a while; towardsSun has length 1.
    /// </summary>
    public void Update(Drawing drawing, Vector3 eye, Vector3 towardsSun, float reach, bool wasIdle)
    {
        float turned = Vector3.Distance(towardsSun, _sun);
        float moved = Vector3.Distance(eye, _center);
        float widened = MathF.Abs(reach - _reach);
        bool atOnce = turned > 0.1f || moved > _reach * 0.4f || widened > _reach * 0.3f;
        if (atOnce || (_slice < 0 && (_isOld || turned > 0.004f || moved > _reach * 0.08f || widened > _reach * 0.05f)))
        {
            // Who walks on finds the next square a little ahead of him: so he gets half as far from its middle between two.
            _nextReach = reach;
            Begin(drawing, atOnce ? eye : eye + ((eye - _center) * 0.5f), towardsSun);
        }

        GL gl = _gpu.Gl;
        gl.Enable(EnableCap.PolygonOffsetFill);
        gl.PolygonOffset(1.5f, 3f);
        gl.Disable(EnableCap.CullFace);
        while (_slice >= 0)
        {
            DrawSlice(drawing);
            if (!atOnce && !wasIdle)
            {
                break;
            }
        }

        DrawMoving(drawing);
        gl.Enable(EnableCap.CullFace);
        gl.Disable(EnableCap.PolygonOffsetFill);
    }

    /// <summary>A square round the center, whose texels lie there as they do in the map before.</summary>
    private static Matrix4x4 LookFromSun(Vector3 center, Vector3 towardsSun, float reach, Matrix4x4 before)
    {
        Quaternion rotation = Angles.Look(-towardsSun);
        Vector3 right = Vector3.Transform(Vector3.UnitX, rotation);
        Vector3 up = Vector3.Transform(Vector3.UnitY, rotation);
        Vector3 ahead = Vector3.Transform(Vector3.UnitZ, rotation);

        // Whole texels only, or the edges of all shadows would crawl when the eye moves, and jump when the sun does.
        Vector3 place = Vector3.Transform(center, before) * (Size * 0.5f);
        float texel = 2f * reach / Size;
        float x = Vector3.Dot(center, right) - ((place.X - MathF.Round(place.X)) * texel);
        float y = Vector3.Dot(center, up) - ((place.Y - MathF.Round(place.Y)) * texel);
        float z = Vector3.Dot(center, ahead);
        float depth = MathF.Max(Depth, reach * 2f);
        return new Matrix4x4(
            right.X / reach, up.X / reach, ahead.X / depth, 0f,
            right.Y / reach, up.Y / reach, ahead.Y / depth, 0f,
            right.Z / reach, up.Z / reach, ahead.Z / depth, 0f,
            -x / reach, -y / reach, -z / depth, 1f);
    }

    private void Begin(Drawing drawing, Vector3 center, Vector3 towardsSun)
    {
        _nextCenter = center;
        _nextSun = towardsSun;
        _nextToClip = LookFromSun(center, towardsSun, _nextReach, _toClip);
        _slice = 0;
        _isOld = false;
        _view.SetShadow(_nextToClip, center, _nextReach * 1.5f);
        _resting.Clear();
        foreach (MeshGroup group in drawing.Groups)
        {
            group.BeginShadows(_number);
            if (group.CastsShadow)
            {
                int count = group.RestingCount;
                _resting.Add(_view, group.Mesh, group.Materials, group.Spheres[..count], group.Instances[..count], group.Renderers[..count]);
            }
        }

        drawing.AddPlants(_resting, _view);
    }

    private void DrawSlice(Drawing drawing)
    {
        UseFrame(1);
        _view.SetShadow(_nextToClip, _nextCenter, _nextReach * 1.5f);
        drawing.SetShadowView(_nextToClip, _nextSun);
        if (_slice == 0)
        {
            _gpu.Gl.Clear(ClearBufferMask.DepthBufferBit);
            _resting.Upload(_gpu);
        }

        _resting.DrawDepth(_gpu, _slice / (float)Slices, (_slice + 1) / (float)Slices);
        _gpu.GetProgram("Terrain.vert", "Nothing.frag", "DEPTH").Use();
        foreach (TerrainRenderer terrain in drawing.Terrains)
        {
            terrain.GetPicture(_gpu)?.Ground.DrawShadow(_view, _slice, Slices);
        }

        if (++_slice < Slices)
        {
            return;
        }

        _slice = -1;
        foreach (MeshGroup group in drawing.Groups)
        {
            group.FinishShadows(_number);
        }

        (_textures[0], _textures[1]) = (_textures[1], _textures[0]);
        (_frames[0], _frames[1]) = (_frames[1], _frames[0]);
        _drawnOver = s_all;
        (_toClip, _center, _sun, _reach) = (_nextToClip, _nextCenter, _nextSun, _nextReach);
    }

    /// <summary>The texels in which the shadow of a sphere lies, and some more.</summary>
    private Rect FindArea(Vector4 sphere)
    {
        const float Play = 0.5f;
        Vector3 middle = Vector3.Transform(sphere.AsVector3(), _toClip);
        var place = new Vector2(middle.X + 1f, middle.Y + 1f) * (Size * 0.5f);
        var half = new Vector2((sphere.W + Play) / _reach * (Size * 0.5f));
        return Rect.FromCorners(Round(place - half), Round(place + half));

        static Vector2 Round(Vector2 texel) => Vector2.Clamp(Vector2.Round(texel), Vector2.Zero, new Vector2(Size));
    }

    private void DrawMoving(Drawing drawing)
    {
        var low = new Vector2(Size);
        Vector2 high = Vector2.Zero;
        _view.SetShadow(_toClip, _center, _reach * 1.5f);
        _moving.Clear();
        foreach (MeshGroup group in drawing.Groups)
        {
            int first = group.CountShadowed(_number);
            if (group.CastsShadow && first < group.Count)
            {
                _moving.Add(_view, group.Mesh, group.Materials, group.Spheres[first..], group.Instances[first..], group.Renderers[first..]);
                Include(group.Spheres[first..]);
            }
        }

        _hasMoving = drawing.Skins.PrepareShadows(_gpu, _view) || _moving.CallCount > 0;
        if (!_hasMoving)
        {
            return;
        }

        Include(drawing.Skins.CasterSpheres);
        GL gl = _gpu.Gl;
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _frames[0]);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _frames[2]);
        (int left, int bottom, int right, int top) = ((int)_drawnOver.Min.X, (int)_drawnOver.Min.Y, (int)_drawnOver.Max.X, (int)_drawnOver.Max.Y);
        gl.BlitFramebuffer(
            left, bottom, right, top, left, bottom, right, top, ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
        _drawnOver = Rect.FromCorners(Vector2.Min(low, high), high);
        UseFrame(2);
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor((int)_drawnOver.X, (int)_drawnOver.Y, (uint)_drawnOver.Width, (uint)_drawnOver.Height);
        drawing.SetShadowView(_toClip, _sun);
        _moving.Upload(_gpu);
        _moving.DrawDepth(_gpu, 0f, 1f);
        drawing.Skins.DrawShadows(_gpu);
        gl.Disable(EnableCap.ScissorTest);

        void Include(ReadOnlySpan<Vector4> spheres)
        {
            foreach (Vector4 sphere in spheres)
            {
                if (_view.Sees(sphere))
                {
                    Rect area = FindArea(sphere);
                    (low, high) = (Vector2.Min(low, area.Min), Vector2.Max(high, area.Max));
                }
            }
        }
    }

    private void UseFrame(int index)
    {
        _gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, _frames[index]);
        _gpu.Gl.Viewport(0, 0, Size, Size);
    }
}
