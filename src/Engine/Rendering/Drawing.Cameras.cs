using System;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

public sealed partial class Drawing
{
    private readonly View _view = new();
    private readonly DrawList _meshes = new();
    private readonly List<DrawPass> _passes = new();
    private readonly List<DrawTarget> _drawnTargets = new();
    private DrawContext? _context;
    private DrawTarget? _windowTarget;
    private ShadowMap? _shadow;
    private Texture? _noise;
    private int _refreshedAt = -1;
    private Vector3 _lastEye;
    private float _eyeGain = 1f;

    /// <summary>Calls and triangles of the last camera that drew.</summary>
    public (int Calls, long Triangles) LastCost => (_meshes.CallCount, _meshes.TriangleCount);

    internal void Render(Camera camera)
    {
        RefreshGroups();
        Skins.BeginRound();
        DrawCamera(camera);
        FinishTargets();
    }

    /// <summary>Something that stands still has come, gone or changed.</summary>
    internal void NoteShadowChange(Vector4 sphere)
    {
        _shadow?.NoteChange(sphere);
        _lampShadows?.NoteChange(sphere);
    }

    private void Prepare(GL gl)
    {
        _gpu = new Gpu(gl);
        _painter = new OverlayPainter(_gpu);
        _context = new DrawContext(_gpu, _view, _meshes);
        _windowTarget = new DrawTarget(_gpu, isUpsideDown: false);
        _shadow = new ShadowMap(_gpu);
        _lampShadows = new LampShadows(_gpu);
        _lampMap = new LampMap(_gpu);
        _noise = new Texture(NoiseTexture.Size, NoiseTexture.Size, NoiseTexture.Pixels);
        _passes.AddRange(
        [
            new MeshPass(),
            new SkinPass(this),
            new GrassPass(Terrains),
            new TerrainPass(Terrains),
            new FlatPlantPass(Terrains),
            new SkyPass(),
            new MarkPass(this),
            new BlendedPass(),
            new BillboardPass(this),
            new HaloPass(Lights),
            new FlarePass(Flares),
        ]);
        _passes.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        _viewBuffer = gl.GenBuffer();
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, ViewBlock.Binding, _viewBuffer);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.CullFace);
    }

    private void DrawCameras()
    {
        RefreshGroups();
        Skins.BeginRound();
        if (_gpu is not null && Cameras.Count > 0)
        {
            PrepareSurroundings(Cameras[0].Transform.Position);
            PrepareLampShadows(Cameras[0]);
            AdaptEye(Cameras[0].Transform.Position);
        }

        foreach (Camera camera in Cameras)
        {
            DrawCamera(camera);
        }

        FinishWarmUp();
        FinishTargets();
    }

    /// <summary>The first camera is the player's: round it there are shadows and grass.</summary>
    private void PrepareSurroundings(Vector3 eye)
    {
        foreach (TerrainRenderer terrain in Terrains)
        {
            terrain.GetPicture(_gpu!)?.Grass?.Follow(eye);
        }

        if (FindSun() is { Shadows: true } sun)
        {
            _shadow!.Update(this, eye, -sun.Transform.Forward);
        }
    }

    /// <summary>Who walks into a room sees better after a moment. After a leap there is nothing to get used to.</summary>
    private void AdaptEye(Vector3 eye)
    {
        const float Leap = 3f, Pace = 2.5f;
        float wanted = FindShelter(eye, out _)?.EyeGain ?? 1f;
        bool hasLeapt = Vector3.DistanceSquared(eye, _lastEye) > Leap * Leap;
        _eyeGain = hasLeapt ? wanted : float.Lerp(wanted, _eyeGain, MathF.Exp(-Pace * World.Clock.RealFrame));
        _lastEye = eye;
    }

    private void RefreshGroups()
    {
        if (_refreshedAt == World.Clock.FrameNumber)
        {
            return;
        }

        _refreshedAt = World.Clock.FrameNumber;
        foreach (MeshGroup group in Groups)
        {
            group.Refresh(_refreshedAt);
        }
    }

    private void DrawCamera(Camera camera)
    {
        camera.BeforeDrawing.Raise();
        DrawView(camera);
        camera.AfterDrawing.Raise();
    }

    private void DrawView(Camera camera)
    {
        Matrix4x4 toClip = camera.GetToClip();
        Vector3 eye = camera.Transform.Position;
        _view.Set(toClip, eye, camera.CullingMask, camera.GetSizeFactor() * Quality.detail);
        _view.SetLayerDistances(camera.LayerDistances);
        ChooseLamps(eye);
        WarmUpLamps();
        _meshes.Clear();
        foreach (MeshGroup group in Groups)
        {
            _meshes.Add(_view, group.Mesh, group.Materials, group.Spheres, group.Instances, group.Renderers);
        }

        if (_gpu is not { } gpu)
        {
            return;
        }

        AddPlants(_meshes, _view);
        AddEffects(_meshes, _view);
        DrawTarget target = UseTarget(camera);
        GL gl = gpu.Gl;
        if (target.IsUpsideDown)
        {
            toClip *= Matrix4x4.CreateScale(1f, -1f, 1f);
        }

        gl.FrontFace(target.IsUpsideDown ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        Clear(camera);
        SetViewBlock(MakeViewBlock(camera, toClip, target));
        gpu.Bind(_noise!, SharedTextures.Noise);
        gpu.Bind(FindReflections()?.Picture ?? gpu.White, SharedTextures.Reflections);
        gl.ActiveTexture(TextureUnit.Texture0 + SharedTextures.Shadow);
        gl.BindTexture(TextureTarget.Texture2D, _shadow!.Texture);
        BindLamps();
        _meshes.Upload(gpu);
        _context!.Grass = Quality.grass;
        _context.Effects = Effects;
        _context.HasSky = camera.Background == CameraBackground.Sky;
        _context.Variant = FindSun() is { Shadows: true } ? ShaderVariant.Shadows : ShaderVariant.Plain;
        _context.Variant |= BendsReflections && _context.Has(PictureEffects.Ripples) ? ShaderVariant.Plain : ShaderVariant.Undistorted;
        _context.Variant |= _lampShadows!.Torch is null ? ShaderVariant.Plain : ShaderVariant.Torch;
        WarmUpPasses(_context);
        foreach (DrawPass pass in _passes)
        {
            pass.Draw(_context);

            // Without a graphics card, this is what lets the next pass be prepared while the last one is being filled in.
            gl.Flush();
        }
    }

    internal void AddPlants(DrawList list, View view)
    {
        foreach (TerrainRenderer terrain in Terrains)
        {
            if (!view.Mask.Contains(terrain.Entity.Layer) || terrain.GetPicture(_gpu!) is not { } picture)
            {
                continue;
            }

            foreach (PlantField plants in picture.Plants)
            {
                plants.AddTo(list, view);
            }
        }
    }

    private DrawTarget UseTarget(Camera camera)
    {
        DrawTarget target;
        if (camera.Target is { } texture)
        {
            target = texture.GetTarget(_gpu!);
        }
        else
        {
            target = _windowTarget!;
            if (!_drawnTargets.Contains(target))
            {
                float scale = camera.RenderScale * _renderScale;
                target.Resize(
                    Math.Max(1, (int)(World.Window.Width * scale)),
                    Math.Max(1, (int)(World.Window.Height * scale)));
            }
        }

        if (!_drawnTargets.Contains(target))
        {
            _drawnTargets.Add(target);
            target.WantsSmoothEdges = false;
        }

        target.WantsSmoothEdges |= SmoothEdges && camera.SmoothsEdges;
        target.Use();
        return target;
    }

    private void Clear(Camera camera)
    {
        GL gl = _gpu!.Gl;
        if (camera.Background == CameraBackground.Color)
        {
            Color color = camera.BackgroundColor;
            gl.ClearColor(color.R, color.G, color.B, color.A);
            gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
            gl.ClearColor(0f, 0f, 0f, 0f);
            return;
        }

        gl.Clear(ClearBufferMask.DepthBufferBit);
    }

    private void FinishTargets()
    {
        if (_gpu is not { } gpu)
        {
            return;
        }

        foreach (DrawTarget target in _drawnTargets)
        {
            if (target.WantsSmoothEdges)
            {
                target.SmoothEdges();
            }
        }

        if (_drawnTargets.Contains(_windowTarget!))
        {
            _windowTarget!.Show(World.Window.Width, World.Window.Height);
        }
        else
        {
            gpu.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
            gpu.Gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        _drawnTargets.Clear();
    }
}
