using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.CompilerServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

public sealed partial class Drawing
{
    private readonly SkyMood _plainMood = new();
    private readonly View _view = new();
    private readonly DrawList _meshes = new();
    private readonly List<DrawPass> _passes = new();
    private readonly List<DrawTarget> _drawnTargets = new();
    private readonly List<(Light Light, float Rank)> _nearLights = new();
    private DrawContext? _context;
    private DrawTarget? _windowTarget;
    private ShadowMap? _shadow;
    private Texture? _noise;
    private uint _viewBuffer;
    private int _refreshedAt = -1;
    private Vector3 _lastEye;
    private float _eyeGain = 1f;

    /// <summary>Calls and triangles of the last camera that drew.</summary>
    public (int Calls, long Triangles) LastCost => (_meshes.CallCount, _meshes.TriangleCount);

    internal void Render(Camera camera)
    {
        RefreshGroups();
        DrawCamera(camera);
        FinishTargets();
    }

    /// <summary>Turns all that faces the eye towards the sun instead, for the shadow map.</summary>
    internal void SetShadowView(in Matrix4x4 toClip, Vector3 towardsSun)
    {
        Quaternion rotation = Angles.Look(-towardsSun);
        var block = new ViewBlock
        {
            ToClip = toClip,
            Right = new Vector4(Vector3.Transform(Vector3.UnitX, rotation), 0f),
            Up = new Vector4(Vector3.Transform(Vector3.UnitY, rotation), 0f),
        };
        SetViewBlock(block);
    }

    /// <summary>Looks north at something that stands at 0, without perspective, for its flat picture.</summary>
    internal void SetPortraitView(float halfWidth, float height)
    {
        var block = new ViewBlock
        {
            ToClip = Matrix4x4.CreateTranslation(0f, -height * 0.5f, 0f) * Matrix4x4.CreateScale(1f / halfWidth, 2f / height, 0.02f),
            Right = Vector4.UnitX,
            Up = Vector4.UnitY,
        };
        SetViewBlock(block);
    }

    private void Prepare(GL gl)
    {
        _gpu = new Gpu(gl);
        _painter = new OverlayPainter(_gpu);
        _context = new DrawContext(_gpu, _view, _meshes);
        _windowTarget = new DrawTarget(_gpu, isUpsideDown: false);
        _shadow = new ShadowMap(_gpu);
        _noise = new Texture(NoiseTexture.Size, NoiseTexture.Size, NoiseTexture.Pixels);
        _passes.AddRange(
        [
            new MeshPass(),
            new SkinPass(this),
            new GrassPass(Terrains),
            new TerrainPass(Terrains),
            new FlatPlantPass(Terrains),
            new SkyPass(),
            new BlendedPass(),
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
        if (_gpu is not null && Cameras.Count > 0)
        {
            PrepareSurroundings(Cameras[0].Transform.Position);
            AdaptEye(Cameras[0].Transform.Position);
        }

        foreach (Camera camera in Cameras)
        {
            DrawCamera(camera);
        }

        FinishTargets();
    }

    /// <summary>The first camera is the player's: round it there are shadows and grass.</summary>
    private void PrepareSurroundings(Vector3 eye)
    {
        Skins.Pose(_gpu!, eye);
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
            group.Refresh(_refreshedAt, _shadow);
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
        ChooseLights(eye);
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
        _meshes.Upload(gpu);
        _context!.Grass = Quality.grass;
        _context.Effects = Effects;
        _context.HasSky = camera.Background == CameraBackground.Sky;
        _context.Variant = FindSun() is { Shadows: true } ? ShaderVariant.Shadows : ShaderVariant.Plain;
        _context.Variant |= BendsReflections && _context.Has(PictureEffects.Ripples) ? ShaderVariant.Plain : ShaderVariant.Undistorted;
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

    private ReflectionProbe? FindReflections() => Probes.Count > 0 ? Probes[^1] : null;

    private Light? FindSun()
    {
        foreach (Light light in Lights)
        {
            if (light.Kind == LightKind.Sun)
            {
                return light;
            }
        }

        return null;
    }

    /// <summary>Takes the lamps that matter most at the eye. The last ones fade in and out as others take their place.</summary>
    private void ChooseLights(Vector3 eye)
    {
        _nearLights.Clear();
        foreach (Light light in Lights)
        {
            Vector3 place = light.Transform.Position;
            if (light.Kind == LightKind.Sun || light.Intensity <= 0f || !_view.Sees(new Vector4(place, light.Range)))
            {
                continue;
            }

            // Between storeys lies a floor, so height counts for more.
            Vector3 way = (place - eye) * new Vector3(1f, 4f, 1f);
            _nearLights.Add((light, way.Length() - light.Range));
        }

        _nearLights.Sort(static (a, b) => a.Rank.CompareTo(b.Rank));
        for (int i = 0; i < Math.Min(_nearLights.Count, ViewBlock.LightCount); i++)
        {
            _view.AddLight(_nearLights[i].Light.Transform.Position, _nearLights[i].Light.Range);
        }
    }

    private ViewBlock MakeViewBlock(Camera camera, in Matrix4x4 toClip, DrawTarget target)
    {
        Transform transform = camera.Transform;
        float height = camera.IsFlat ? 1f : MathF.Tan(camera.FieldOfView * 0.5f * Angles.ToRadians);
        Light? sun = FindSun();
        Sky? sky = Sky.Current;
        SkyMood mood = sky is null ? _plainMood : sky.Present;
        Material air = sky is null ? Sky.PlainMaterial : sky.Material;
        bool hasFog = (sky is null || sky.HasFog) && !camera.IsFlat;
        float exposure = mood.exposure * (Cameras.Contains(camera) ? _eyeGain : 1f);
        float hazeLength = mood.haze.Y - mood.haze.X;
        var block = new ViewBlock
        {
            ToClip = toClip,
            ToShadow = _shadow!.ToMap,
            Eye = new Vector4(transform.Position, (float)(World.Clock.Now % 10000.0)),
            Right = new Vector4(transform.Right * (height * camera.Aspect), 1f / target.Width),
            Up = new Vector4(transform.Up * height, 1f / target.Height),
            Ahead = new Vector4(transform.Forward, target.IsUpsideDown ? -1f : 1f),
            SunDirection = new Vector4(sun is null ? Vector3.UnitY : -sun.Transform.Forward, exposure),
            SunColor = new Vector4(sun is null ? Vector3.Zero : sun.Brightness * mood.sun, mood.lamps),
            AmbientUp = new Vector4(mood.ambientUp, mood.saturation),
            AmbientDown = new Vector4(mood.ambientDown, mood.vignette),
            Horizon = new Vector4(mood.horizon, MathF.Cos(air.GetFloat(Sky.SunSize))),
            Zenith = new Vector4(mood.zenith * air.GetColor(Sky.Tint).ToLight() * air.GetFloat(Sky.Exposure), 0f),
            Glow = new Vector4(mood.glow, air.GetFloat(Sky.Rotation) * Angles.ToRadians),
            Fog = hasFog ? new Vector4(mood.fog.X, mood.fog.Y, 0f, mood.fog.Z) : new Vector4(0f, 0.05f, 0f, 0f),
            ShadowTone = new Vector4(mood.shadowTone, 0f),
            Clouds = new Vector4(mood.clouds, 0f),
            CloudLit = new Vector4(mood.cloudLit, mood.haze.X),
            CloudDark = new Vector4(mood.cloudDark, hasFog && hazeLength > 0f ? 1f / hazeLength : 0f),
            Wind = new Vector4(0f, 0f, 0.22f, 0f),
        };
        SetLights(ref block);
        if (FindReflections() is { Picture: not null } probe)
        {
            block.ProbePlace = new Vector4(probe.Transform.Position, probe.Intensity * Surroundings.Brightest);
            block.ProbeSize = new Vector4(probe.Size * 0.5f, 1f);
        }

        return block;
    }

    private void SetLights(ref ViewBlock block)
    {
        for (int i = 0; i < _view.LightCount; i++)
        {
            (Light light, float rank) = _nearLights[i];
            float share = 1f;
            if (_nearLights.Count > ViewBlock.LightCount)
            {
                share = Math.Clamp((_nearLights[ViewBlock.LightCount].Rank - rank) / 3f, 0f, 1f);
            }

            block.LightPlaces[i] = new Vector4(light.Transform.Position, light.Range);
            if (light.Kind == LightKind.Spot)
            {
                float edge = MathF.Cos(light.Angle * 0.5f * Angles.ToRadians);
                float middle = MathF.Cos(light.Angle * 0.25f * Angles.ToRadians);
                block.LightColors[i] = new Vector4(light.Brightness * share, 1f / MathF.Max(middle - edge, 1e-4f));
                block.LightBeams[i] = new Vector4(light.Transform.Forward, edge);
            }
            else
            {
                block.LightColors[i] = new Vector4(light.Brightness * share, 1f);
                block.LightBeams[i] = new Vector4(0f, 1f, 0f, -2f);
            }
        }
    }

    private unsafe void SetViewBlock(in ViewBlock block)
    {
        GL gl = _gpu!.Gl;
        gl.BindBuffer(BufferTargetARB.UniformBuffer, _viewBuffer);
        fixed (ViewBlock* start = &block)
        {
            gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)Unsafe.SizeOf<ViewBlock>(), start, BufferUsageARB.StreamDraw);
        }
    }
}
